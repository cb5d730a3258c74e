// A drill from its launch to the load of the base as it was.
#include "battle/drills/DrillRun.h"

#include "base/BuildingInfo.h"
#include "base/yard/Damage.h"
#include "base/yard/RecordConverters.h"
#include "base/yard/Switching.h"
#include "battle/army/Academy.h"
#include "battle/drills/Bearing.h"
#include "battle/drills/GOGOBAR.h"
#include "battle/drills/UIWarning.h"
#include "battle/effects/Projectiles.h"
#include "battle/paths/GridPoints.h"
#include "battle/rules/UnitTypes.h"
#include "battle/units/Stance.h"
#include "battle/units/Units.h"
#include "buildings/BuildingExchanges.h"
#include "core/global/Modes.h"
#include "core/global/SingleBuildings.h"
#include "core/text/Locales.h"
#include "display/MAP.h"
#include "net/Transport.h"
#include "platform/foundation/Random.h"
#include "ui/AssistantPopup.h"
#include "ui/Dialogs.h"
#include "ui/PopupQueue.h"
#include "ui/WindowManager.h"
#include "units.pb.h"

using namespace platform;

namespace {

constexpr int secondsUntilWave = 6;
int _attPrep = 0; ///< seconds until the wave comes

bool isDrillDecided() {
    // Full damage alone does not end the drill; as long as a defender stands, the fight goes on.
    // It also ends once no attacker is left.
    const bool isRuined = !Units::HasAttackers(Side::Defender) && BASE::GetPercentDamaged() == 100;
    return !Units::HasAttackers(Side::Attacker) || isRuined;
}

// Exports the drill as it is at the call. Send has already deducted the cost by then, so the
// message carries the remaining energy.
void sendBegin() {
    const wire::Monsterbaiter drill = monsterbaiter_JsonToProto(GOGOBAR::Export());
    CommunicateWatcher::requestBuildingModify(CommunicateTypeList::BUILDINGMODIFY_GOGOBAR_BEGIN, GLOBAL::_bBar.get(),
                                              {.drill = &drill});
}

void spawnQueue() {
    constexpr double spread = 15, nearest = 650, farthest = 750;
    constexpr double angleOfScreenRight = 315, distanceOfView = 800;
    Random& random = Random::shared();
    for (const auto& [type, count] : GOGOBAR::_queue) {
        for (int spawned = 0; spawned < count; ++spawned) {
            // Every unit draws its own angle and distance. With an attack angle of 90 the wave
            // spreads over 75 to 105 degrees, between 650 and 750 from the origin of the grid.
            const double angle = GOGOBAR::_attackAngle + random.between(-spread, spread);
            const Point onGrid = pointAtAngle(angle, random.between(nearest, farthest));
            Units::Spawn(PATHING::ToISO(onGrid), type, Units::NO_ID, {.side = Side::Attacker, .fadeIn = true});
        }
    }
    // Grid angles and map angles turn in opposite directions, hence the subtraction: an attack
    // angle of 315 becomes 0, the right of the screen, and 45 becomes 270, the bottom.
    MAP::FocusTo(mapPointAtAngle(angleOfScreenRight - GOGOBAR::_attackAngle, distanceOfView),
                 {.target = Glide::MapPointToCentre});
}

void countDown() {
    // Starting at 6, the warning shows 5 down to 1, and the sixth call shows the text and brings
    // the wave.
    --_attPrep;
    if (MainUIs::UIWarning_)
        MainUIs::UIWarning_->Update(_attPrep > 0 ? std::to_string(_attPrep) : Locales::Get("free_sex_warning"),
                                    GOGOBAR::End);
    if (_attPrep == 0)
        spawnQueue();
}

/// A new login starts from the server's record, which has heard nothing of the fight.
void EndB() {
    POPUPS::Next();
    Academy::Hide();
    BuildingInfo::Hide();
    WindowManager::getInstance().clear();
    GLOBAL::_render = GLOBAL::reloading = true;
    GLOBAL::WaitShow();
    Transport::CloseSocket();
    Transport::reConnect(Transport::Reconnect::ByHand);
}

void tellOfEnd() {
    // Cleared before the pop-up, or runDrill would open another one at every call. YanxiMode stays
    // set, so no new drill can be sent until the base is loaded.
    GOGOBAR::_attackOver = false;
    POPUPS::DisplayZerlbot(Locales::Get("yanxiCompleteTitle"), Locales::Get("yanxiCompleteDesc"),
                           {.button = Locales::Get("yanxiCompleteGoBack"), .action = EndB, .closeVisible = false});
}

} // namespace

bool GOGOBAR::isDrilling() {
    return _attacking || _attackOver || YanxiMode;
}

void GOGOBAR::Send(const Action& then) {
    if (!canSend())
        return;
    if (then)
        then();
    // The cast loses nothing, because canSend has made sure that the cost is no more than _musk,
    // which is an int. With 500 energy and a cost of 320, 180 remain.
    _musk -= static_cast<int>(attackCost());
    _attPrep = secondsUntilWave;
    _attacking = YanxiMode = true;
    _attackOver = false;
    MainUIs::beginWarning();
    Update();
    sendBegin();
}

void GOGOBAR::runDrill() {
    // The call that spawns the wave does not also judge the drill; that starts with the next one.
    if (_attPrep > 0)
        countDown();
    else if (_attacking && isDrillDecided())
        End();
    // Tested apart from the branches above, so a drill that ends in this call can be announced at
    // once. While targetable projectiles remain, the announcement waits.
    if (_attackOver && Projectiles::targetable(true).empty())
        tellOfEnd();
}

void GOGOBAR::End() {
    if (!MainUIs::UIWarning_)
        return;
    _attackOver = true;
    _attacking = false;
    _attPrep = 0;
    // A finished drill leaves no queue behind; the next one has to be put together anew.
    _queue.clear();
    MainUIs::endWarning();
    GLOBAL::setUnitStance(GLOBAL::unitStance, {.force = true});
    for (const auto& unit : Units::List(Units::_units)) {
        if (unit->_attacker)
            unit->Kill();
    }
}

void GOGOBAR::resetYanxiMode() {
    // Only a drill still under way has a warning to close, since End has closed it before
    // _attackOver matters.
    if (_attacking && MainUIs::UIWarning_)
        MainUIs::endWarning();
    _attacking = _attackOver = YanxiMode = false;
    _attPrep = 0;
}
