/*
 * Hurts buildings and units through the client's own objects, then checks that the client and the
 * server's record agree on how many points are missing. A wound is handled as a difference from
 * full health, and full health moves with bonuses, so the tests change the bonuses, the level or
 * the base between the damage and the check. Damage reaches the record by a save or by letting
 * time pass, and comes back with the next load, which is why most checks follow a wait or a
 * reload. The first fixture asks about single events; the second runs a list of bonus sources
 * under several line delays.
 */
#include "attacks/Landing.h"
#include "base/rules/Level.h"
#include "base/yard/Buildings.h"
#include "base/yard/PlayerLevel.h"
#include "base/yard/Saving.h"
#include "base/yard/Switching.h"
#include "battle/army/Academy.h"
#include "battle/units/Units.h"
#include "battle/units/UnitsStats.h"
#include "buildings/BuildingBase.h"
#include "buildings/kinds/Bunker.h"
#include "core/global/SingleBuildings.h"
#include "features/defence/DefenceDrawingInfoManager.h"
#include "features/generals/GeneralExchanges.h"
#include "features/ranks/GemExchanges.h"
#include "features/ranks/RankExchanges.h"
#include "features/ranks/rules/Gems.h"
#include "features/store/QuickSpeedup.h"
#include "features/weapons/WeaponCenterSystem.h"
#include "features/weapons/WeaponExchanges.h"
#include "features/weapons/rules/Weapons.h"
#include "server/army/Army.h"
#include "server/army/Research.h"
#include "server/base/Buildings.h"
#include "server/generals/Staff.h"
#include "server/prepared/Commanders.h"
#include "server/ranks/Career.h"
#include "server/ranks/Casket.h"
#include "server/weapons/Arsenal.h"
#include "support/WithGame.h"
#include "ui/PopupQueue.h"
#include "ui/WindowManager.h"

using namespace std::chrono_literals;

/// The veteran, whose bonuses let buildings and units take more than the catalogue says.
class Wounds : public WithGame {
protected:
    Wounds() { startAsVeteran(); }

    // Carries the client's state to the server and back. The pause lets the save arrive before the
    // base is asked for again, or the load could bring the state from before it.
    void saveAndReload() {
        BASE::Save();
        player.wait(10s);
        // Read before the load is requested; otherwise a quick load could finish unnoticed and the
        // wait would run out.
        const int loads = GLOBAL::_loadCount;
        BASE::LoadBase();
        ASSERT_TRUE(player.waitUntil([&] { return GLOBAL::_loadCount > loads; }));
        waitForBase();
    }
    // Looked up at each call, so it can be used after a reload too. The base must have at least
    // one bunker.
    static Building22& bunker() { return *BASE::getBuildingsByType(BuildingType::Bunker).front()->as<Building22>(); }
};

// Everything else here rests on this: if the two sides differed about full health, a whole
// building or unit would count as wounded on one of them.
TEST_F(Wounds, AreReckonedFromTheSameHealthOnBothSides) {
    for (const server::Building& building : record().base().buildings()) {
        if (server::typeOf(building) == BuildingType::ScrapHeap)
            continue;
        EXPECT_EQ(server::fullHealth(record(), building), BASE::getBuilding(building.id())->_hpMax) << building.id();
    }
    // The loop runs over the client's units, so each of them must be found in the record by its
    // id.
    for (const auto& unit : Units::_units)
        EXPECT_EQ(server::fullHealth(record(), *server::findUnit(record(), unit->_id)), unit->_maxHealth)
            << unit->_type;
}

// With 1000 points in the catalogue and a bonus of 120, the turret holds 1120. Damage of 119
// leaves 1001, which is still more than the catalogue's full value, so a comparison with the
// catalogue would take the turret for whole.
TEST_F(Wounds, OfABuildingThatAreLighterThanItsBonusesLastUntilItIsRepaired) {
    // A function instead of a reference, because the turret is needed again after each reload.
    const auto turret = [] { return BASE::getBuildingsByType(BuildingType::GunTurret).back(); };
    const int bonus = turret()->_hpMax - turret()->_buildingProps.hp.at(turret()->_lvl);
    // With a bonus of 1 the damage would be 0 and nothing would be tested.
    ASSERT_GT(bonus, 1);
    turret()->Damage(bonus - 1);
    saveAndReload();
    EXPECT_EQ(turret()->_hp, turret()->_hpMax - bonus + 1);

    // The repair is checked twice: on the client at once, and after a reload to see that the old
    // wound does not come back from the record.
    STORE::QuickSpeedup(*turret());
    player.wait(1s);
    EXPECT_EQ(turret()->_hp, turret()->_hpMax);
    saveAndReload();
    EXPECT_EQ(turret()->_hp, turret()->_hpMax);
}

