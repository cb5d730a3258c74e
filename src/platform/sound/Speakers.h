#pragma once

namespace platform {

/// The audio device. While it is not open, sounds and music run their course in silence.
class Speakers {
public:
    /// False if the machine has none.
    static bool open();
    static void close();
    static bool areOpen();
};

} // namespace platform
