#pragma once

#include "platform/foundation/Lifetime.h"

#include <cstdint>
#include <functional>
#include <string>

namespace platform {
class TextField;
}

/// A field that counts down to 0 by itself. It goes by the clock, so it is right again after the program has slept.
///
///     Countdown::run(field("time_tf"), secondsLeft, Countdown::brief);
///     Countdown::run(field("time_tf"), secondsLeft, Countdown::colons, this, [this] { askForNewOffers(); });
class Countdown {
public:
    /// From the seconds that are left to the text, which may have markup: one of the two below, or a whole sentence.
    using Format = std::function<std::string(std::int64_t seconds)>;

    /// "01:02:03"
    static std::string colons(std::int64_t seconds);
    /// "01h02m03s"
    static std::string brief(std::int64_t seconds);

    /// Replaces the countdown that the field had.
    static void run(platform::TextField& field, std::int64_t seconds, Format format = colons);
    /// `onEnd` is called once, on the first frame that shows 0, unless its owner is gone by then.
    static void run(platform::TextField& field, std::int64_t seconds, Format format, platform::Owner owner,
                    std::function<void()> onEnd);
    static void stop(platform::TextField& field);
};
