#include "platform/sound/Speakers.h"

#include "platform/foundation/Numbers.h"
#include "platform/sound/Music.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <algorithm>

namespace platform {
namespace {

constexpr int samplesPerSecond = 44100;
constexpr int stereo = 2;
constexpr int samplesInABuffer = 1024;
constexpr int effectsAtOnce = 48;

bool opened = false;

} // namespace

bool Speakers::open() {
    if (opened || SDL_InitSubSystem(SDL_INIT_AUDIO) != 0)
        return opened;
    // The format is held to, so that what was decoded for one device suits the next.
    opened = Mix_OpenAudioDevice(samplesPerSecond, AUDIO_S16SYS, stereo, samplesInABuffer, nullptr, 0) == 0;
    if (opened)
        Mix_AllocateChannels(effectsAtOnce);
    else
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    return opened;
}

void Speakers::close() {
    if (!opened)
        return;
    Music::stop();
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    opened = false;
}

bool Speakers::areOpen() {
    return opened;
}

int Speakers::level(double share, int full) {
    return wholePartInt(std::clamp(share, 0.0, 1.0) * full);
}

} // namespace platform
