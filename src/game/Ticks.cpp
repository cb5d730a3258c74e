/*
 * Runs the game's periodic work as tables of named steps, walked from top to bottom.
 * GLOBAL::TickFast walks one table in any frame and a second one when drawing is on; GLOBAL::Tick
 * walks the table of the second unless _catchup is set, and then a short one in either case.
 * Conditions are asked during the walk, so a step sees what the rows above it have just changed,
 * and moving a row can change the behaviour. The counters that conditions divide by are raised
 * first: two in TickFast, the clock in the top row of its table.
 */
#include "game/Ticks.h"

#include "base/BuildingInfo.h"
#include "base/QVBuffManager.h"
#include "base/UPDATES.h"
#include "base/defences/MineFactory.h"
#include "base/yard/Buildings.h"
#include "base/yard/CatchUp.h"
#include "base/yard/Saving.h"
#include "base/yard/Selecting.h"
#include "battle/Reports.h"
#include "battle/army/Academy.h"
#include "battle/army/PRODUCTION.h"
#include "battle/attacks/AttackCourse.h"
#include "battle/drills/GOGOBAR.h"
#include "battle/effects/FX.h"
#include "battle/effects/Fire.h"
#include "battle/effects/Projectiles.h"
#include "battle/paths/PathCosts.h"
#include "battle/units/Units.h"
#include "buildings/BuildingBase.h"
#include "core/global/GameClock.h"
#include "core/global/Modes.h"
#include "core/global/TutorialProgress.h"
#include "core/sound/SOUNDS.h"
#include "display/GMapSprite.h"
#include "display/MAP.h"
#include "display/MapDrawingOrder.h"
#include "display/MapPointer.h"
#include "features/defence/DefenceManager.h"
#include "features/ranks/RankReplies.h"
#include "features/store/StoreGoods.h"
#include "features/tutorial/TUTORIAL.h"
#include "features/weapons/WeaponExploring.h"
#include "game/TickSteps.h"
#include "game/hud/MainUIs.h"
#include "launcher/account/PlayTime.h"
#include "launcher/operator/PlayerGuideLog.h"
#include "platform/foundation/Log.h"

#include <span>

using namespace platform;

