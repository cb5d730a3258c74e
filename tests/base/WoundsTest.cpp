#include "base/yard/Buildings.h"
#include "base/yard/Saving.h"
#include "base/yard/Switching.h"
#include "battle/units/Units.h"
#include "battle/units/UnitsStats.h"
#include "buildings/BuildingBase.h"
#include "features/store/QuickSpeedup.h"
#include "server/army/Army.h"
#include "server/base/Buildings.h"
#include "support/WithGame.h"

/// The veteran, whose bonuses let buildings and units take more than the catalogue says.
class Wounds : public WithGame {
protected:
    Wounds() { startAsVeteran(); }

    void saveAndReload() {
        BASE::Save();
        player.wait(10s);
        const int loads = GLOBAL::_loadCount;
        BASE::LoadBase();
        ASSERT_TRUE(player.waitUntil([&] { return GLOBAL::_loadCount > loads; }));
        waitForBase();
    }
};

TEST_F(Wounds, AreReckonedFromTheSameHealthOnBothSides) {
    for (const server::Building& building : record().base().buildings()) {
        if (server::typeOf(building) == BuildingType::ScrapHeap)
            continue;
        EXPECT_EQ(server::fullHealth(record(), building), BASE::getBuilding(building.id())->_hpMax) << building.id();
    }
    for (const auto& unit : Units::_units)
        EXPECT_EQ(server::fullHealth(record(), *server::findUnit(record(), unit->_id)), unit->_maxHealth)
            << unit->_type;
}

TEST_F(Wounds, OfABuildingThatAreLighterThanItsBonusesLastUntilItIsRepaired) {
    const auto turret = [] { return BASE::getBuildingsByType(BuildingType::GunTurret).back(); };
    const int bonus = turret()->_hpMax - turret()->_buildingProps.hp.at(turret()->_lvl);
    ASSERT_GT(bonus, 1);
    turret()->Damage(bonus - 1);
    saveAndReload();
    EXPECT_EQ(turret()->_hp, turret()->_hpMax - bonus + 1);

    STORE::QuickSpeedup(*turret());
    player.wait(1s);
    EXPECT_EQ(turret()->_hp, turret()->_hpMax);
    saveAndReload();
    EXPECT_EQ(turret()->_hp, turret()->_hpMax);
}

TEST_F(Wounds, OfAUnitThatAreLighterThanItsBonusesAreKept) {
    const Unit& unit = *Units::_units.front();
    ASSERT_GT(unit._maxHealth, Units::GetProperty(unit._type, UnitStat::MaxHealth, {.bonuses = false}) + 1);
    server::Soldier& soldier = *server::findUnit(record(), unit._id);
    for (const int wounds : {1, 0}) {
        wire::Army report = server::describe(soldier);
        report.set_health(unit._maxHealth - wounds);
        server::updateUnit(record(), report);
        EXPECT_EQ(soldier.has_health(), wounds > 0);
    }
}