TEST_F(Wounds, OfAUnitThatAreLighterThanItsBonusesAreKept) {
    const Unit& unit = *Units::_units.front();
    // The bonus must exceed one point, so that a unit lacking one point still has more than its
    // health without bonuses.
    ASSERT_GT(unit._maxHealth, Units::GetProperty(unit._type, UnitStat::MaxHealth, {.bonuses = false}) + 1);
    server::Soldier& soldier = *server::findUnit(record(), unit._id);
    // The order matters: the report with one point missing sets the mark, and the report of full
    // health then has to clear it.
    for (const int wounds : {1, 0}) {
        // The report starts as the server's own description of the soldier, so health is the one
        // thing that differs.
        wire::Army report = server::describe(record(), soldier);
        report.set_health(unit._maxHealth - wounds);
        server::updateUnit(record(), report);
        EXPECT_EQ(soldier.has_wounds(), wounds > 0);
    }
}

// The level is reached twice, first by points given on the server, then by points the client
// earns, because each side has to heal by itself.
TEST_F(Wounds, OfTheArmyHealWithANewLevelOnBothSides) {
    replaceArmy(record(), {{Units::UNIT_VEHICLE_MEGATANK, 1}}); // no medic
    saveAndReload();
    const auto tank = []() -> Unit& { return *Units::_units.front(); };
    const auto isKeptAsWounded = [&] { return server::findUnit(record(), tank()._id)->has_wounds(); };
    tank().Damage(50);
    saveAndReload();
    ASSERT_TRUE(isKeptAsWounded());
    // Exactly the points that are missing, since points and base value count together towards a
    // level. If the next level starts at 5000, with 3000 points and a value of 1500, 500 are
    // scored.
    server::score(record(), startOfLevel(record().level() + 1) - record().points() - record().base_value());
    // Asked without a wait, so the record must heal as part of the scoring and not through a
    // report from the client.
    EXPECT_FALSE(isKeptAsWounded());

    tank().Damage(50);
    // There is no explicit save in this half; the time lets the client report the damage on its
    // own.
    player.wait(5s);
    ASSERT_TRUE(isKeptAsWounded());
    // The same sum as above, but from the client's figures.
    BASE::PointsAdd(startOfLevel(BASE::BaseLevel().level + 1) - BASE::_basePoints - BASE::_baseValue);
    player.wait(5s);
    EXPECT_EQ(tank()._health, tank()._maxHealth);
    EXPECT_FALSE(isKeptAsWounded()) << "what the client last said of it is not the last word";
}

TEST_F(Wounds, OfSoldiersInABunkerHealWithANewLevelToo) {
    replaceArmy(record(), {{Units::UNIT_FOOT_RIFLE, 1}});
    saveAndReload();
    Unit& soldier = *Units::_units.front();
    // The id is kept because the record is asked about the soldier while he is in the bunker and
    // after he has left it.
    const int id = soldier._id;
    soldier.Damage(10);
    bunker().UnitEnter(soldier);
    const auto isKeptAsWounded = [&] { return server::findUnit(record(), id)->has_wounds(); };
    // The wound must be known to the server before the level rises, or its healing could not be
    // seen.
    player.wait(5s);
    ASSERT_TRUE(isKeptAsWounded());

    BASE::PointsAdd(startOfLevel(BASE::BaseLevel().level + 1) - BASE::_basePoints - BASE::_baseValue);
    player.wait(5s);
    // He has to come out again for his health to be read from the list of units.
    bunker().EjectAll();
    player.wait(5s);
    EXPECT_EQ(Units::_units.front()->_health, Units::_units.front()->_maxHealth);
    EXPECT_FALSE(isKeptAsWounded());
}

