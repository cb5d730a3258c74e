#pragma once

#include <cstdint>

/// The limit on daily play that some accounts have: counts their seconds and says when a warning is due.
class PlayTimeLimit {
public:
    enum class Warning { None, OneHour, TwoHours, ThreeHours, Stop };

    void setPlayedBefore(std::int64_t seconds) { _lasttotaltime = seconds; }
    Warning countSecond();

private:
    static constexpr int reminderPeriod = 1800;

    std::int64_t _lasttotaltime = 0;
    std::int64_t _curtotaltime = 0;
    int _warningstep = reminderPeriod; ///< seconds since the last three-hour warning; the first comes at once
    bool _iswarning_onehour = false;
    bool _iswarning_twohour = false;
};
