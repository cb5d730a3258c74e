#pragma once

#include "platform/foundation/Lifetime.h"

#include <functional>
#include <optional>
#include <string>

namespace platform {

/// Passwords by account name. They are never written to a file of ours, and no call waits.
class Credentials {
public:
    using Handler = std::function<void(const std::optional<std::string>& password)>;

    /// From now on passwords also go to the desktop's secret service, under the program's name. Until then, and
    /// where there is no such service, they are kept for this run only.
    static void useSecretService(std::string program);

    static void store(const std::string& account, const std::string& password);
    static void forget(const std::string& account);
    /// Calls the handler once, on a later turn of the clock, even if the service stays silent.
    static void lookUp(const std::string& account, Owner owner, Handler handler);
};

} // namespace platform
