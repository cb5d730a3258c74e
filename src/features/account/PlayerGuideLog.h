#pragma once

#include "core/NotBuiltYet.h"

/// The usage log.
class PlayerGuideLog {
public:
    static PlayerGuideLog& getInstance() {
        static PlayerGuideLog instance;
        return instance;
    }

    void sendOperateLog() { notBuiltYet("PlayerGuideLog::sendOperateLog"); }
};
