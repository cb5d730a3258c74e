/*
 * Drives the running game as a player would: the tests select a building, read the buttons and
 * texts of its pop-up, tap them, and compare the outcome with the client's building, the server's
 * record or the list of operations that were sent. Client and server keep separate values, so a
 * test that prepares a state has to set it on the side that is asked, or on both, or reload. The
 * table of offered buttons works on buildings made on the spot, and the final test walks through a
 * veteran's whole base.
 */
#include "AtHome.h"
#include "base/BuildingInfo.h"
#include "base/windows/BuildingActions.h"
#include "base/yard/Buildings.h"
#include "base/yard/Damage.h"
#include "base/yard/Selecting.h"
#include "buildings/Buildings.h"
#include "buildings/kinds/BuildingProducer.h"
#include "buildings/kinds/BuildingResource.h"
#include "core/functions/Calendar.h"
#include "core/global/Handling.h"
#include "core/global/Modes.h"
#include "core/global/TutorialProgress.h"
#include "display/GMainDisplay.h"
#include "display/MapCamera.h"
#include "features/tutorial/TUTORIAL.h"
#include "platform/layout/Controls.h"
#include "ui/WindowManager.h"

#include <set>

using namespace platform;

namespace {

using BuildingPopUp = AtHome;

TEST_F(BuildingPopUp, TakesThePlaceOfTheHudUntilTheGroundIsTapped) {
    player.tapAt(GMainDisplay::mapToStage(building(Centre).footprintCentre()));
    EXPECT_EQ(textOf("title"), "Command Centre");
    EXPECT_FALSE(player.sees("mainMenuBtn"));

    letGo();
    EXPECT_TRUE(BuildingInfo::isOpen()) << "a tap in its first moments does not close it";
    letGo();
    // The condition joins both, so a pop-up that closes but leaves its building selected fails
    // here too.
    EXPECT_FALSE(BuildingInfo::isOpen() || GLOBAL::_selectedBuilding);
    EXPECT_TRUE(player.sees("mainMenuBtn"));
}

TEST_F(BuildingPopUp, AsAWindowItActsAndCloses) {
    WindowManager::getInstance().openWindow(WindowManager::BuildingInfoPopUpWindow, Weak(&building(Factory)));
    player.wait(1s);
    player.savePicture("economy.popUpWindow");
    const std::int64_t before = record().metal();
    tap("buttons.collect.btn");
    EXPECT_GE(record().metal(), before + 1500);
    EXPECT_FALSE(player.sees("buildingInfoWindow"));
}

TEST_F(BuildingPopUp, MovesARowAlsoIfTheWallIsNotTakenUpYet) {
    WindowManager::getInstance().openWindow(WindowManager::BuildingInfoPopUpWindow, Weak(&building(FirstWall)));
    player.wait(1s);
    // The wall is only shown in the window at this point, so the button itself has to bring it
    // into the state in which a row can be rotated or arranged.
    tap("buttons.moveInRow.btn");
    EXPECT_THAT(actions(), ElementsAre("rotate", "arrange"));
    letGo();

    BuildingInfo::Show(building(FirstWall)); // as after an instant upgrade
    tap("buttons.moveInRow.btn");
    EXPECT_THAT(actions(), ElementsAre("rotate", "arrange"));
}

// Each row makes a fresh building, puts it into a state and compares the keys of its actions,
// order included. The last rows show which state wins: with `_hpMax` one above the health, a pump
// offers only "repair" although its upgrade countdown is at 5, and once it is repairing only "sp".
TEST_F(BuildingPopUp, OffersWhatSuitsTypeAndState) {
    using enum BuildingType;
    const struct {
        BuildingType type;
        std::function<void(BuildingBase&)> change;
        Names offered;
    } cases[] = {
        {OilPump, {}, {"collect", "collectall", "upgrade"}},
        {OilStorage, {}, {"upgrade"}},
        {PowerPlant, {}, {"overdrive", "upgrade"}},
        {Wall, {}, {"upgrade", "upgradeall", "moveInRow"}},
        {SpareWall, {}, {"upgrade", "upgradeall"}},
        {WarFactory, {}, {"warfactory", "upgrade", "rally"}},
        {Airfield, {}, {"airfield", "upgrade"}},
        {TechCentre, {}, {"techcenter", "upgrade"}},
        {Mine, {}, {}},
        {ScrapHeap, {}, {"loot"}},
        {Wall, [](auto& wall) { wall.movingInRow = true; }, {"rotate", "arrange"}},
        {OilPump, [](auto& pump) { pump._countdownBuild = 5; }, {"sp", "cancelbuild"}},
        {OilPump, [](auto& pump) { pump._countdownUpgrade = 5; }, {"sp", "cancelupgrade"}},
        {OilPump, [](auto& pump) { pump._hpMax += 1, pump._countdownUpgrade = 5; }, {"repair"}},
        {OilPump, [](auto& pump) { pump._hpMax += 1, pump._repairing = true; }, {"sp"}},
    };
    for (const auto& [type, change, offered] : cases) {
        const auto made = Buildings::make(type);
        // Rows written with {} hold an empty std::function, and calling that would throw.
        if (change)
            change(*made);
        Names keys;
        for (const BuildingAction& action : actionsOf(*made))
            keys.emplace_back(action.key);
        EXPECT_EQ(keys, offered) << Buildings::nameOf(type);
    }
}

TEST_F(BuildingPopUp, OffersOnlyHelpOnAnothersBase) {
    // The mode has to change before the pop-up is shown, since its buttons are read right
    // afterwards without another selection.
    GLOBAL::_mode = Mode::View;
    BuildingInfo::Show(building(Pump));
    player.wait(500ms);
    EXPECT_THAT(actions(), ElementsAre("help"));
    EXPECT_EQ(textOf("help.btnTf"), "Help");
    EXPECT_FALSE(player.sees("help.icon"));
}

TEST_F(BuildingPopUp, CountsAnUpgradeDownAndThenHasItsUsualButtonsAgain) {
    use(Factory, "upgrade");
    // The late answer leaves time to open the pop-up again, so that it is already on screen when
    // the upgrade begins and has to change in place.
    server.mischief.delay = 2300ms;
    tap("bAction");
    tapBuilding(Factory);
    ASSERT_TRUE(player.waitUntil([] { return building(Factory).isUpgrading(); }));
    // Only the upgrade is to be answered late; later requests go through without the delay.
    server.mischief.delay = {};
    // 100 seconds of work read as 01m40s. The wait above ends as soon as the building counts as
    // upgrading, so a text that is refreshed a frame later would fail.
    EXPECT_EQ(textOf("timeRemain"), "01m40s") << "in the frame of the answer";
    EXPECT_THAT(actions(), ElementsAre("sp", "cancelupgrade"));
    EXPECT_EQ(textOf("infoTf"), "Being upgraded");
    ASSERT_TRUE(player.waitUntil([this] { return textOf("timeRemain") == "01m30s"; }));
    player.savePicture("economy.upgrading");

    // With one second of work left on the server, the three seconds of waiting cover the end of
    // the upgrade.
    onServer(Factory).set_work_left(1);
    player.wait(3s);
    EXPECT_THAT(actions(), ElementsAre("collect", "collectall", "upgrade"));
}

TEST_F(BuildingPopUp, TellsHowFullAFactoryAndAStorageAre) {
    server::addBuilding(record(), BuildingType::MetalStorage, clearings[0], 1);
    onServer(Pump).set_stored(building(Pump)._buildingProps.capacity.at(1));
    // Integer division rounds down, so the added 1 lifts the share just above a third: a capacity
    // of 1000 would give 334, or 33.4%, in keeping with the expected 33%.
    onServer(Factory).set_stored(building(Factory)._buildingProps.capacity.at(1) / 3 + 1);
    record().set_metal(17'000);
    // The storage, the stored amounts and the metal were set on the server only; the client takes
    // them up with the reload.
    reload();

    tapBuilding(Factory);
    EXPECT_EQ(textOf("progressBar.tf"), "33% full");
    EXPECT_TRUE(player.sees("timeRemain"));
    letGo();
    tapBuilding(Pump);
    EXPECT_EQ(textOf("progressBar.tf"), "Production paused");
    EXPECT_FALSE(player.sees("timeRemain"));
    letGo();
    tapBuilding(FirstNew);
    EXPECT_EQ(textOf("progressBar.tf"), "17k / 34k");
    // 17,000 of 34,000 is exactly half, so the bar and its text have to agree.
    EXPECT_DOUBLE_EQ(player.get<Bar>("progressBar").value(), 0.5);
}

TEST_F(BuildingPopUp, CollectAllPassesOverWhatIsBadlyDamaged) {
    // Both the pump and the factory could be collected from; the single operation expected below
    // shows that the pump was left out and the factory was not.
    building(Pump)._hp = 1;
    use(Factory, "collectall");
    ASSERT_THAT(operations, SizeIs(1));
    EXPECT_EQ(operations[0].id(), Factory);
}

TEST_F(BuildingPopUp, RepairAllChargesWhatItShowsAlsoForRepairsThatHaveNotBegun) {
    for (const Point place : {clearings[0], clearings[1]})
        server::addBuilding(record(), BuildingType::PowerPlant, place, 10);
    reload();
    for (const int id : {int(FirstNew), FirstNew + 1}) {
        // Client and server get the same health, about a hundredth of the maximum, so that the
        // price shown and the price charged start from equal damage.
        building(id)._hp = building(id)._hpMax / 100;
        onServer(id).set_health(building(id)._hp);
    }
    // Only the first plant begins its repair here. The second stays damaged but idle, and the
    // total has to include it.
    use(FirstNew, "repair");
    use(FirstNew, "repairall");
    EXPECT_TRUE(reads("2 buildings are damaged"));
    // Worked out before the tap, because the tap changes the credits. std::stoi stops at the first
    // character that is no digit, so the price has to be written without separators.
    const std::int64_t creditsLeft = record().credits() - std::stoi(textOf("cashTf"));

    tap("finishBtn");
    EXPECT_EQ(record().credits(), creditsLeft);
    EXPECT_TRUE(BASE::IsUnharmed());
}

TEST_F(BuildingPopUp, TheRallyButtonLeavesTheNextTapToChooseThePoint) {
    // A copy, so the later choice cannot change the value it is compared with.
    const Point before = *building(Barracks).as<BuildingProducer>()->_rallyPoint;
    use(Barracks, "rally");
    player.wait(1s);
    player.tapAt({560, 400});
    player.wait(500ms);
    EXPECT_NE(onServer(Barracks).rally_x(), before.x);
}

TEST_F(BuildingPopUp, WhoTurnsToTheHudOrPressesEscapeKeepsTheRallyPoint) {
    const std::vector<std::function<void()>> waysOut{[this] { player.tap("mainMenuBtn"); },
                                                     [this] { player.press(Key::Back); }};
    for (const auto& turnAway : waysOut) {
        use(Barracks, "rally");
        player.wait(1s);
        turnAway();
        EXPECT_FALSE(GLOBAL::_stopDrag);
        // If the choice of a point were still pending after the way out, the tap that follows
        // would set one and leave an operation in the list.
        player.press(Key::Back);
        player.tapAt({560, 400});
        player.wait(500ms);
    }
    EXPECT_THAT(operations, IsEmpty());
}

TEST_F(BuildingPopUp, OfAMovedBuildingLeavesNoHudUnderTheWindowThatItOpens) {
    tapBuilding(Barracks);
    const Point from = GMainDisplay::mapToStage(building(Barracks).footprintCentre());
    // The drag puts the building into moving mode, which the button then has to end before its
    // window opens.
    player.drag(from, from + Point{-60, 30});
    tap("buttons.barracks.btn");
    player.wait(2s);
    EXPECT_FALSE(GLOBAL::movingMode());
    EXPECT_TRUE(player.sees("exit_bt") || player.sees("closeBtn"));
    EXPECT_FALSE(player.sees("mainMenuBtn"));

    player.press(Key::Back);
    EXPECT_TRUE(player.sees("mainMenuBtn"));
}

TEST_F(BuildingPopUp, CountsTheTimeOfABoostedFactoryOnlyDown) {
    BuildingResource::s_metalacc = 1.8;
    // The boost lasts 600 seconds and the loop 60, so its end never falls into the comparison.
    BuildingResource::s_metalend = GlobalFunction::getServerSecond() + 600;
    tapBuilding(Factory);
    std::string before = textOf("timeRemain");
    for (int second = 0; second < 60; ++second) {
        player.wait(1s);
        const std::string now = textOf("timeRemain");
        // These are strings, compared character by character. That matches the order of the times
        // as long as the fields keep their width: "01m39s" sorts before "01m40s".
        EXPECT_LE(now, before);
        before = now;
    }
}

TEST_F(BuildingPopUp, AScrapHeapHasOneButtonAboveIt) {
    const auto heap = Buildings::make(BuildingType::ScrapHeap);
    BuildingRecord lying{.t = BuildingType::ScrapHeap, .X = 100, .Y = 200};
    lying.st = 10'260;
    heap->Setup(lying);
    BASE::BuildingSelect(*heap);
    player.wait(500ms);
    EXPECT_EQ(textOf("loot.btnTf"), "Collect 10,260");
    // The button has to stand centred over the heap, within one pixel on the stage.
    EXPECT_NEAR(player.centerOf("loot").x, GMainDisplay::mapToStage(heap->position()).x, 1);
    tap("loot.btn");
    EXPECT_THAT(operations, SizeIs(1));
    EXPECT_FALSE(BuildingInfo::isOpen());
}

TEST_F(BuildingPopUp, InTheTutorialOnlyTheButtonThatIsPointedAtAnswers) {
    TUTORIAL::_completed = false;
    // The step and its target are set by hand before the tap, because the button to point at is
    // looked up when the pop-up opens.
    TUTORIAL::_tutorialStep = 18;
    TUTORIAL::targetBuilding = &building(Barracks);
    tapBuilding(Barracks);
    EXPECT_EQ(BuildingInfo::_tutorialBtn, player.find("buttons.barracks"));

    TUTORIAL::_tutorialStep = 19;
    // This button is not the one pointed at, so the tap must not lead to the upgrade's "bAction".
    tap("upgrade.btn");
    EXPECT_FALSE(player.sees("bAction"));
    tap("barracks.btn");
    EXPECT_TRUE(WindowManager::getInstance().getWindowLabel(WindowManager::ZaobingWindow));
}

using VeteransPopUps = WithGame;

TEST_F(VeteransPopUps, EachButtonThatLeadsToAWindowOpensIt) {
    startAsVeteran();
    player.wait(5s);
    WindowManager& windows = WindowManager::getInstance();
    // Keys whose window has not been seen yet. What is left at the end was offered by no building
    // of the base.
    std::set<std::string_view> closed{"academy", "aigoChange",        "airfield",        "bar",           "barracks",
                                      "bunker",  "chooseDefenceMode", "defenceDrawings", "generalCenter", "LightTower",
                                      "map",     "minefactory",       "openChatUI",      "techcenter",    "warfactory"};
    for (const auto& [id, building] : BASE::_buildingsAll) {
        for (const BuildingAction& action : actionsOf(*building)) {
            // erase returns 0 for a key that is not listed or was already tried, so a key is
            // tapped only on the first building that offers it.
            if (!closed.erase(action.key))
                continue;
            BASE::BuildingSelect(*building);
            player.tap("buttons." + std::string(action.key) + ".btn");
            player.wait(500ms);
            EXPECT_EQ(windows.gameWindowCount(), 1) << action.key;
            EXPECT_FALSE(BuildingInfo::isOpen() || player.sees("mainMenuBtn")) << action.key;
            // Without this, the window would still be counted for the next key, which expects
            // exactly one.
            windows.clear();
        }
    }
    EXPECT_THAT(closed, IsEmpty());
}

} // namespace
