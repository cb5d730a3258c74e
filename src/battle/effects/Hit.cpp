/*
 * Resolves one landed shot. Without a splash radius the damage goes straight to the shot's
 * targets; otherwise it spreads over enemy units and, for an attacker's shot that is not toxic,
 * over buildings, followed by an explosion and a sound. Both ways end in the two HitB overloads,
 * which apply the armour factors and report long range strikes to the quests.
 */
#include "battle/effects/Hit.h"

#include "base/QUESTS.h"
#include "base/yard/Buildings.h"
#include "battle/effects/FX.h"
#include "battle/effects/Projectile.h"
#include "battle/rules/Damage.h"
#include "battle/rules/UnitTypes.h"
#include "battle/units/Units.h"
#include "battle/units/UnitsSearch.h"
#include "buildings/BuildingBase.h"
#include "platform/foundation/Numbers.h"
#include "platform/foundation/Random.h"

namespace {

using platform::wholePartInt;

/// From so many units on, a splash asks the spatial hash, which measures on the ground and so reaches further sideways.
constexpr std::size_t unitsForSearch = 30;

/// A splash is an ellipse on the screen.
double splashDistance(platform::Point one, platform::Point other) {
    // Vertical distance weighs more: 10 pixels across count as 10, but 10 down count as about 14.
    // A splash of radius 100 thus reaches about 70 pixels up and down.
    const platform::Point apart = one - other;
    return std::sqrt(apart.x * apart.x + 2 * apart.y * apart.y);
}

// Lives for one PerformHit call and keeps only references to the shot and its data. The kill
// counters therefore start at zero with each shot.
class Hit {
public:
    // Distances are measured from the impact, while the explosion is drawn at the burst point.
    Hit(const Shot& shot, platform::Point impact, platform::Point beside)
        : _shot(shot), _data(projectileData(shot.type)), _impact(impact), _burst(impact + beside) {}

    void perform() {
        if (_data.splashRadius <= 0)
            return hitDirectly();
        splashUnits();
        if (_shot.attacker && _data.damageType != DamageType::DAMAGE_TOXIC)
            splashBuildings();
        explode();
        play(_shot.targetBuilding ? WeaponSound::HitBuilding : WeaponSound::HitGround);
    }

private:
    void hitDirectly() {
        if (Unit* unit = _shot.targetUnit.get()) {
            play(unit->_group == Units::GROUP_FOOT ? WeaponSound::HitSoft : WeaponSound::HitVehicle);
            HitB(*unit, _shot.damage);
        }
        // A projectile has no armour factor, and loses at least 1.
        if (_shot.targetProjectile)
            _shot.targetProjectile->Damage(std::max(1, _shot.damage));
        if (BuildingBase* building = _shot.targetBuilding.get()) {
            play(WeaponSound::HitBuilding);
            HitB(*building, _shot.damage);
        }
    }

    /// Half the damage in the middle, and none at the rim.
    void splashUnits() {
        const double radius = _data.splashRadius;
        for (const auto [unit, distance] : enemiesInSplash()) {
            if (_data.damageType == DamageType::DAMAGE_TOXIC && unit->_group != Units::GROUP_FOOT)
                continue;
            if (_data.damageType != DamageType::DAMAGE_EMP)
                HitB(*unit, wholePartInt(_shot.damage * (1 / radius * (radius - distance)) * 0.5));
            else if (unit->_group == Units::GROUP_VEHICLE || unit->_type == Units::UNIT_FOOT_MECH)
                unit->Disable(_shot.damage);
        }
    }

    // Collects the units before any is hit, so damage that changes the list of units cannot
    // disturb the walk over it.
    std::vector<Units::Found> enemiesInSplash() const {
        if (Units::_units.size() >= unitsForSearch)
            return Units::FindTargets({.at = _impact,
                                       .range = _data.splashRadius,
                                       .side = _shot.attacker ? Side::Defender : Side::Attacker,
                                       .canTargetAir = _shot.canTargetAir});
        std::vector<Units::Found> found;
        for (const auto& unit : Units::_units) {
            const bool isExposed = unit->_visible && (_shot.canTargetAir || unit->_group != Units::GROUP_AIR);
            const double distance = splashDistance(_impact, unit->position());
            if (unit->_attacker != _shot.attacker && isExposed && distance <= _data.splashRadius)
                found.push_back({unit.get(), distance});
        }
        return found;
    }

