#include "platform/sound/Sound.h"

#include "platform/sound/Speakers.h"

#include <SDL_mixer.h>
#include <algorithm>

#define OV_EXCLUDE_STATIC_CALLBACKS
#include <vorbis/vorbisfile.h>

namespace platform {
namespace {

constexpr int noChannel = -1;
constexpr int bytesOfAStereoSample = 4;

std::optional<Duration> lengthOf(const std::filesystem::path& file) {
    OggVorbis_File vorbis;
    if (ov_fopen(file.c_str(), &vorbis) != 0)
        return std::nullopt;
    const double seconds = ov_time_total(&vorbis, -1);
    ov_clear(&vorbis);
    return seconds > 0 ? std::optional(fromSeconds(seconds)) : std::nullopt;
}

} // namespace

struct Sound::Recording {
    std::filesystem::path file;
    Duration length{};
    std::unique_ptr<Mix_Chunk, decltype(&Mix_FreeChunk)> decoded{nullptr, Mix_FreeChunk};

    /// A view of the samples from `offset` on; empty if the file cannot be decoded.
    Mix_Chunk samplesFrom(Duration offset) {
        if (!decoded)
            decoded.reset(Mix_LoadWAV(file.c_str()));
        if (!decoded)
            return {};
        const auto skipped =
            static_cast<Uint32>(decoded->alen / bytesOfAStereoSample * offset / length) * bytesOfAStereoSample;
        return {.abuf = decoded->abuf + skipped, .alen = decoded->alen - skipped, .volume = MIX_MAX_VOLUME};
    }
};

struct SoundChannel::Voice {
    std::shared_ptr<Sound::Recording> recording;
    Duration end{};
    Mix_Chunk samples{};
    int channel = noChannel;

    /// Oldest first. Never destroyed: the mixer's thread may read the samples until the program has ended.
    static std::vector<std::shared_ptr<Voice>>& all() {
        static auto& voices = *new std::vector<std::shared_ptr<Voice>>;
        return voices;
    }

    bool isPlaying() const { return Clock::now() < end; }

    /// The speakers lag behind the clock by a buffer or two, and the end of a sound is not cut off for that.
    bool isHeard() const {
        return channel != noChannel && Speakers::areOpen() && Mix_Playing(channel) && Mix_GetChunk(channel) == &samples;
    }

    /// With every channel of the mixer taken, one more sound would not be noticed, and stays silent.
    void makeHeard(const Playback& how) {
        samples = recording->samplesFrom(how.offset);
        channel = samples.alen > 0 ? Mix_GroupAvailable(-1) : noChannel;
        if (channel == noChannel)
            return;
        Mix_Volume(channel, Speakers::level(how.volume, MIX_MAX_VOLUME));
        Mix_SetPanning(channel, Speakers::level(1 - how.pan, 255), Speakers::level(1 + how.pan, 255));
        Mix_PlayChannel(channel, &samples, how.rounds - 1);
    }
};

bool SoundChannel::isPlaying() const {
    const auto voice = _voice.lock();
    return voice && voice->isPlaying();
}

void SoundChannel::stop() {
    const auto voice = _voice.lock();
    if (voice && voice->isHeard())
        Mix_HaltChannel(voice->channel);
    std::erase(Voice::all(), voice);
}

std::optional<Sound> Sound::load(const std::filesystem::path& file) {
    const auto length = lengthOf(file);
    if (!length)
        return std::nullopt;
    return Sound(std::make_shared<Recording>(file, *length));
}

Duration Sound::length() const {
    return _recording->length;
}

SoundChannel Sound::play(Playback how) const {
    using Voice = SoundChannel::Voice;
    std::erase_if(Voice::all(), [](const auto& voice) { return !voice->isPlaying() && !voice->isHeard(); });

    how.offset = std::clamp(how.offset, Duration::zero(), length());
    how.rounds = std::max(how.rounds, 1);
    const auto voice = std::make_shared<Voice>(_recording, Clock::now() + (length() - how.offset) * how.rounds);
    Voice::all().push_back(voice);
    if (Speakers::areOpen())
        voice->makeHeard(how);

    SoundChannel channel;
    channel._voice = voice;
    return channel;
}

std::vector<std::filesystem::path> Sound::nowPlaying() {
    std::vector<std::filesystem::path> files;
    for (const auto& voice : SoundChannel::Voice::all())
        if (voice->isPlaying())
            files.push_back(voice->recording->file);
    return files;
}

} // namespace platform
