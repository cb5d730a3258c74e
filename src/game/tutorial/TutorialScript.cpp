// The tutorial, step by step. The table at the end has the whole story on one screen.
// `TutorialStage` names the steps that others ask for.
#include "game/tutorial/TutorialScript.h"

#include "base/BuildCatalogue.h"
#include "base/BuildingInfo.h"
#include "base/BuildingOptions.h"
#include "base/QUESTS.h"
#include "base/yard/Buildings.h"
#include "base/yard/Placing.h"
#include "base/yard/Selecting.h"
#include "battle/attacks/BattleExchanges.h"
#include "battle/attacks/UIManager.h"
#include "battle/attacks/panel/UI_SendTroops.h"
#include "battle/rules/UnitTypes.h"
#include "battle/units/Units.h"
#include "battle/units/UnitsOrders.h"
#include "buildings/BuildingBase.h"
#include "buildings/MoveBar.h"
#include "core/global/SingleBuildings.h"
#include "core/global/TutorialProgress.h"
#include "core/sound/SOUNDS.h"
#include "display/MAP.h"
#include "features/store/QuickSpeedup.h"
#include "features/store/Renaming.h"
#include "features/tutorial/TUTORIAL.h"
#include "game/hud/MainUIs.h"
#include "game/hud/UILeft.h"
#include "game/hud/UIRight.h"
#include "game/hud/UIRightAttack.h"
#include "game/menu/Wnd_UI.h"
#include "game/tutorial/Stagecraft.h"
#include "game/tutorial/TutorialConditions.h"
#include "launcher/PlatformManager.h"
#include "launcher/operator/PlayerGuideLog.h"
#include "ui/PopupQueue.h"
#include "ui/WindowManager.h"

using namespace platform;
using namespace std::chrono_literals;

