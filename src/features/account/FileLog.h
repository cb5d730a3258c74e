#pragma once

#include "core/NotBuiltYet.h"

#include <string>

/// The diagnostic log for support. It is never given a secret.
class FileLog {
public:
    static void log(const std::string& /*tag*/, const std::string& /*text*/ = {}) { notBuiltYet("FileLog::log"); }
};
