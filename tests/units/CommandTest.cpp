// The player's fingers on the units, in the running game.

#include "base/yard/Switching.h"
#include "battle/paths/GridPoints.h"
#include "battle/rules/UnitTypes.h"
#include "battle/units/Stance.h"
#include "battle/units/Units.h"
#include "battle/units/UnitsOrders.h"
#include "core/global/Handling.h"
#include "display/MapCamera.h"
#include "display/OnTheMap.h"
#include "server/prepared/Commanders.h"
#include "session.pb.h"
#include "ui/WindowManager.h"

namespace {

// Puts units on the map of the running game and taps them as a finger would, through the
// conversion from map to stage. Ids count up from 50001, so the units that a test puts down differ
// in theirs.
class Command : public OnTheMap {
protected:
    Unit& put(int type, Point place, Side side = Side::Defender) {
        Unit& unit = *Units::Spawn(place, type, ++_lastId, {.side = side});
        player.waitFrames();
        return unit;
    }
    // Aims 12 above the figure's position, which need not be the unit's own. The pause keeps taps
    // apart: after 500 ms the next one stands alone, after 100 ms it makes a double tap.
    void tapOn(const Unit& unit, Duration pause = 500ms) { tapMap(unit.figurePosition() - Point{0, 12}, pause); }
    void tapMap(Point place, Duration pause = 500ms) {
        player.tapAt(GMainDisplay::mapToStage(place));
        player.wait(pause);
    }
    static std::vector<const Unit*> selection() {
        std::vector<const Unit*> units;
        for (const auto& unit : Units::_units)
            if (unit->_selected)
                units.push_back(unit.get());
        return units;
    }

private:
    int _lastId = 50000;
};

TEST_F(Command, TapsSelectOneAllOfAKindOrNone) {
    using testing::ElementsAre;
    const Unit &first = put(Units::UNIT_FOOT_RIFLE, {-100, 0}), &second = put(Units::UNIT_FOOT_RIFLE, {100, 0});
    const Unit& tank = put(Units::UNIT_VEHICLE_TANK1, {0, 100});
    put(Units::UNIT_VEHICLE_TANK1, {0, 95}); // behind it

    tapOn(tank);
    EXPECT_THAT(selection(), ElementsAre(&tank));
    // The short pause turns the next tap into the second of a pair, which takes both Riflemen.
    // Later taps come singly: one on a member of the group leaves just that member, and one on the
    // sole selected unit lets it go.
    tapOn(first, 100ms);
    EXPECT_THAT(selection(), ElementsAre(&first));
    tapOn(first);
    EXPECT_THAT(selection(), ElementsAre(&first, &second));
    tapOn(second);
    EXPECT_THAT(selection(), ElementsAre(&second));
    tapOn(second);
    EXPECT_THAT(selection(), ElementsAre());
    for (const auto& unit : Units::_units)
        EXPECT_EQ(unit->position(), *unit->_startingPoint) << "a tap that selects orders nothing";
}

TEST_F(Command, ATapOnAUnitDoesNotReachTheBuildingBehindIt) {
    const BuildingBase& tower = putBuilding({.t = BuildingType::GunTurret});
    const Unit& guard = put(Units::UNIT_FOOT_RIFLE, tower.footprintCentre() + Point{25, 15});
    player.wait(1s);
    tapOn(guard);
    EXPECT_TRUE(guard._selected);
    EXPECT_FALSE(GLOBAL::_selectedBuilding);
    tapMap(tower.footprintCentre() - Point{15, 0});
    EXPECT_FALSE(guard._selected);
    EXPECT_EQ(GLOBAL::_selectedBuilding.get(), &tower);
}

TEST_F(Command, ATapOnABuildingDoesNotReachTheUnitThatItHides) {
    const BuildingBase& academy = putBuilding({.t = BuildingType::Academy});
    const Unit& hidden = put(Units::UNIT_VEHICLE_TANK1, academy.footprintCentre() - Point{0, 20});
    player.wait(1s);
    tapOn(hidden);
    EXPECT_FALSE(hidden._selected);
    EXPECT_EQ(GLOBAL::_selectedBuilding.get(), &academy);
}

TEST_F(Command, ATapOnTheGroundSendsTheSelectionThere) {
    const Unit &sent = put(Units::UNIT_VEHICLE_BUGGY, {-200, 0}), &idle = put(Units::UNIT_FOOT_RIFLE, {-200, 100});
    tapOn(sent);
    // Only 50 ms pass, so the direct order below falls into the time in which Units::Order refuses
    // another.
    tapMap({200, 50}, 50ms);
    EXPECT_FALSE(Units::Order({0, 0})) << "too soon after the last order";
    player.wait(8s);
    EXPECT_LT(PATHING::QuickDistance(sent.position(), {200, 50}), 30);
    EXPECT_EQ(idle.position(), (Point{-200, 100}));

    // The tapped point is 400 to the side of the circle's centre and 150 above it, about 427 away
    // and so outside the radius of 100. The circle is taken away before orders are blocked, so
    // that each refusal has one cause.
    Units::Flag("ordercircle", Units::Circle{{200, 50}, 100});
    tapMap({-200, -100});
    EXPECT_FALSE(sent.IsOrdered());
    Units::Flag("ordercircle", std::nullopt);
    Units::Flag("blockorders", true);
    tapMap({-200, -100});
    EXPECT_FALSE(sent.IsOrdered());
}

TEST_F(Command, ATapOnAnEnemySendsAllWhoCanHitIt) {
    Unit &gunner = put(Units::UNIT_FOOT_SAW, {-300, 0}), &tank = put(Units::UNIT_VEHICLE_TANK1, {-300, 100});
    Unit& medic = put(Units::UNIT_FOOT_MEDIC, {-300, -100});
    const Unit& chopper = put(Units::UNIT_AIR_CHOPPER1, {200, 100}, Side::Attacker);
    for (Unit* unit : {&gunner, &tank, &medic})
        unit->Select();
    // The tap goes 140 above the chopper's position and must still count as a tap on it. Who
    // cannot hit aircraft gets neither a target nor a place to walk to, though selected.
    tapMap(chopper.position() - Point{0, 140}, 100ms);
    EXPECT_NE(orderMark(), "");
    EXPECT_EQ(gunner.targetUnit(), &chopper);
    EXPECT_FALSE(tank.targetUnit() || tank.IsOrdered() || medic.targetUnit() || medic.IsOrdered());
}

TEST_F(Command, OnlyWhoFitsGoesToTheBunkerOrTheJunkyard) {
    const BuildingBase& bunker = putBuilding({.t = BuildingType::Bunker, .X = 100, .Y = 0});
    const BuildingBase& junkyard = putBuilding({.t = BuildingType::Junkyard, .X = -300, .Y = 0});
    for (const int type : {Units::UNIT_FOOT_RIFLE, Units::UNIT_FOOT_TECH, Units::UNIT_FOOT_MECH,
                           Units::UNIT_VEHICLE_BUGGY, Units::UNIT_VEHICLE_GOLDMEGATANK})
        put(type, {0, 250}).Select();
    std::vector<int> arrived;
    const auto note = [&](Unit& unit) { arrived.push_back(unit._type); };

    // Nobody is selected anew between the two orders. The bunker takes the Rifleman alone, and of
    // the other four only the buggy counts as scrapable, so `arrived` holds one type from each
    // order.
    EXPECT_TRUE(Units::OrderBunker(bunker, note));
    player.wait(15s);
    EXPECT_EQ(Units::UnitsScrapable().count, 1);
    player.wait(1s);
    EXPECT_TRUE(Units::OrderJunkyard(junkyard, note));
    player.wait(15s);
    EXPECT_THAT(arrived, testing::ElementsAre(Units::UNIT_FOOT_RIFLE, Units::UNIT_VEHICLE_BUGGY));
}

TEST_F(Command, TheStanceWindowSendsOnlyRealChanges) {
    std::vector<int> sent;
    // The hook refers to the local `sent`, so it has to be taken off before the test ends.
    server.onRequest = [&](const wire::Message& request) {
        if (const auto* record = dynamic_cast<const wire::RceRecord*>(&request))
            sent.push_back(record->value1());
    };
    GLOBAL::unitStance = Units::STANCE_NORMAL;
    WindowManager::getInstance().openWindow(WindowManager::DefenceModeWindow);
    player.wait(1s);
    // The normal stance is in force at first, so the tap on item 2 sends nothing. Item 1 sends
    // once and not again on its second tap, and item 3 sends the last change: four taps, two
    // requests.
    for (const char* button : {"modeItem_2.btn", "modeItem_1.btn", "modeItem_1.btn", "modeItem_3.btn"})
        player.tap(button);
    player.tap("modeItem_1.bg");
    player.wait(600ms);
    player.savePicture("stance-tip");
    EXPECT_THAT(sent, testing::ElementsAre(Units::STANCE_STANDGROUND, Units::STANCE_AGGRESSIVE));
    EXPECT_EQ(record().stance(), Units::STANCE_AGGRESSIVE);
    EXPECT_EQ(player.textOf("modeItem_3.btn.btnTf"), "In force");
    EXPECT_EQ(player.textOf("modeItem_1.btn.btnTf"), "Choose");
    server.onRequest = nullptr;
}

TEST_F(Command, EveryBaseIsDefendedWithItsOwnersStance) {
    const std::int64_t host = server::commanderId(0);
    server.change(host).set_stance(Units::STANCE_AGGRESSIVE);
    record().set_stance(Units::STANCE_STANDGROUND);
    const auto stanceAt = [this](const std::string& base) {
        BASE::LoadBase(base, Mode::View);
        player.wait(1s);
        waitForBase();
        return GLOBAL::unitStance;
    };
    // Home comes last, to show that the host's stance does not stay in force after the visit.
    EXPECT_EQ(stanceAt(std::to_string(host)), Units::STANCE_AGGRESSIVE);
    EXPECT_EQ(stanceAt(BASE::home), Units::STANCE_STANDGROUND);
}

TEST_F(Command, AStanceIsNotUndoneByTheAnswerToTheOneBefore) {
    GLOBAL::unitStance = Units::STANCE_NORMAL;
    // An answer takes longer than the 300 ms between taps: the first is due at 400 ms, when the
    // second tap has already changed the stance. Three taps go round the three stances and end
    // where they began.
    server.mischief.delay = 400ms;
    for (int tap = 0; tap < 3; ++tap) {
        GLOBAL::addUnitStance();
        player.wait(300ms);
    }
    player.wait(1s);
    EXPECT_EQ(GLOBAL::unitStance, Units::STANCE_NORMAL) << "once round";
}

} // namespace