// The lost points stay the same, not the share of health: a tank with 950 of 1000 has 1050 of 1100
// once the research is done.
TEST_F(Wounds, StayAsTheyAreWhenAResearchEndsWhileThePlayerIsAway) {
    constexpr int type = Units::UNIT_VEHICLE_MEGATANK;
    replaceArmy(record(), {{type, 1}}); // no medic
    // Set before the reload, so that the client starts with the health that belongs to this level.
    server::researchOf(record(), type).set_level(3);
    saveAndReload();
    // Copied as a number, because the unit is looked up anew after the loads that follow.
    const int health = Units::_units.front()->_maxHealth;
    Units::_units.front()->Damage(50);
    saveAndReload();
    BASE::LoadBase(std::to_string(server::commanderId(0)), Mode::View);
    player.wait(1s);
    waitForBase();
    // Shortened once the other base is shown, so that the research ends while the player's own
    // base is not loaded.
    server::researchOf(record(), type).set_time_left(1);
    player.wait(3s);
    BASE::LoadBase();
    player.wait(1s);
    waitForBase();
    const Unit& tank = *Units::_units.front();
    EXPECT_GT(tank._maxHealth, health);
    EXPECT_EQ(tank._maxHealth - tank._health, 50);
}

// For a while the client reckons with level 4 and the server with level 3, so health reported by
// one side is measured against another maximum on the other. Neither the soldier outside nor the
// one in the bunker may gain or lose by it.
TEST_F(Wounds, StayAsTheyAreWhenAResearchEndsHereBeforeItDoesOnTheServer) {
    constexpr int type = Units::UNIT_FOOT_RIFLE, wound = 10;
    replaceArmy(record(), {{type, 2}});
    server::researchOf(record(), type).set_level(3);
    server::researchOf(record(), type).set_time_left(60);
    saveAndReload();
    // A copy, since sending a soldier into the bunker may change the list itself.
    const auto army = Units::_units;
    for (const auto& soldier : army)
        soldier->Damage(wound);
    bunker().UnitEnter(*army.back());

    // The client's clock is cut to a second while the server still has most of its 60 to go.
    Academy::_upgrades[type].time = 1;
    player.wait(10s);
    // These two make sure that the sides really disagree before the server is allowed to catch up.
    ASSERT_EQ(Academy::levelOf(type), 4);
    ASSERT_EQ(server::researchLevel(record(), type), 3);
    server::researchOf(record(), type).set_time_left(1);
    player.wait(10s);
    saveAndReload();
    bunker().EjectAll();
    // Without this count the loop would also pass with a soldier missing.
    ASSERT_EQ(Units::_units.size(), 2);
    for (const auto& soldier : Units::_units)
        EXPECT_EQ(soldier->_maxHealth - soldier->_health, wound);
}

// Soldiers in a bunker are not in the list of units, so a new bonus has to reach them separately.
// One goes in whole and one 10 points short, and both must come out that way with a higher
// maximum.
TEST_F(Wounds, OfSoldiersInABunkerStayAsTheyAreWithANewBonus) {
    constexpr int type = Units::UNIT_FOOT_RIFLE, wound = 10;
    replaceArmy(record(), {{type, 2}}); // no medic
    server::researchOf(record(), type).set_level(3);
    saveAndReload();
    const auto soldiers = Units::_units;
    const int healthBefore = soldiers.front()->_maxHealth;
    soldiers.back()->Damage(wound);
    for (const auto& soldier : soldiers)
        bunker().UnitEnter(*soldier);
    ASSERT_EQ(bunker().housed(), 2);

    // The upgrade works on the building set here, so this has to come first.
    Academy::_building = GLOBAL::_bAcademy;
    Academy::InstantUpgrade(type);
    player.wait(3s);
    bunker().EjectAll();
    std::vector<int> wounds;
    for (const auto& soldier : Units::_units) {
        EXPECT_GT(soldier->_maxHealth, healthBefore);
        wounds.push_back(soldier->_maxHealth - soldier->_health);
    }
    // Unordered, because the order in which the soldiers leave is not what is tested.
    EXPECT_THAT(wounds, testing::UnorderedElementsAre(0, wound));
}

namespace {

// One way to run the tests: whether the window that belongs to a bonus is open when it is
// requested, and how slow the line is.
struct LineAndWindow {
    bool isWindowOpen;
    platform::Duration delay; ///< of each answer
};

/// The veteran with two tanks, his gun turrets, and two soldiers in a bunker. The first of each is whole; the last tank
/// and turret have lost 100 points, the last soldier 10.
class NewBonuses : public WithGame, public testing::WithParamInterface<LineAndWindow> {
protected:
    static constexpr int tank = Units::UNIT_VEHICLE_MEGATANK, wound = 100;
    static constexpr int soldier = Units::UNIT_FOOT_RIFLE, woundOfSoldier = 10;
    static constexpr Gem gem{GemType::Health, topGemLevel};

