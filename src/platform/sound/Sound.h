#pragma once

#include "platform/time/Clock.h"

#include <filesystem>
#include <memory>
#include <optional>
#include <vector>

namespace platform {

struct Playback {
    double volume = 1; ///< from 0 to 1
    double pan = 0;    ///< from -1 (left) to 1 (right)
    Duration offset{}; ///< where each round begins
    int rounds = 1;
};

/// One playing of a sound. It plays on when nobody holds it, and it ends by the clock, heard or not.
class SoundChannel {
public:
    bool isPlaying() const;
    void stop();

private:
    friend class Sound;
    struct Voice;

    std::weak_ptr<Voice> _voice;
};

/// An effect from an Ogg Vorbis file. It is decoded when it is first heard; copies share that work.
class Sound {
public:
    /// Nothing if the file is missing or is no sound.
    static std::optional<Sound> load(const std::filesystem::path& file);

    Duration length() const;
    SoundChannel play(Playback how = {}) const;

    /// The files of the effects that are playing, oldest first.
    static std::vector<std::filesystem::path> nowPlaying();

private:
    friend class SoundChannel;
    struct Recording;

    explicit Sound(std::shared_ptr<Recording> recording) : _recording(std::move(recording)) {}

    std::shared_ptr<Recording> _recording;
};

} // namespace platform
