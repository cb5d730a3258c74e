#pragma once

#include "battle/rules/ProjectileType.h"
#include "battle/rules/UnitTypes.h"
#include "buildings/BuildingBase.h"
#include "buildings/StatusIcon.h"

class Unit;

/// What all defensive towers share: the values of their level, the range circle, the sign of low power, and the battle
/// step, in which they hold the nearest attacker and fire at it. What a shot is, each type says.
class BuildingTower : public BuildingBase {
public:
    /// Towers are compared by what they deal in so many times their rate.
    static constexpr int comparedSteps = 40;

    explicit BuildingTower(BuildingType type);

    /// A range with the bonuses that towers of this type have.
    static int AdjustTowerRange(int range, BuildingType type);

    std::string Description() const override;
    void TickFast() override;
    void TickAttack() override;
    void Constructed(std::int64_t credits = 0) override;
    void Upgraded(std::int64_t credits = 0) override;
    void updateBufEffect() override;
    void Update(Force force = Force::No) override;
    void FollowMouse() override;

    int _range = 0;
    int _damage = 0;
    int _rate = 0; ///< half the steps between two shots at full power

protected:
    // ---- Its values and its look (BuildingTower.cpp) ----

    void afterSetup() override { Props(); }
    bool needsFrames() const override;
    /// Takes the values of its level.
    virtual void Props();
    void setRange(int range);
    virtual bool lacksPower() const;
    /// Its animation has a frame for each direction.
    void AnimFrame(int frame);

    // ---- The fight (TowerFire.cpp) ----

    static constexpr double gunHeight = 30;

    virtual bool canTargetAir() const { return _buildingProps.canTargetAir; }
    virtual void Fire(Unit& unit) = 0;
    /// Its target has fallen or left its range.
    virtual void onTargetLost() {}

    void FindTargets();
    /// The last search has found somebody, who may be gone by now.
    bool hasTargets() const { return _hasTargets; }
    Unit* livingTarget() const;

    /// Of one shot, with the bonuses against that group.
    int adjustDamageToUnit(UnitTypes::Group group, int addedDamage = 0);
    /// The shot of a gun that swivels: it hits soldiers the harder the higher its level, and throws out a spent case.
    void fireGun(Unit& unit, ProjectileType type, Point muzzle, int addedDamage = 0);

    static Point aimAt(const Unit& unit);
    /// So far above the middle of its ground.
    Point pointAbove(double height) const { return position() + Point{0, _middle - height}; }
    /// Of a point of the map: in degrees on the grid, from -180 to 180.
    double bearingOf(Point point) const;

private:
    double statOf(BuildingStat stat);
    void readDamage();
    void applyAmendments();
    bool showsLowPower() const;

    bool isFitToFight() const;
    bool isInRange(const Unit& unit) const;

    StatusIcon _spritePower;
    int _damageOfDrawings = 0; ///< the part of `_damage` that no share is taken of
    int _fireTick = 0;         ///< steps until it fires or searches
    bool _hasTargets = false;
    platform::Weak<Unit> _target;
};
