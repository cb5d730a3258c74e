#include "battle/drills/DrillRun.h"
#include "battle/drills/WMATTACK.h"
#include "core/global/Modes.h"
#include "core/sound/SOUNDS.h"
#include "core/sound/SoundPacks.h"
#include "features/tutorial/TUTORIAL.h"
#include "platform/sound/Music.h"

using namespace platform;

namespace {

constexpr std::array _musicLoops{"music_base_1", "music_base_2", "music_base_3", "music_base_4", "music_GOGO"};
constexpr int noTrack = -1, homeTrack = 0, scoutingTrack = 1, battleTrack = 2;
constexpr int framesBetweenChoices = 60;

int musicLast = noTrack;
bool _musicStarted = false;
unsigned _frame = 0;

int fittingTrack() {
    if (GOGOBAR::_attacking)
        return SOUNDS::MUSIC_GOGO_BAR_ID;
    if (isView(GLOBAL::_mode))
        return scoutingTrack;
    const bool isRaided = GLOBAL::_mode == Mode::Build && WMATTACK::_inProgress;
    return isAttack(GLOBAL::_mode) || isRaided ? battleTrack : homeTrack;
}

} // namespace

void SOUNDS::tickMusic() {
    if (!std::exchange(_musicStarted, true))
        MusicIntensity(homeTrack);
    // Until it is over, the tutorial picks the music itself.
    if (_frame++ % framesBetweenChoices == 0 && TUTORIAL::_completed)
        MusicIntensity(fittingTrack());
}

void SOUNDS::MusicIntensity(int level) {
    if (!_setup || _mutedMUSIC || level == musicLast || level < 0 || level >= std::ssize(_musicLoops))
        return;
    Music::play(soundFile(_musicLoops[level]));
    musicLast = level;
}

void SOUNDS::setMusicMuted(bool muted) {
    _mutedMUSIC = muted;
    if (muted)
        Music::stop();
    else
        musicLast = noTrack;
}
