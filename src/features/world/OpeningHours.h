#pragma once

#include <cstdint>
#include <string>

/// When a timed fight can be entered, by the game clock.
struct OpeningHours {
    /// Why it cannot be entered now, as a text; empty if it can.
    std::string whyClosed() const;
    /// Whether it can be entered now. If not, a tip says why.
    bool admit() const;

    std::int64_t timeOpen = 0; ///< negative if none is planned
    std::int64_t timeOver = 0;
};

/// "01h02m05s": the time from now to a moment of the game clock.
std::string briefTimeUntil(std::int64_t moment);