namespace TutorialScript {
namespace {

using namespace Stagecraft;
using namespace TutorialConditions;

// Short name for the call that puts up a lesson. Lesson members that a step leaves out keep their
// defaults.
constexpr auto show = TUTORIAL::AddTurtorial;
/// A window has come to its place by then.
constexpr auto moment = 0.1s;
/// Raiders and reinforcements are in nobody's army.
constexpr int idOfExtras = 1;

// ---- The raid ----

void beginRaid() {
    // These are positions of the ground for the camera, not map points. With the ground at (481,
    // 352), a raider at (-190, 210) appears at (291, 562), inside a screen of 960 × 640.
    constexpr Point onDefenders{804, -118}, onRaiders{481, 352};
    constexpr struct {
        Units::Type type;
        Point place;
        double angle;
    } raiders[] = {
        {Units::UNIT_FOOT_RIFLE, {-163, 188}, -164}, {Units::UNIT_FOOT_RIFLE, {-209, 172}, -164},
        {Units::UNIT_FOOT_RIFLE, {-184, 163}, -164}, {Units::UNIT_FOOT_SAW, {-170, 190}, 124},
        {Units::UNIT_FOOT_SAW, {-209, 202}, 124},    {Units::UNIT_FOOT_FLAME, {-190, 210}, 119},
    };

    Units::Flag("nurfenemy", true); // or the guard could fall, and the tutorial with it
    for (const auto& [type, place, angle] : raiders)
        Units::Spawn(place, type, idOfExtras, {.side = Side::Attacker})->face(angle);
    // Lowered right after the loop, so that units spawned later do not come under it.
    Units::Flag("nurfenemy", false);
    cutTo(onDefenders);
    // This lesson cannot end by itself. The camera's chain of callbacks ends it: 1 s delay and 1.5
    // s glide to the raiders, 1 s delay and 1 s glide back, then 1 s of rest before Advance, 5.5 s
    // in all.
    show({.text = line(1), .until = ConditionFalse});

    const auto comeBack = [=] {
        glideTo(onDefenders, {.time = 1s, .delay = 1s, .onArrival = [] { after(1s, TUTORIAL::Advance); }});
    };
    glideTo(onRaiders, {.time = 1.5s, .delay = 1s, .onArrival = comeBack});
}

void moveDefenders() {
    // Finger and zone share one centre, so the spot pointed at is the spot tested. With the ground
    // where beginRaid left it, at (804, -118), that centre appears at (454, 232).
    constexpr TargetZone zone{{-350, 350}, 150};
    // The script selects the defenders itself and drops any raider from the selection, so the
    // player only has to tap the destination.
    for (const auto& unit : Units::_units)
        unit->_attacker ? unit->Deselect() : unit->Select();
    Units::Flag("blockselect", true); // or a tap on one of them could leave nobody to take the next order
    show({.text = line(2),
          .finger = atMapPoint(zone.centre),
          .zone = zone,
          .until = ConditionUnitsArriveAtTUTORIALZONE});
}

void attackRaiders() {
    constexpr Point onBothSides{504, 218};
    const auto pointAtThem = [] {
        constexpr TargetZone zone{{-184, 180}, 100};
        show({.text = line(3), .finger = atMapPoint(zone.centre), .zone = zone, .until = ConditionAttackerHurt});
    };
    // The lesson waits for the camera, because its finger points at raiders who may still be out
    // of view. With the ground at (504, 218), the zone's centre lies at (320, 398) on a screen of
    // 960 × 640.
    glideTo(onBothSides, {.onArrival = pointAtThem});
}

void finishRaiders() {
    // Ends the hold that moveDefenders began; it had to last through attackRaiders, whose order
    // needs the same selection.
    Units::Flag("blockselect", false);
    show({.until = ConditionKillAllEnemyInBase});
}

// ---- Missions ----

/// One that was collected before the game was closed is not offered again.
void openMissions(int mission, int text) {
    // The step right after this one must be the one that collects, since a collected mission skips
    // both. From step 5 the story goes to 7, which has no entry, and so on to 9.
    const std::string key = missionKey(mission);
    if (QUESTS::stateOf(key) == MissionState::Collected)
        return TUTORIAL::skipTo(TUTORIAL::_tutorialStep + 2);

    // The mission is marked as completed before the player is sent to the window, so that there is
    // a reward to collect when it opens.
    QUESTS::_completed[key] = MissionState::Completed;
    showWithLeftBar({.text = line(text),
                     .finger = at(&MainUIs::UILeft_->missionBtn(), Anchor::Above),
                     .until = windowIsOpen(WindowManager::MissionWindow)});
}

// The step before ends when the window opens, so waiting for it to close is not fulfilled at once.
// An empty text leaves only the finger.
void collectMission(std::string text = {}) {
    showAfter(moment, {.text = std::move(text),
                       .finger = atOfferedControl(Anchor::Right),
                       .until = windowIsClosed(WindowManager::MissionWindow)});
}

void endRaid() {
    CommunicateWatcher::requestBaseBattleModify(ReportedBuildings::None);
    // Orders stay blocked through the whole stretch at home, until enterCampaign lifts the block.
    Units::Flag("blockorders", true);
    openMissions(1, 5);
}

// ---- The main menu ----

void openMenu(int text) {
    showWithRightBar(
        {.text = line(text), .finger = at(&MainUIs::UIRight_->mainMenuBtn(), Anchor::Above), .until = Wnd_UI::open});
}

// Follows openMenu, which ends once the menu is open. The finger goes to whatever control the menu
// offers, and the step ends with the window named here.
void chooseInMenu(WindowManager::Name window) {
    showAfter(moment, {.finger = atOfferedControl(Anchor::Right), .until = windowIsOpen(window)});
}

// ---- Building a barracks ----

BuildCatalogue* openCatalogue() {
    return WindowManager::getInstance().getCurrentWindowOpened<BuildCatalogue>(WindowManager::BuildingWindow);
}

// Sets up the catalogue and passes on without a lesson. It comes before buyBarracks, which takes
// the button to point at from the catalogue prepared here.
void turnCatalogueToBarracks() {
    if (BuildCatalogue* catalogue = openCatalogue()) {
        catalogue->tutorialHack(BuildCatalogue::lessonOfBarracks);
        catalogue->gotoTab(static_cast<int>(BuildingGroup::Army));
    }
    TUTORIAL::Advance();
}

void buyBarracks() {
    cutTo({470, 227});
    // The step ends when the purchase has created _newBuilding, which placeBarracks then relies
    // on.
    show({.finger = at(openCatalogue()->tutorialButton(), Anchor::Below), .until = ConditionBuilding});
}

void placeBarracks() {
    GLOBAL::_newBuilding->setBuildingPos({52, 40});
    // The new building is looked up at each call, because it is no longer there once placed; the
    // finger then has no place. The button's bounds are in map coordinates, hence atMapPoint.
    const auto okButton = []() -> std::optional<Rect> {
        const MoveBar* bar = GLOBAL::_newBuilding ? GLOBAL::_newBuilding->moveBar() : nullptr;
        return bar ? atMapPoint(bar->okBounds().center()).place() : std::nullopt;
    };
    // A busy worker is the sign that the player has confirmed the place and construction has
    // begun.
    show({.text = line(14), .finger = {okButton, Anchor::Top}, .until = ConditionBuildOrUpgradeBuilding});
}

// ---- Finishing the worker's job at once ----

void offerToFinishWork() {
    // Work that is already done needs no offer. Two steps ahead is closeOffer, from 14 to 16 and
    // from 49 to 51, so finishWork is left out, which would point into an offer that was not made.
    // Both places in the table must keep this spacing.
    BuildingBase* job = BASE::_worker ? BASE::_worker->targetBuilding() : nullptr;
    if (!job || !job->isUnderWork())
        return TUTORIAL::skipTo(TUTORIAL::_tutorialStep + 2);
    STORE::QuickSpeedup(*job);
    show({.until = ConditionPopupsOpen});
}

// The argument is the number of the text, not of the step: step 50 shows text 49. Waiting for a
// free worker also covers work that runs out by itself.
void finishWork(int text) {
    BASE::BuildingDeselect();
    showAfter(moment, {.text = line(text), .finger = atOfferedControl(Anchor::Right), .until = ConditionWorkerFree});
}

// Needs nothing from the player: it moves the popup queue on and goes straight to the next step.
void closeOffer() {
    POPUPS::Next();
    TUTORIAL::Advance();
}

// ---- Training riflemen, and upgrading the power plant ----

void selectBuilding(BuildingBase& building, int text) {
    // The target stays set over the following steps, until queueRiflemen or orderUpgrade clears
    // it.
    TUTORIAL::targetBuilding = &building;
    show({.text = line(text), .finger = atBuilding(building), .until = BuildingInfo::isOpen});
}

void openBarracks() {
    // The button belongs to the building's info, which the step before has waited for.
    show({.finger = at(BuildingInfo::_tutorialBtn, Anchor::Edge), .until = windowIsOpen(WindowManager::ZaobingWindow)});
}

void queueRiflemen() {
    TUTORIAL::targetBuilding = {};
    // Riflemen already in the yard count too, so a player who has enough passes this step without
    // an order.
    show({.text = line(20), .finger = atOfferedControl(Anchor::Edge), .until = ConditionBuilt5RIFLE});
}

void finishQueue() {
    showAfter(1s, {.text = line(21),
                   .finger = atOfferedControl(Anchor::Top),
                   .until = windowIsClosed(WindowManager::ZaobingWindow)});
}

void lookAtPowerPlant() {
    // Must stay the number of the offerToFinishWork step that follows orderUpgrade. A plant at
    // level 2 with no work under way goes from 45 to 49, and from there to 51, past the whole
    // upgrade.
    constexpr int stepAfterOrder = 49;
    const BuildingBase& plant = *GLOBAL::_bPowerFactory;
    // Called without a lesson, only to bring in the left bar; it happens even if the upgrade is
    // skipped.
    MainUIs::UILeft_->addjustForTutorial();
    if (plant.isUnderWork() || plant._lvl > 1)
        return TUTORIAL::skipTo(stepAfterOrder);
    glideToBuilding(plant);
}

void openUpgrade() {
    show({.finger = at(BuildingInfo::_tutorialBtn, Anchor::Top), .until = BuildingOptions::isOpen});
}

// The step ends when the worker becomes busy, which is also what offerToFinishWork looks for next.
void orderUpgrade() {
    TUTORIAL::targetBuilding = {};
    show({.finger = atOfferedControl(Anchor::Edge), .until = ConditionBuildOrUpgradeBuilding});
}

// ---- The first campaign battle ----

void openCampaigns() {
    showWithLeftBar({.text = line(27),
                     .blocker = true,
                     .finger = at(&MainUIs::UILeft_->pveBtn(), Anchor::Above),
                     .until = windowIsOpen(WindowManager::PVE_WINDOW)});
}

void enterCampaign() {
    // All three holds are lowered whichever of them is up, or the player could not command troops
    // in the coming battle. Orders, for one, have been blocked since endRaid.
    for (const char* hold : {"blockorders", "blockselect", "blockattackingbuildings"})
        Units::Flag(hold, false);
    showAfter(moment, {.finger = atOfferedControl(Anchor::Left), .until = windowIsOpen(WindowManager::ZhanyiWindow)});
}

void scoutEnemy() {
    constexpr int scoutingMusic = 1;
    cutTo({333, 303});
    // A slow pan with no callback: the lesson is shown at once, and the player may attack before
    // the 15 seconds are over.
    glideTo({180, 253}, {.time = 15s, .gentleStart = false});
    SOUNDS::MusicIntensity(scoutingMusic);
    // The panel has to be shown for the finger to find its button, since a hidden control has no
    // place on the stage.
    MainUIs::_attackRightUI->showForTutorial();
    show({.text = line(30),
          .finger = at(&MainUIs::_attackRightUI->attackButton(), Anchor::Above),
          .until = ConditionAttackNPC});
}

void landRiflemen() {
    constexpr int battleMusic = 2;
    constexpr Point landing{778, -264};
    glideTo({-258, 450}, {});
    SOUNDS::MusicIntensity(battleMusic);
    // Cards are locked so that the choice of troops cannot change while the riflemen land;
    // startBattle unlocks them. With the ground at (-258, 450), the landing point appears at (520,
    // 186).
    UIManager::sendTroops()->setCardsEnabled(false);
    show({.text = line(31), .finger = atMapPoint(landing), .until = ConditionSend5RIFLE});
}

void startBattle() {
    UI_SendTroops& panel = *UIManager::sendTroops();
    panel.setCardsEnabled(true);
    show({.text = line(32), .finger = at(&panel.attackButton(), Anchor::Above), .until = ConditionStartAttack});
}

void sendInTanks() {
    // Each point is where one tank appears, so the player is given eight. They carry idOfExtras
    // and the reinforcement cell, which sets them apart from the player's own army.
    constexpr Point places[] = {{330, -300}, {350, -260}, {400, -210}, {430, -190},
                                {490, -165}, {520, -132}, {586, -100}, {610, -75}};
    for (const Point place : places) {
        Unit& tank = *Units::Spawn(place, Units::UNIT_VEHICLE_TANK1, idOfExtras,
                                   {.side = Side::Attacker, .fadeIn = true, .flag = Unit::FLAG_JINNANG});
        tank._startingCell = Unit::REINFORCEMENT_CELL;
        // Selected as they arrive, so the player's next order goes to the tanks.
        tank.Select();
    }
    // No act of the player ends this lesson; the timer below does, after 5 s.
    show({.text = line(33), .until = ConditionFalse});
    after(5s, TUTORIAL::Advance);
}

// ---- Rank and name ----

void openMenuForRank() {
    // Leads past choosing the rank window and the promotion when the player has the rank already.
    // Step 59 then waits for a window that was never opened, and so is met at once.
    constexpr int stepAfterPromotion = 59;
    ConditionRankLevel2() ? TUTORIAL::skipTo(stepAfterPromotion) : openMenu(56);
}

void openPromotion() {
    show({.text = line(57),
          .finger = atOfferedControl(Anchor::Below),
          .until = windowIsOpen(WindowManager::MilitaryRankLevelUpWindow)});
}

void enjoyPromotion() {
    show({.until = windowIsClosed(WindowManager::MilitaryRankWindow)});
}

// Where the platform supplies a nickname it is taken over and the step passes without a lesson.
// Otherwise the window must be opened before the lesson is shown, or the wait for it to close
// would be over at once.
void askForName() {
    if (PlatformManager::suportPlatUserNickname()) {
        Renaming::takePlatformName();
        return TUTORIAL::Advance();
    }
    WindowManager::getInstance().openWindow(WindowManager::RenameWindow);
    show({.until = windowIsClosed(WindowManager::RenameWindow)});
}

// ---- The story ----

/// Whether the player may drag the map from this step on.
enum class Drag { AsBefore, Off, On };

// Steps are found by number, not by their place in the table, so gaps are allowed. But several
// functions skip to fixed numbers or two steps ahead; renumbering a step means checking those too.
struct Step {
    int number;
    void (*play)();
    Drag drag = Drag::AsBefore;
    // Takes its default from number, which must therefore be declared first. Step 50 is logged as
    // 49, while 14, 26 and 49 itself are not logged.
    std::optional<int> loggedAs = number; ///< in the operator's log of how far newcomers get
};

// clang-format off
constexpr Step story[] = {
    {1, beginRaid, Drag::Off},
    {2, moveDefenders},
    {3, attackRaiders},
    {4, finishRaiders, Drag::On},
    {5, endRaid, Drag::Off},
    {6, [] { collectMission(line(6)); }, Drag::Off},

    {9, [] { openMenu(11); }},
    {10, [] { chooseInMenu(WindowManager::BuildingWindow); }, Drag::Off},
    {11, turnCatalogueToBarracks},
    {12, buyBarracks, Drag::Off},
    {13, placeBarracks},
    {14, offerToFinishWork, Drag::AsBefore, std::nullopt},
    {15, [] { finishWork(15); }},
    {16, closeOffer},

    {17, [] { glideToBuilding(*GLOBAL::_bBarracks); }, Drag::Off},
    {18, [] { selectBuilding(*GLOBAL::_bBarracks, 18); }},
    {19, openBarracks, Drag::Off},
    {20, queueRiflemen},
    {21, finishQueue},
    {22, [] { openMissions(2, 22); }, Drag::Off},
    {23, [] { collectMission(); }, Drag::Off},

    {25, [] { show({.text = line(25), .speaker = Speaker::Enemy, .blocker = true}); }},
    {26, openCampaigns, Drag::AsBefore, std::nullopt},
    {27, enterCampaign, Drag::On},
    {28, [] { show({.finger = atOfferedControl(Anchor::Edge), .until = ConditionSpyNPC}); }},
    {30, scoutEnemy},
    {31, landRiflemen, Drag::Off},
    {32, startBattle, Drag::On},
    {33, sendInTanks},
    {34, [] { show({.text = line(34), .until = ConditionAttackPhase1}); }},
    {35, [] { show({.text = line(35), .until = ConditionAttackWin}); }},
    {36, [] { show({.finger = atOfferedControl(Anchor::Edge), .until = ConditionHome}); }},
    {40, [] { openMissions(3, 40); }, Drag::Off},
    {41, [] { collectMission(); }, Drag::Off},

    {45, lookAtPowerPlant, Drag::Off},
    {46, [] { selectBuilding(*GLOBAL::_bPowerFactory, 46); }, Drag::Off},
    {47, openUpgrade, Drag::Off},
    {48, orderUpgrade, Drag::Off},
    {49, offerToFinishWork, Drag::AsBefore, std::nullopt},
    {50, [] { finishWork(49); }, Drag::AsBefore, 49},
    {51, closeOffer},
    {52, [] { openMissions(4, 50); }, Drag::Off},
    {53, [] { collectMission(); }, Drag::Off},

    {55, openMenuForRank},
    {56, [] { chooseInMenu(WindowManager::MilitaryRankWindow); }, Drag::Off},
    {57, openPromotion},
    {58, [] { show({.finger = atOfferedControl(Anchor::Right), .until = ConditionRankLevel2}); }},
    {59, enjoyPromotion},
    {111, askForName},
    {119, [] { show({.text = line(119), .blocker = true}); }},
    {120, TUTORIAL::complete},
};
// clang-format on

void play(int number) {
    constexpr int stepAfterPlacing = 14;
    const Step* step = std::ranges::find(story, number, &Step::number);
    // Gaps close themselves: 7 and 8 have no entry, so each advances until 9 is played.
    if (step == std::end(story))
        return TUTORIAL::Advance();
    // A player who returns with a barracks in the yard must not buy a second one. Step 14 then
    // finds out whether it is still being built. This comes before the logging, so the skipped
    // step is not logged.
    if (number == TutorialStage::openMenuToBuild && !BASE::getBuildingsByType(BuildingType::Barracks).empty())
        return TUTORIAL::skipTo(stepAfterPlacing);

    if (step->loggedAs)
        PlayerGuideLog::getInstance().log("BeginnerGuide_" + std::to_string(*step->loggedAs));
    // Logging and dragging are settled before play, because play may itself advance or skip; done
    // afterwards, this could overwrite what the next step has set. AsBefore leaves the map as an
    // earlier step left it.
    if (step->drag != Drag::AsBefore)
        MAP::_canScroll = step->drag == Drag::On;
    step->play();
}

} // namespace
} // namespace TutorialScript

void playTutorialStep(int number) {
    TutorialScript::play(number);
}
