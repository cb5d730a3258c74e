// A raid on the own base: queued, announced, fought and cleaned up after.
#include "battle/drills/WMATTACK.h"

#include "base/QUESTS.h"
#include "base/yard/Buildings.h"
#include "base/yard/CatchUp.h"
#include "base/yard/Damage.h"
#include "base/yard/Loading.h"
#include "base/yard/PlayerLevel.h"
#include "base/yard/Saving.h"
#include "battle/army/Academy.h"
#include "battle/attacks/AttackCourse.h"
#include "battle/attacks/BattleExchanges.h"
#include "battle/drills/Bearing.h"
#include "battle/drills/DrillRun.h"
#include "battle/drills/GOGOBAR.h"
#include "battle/units/Units.h"
#include "buildings/BuildingBase.h"
#include "core/ViewControl.h"
#include "core/global/GameClock.h"
#include "core/global/Modes.h"
#include "core/global/SingleBuildings.h"
#include "core/sound/SOUNDS.h"
#include "display/MAP.h"
#include "platform/foundation/Random.h"

#include <ranges>
#include <utility>

using namespace platform;

namespace {

constexpr int TIME_AUTO_RETREAT = 120;
constexpr int QUANTITY_TO_DROP_ZONE_MULTIPLIER = 10;
constexpr double UNIT_DISTANCE = 900;
constexpr double CAMERA_DISTANCE = 650;

Point pointAtBearing(int bearing, double distance) {
    // A bearing turns clockwise from the top of the screen, while the map angle turns the other
    // way from the right: bearing 0 becomes 90, the top, and 90 becomes 0, the right.
    return mapPointAtAngle(90 - bearing, distance);
}

void dropWave(const RaidHistory::Wave& wave) {
    WMATTACK::SpawnB({.at = pointAtBearing(wave.area, UNIT_DISTANCE),
                      .size = double(wave.count) * QUANTITY_TO_DROP_ZONE_MULTIPLIER,
                      .type = wave.type,
                      .count = wave.count});
}

void lookAt(const RaidHistory::Wave& wave) {
    MAP::FocusTo(pointAtBearing(wave.area, CAMERA_DISTANCE), {.target = Glide::MapPointToCentre});
}

bool isBaseDemolished() {
    const auto isStandingTower = [](const auto& tower) {
        return tower->_class == BuildingKind::Tower && tower->_hp > 0;
    };
    // A fallen town hall settles it alone. Otherwise no tower may stand and no defender may be
    // left.
    if (GLOBAL::_bTownhall && GLOBAL::_bTownhall->_hp < 1)
        return true;
    return std::ranges::none_of(BASE::_buildingsTowers | std::views::values, isStandingTower) &&
           !Units::HasAttackers(Side::Defender);
}

} // namespace

// Takes a raid one stage further per call: queue it, start it once warned and due, then run it
// until it is over. A queued raid without a warning stays put until ActivateQueue marks it. Away
// from home or during catch-up nothing moves.
void WMATTACK::Tick() {
    if (!_enabled || !_history || !isHome() || GLOBAL::_catchup)
        return;
    const std::optional<RaidHistory::Raid>& queued = _history->queued;
    if (queued && _inProgress)
        UpdateAttack();
    else if (queued && queued->warned && queued->attackTime <= GLOBAL::Timestamp() && !isProtected())
        SendAttack();
    else if (!queued && isTimeToQueue())
        Queue();
}

bool WMATTACK::isProtected() {
    return GLOBAL::Timestamp() < BASE::_isProtectedWM;
}

/// No raid comes upon a player who has just arrived, is busy, or has damage to see to.
bool WMATTACK::isTimeToQueue() {
    constexpr int secondsToArrive = 30, longAbsence = 24 * 60 * 60;
    const std::int64_t now = GLOBAL::Timestamp();
    const bool hasSettledIn = now >= BASE::_currentTime + secondsToArrive && BASE::_catchupTime < longAbsence;
    const bool isLickingWounds = BASE::IsRepairing() || POPUPS::_repairedInstantly;
    const bool isBusy = GOGOBAR::_attacking || GOGOBAR::IsOpen() || POPUPS::_showedWhatsNew;
    return now > _history->nextAttack && hasSettledIn && !isProtected() && !isLickingWounds && !isBusy;
}

