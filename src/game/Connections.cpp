// What follows when a room below tells of something. It does not know who hears it.
#include "game/Connections.h"

#include "base/yard/PlayerLevel.h"
#include "base/yard/Saving.h"
#include "base/yard/Selecting.h"
#include "battle/units/UnitsOrders.h"
#include "core/GameEvent.h"
#include "core/GameNews.h"
#include "core/ViewControl.h"
#include "core/sound/SOUNDS.h"
#include "features/social/DailyGifts.h"
#include "features/tutorial/TUTORIAL.h"
#include "game/Music.h"
#include "game/Tavelk.h"
#include "game/hud/MainUIs.h"
#include "game/popups/LevelUpPopup.h"
#include "game/popups/RepairPopups.h"
#include "game/session/LoadAnswer.h"
#include "game/tutorial/TutorialScript.h"
#include "launcher/GMainLoader.h"

using namespace platform;

namespace {

/// What opens above the map takes the player's hand off it.
void letGoOfTheMap() {
    Units::Deselect();
    BASE::BuildingDeselect();
}

void endLoadingScreen() {
    // A load can also fail when the screen is long gone. Without the check, RemoveLoader would run
    // its closing alert again.
    if (!GLOBAL::_loaderRemoved)
        Tavelk::RemoveLoader();
}

void countStockAnew() {
    // The wait can end before the top bar exists.
    if (MainUIs::UITop_)
        MainUIs::UITop_->resetResource();
}

// Only events without a value fit here, and only plain functions without arguments. The lambdas
// wrap calls that take an argument or would not match that type. An event may stand in more than
// one row, as HOMECOMING does.
constexpr struct {
    EventType<> news;
    void (*follow)();
} connections[] = {
    {ViewControl::WINDOWOPENS, letGoOfTheMap},
    {ViewControl::POPUPOPENS, BASE::stopSelectTweens},
    {ViewControl::SAVEDUE, [] { BASE::Save(); }},

    {ViewControl::SCENECHANGE, MainUIs::followEvents},
    {ViewControl::STANDINGCHANGE, MainUIs::showStanding},
    {ViewControl::WAITEND, countStockAnew},
    {ViewControl::NEWBASE, MainUIs::Setup},
    {ViewControl::WAVECHANGE, MainUIs::showBattle},

    {ViewControl::LOADFAILED, endLoadingScreen},
    {ViewControl::HOMECOMING, POPUPS::welcomeHome},
    {ViewControl::HOMECOMING, POPUPS::offerDailyGift},
    {ViewControl::RAIDEND, [] { POPUPS::ShowRepairPopup(); }},
    {ViewControl::NEWLEVEL, [] { POPUPS::DisplayLevelUp(BASE::_baseLevel); }},
};

void takeArrival(const ValueEvent<const wire::RseLoad*>& arrival) {
    applyLoadAnswer(*arrival.value);
}

// The step is read when the event arrives, so it must be set before STEP is sent.
void playStep() {
    playTutorialStep(TUTORIAL::_tutorialStep);
}

} // namespace

// Tavelk::takeOver calls this before it starts the session, so that the first base to arrive
// already finds its listener.
void connectRooms() {
    for (const auto& [news, follow] : connections)
        ViewControl::getInstance().addEventListener(news, follow);
    GlobalReference::dispatcher.addEventListener(GameEvent::EVENT_BASE_ARRIVED, takeArrival);
    TUTORIAL::events.addEventListener(TUTORIAL::STEP, playStep);
    TUTORIAL::events.addEventListener(TUTORIAL::TUTORIAL_COMPLETE, MainUIs::resetFromTutorial);
    // The function itself is handed over, not its result, so the track is chosen afresh at each
    // call.
    SOUNDS::fittingTrack = fittingTrack;
}