    /// The target takes it all; the others all of it in their middle, and nothing where the splash just touches them.
    void splashBuildings() {
        struct Touched {
            std::shared_ptr<BuildingBase> building; ///< a hit may take it off the base
            double distance, reach;
        };
        // Gathered before the first hit, because the hits may change _buildingsAll while it would
        // still be walked.
        std::vector<Touched> touched;
        for (const auto& [id, building] : BASE::_buildingsAll) {
            const double distance = splashDistance(_impact, building->footprintCentre());
            // The building's own _middle is added, so a larger one is touched from further away.
            const double reach = _data.splashRadius + building->_middle;
            if (distance <= reach && _shot.targetBuilding != building.get())
                touched.push_back({building, distance, reach});
        }

        // The aimed-at building was left out of the list above so that it is not hit twice. It
        // takes the full damage whatever the damage type, EMP included.
        if (_shot.targetBuilding)
            HitB(*_shot.targetBuilding, _shot.damage);
        for (const auto& [building, distance, reach] : touched) {
            if (_data.damageType != DamageType::DAMAGE_EMP)
                HitB(*building, damage::ofBlast(_shot.damage, distance, reach));
            else if (building->_type == BuildingType::PowerPlant || building->_class == BuildingKind::Tower)
                building->Disable(_shot.damage, 0);
        }
    }

    void HitB(Unit& unit, int amount) {
        // A unit may have died since the targets were gathered. Leaving it out also keeps it from
        // being counted as a kill again.
        if (!unit.isAlive())
            return;
        const Combatant source = _shot.sourceUnit ? Combatant(_shot.sourceUnit.get()) : _shot.sourceBuilding.get();
        unit.Damage(std::max(0, wholePartInt(amount * factorAgainst(unit._unitData.armorType))), source);
        // The unit was alive on entry, so zero health here means that this very hit killed it. The
        // quest is told the running count of this one strike.
        if (unit._health == 0 && isLongRangeStrike())
            QUESTS::Check("_maxKillsLRS", ++_kills);
    }

    void HitB(BuildingBase& building, int amount) {
        if (building._destroyed)
            return;
        // Damage() may take the building off the base, and _destroyed is still read afterwards, so
        // this reference keeps the object alive until the end.
        const auto keptMeanwhile = building.shared_from_this();
        // Unlike a unit, a building loses at least 1, even where the blast has faded to nothing.
        building.Damage(std::max(1, wholePartInt(amount * _data.armorType4)));
        if (building._destroyed && isLongRangeStrike())
            QUESTS::Check("_maxFlattenLRS", ++_flattened);
    }

    // Armour numbers other than 1 to 3 leave the damage unchanged.
    double factorAgainst(int armour) const {
        return armour == 1 ? _data.armorType1 : armour == 2 ? _data.armorType2 : armour == 3 ? _data.armorType3 : 1;
    }

    // Relies on the LRS types standing in one unbroken run in ProjectileType.
    bool isLongRangeStrike() const { return _shot.type >= ProjectileType::LRS1 && _shot.type <= ProjectileType::LRS10; }

    void explode() const {
        using enum ParticleProps::Skin;
        platform::Random& chance = platform::Random::shared();
        if (_shot.type == ProjectileType::BULLET_SINGLE_SPLASH) {
            FX::CreateParticle(ParticleProps::CreateAnim(_burst, SKIN_DIRTCHARGE, chance.below(3)));
        } else if (_shot.type != ProjectileType::FIRE) {
            // Two draws make the largest explosion come up in 2 of 3 cases, the small one in 2 of
            // 9 and the middle one in 1 of 9. Fire gets none, since its flame is itself the
            // picture.
            const auto size = chance.below(3) ? SKIN_EXPLOSION3 : chance.below(3) ? SKIN_EXPLOSION1 : SKIN_EXPLOSION2;
            FX::CreateParticle(ParticleProps::CreateAnim(_burst, size));
        }
    }

    void play(WeaponSound sound) const { SOUNDS::PlayFromPack(_data.soundPack, sound); }

    const Shot& _shot;
    const Obj_projectileData& _data;
    const platform::Point _impact, _burst;
    int _kills = 0;
    int _flattened = 0;
};

} // namespace

void PerformHit(const Shot& shot, platform::Point impact, platform::Point beside) {
    Hit(shot, impact, beside).perform();
}