void WMATTACK::Queue() {
    _history->queued = {.attack = Raids::wavesOf(_history->currentid),
                        .startUnits = Units::AttackerCount(Side::Defender)};
    // Armed for each raid, so that the camera turns to its first group and leaves the player alone
    // for the later ones.
    _firstSpawn = true;
    BASE::Save();
}

void WMATTACK::ActivateQueue(Warning warning) {
    if (!_history || !_history->queued)
        return;
    _history->queued->warned = 1;
    // Without a warning the raid is due immediately, and the next Tick may start it unless the
    // base is protected.
    _history->queued->attackTime = GLOBAL::Timestamp() + (warning == Warning::Given ? GetWarningTime() : 0);
    BASE::Save(BASE::Urgency::AtOnce);
}

void WMATTACK::SendAttack() {
    // This is the zero point for the waves' times and for the automatic retreat.
    _history->lastattack = GLOBAL::Timestamp();
    _inProgress = true;
    ATTACK::Setup();
    Academy::Hide();
    SOUNDS::Play("warcry1");
}

void WMATTACK::UpdateAttack() {
    // Spawning comes before the check: when the last group leaves the list, its units are already
    // on the map, so the raid does not pass for beaten.
    spawnDueGroup();
    const bool isBeaten = _history->queued->attack.empty() && !Units::HasAttackers(Side::Attacker);
    // Running out of time counts as repelled too. A raid started at 1000 is called off from 1121
    // on, even with groups still waiting.
    const bool isRepelled = isBeaten || GLOBAL::Timestamp() > _history->lastattack + TIME_AUTO_RETREAT;
    if (!isRepelled && !isBaseDemolished())
        return;

    // Only a repelled raid is replaced by another; after a defeat currentid stays, and the same
    // raid is queued next time. If both ends fall together, it counts as repelled.
    if (isRepelled) {
        _history->currentid = Raids::anyFor(BASE::_baseLevel);
        QUESTS::Increment("invasion_repel");
    }
    // Set before CleanUp, whose save is then the one to carry the new time.
    SetNextAttackTime(GLOBAL::Timestamp());
    for (const auto& unit : Units::List(Units::_units)) {
        if (unit->_attacker)
            unit->Retreat(Unit::Force::Yes);
    }
    CleanUp();
}

// Drops at most one group per call, the first in the list that is due. Two groups with the same
// time therefore arrive in successive calls.
void WMATTACK::spawnDueGroup() {
    std::vector<RaidHistory::Wave>& waves = _history->queued->attack;
    const auto due = std::ranges::find_if(
        waves, [](const RaidHistory::Wave& wave) { return GLOBAL::Timestamp() >= _history->lastattack + wave.time; });
    if (due == waves.end())
        return;
    dropWave(*due);
    if (std::exchange(_firstSpawn, false))
        lookAt(*due);
    // Erased last, because erasing invalidates the iterator that the drop and the camera still
    // use.
    waves.erase(due);
}

void WMATTACK::CleanUp() {
    _inProgress = false;
    // The raid is taken out of the history before the save, so that the saved state no longer
    // holds it.
    _history->queued.reset();
    BASE::Save();
    ViewControl::tell(ViewControl::RAIDEND);
    QUESTS::Check();
    CommunicateWatcher::requestBaseBattleModify(ReportedBuildings::All, BaseReport::AfterRaid);
}

// Drops all waves of a raid at once, ignoring their times and leaving the history alone. Each wave
// is a copy, whose bearing is replaced by a random one from 0 to 359; the last camera call is for
// the last wave.
void WMATTACK::NPCAttack(int raid) {
    for (RaidHistory::Wave wave : Raids::wavesOf(raid)) {
        wave.area = Random::shared().below(360);
        dropWave(wave);
        lookAt(wave);
    }
}
