#include "platform/sound/Music.h"

#include "platform/sound/Sound.h"
#include "platform/sound/Speakers.h"

#include <SDL_mixer.h>
#include <utility>

namespace platform {
namespace {

constexpr int forEver = -1;

std::filesystem::path track;
Mix_Music* stream = nullptr;

} // namespace

bool Music::play(const std::filesystem::path& file, double volume) {
    const std::filesystem::path wanted = file; // it may be the very name that stopping clears
    stop();
    if (!Sound::load(wanted))
        return false;
    track = wanted;
    stream = Speakers::areOpen() ? Mix_LoadMUS(track.c_str()) : nullptr;
    if (stream) {
        Mix_VolumeMusic(Speakers::level(volume, MIX_MAX_VOLUME));
        Mix_PlayMusic(stream, forEver);
    }
    return true;
}

void Music::stop() {
    track.clear();
    if (stream)
        Mix_FreeMusic(std::exchange(stream, nullptr));
}

const std::filesystem::path& Music::nowPlaying() {
    return track;
}

} // namespace platform
