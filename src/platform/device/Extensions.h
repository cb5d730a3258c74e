#pragma once

#include "platform/events/EventDispatcher.h"
#include "platform/foundation/Json.h"

#include <map>
#include <optional>

namespace platform {

/// What an extension reports by itself.
struct ExtensionStatus : Event {
    ExtensionStatus(std::string code, std::string level) : code(std::move(code)), level(std::move(level)) {}
    std::string code;
    std::string level;
};

/// Services that only some devices have, such as analytics or push notifications, called by id and function.
/// One that is absent answers nothing, reports nothing and holds nobody up.
class Extensions {
public:
    using Function = std::function<Json(const Json& arguments)>;

    static constexpr EventType<ExtensionStatus> status{"status"};

    static void install(const std::string& id, std::map<std::string, Function> functions);
    static bool isPresent(const std::string& id);

    /// Nothing if the extension or its function is absent, or if it throws.
    static std::optional<Json> call(const std::string& id, const std::string& function, const Json& arguments = {});
    /// Where the extension dispatches `status`. An absent one can be listened to as well.
    static EventDispatcher& events(const std::string& id);
};

} // namespace platform
