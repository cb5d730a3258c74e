// A loaded base is put on the map in one go. Then it lives through the seconds that it lags behind the server, a few
// milliseconds' worth in each frame, and is handed to the player.
#include "base/yard/CatchUp.h"

#include "base/BaseRecord.h"
#include "base/GRID.h"
#include "base/QUESTS.h"
#include "base/UPDATES.h"
#include "base/defences/MineAndTowerExchanges.h"
#include "base/yard/Buildings.h"
#include "base/yard/Loading.h"
#include "base/yard/LostAnswers.h"
#include "base/yard/Placing.h"
#include "base/yard/PlayerLevel.h"
#include "base/yard/Saving.h"
#include "base/yard/Selecting.h"
#include "base/yard/Stock.h"
#include "base/yard/Switching.h"
#include "battle/attacks/AttackCourse.h"
#include "battle/drills/GOGOBAR.h"
#include "battle/effects/FX.h"
#include "battle/effects/Projectiles.h"
#include "battle/paths/PathCosts.h"
#include "battle/units/Units.h"
#include "buildings/BuildingBase.h"
#include "buildings/BuildingExchanges.h"
#include "core/ViewControl.h"
#include "core/global/GameClock.h"
#include "core/global/Modes.h"
#include "core/global/SingleBuildings.h"
#include "core/global/TutorialProgress.h"
#include "core/sound/SOUNDS.h"
#include "core/text/Locales.h"
#include "display/GMainDisplay.h"
#include "display/MAP.h"
#include "display/MapDrawingOrder.h"
#include "features/store/StoreGoods.h"
#include "features/tutorial/TUTORIAL.h"
#include "net/Transport.h"
#include "platform/display/Sprite.h"
#include "platform/foundation/Log.h"
#include "platform/foundation/Numbers.h"
#include "platform/time/Budget.h"
#include "ui/AssistantPopup.h"
#include "ui/Dialogs.h"
#include "ui/Layers.h"

using namespace platform;