    // The record is prepared first and then loaded, so the client knows of it; the wounds follow
    // on the loaded units. Nothing prepared here may count yet if a test is to see it take effect.
    NewBonuses() {
        startAsVeteran();
        replaceArmy(record(), {{tank, 2}, {soldier, 2}});
        server::researchOf(record(), tank).set_level(3);
        // These skills are rolled but not taken; the test takes them one by one.
        server::findSlot(record(), 1)->set_rolled(61);          // vehicles' health +18 %
        server::findSlot(record(), 2)->set_rolled(151);         // buildings' hit points +12 %
        server::findSlot(record(), marshalSlot)->set_rolled(6); // vehicles' health +20 %
        // Three gems, one for each of the three rows that mount one.
        server::changeCasket(record(), {gem.itemId(), 3});

        record().mutable_career()->set_combination(9); // vehicles' health +10 %, with the generals 28 and 37
        record().clear_staff();
        for (const int id : {28, 37})
            std::ignore = server::welcome(record(), *server::admiralTables().general(id));
        // One half of the pair is posted, so posting 37 later completes the combination.
        record().mutable_staff()->add_posted(28);

        record().clear_arsenal();
        plate = server::addWeapon(record(), *server::weaponTables().find(WeaponKind::Component, 1021)).id();
        signet = server::addWeapon(record(), *server::weaponTables().find(WeaponKind::Signet, 2061)).id();

        goTo(BASE::home, Mode::Build);
        // A copy, for the loop below sends soldiers away while it runs.
        const auto army = Units::_units;
        // The wounds come before the bunker, as the soldiers must carry theirs inside.
        lastOf(army, tank).Damage(wound);
        lastOf(army, soldier).Damage(woundOfSoldier);
        for (const auto& unit : army) {
            if (unit->_type == soldier)
                bunker().UnitEnter(*unit);
        }
    }

    // Searches from the back. The army must contain a unit of this type, as the result is used
    // without a check.
    static Unit& lastOf(const std::vector<std::shared_ptr<Unit>>& army, int type) {
        return **std::ranges::find(army.rbegin(), army.rend(), type, &Unit::_type);
    }
    static Building22& bunker() { return *BASE::getBuildingsByType(BuildingType::Bunker).front()->as<Building22>(); }
    // Full health with the bonuses of the moment, taken from the unit type because soldiers in the
    // bunker have no unit to ask.
    static int healthOfSoldiers() { return int(Units::GetProperty(soldier, UnitStat::MaxHealth)); }
    static std::vector<BuildingBase*> guns() { return BASE::getBuildingsByType(BuildingType::GunTurret); }

    // Loads a base and waits until it is there. Windows are closed afterwards, so that none is
    // left over for the next step.
    void goTo(const std::string& baseId, Mode mode) {
        const int loads = GLOBAL::_loadCount;
        BASE::LoadBase(baseId, mode);
        ASSERT_TRUE(player.waitUntil([&] { return GLOBAL::_loadCount > loads; }));
        waitForBase();
        closeWindows();
    }
    static void closeWindows() {
        WeaponCenterSystem::closeWeaponCenter();
        WindowManager::getInstance().clear();
        POPUPS::Setup();
    }

    // The code for equipping is looked up by kind, so components and signets share this helper.
    static void equip(WeaponKind kind, int position, int id) {
        const int code = WeaponRules::of(kind).codeOf(WeaponOperation::Equip);
        CommunicateWatcher::requestOperation(kind, {.type = code, .baseType = position, .id = id}, [] {});
    }
    static void fitDrawing(BuildingBase& gun) {
        constexpr int rivetedPlates = 60401; // hit points +8 %
        // The cards are those offered for this gun; the loop leaves the function at the first
        // match, so the failure below means that the card is missing.
        for (const BagDrawing_Struct& card : DefenceDrawingInfoManager::getDrawingList(gun)) {
            if (card.defenceDrawingCfg->id == rivetedPlates)
                return DefenceDrawingInfoManager::equipDrawing(gun, 0, card);
        }
        FAIL() << "no such drawing";
    }