namespace {

// Counts frames whether or not they are drawn, and is not reset as _frameNumber is, so forced
// culls keep their own rhythm. Being unsigned, it wraps round to 0.
unsigned _cullTick = 0;

// Plain function pointers let the tables be constexpr. Lambdas fit in as long as they capture
// nothing.
struct Step {
    std::string_view name;
    void (*run)();
    bool (*isDue)() = nullptr; ///< asked when the step's turn has come; without it, always
};

/// A step that fails is reported and does not keep the others from their turn.
void walk(std::span<const Step> steps) {
    for (const Step& step : steps) {
        // Asked only now, not for the whole table beforehand. A step that is skipped is not named
        // to the watcher either.
        if (step.isDue && !step.isDue())
            continue;
        if (tickStepWatcher)
            tickStepWatcher(step.name);
        guarded(step.run);
    }
}

// ---- Every frame ----

void moveShots() {
    Projectiles::Tick();
    BASE::tickEach(BASE::_buildingsTowers, &BuildingBase::TickAttack);
}

// Starts the count anew: TickFast raises it before the walk, so after a sort the drawn frames 1, 2
// and 3 pass and frame 4 sorts again.
void sortByDepth() {
    GLOBAL::_frameNumber = 0;
    GMainDisplay::SortDepth();
}

constexpr Step frameSteps[] = {
    {"sound", SOUNDS::Tick},
    {"map", MAP::Tick},
};

// The forced cull marks the sprites dirty just before the cull has its turn, in frames 10, 20, 30
// of _cullTick. Jams count down even while the map is dragged, but building animations then rest
// unless _blockSave() holds. The depth sort comes last, after the steps for units, shots and
// effects.
constexpr Step drawnFrameSteps[] = {
    {"forced cull", [] { GMainDisplay::_spriteCullDirty = true; }, [] { return _cullTick % 10 == 0; }},
    {"cull", GMainDisplay::SpriteCull},
    {"units", Units::Tick},
    {"shots", moveShots, [] { return Units::_activity || Projectiles::_activity; }},
    {"effects", FX::Tick},
    {"tutorial", TUTORIAL::Tick, [] { return !TUTORIAL::_completed; }},
    {"paths", PATHING::Tick},
    {"fires", Fire::Tick},
    {"shake", BASE::ShakeB},
    {"jams", [] { BASE::tickEach(BASE::_buildingsFast, &BuildingBase::countDownJam); }},
    {"building animations", [] { BASE::tickEach(BASE::_buildingsFast, &BuildingBase::TickFast); },
     [] { return !GMainDisplay::dragMode || BASE::_blockSave(); }},
    {"depth sort", sortByDepth, [] { return GLOBAL::_frameNumber % 4 == 0; }},
};

// ---- Every second ----

void advanceClock() {
    // These four move together, one per walk, so this step leaves the differences between them as
    // they were. While _catchup is set the table is not walked and none of them moves here.
    ++GLOBAL::t;
    ++GLOBAL::shijian;
    ++GLOBAL::_timePlayed;
    ++BASE::_lastProcessed;
}

// The clock row has run by now, so this tests the new second: 10, 15, 20 and so on.
bool isTroopReportDue() {
    return GLOBAL::t % 5 == 0 && DefenceManager::getInstance().isStart && isHome();
}

/// An attack in which no troops are sent in time ends by itself.
void countDownAttack() {
    // Until attackTickStart is set, the time for sending troops runs down: from 3 it goes to 2, 1
    // and 0, and End is called in that third second. The test for more than 0 comes before the
    // decrement, so a count of 0 stays there and does not call End again.
    if (GLOBAL::attackTickStart)
        ATTACK::Tick();
    else if (ATTACK::sendArmyCount > 0 && --ATTACK::sendArmyCount == 0)
        ATTACK::End();
}

// The clock must stay first, since the rows below test GLOBAL::t, as the usage log does at 60, 120
// and 180. Whether the world must be rejoined is asked right after it, before buildings,
// production and the base take their turn.
constexpr Step secondSteps[] = {
    {"clock", advanceClock},
    {"rejoining the world", BASE::rejoinWorld, BASE::hasFallenBehind},
    {"usage log", [] { PlayerGuideLog::getInstance().sendOperateLog(); }, [] { return GLOBAL::t % 60 == 0; }},
    {"troop report", GLOBAL::totalPeopleCheck, isTroopReportDue},
    {"buildings", [] { BASE::tickEach(BASE::_buildingsAll, &BuildingBase::Tick); }},
    {"timed updates", UPDATES::Check},
    {"mines", [] { MineFactory::Tick(); }},
    {"production", PRODUCTION::Tick},
    {"store effects", STORE::ProcessPurchases},
    {"base", BASE::Tick},
    {"research", [] { Academy::Tick(); }},
    {"attack", countDownAttack, [] { return isAttack(GLOBAL::_mode); }},
    {"weapon centre", WeaponCenterSystem::tick, [] { return isHome(); }},
    {"military ranks", MilitaryRankManager::tick},
    {"HUD", MainUIs::Update},
    {"second event", [] { GLOBAL::TimeTick.dispatchEvent(GLOBAL::TIME_EVENT_SECOND); }},
    {"newcomer icon", [] { MainUIs::UITop_->UIDonghua(); }, [] { return MainUIs::UITop_ != nullptr; }},
    {"drill", [] { GOGOBAR::Tick(); }},
    {"building pop-up", BuildingInfo::Tick},
    {"buffs", [] { QVBuffManager::self().Tick(); }},
};

} // namespace

void GLOBAL::TickFast() {
    ++_frameNumber;
    ++_cullTick;
    walk(frameSteps);
    // A frame that is not drawn still counts. If _frameNumber passes 4 undrawn, the next depth
    // sort waits for a drawn frame at a multiple of 4, such as 8.
    if (_render)
        walk(drawnFrameSteps);
}

void GLOBAL::Tick() {
    // These two go on while _catchup holds back the rest of the second, so a step belongs here
    // only if it does not rely on the clock having moved.
    static constexpr Step evenInCatchUp[] = {
        {"ground", GMapSprite::checkMaptype},
        {"play time", checkPlayTime},
    };
    if (!_catchup)
        walk(secondSteps);
    walk(evenInCatchUp);
}