namespace {

constexpr int workerId = -1;
/// A building farther from the centre than this, on either axis, has lost its place.
constexpr int outsideDistance = 1100;
// 583,200 seconds, or six and three quarter days.
constexpr std::int64_t longestCatchUp = 162 * 3600;
constexpr std::int64_t longestCatchUpAtCentre7 = 8 * 24 * 3600;
constexpr Duration catchUpPerFrame = 10ms;
constexpr Duration timeForOneSecond = 100us;
constexpr int battleStepsPerSecond = 40;

/// A failure ends its own steps only, and halts the game.
void haltingOnFailure(const std::string& place, const std::function<void()>& steps) {
    // Build wraps its stages one by one, so after a failure in one of them the next still runs.
    try {
        steps();
    } catch (const std::exception& error) {
        warn(place + error.what());
        GLOBAL::ErrorMessage(place + error.what());
    }
}

// ---- Putting it on the map ----

void prepareGround() {
    GLOBAL::_render = false;
    PATHING::Setup();
    GRID::CreateGrid();
    MAP::init();
    GMainDisplay::init();
    GMainDisplay::addListener();
}

void placeBuildings(const BaseRecord& base) {
    // The counts belong to one base, and those of the last must not carry over.
    BASE::_buildingCounts.clear();
    // A new player's own base has no records yet, so the tutorial puts up the first buildings and
    // the loop below is skipped.
    if (base.cameEmpty && isHome() && !TUTORIAL::_completed)
        return TUTORIAL::SetupStarterBase();

    for (const BuildingRecord& record : base.buildingdata) {
        // A type for which no building is made is passed over, and the rest of the base still
        // stands.
        if (const std::shared_ptr<BuildingBase> building = BASE::addBuildingC(record.t))
            building->Setup(record, BuildingBase::Arrival::CheckPlace);
    }
}

void bringBackStrays() {
    for (const auto& [id, building] : BASE::_buildingsAll) {
        const Point before = building->gridPoint();
        // The larger of the two axes decides: (1100, -300) stays, while (1101, 0) is moved. Space
        // is sought for strays alone, and one that finds none is not reported.
        if (std::max(std::abs(before.x), std::abs(before.y)) <= outsideDistance || !GRID::FindSpace(*building))
            continue;
        // The place is read again for the report, because `before` holds the old one. Mines have a
        // request of their own.
        if (building->_type == BuildingType::Mine)
            CommunicateWatcher::requestMinePlace(*building);
        else
            CommunicateWatcher::requestBuildingModify(CommunicateTypeList::BUILDINGMODIFY_BUILD_MOVE, building.get(),
                                                      {.point = building->gridPoint()});
    }
}

/// A computer base has no past.
std::int64_t longestSpan() {
    if (isComputerBase(GLOBAL::_mode))
        return 0;
    return GLOBAL::_bTownhall && GLOBAL::_bTownhall->_lvl == 7 ? longestCatchUpAtCentre7 : longestCatchUp;
}

// ---- One second of the past ----

void simulateBattle() {
    PATHING::Tick();
    // Paths advance once per simulated second, but units, towers and projectiles take 40 steps in
    // it, in this order, so that shots fired in a step already move in the same step.
    for (int step = 0; step < battleStepsPerSecond; ++step) {
        Units::Tick();
        BASE::tickEach(BASE::_buildingsTowers, &BuildingBase::TickAttack);
        Projectiles::Tick();
    }
}

/// False if nothing but research is left to do.
bool simulateSecond() {
    // Taken before the buildings tick, so the second in which the last timed work ends still
    // counts as busy.
    bool isBusy = !BASE::_buildingsCatchup.empty();
    BASE::tickEach(BASE::_buildingsCatchup, &BuildingBase::Tick);
    // `|=` and not `||`, which would skip these ticks as soon as something else was busy.
    isBusy |= MineFactory::Tick();
    isBusy |= GOGOBAR::Tick();
    Academy::Tick();
    // Goes by the simulated clock, so purchases and updates are looked at once per simulated
    // minute, however fast the seconds pass.
    if (GLOBAL::t % 60 == 0) {
        STORE::ProcessPurchases();
        UPDATES::Check();
    }
    if (Units::_activity || Projectiles::_activity)
        simulateBattle();
    return isBusy;
}

// ---- Handing it over ----

void bringToLife() {
    if (isAttack(GLOBAL::_mode))
        ATTACK::Setup();
    if (isHome() && Units::_units.empty()) {
        for (const auto& [id, building] : BASE::_buildingsAll)
            building->GridCost();
    }
    FX::Process();
    SOUNDS::Setup();
    // Both flags change before the buildings update, so that they do so as parts of a live base
    // and no longer of one that is catching up.
    GLOBAL::_render = true;
    GLOBAL::_catchup = false;
    for (const auto& [id, building] : BASE::_buildingsAll)
        building->Update();
    GMainDisplay::SortDepth();
    ViewControl::tell(ViewControl::STANDINGCHANGE);
    Units::Tick();
    Academy::Setup();
}

void ProcessC() {
    for (Budget budget(catchUpPerFrame, timeForOneSecond);
         BASE::_lastProcessed < BASE::_currentTime && budget.allowsStep();) {
        // The second simulated is the old value; the count moves on at once. The pass thus covers
        // `_lastProcessed` up to, but not including, `_currentTime`.
        GLOBAL::t = GLOBAL::shijian = BASE::_lastProcessed++;
        // With only research left, the rest is done in one leap. If second 100 of 500 proves idle,
        // `_lastProcessed` is 101 by now, so the academy gets 399 seconds and the count jumps to
        // 500. The second test avoids a leap of no length.
        if (!simulateSecond() && BASE::_lastProcessed < BASE::_currentTime)
            Academy::Tick(BASE::_currentTime - std::exchange(BASE::_lastProcessed, BASE::_currentTime));
    }
}

void ProcessD() {
    bringToLife();
    GLOBAL::WaitHide();
    guarded(BASE::CalcResources);
    guarded(BASE::settleLevel);
    // Saving begins only after the stock and the level have been worked out from the state that
    // the catch-up left.
    BASE::beginSaving();
    QUESTS::Check();
    PATHING::ResetCosts();
    BASE::HideFootprints();
    BASE::_loading = false;

    if (isHome())
        ViewControl::tell(ViewControl::HOMECOMING);
    // The flag is cleared as it is read, so the message comes once.
    if (std::exchange(BASE::_leftUnsaved, false))
        POPUPS::DisplayZerlbot(Locales::Get("qv_error_title"), Locales::Get("base_left_unsaved"),
                               {.button = Locales::Get("btn_ok")});
}

// Runs in every frame until the base has caught up. While seconds remain it returns early, and the
// next frame goes on from `_lastProcessed`.
void ProcessB() {
    ProcessC();
    if (BASE::_lastProcessed < BASE::_currentTime)
        return;
    // Ends the listening first, so that no later frame hands the base over a second time.
    BASE::_catchUpPass.endLifetime();
    GLOBAL::t = GLOBAL::shijian = BASE::_currentTime;
    ProcessD();
    BASE::_lastProcessed = wholePart(BASE::GetCST()); // else a load that took long would lead to the next
}

} // namespace