    /// What the first lacks, and what the last.
    static std::array<int, 2> woundsOfTanks() {
        // First and last of the list are the two tanks only as long as the soldiers are in the
        // bunker.
        const auto of = [](const Unit& unit) { return unit._maxHealth - unit._health; };
        return {of(*Units::_units.front()), of(*Units::_units.back())};
    }
    static std::array<int, 2> woundsOfGuns() {
        const auto of = [](const BuildingBase& gun) { return gun._hpMax - gun._hp; };
        return {of(*guns().front()), of(*guns().back())};
    }
    static std::vector<int> woundsInBunker() {
        std::vector<int> wounds;
        // Cut off at zero: if a whole soldier has 120 points and 135 are sent, he lacks 0 and not
        // -15.
        for (const TroopRecord& troop : bunker().troops())
            wounds.push_back(std::max(healthOfSoldiers() - troop.health, 0)); // the server sends more for a whole one
        return wounds;
    }
    // The text tells at which stage of a row the wounds were wrong.
    void expectTheSameWounds(const std::string& when) {
        EXPECT_THAT(woundsOfTanks(), testing::ElementsAre(0, wound)) << when;
        EXPECT_THAT(woundsOfGuns(), testing::ElementsAre(0, wound)) << when;
        EXPECT_THAT(woundsInBunker(), testing::UnorderedElementsAre(0, woundOfSoldier)) << when;
    }

    int plate = 0, signet = 0;
};

} // namespace

// Each row requests one bonus and follows the wounds through the answer, a reload, a visit to
// another base and the way home. The rows share one game, so their bonuses add up and each is
// compared with the strength just before it.
TEST_P(NewBonuses, HoldAtOnceAndWoundNobody) {
    using Windows = WindowManager;
    // The inner function holds its own copy of the name, because it is called long after the outer
    // one has returned.
    const auto opens = [](Windows::Name name) { return [name] { Windows::getInstance().openWindow(name); }; };
    const auto takesRolled = [](int slot) { return [slot] { CommunicateWatcher::requestTakeRolled(slot); }; };
    const auto mounts = [](int slot) { return [slot] { CommunicateWatcher::requestMount(slot, gem); }; };
    const auto ofGuns = [] { return guns().front()->_hpMax; };
    const struct {
        const char* source;
        std::function<void()> openWindow, ask;
        // Rows that name no measure of their own are judged by the first tank.
        std::function<int()> strength = [] { return Units::_units.front()->_maxHealth; };
    } cases[] = {
        {"rank skill", opens(Windows::MilitaryRankWindow), takesRolled(1)},
        {"rank skill for buildings", opens(Windows::MilitaryRankWindow), takesRolled(2), ofGuns},
        {"general who completes a combination", opens(Windows::GENERAL_CENTER_WINDOW),
         [] {
             // General 28 is posted already, so this one completes the pair.
             CommunicateWatcher::sendAdmiralOpt({AdmiralOpt::Post, 37});
         }},
        {"marshal skill", opens(Windows::marshalSkillWindow), takesRolled(marshalSlot)},
        {"gem", opens(Windows::jewelComposeWindow), mounts(6)},
        {"gem for guns", opens(Windows::jewelComposeWindow), mounts(2), ofGuns},
        {"gem for soldiers", opens(Windows::jewelComposeWindow), mounts(4), healthOfSoldiers},
        {"component", WeaponCenterSystem::openWeaponCenter,
         [this] { equip(WeaponKind::Component, WeaponPositions::POSITION_TANK, plate); }},
        {"signet", WeaponCenterSystem::openWeaponCenter,
         [this] { equip(WeaponKind::Signet, WeaponPositions::POSITION_GUN, signet); }, ofGuns},
        {"drawing", [] { DefenceDrawingInfoManager::onClickDefenceDrawingEntrance(*guns().front()); },
         [] { fitDrawing(*guns().front()); }, ofGuns},
        {"research", [] { Academy::Show(*GLOBAL::_bTechCenter); },
         [] {
             Academy::_building = GLOBAL::_bTechCenter;
             Academy::InstantUpgrade(tank);
         }},
    };
    const auto [isWindowOpen, delay] = GetParam();
    server.mischief.delay = delay;
    for (const auto& row : cases) {
        SCOPED_TRACE(row.source);
        const int before = row.strength();
        // A load sets the worker on what is damaged.
        ASSERT_TRUE(player.waitUntil([] { return woundsOfGuns().back() == 0; }));
        // The wait above lets the worker finish the last turret, so this damage starts from full
        // and makes exactly 100.
        guns().back()->Damage(wound);
        if (isWindowOpen) {
            row.openWindow();
            // Long enough for what the window itself asks to be answered before the bonus is
            // requested.
            player.wait(delay + 1s);
        }
        row.ask();
        // The server hears of this when it reckons with the bonus already, and the client does not yet.
        Units::_units.front()->Order(Units::_units.front()->position() + platform::Point{30, 0});
        // Sent at once, so that with a slow line it leaves before the bonus is answered. A whole
        // tank then reports 1000 of 1000 while the server already reckons with 1180, and those 180
        // points must not become a wound.
        BASE::Save(BASE::Urgency::AtOnce);
        player.wait(delay + 1s);
        EXPECT_GT(row.strength(), before) << "before any window closes";
        expectTheSameWounds("at once");
        closeWindows();

        goTo(BASE::home, Mode::Build);
        expectTheSameWounds("after a load");

        // Noted before leaving, while the list still holds the tanks at home.
        const int health = Units::_units.front()->_maxHealth;
        goTo(std::to_string(server::commanderId(0)), Mode::View);
        std::vector<double> onTheWay;
        // The tanks may be spread over several cells, so their health is gathered into one list.
        // Exactly two entries are expected, so the soldiers in the bunker must not come along.
        for (const auto& [cell, army] : GLOBAL::_attackerCreatures) {
            for (const ArmyRecord& unit : army)
                onTheWay.push_back(unit.health);
        }
        EXPECT_THAT(onTheWay, testing::UnorderedElementsAre(health, health - wound)) << "on the way to an attack";
        goTo(BASE::home, Mode::Build);
        EXPECT_THAT(woundsOfTanks(), testing::ElementsAre(0, wound)) << "home again";
        // Only the first turret is checked here, as the worker may have started on the last one
        // since the load.
        EXPECT_EQ(woundsOfGuns().front(), 0) << "home again";
    }
}

