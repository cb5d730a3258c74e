#pragma once

#include <algorithm>
#include <cstdint>

/// A number of seconds taken apart. A negative one counts as 0.
struct TimeSpan {
    explicit TimeSpan(std::int64_t total) {
        total = std::max<std::int64_t>(total, 0);
        days = total / 86400;
        hours = total / 3600 % 24;
        minutes = total / 60 % 60;
        seconds = total % 60;
    }

    std::int64_t totalHours() const { return days * 24 + hours; }
    bool isUnderAMinute() const { return !days && !hours && !minutes; }

    std::int64_t days = 0;
    std::int64_t hours = 0;
    std::int64_t minutes = 0;
    std::int64_t seconds = 0;
};
