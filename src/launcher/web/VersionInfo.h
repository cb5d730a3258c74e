#pragma once

#include "platform/foundation/Lifetime.h"

#include <functional>
#include <string>

/// Asks the operator whether there is a newer client.
class VersionInfo {
public:
    /// Only a newer version with a download link leads to `onUpdate`; all else, any failure too, to `onLogin`.
    static void checkVersion(platform::Owner owner, std::function<void()> onLogin, std::function<void()> onUpdate);

    static inline std::string downLoadUrl;
};
