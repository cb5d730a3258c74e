#pragma once

#include <filesystem>

namespace platform {

/// The one track that loops under the effects. It is streamed from its Ogg Vorbis file.
class Music {
public:
    /// Takes the place of the track before. False, and silence, if the file is missing or is no sound.
    static bool play(const std::filesystem::path& file, double volume = 1);
    static void stop();

    /// Empty in silence.
    static const std::filesystem::path& nowPlaying();
};

} // namespace platform
