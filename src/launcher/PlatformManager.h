#pragma once

#include "core/NotBuiltYet.h"

#include <string>

/// The edition's platform.
class PlatformManager {
public:
    static std::string getPlatName() {
        notBuiltYet("PlatformManager::getPlatName");
        return {};
    }
    static bool getFlagByAttr(const std::string& /*name*/) {
        notBuiltYet("PlatformManager::getFlagByAttr");
        return false;
    }
};
