#pragma once

namespace platform {

/// The audio device. While it is not open, sounds and music run their course in silence.
class Speakers {
public:
    /// False if the machine has none.
    static bool open();
    static void close();
    static bool areOpen();

    /// A share from 0 to 1 on one of the mixer's scales, which ends at `full`.
    static int level(double share, int full);
};

} // namespace platform