// With a slow line the player is gone before the answer comes, so the bonus has to be found by the
// next load of his base.
TEST_P(NewBonuses, WoundNobodyWhoLeavesBeforeTheyAreAnswered) {
    server.mischief.delay = GetParam().delay;
    const int before = Units::_units.front()->_maxHealth;
    CommunicateWatcher::requestMount(6, gem);
    Units::_units.front()->Order(Units::_units.front()->position() + platform::Point{30, 0});
    goTo(std::to_string(server::commanderId(0)), Mode::View);
    goTo(BASE::home, Mode::Build);
    EXPECT_GT(Units::_units.front()->_maxHealth, before);
    EXPECT_THAT(woundsOfTanks(), testing::ElementsAre(0, wound));
    EXPECT_THAT(woundsInBunker(), testing::UnorderedElementsAre(0, woundOfSoldier));
}

TEST_P(NewBonuses, WoundNobodyIfTheirAnswerIsLost) {
    player.wait(untilLineHolds);
    // The connection breaks once the gem has been requested, so the client cannot count on the
    // answer to learn of its new bonus.
    server.mischief.dropsLineAfter = {wire::RceGemOp::descriptor()};
    const int loads = GLOBAL::_loadCount, before = Units::_units.front()->_maxHealth;
    CommunicateWatcher::requestMount(6, gem);
    Units::_units.front()->Order(Units::_units.front()->position() + platform::Point{30, 0});
    // No load is requested here; the client has to come back by itself.
    ASSERT_TRUE(player.waitUntil([&] { return GLOBAL::_loadCount > loads; }));
    waitForBase();
    EXPECT_GT(Units::_units.front()->_maxHealth, before);
    EXPECT_THAT(woundsOfTanks(), testing::ElementsAre(0, wound));
}

// Window open or closed, each with an immediate answer and with one three seconds late.
INSTANTIATE_TEST_SUITE_P(WithAndWithoutTheirWindow, NewBonuses,
                         testing::Values(LineAndWindow{true, 0s}, LineAndWindow{false, 0s}, LineAndWindow{true, 3s},
                                         LineAndWindow{false, 3s}));
