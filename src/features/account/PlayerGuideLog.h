#pragma once

#include "core/NotBuiltYet.h"

#include <string_view>

/// The usage log.
class PlayerGuideLog {
public:
    static PlayerGuideLog& getInstance() {
        static PlayerGuideLog instance;
        return instance;
    }

    void log(std::string_view /*step*/, std::string_view /*detail*/ = {}) { notBuiltYet("PlayerGuideLog::log"); }
    void sendPhoneInfo() { notBuiltYet("PlayerGuideLog::sendPhoneInfo"); }
    void sendOperateLog() { notBuiltYet("PlayerGuideLog::sendOperateLog"); }
    /// Counts a tap under its code.
    void saveOperateLog(std::string_view /*code*/) { notBuiltYet("PlayerGuideLog::saveOperateLog"); }
};
