/*
 * Chooses the track by the first state that fits: tutorial, the drill's attack, viewing, then
 * battle or home. A raid on the own base counts as battle, track 2.
 */
#include "game/Music.h"

#include "battle/drills/DrillRun.h"
#include "battle/drills/WMATTACK.h"
#include "core/global/Modes.h"
#include "core/global/TutorialProgress.h"
#include "core/sound/SOUNDS.h"

std::optional<int> fittingTrack() {
    constexpr int home = 0, scouting = 1, battle = 2;
    if (!TUTORIAL::_completed)
        return std::nullopt;
    if (GOGOBAR::_attacking)
        return SOUNDS::MUSIC_GOGO_BAR_ID;
    if (isView(GLOBAL::_mode))
        return scouting;
    const bool isRaided = isHome() && WMATTACK::_inProgress;
    return isAttack(GLOBAL::_mode) || isRaided ? battle : home;
}