void BASE::Build(const BaseRecord& record) {
    haltingOnFailure("BASE.Build A: ", [] { GLOBAL::_layerMap->removeChildren(); });
    haltingOnFailure("BASE.Build B: ", prepareGround);
    _worker = Units::Spawn({}, Units::UNIT_WORKER, workerId);
    ViewControl::tell(ViewControl::NEWBASE);
    placeBuildings(record);
    // Only on the own base, since each move is reported to the server.
    if (isHome())
        haltingOnFailure("BASE.Build F: ", bringBackStrays);
    haltingOnFailure("BASE.Build H: ", [] {
        GOGOBAR::Update();
        MineFactory::ListFlags();
        Process();
    });
}

void BASE::Process() {
    CalcResources();
    settleLevel();
    // Seconds beyond the limit are dropped, not simulated. A base ten days behind lags 864,000
    // seconds; with the usual limit it starts 583,200 before `_currentTime`. For a computer base
    // the span is 0, so the pass has nothing to simulate.
    _lastProcessed = std::max(_lastProcessed, _currentTime - longestSpan());
    _catchupTime = _currentTime - _lastProcessed;
    GLOBAL::t = GLOBAL::shijian = _lastProcessed;
    // A pass that is still running ends here, so two never advance the same clock.
    _catchUpPass.endLifetime();
    Clock::events().addEventListener(Clock::frame, &_catchUpPass, ProcessB);
}

double BASE::GetCST() {
    return _curTimeGuy + toSeconds(Clock::now());
}

// ---- Missed seconds ----

namespace {

std::int64_t secondsMissed() {
    // Holds as a measure only while `_lastProcessed` is moved on for each second lived through.
    return wholePart(BASE::GetCST()) - BASE::_lastProcessed;
}

} // namespace

bool BASE::hasFallenBehind() {
    constexpr std::int64_t notWorthALoad = 10;
    // Exactly 10 seconds are still let pass; 11 are not.
    return secondsMissed() > notWorthALoad;
}

void BASE::rejoinWorld() {
    if (isHome()) {
        // If a load cannot start now, nothing is changed, so the seconds still count as missed and
        // a later call can try again.
        if (Transport::isLive() && !_loadBase && !_blockSave() && !isFightAtHome())
            LoadBase();
        return;
    }
    const std::int64_t missed = secondsMissed();
    // Brings the count level with the server's time, so the same gap is not found twice.
    _lastProcessed += missed;
    if (ATTACK::isRunning())
        return ATTACK::sleepThrough(missed); // its events are dated by the seconds that were fought
    // The larger value wins, so the clock never steps back.
    GLOBAL::t = GLOBAL::shijian = std::max(GLOBAL::t, wholePart(GetCST()));
}
