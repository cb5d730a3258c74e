/*
 * Spawns groups of units around a point, and plans when the computer's next raid is due. Setup
 * decides from the mode and the tutorial whether raids are enabled and which history is held.
 * SetNextAttackTime needs a history to write to, so ResetAttacks returns early without one.
 */
#include "battle/drills/WMATTACK.h"

#include "base/yard/CatchUp.h"
#include "base/yard/PlayerLevel.h"
#include "battle/drills/Bearing.h"
#include "battle/paths/GridPoints.h"
#include "battle/rules/UnitTypes.h"
#include "battle/units/Units.h"
#include "core/global/GameClock.h"
#include "core/global/Modes.h"
#include "core/global/TutorialProgress.h"
#include "platform/foundation/Numbers.h"
#include "platform/foundation/Random.h"

using namespace platform;

namespace {

constexpr int TIME_BETWEEN_ATTACKS = 48 * 60 * 60; ///< and before the first
constexpr int TIME_BETWEEN_ATTACKS_VARIANCE = 5 * 60 * 60;

} // namespace

void WMATTACK::SpawnB(const WaveGroup& group) {
    constexpr double jitter = 20;
    // The seed is the sum of the coordinates, so (100, 50) and (50, 100) draw the same sequence.
    // The jitter comes from the shared generator and leaves that sequence alone.
    Random spots(static_cast<std::uint64_t>(wholePart(group.at.x + group.at.y)));
    const Point middle = PATHING::FromISOB(wholePartInt(group.at.x), wholePartInt(group.at.y));
    for (int spawned = 0; spawned < group.count; ++spawned) {
        const double angle = spots.between(0, 360);
        const Point spot = PATHING::ToISO(middle + pointAtAngle(angle, wholePartInt(spots.next() * group.size / 2)));
        const Point offset{Random::shared().between(-jitter, jitter), Random::shared().between(-jitter, jitter)};
        // Both random draws are done by now, so a unit that fails to spawn does not shift the
        // spots of those after it. The others start up to 20 off on each axis and walk to their
        // spot.
        if (Unit* unit = Units::Spawn(spot + offset, group.type, Units::NO_ID,
                                      {.side = group.side, .fadeIn = true, .flag = group.flag}))
            unit->Order(spot);
    }
}

void WMATTACK::Setup(const std::optional<RaidHistory>& saved) {
    const Mode mode = GLOBAL::_mode;
    _enabled = mode == Mode::Build && TUTORIAL::_completed;
    if (mode == Mode::Attack || mode == Mode::View)
        _history = saved;
    if (!_enabled)
        return;

    _inProgress = false;
    // A first raid is planned 172800 - 600 = 172200 seconds from now, which leaves room for the
    // warning.
    _history = saved.value_or(RaidHistory{.nextAttack = GLOBAL::Timestamp() + TIME_BETWEEN_ATTACKS - GetWarningTime()});
    if (!saved || !Raids::exists(saved->currentid))
        _history->currentid = Raids::anyFor(BASE::_baseLevel);
}

void WMATTACK::ResetAttacks() {
    if (!_history)
        return;
    // currentid is left alone, so the raid that was next is still next.
    _history->queued.reset();
    SetNextAttackTime(BASE::_currentTime);
}

void WMATTACK::SetNextAttackTime(std::int64_t from) {
    // The chance is up to 18000 seconds either way. With the 600 of the warning taken off, the
    // result lies between about 154200 and 190200 seconds after from.
    const double chance = TIME_BETWEEN_ATTACKS_VARIANCE * Random::shared().between(-1, 1);
    _history->nextAttack = from + TIME_BETWEEN_ATTACKS + wholePart(chance - GetWarningTime());
}
