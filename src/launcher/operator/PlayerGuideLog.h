#pragma once

#include "platform/foundation/Json.h"
#include "platform/time/Clock.h"

#include <map>

/// The usage log, which goes to the operator: a newcomer's way through start and tutorial, and how often the HUD's
/// buttons are tapped. Nothing is sent twice, and no answer is read.
class PlayerGuideLog {
public:
    static PlayerGuideLog& getInstance();

    /// Where the steps go.
    static std::string PlayerGuideLogURL();
    /// One step of the funnel, which ends with the tutorial.
    void log(std::string_view step, std::string_view detail = {});
    /// What the device can do, as a step of the funnel.
    void sendPhoneInfo();

    /// Counts taps under their code.
    void saveOperateLog(std::string_view code, int count = 1) { _taps[std::string(code)] += count; }
    /// Reports what was counted since the last time, if anything.
    void sendOperateLog();

private:
    static void post(const std::string& address, platform::Json fields);
    static std::chrono::seconds runningTime();

    std::chrono::seconds _lastStep = runningTime();
    std::map<std::string, int> _taps;
};
