/*
 * Starts the home track on the first tick and, from that same tick on, asks every 60 frames which
 * track fits; musicLast keeps a track that is already playing from starting over.
 */
#include "core/sound/SOUNDS.h"

#include "core/sound/SoundPacks.h"
#include "platform/sound/Music.h"

using namespace platform;

namespace {

constexpr std::array _musicLoops{"music_base_1", "music_base_2", "music_base_3", "music_base_4", "music_GOGO"};
constexpr int noTrack = -1, homeTrack = 0;
constexpr int framesBetweenChoices = 60;

int musicLast = noTrack;
bool _musicStarted = false;
unsigned _frame = 0;

} // namespace

void SOUNDS::tickMusic() {
    if (!std::exchange(_musicStarted, true))
        MusicIntensity(homeTrack);
    if (_frame++ % framesBetweenChoices != 0)
        return;
    if (const std::optional<int> track = fittingTrack())
        MusicIntensity(*track);
}

void SOUNDS::MusicIntensity(int level) {
    if (!_setup || _mutedMUSIC || level == musicLast || level < 0 || level >= std::ssize(_musicLoops))
        return;
    Music::play(soundFile(_musicLoops[level]));
    musicLast = level;
}

void SOUNDS::setMusicMuted(bool muted) {
    _mutedMUSIC = muted;
    // Unmuting plays nothing itself; it forgets the last track, so that the next choice can start
    // the same one again.
    if (muted)
        Music::stop();
    else
        musicLast = noTrack;
}
