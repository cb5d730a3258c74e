#pragma once

#include "buildings/BuildingBase.h"
#include "buildings/StatusIcon.h"

/// What all defensive towers share: the values of their level, the range circle and the sign of low power.
class BuildingTower : public BuildingBase {
public:
    explicit BuildingTower(BuildingType type);

    /// A range with the bonuses that towers of this type have.
    static int AdjustTowerRange(int range, BuildingType type);

    std::string Description() const override;
    void TickAttack() override;
    void Constructed(std::int64_t credits = 0) override;
    void Upgraded(std::int64_t credits = 0) override;
    void updateBufEffect() override;
    void Update(Force force = Force::No) override;
    void FollowMouse() override;

    int _range = 0;
    int _damage = 0;
    int _rate = 0;

protected:
    void afterSetup() override { Props(); }
    /// Takes the values of its level.
    virtual void Props();
    void setRange(int range);
    virtual bool lacksPower() const;

private:
    double statOf(BuildingStat stat);
    void applyAmendments();

    StatusIcon _spritePower;
};

class Building21 : public BuildingTower {
public:
    explicit Building21(BuildingType type = BuildingType::GunTurret) : BuildingTower(type) {}
};

class Building41 : public Building21 {
public:
    Building41() : Building21(BuildingType::SecondGunTurret) {}
};

class Building44 : public Building21 {
public:
    Building44() : Building21(BuildingType::MeritGunTurret) {}
};

class Building45 : public BuildingTower {
public:
    Building45() : BuildingTower(BuildingType::GoldenGun) {}
};
