#pragma once

#include "platform/events/EventDispatcher.h"
#include "platform/foundation/Geometry.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace platform {

struct NetworkInterface {
    std::string name;
    std::string hardwareAddress; ///< "a4:5e:60:c2:11:0b"; empty if it has none
    bool isActive = false;
};

/// The machine that the program runs on, and the program's place on it.
class Device {
public:
    using Parameters = std::map<std::string, std::string>;

    /// Dispatched on `events()` when the player turns to the program, and away from it.
    static constexpr EventType<> activate{"activate"};
    static constexpr EventType<> deactivate{"deactivate"};
    static EventDispatcher& events();
    static bool isActive();

    /// The pixels that the program has to itself.
    static Size screenSize();
    /// The user's language as a tag: "en", "de-AT", "zh-CN".
    static std::string language();
    /// Name and version: "Linux 6.1.0".
    static std::string operatingSystem();
    /// The family: "x86", "ARM", or what the system calls any other.
    static std::string processor();
    /// The bytes that the program has allocated.
    static std::size_t memoryInUse();
    static std::vector<NetworkInterface> networkInterfaces();
    static const Parameters& launchParameters();

    static std::string clipboard();
    static void setClipboard(const std::string& text);

    static void keepAwake();

    /// Shows a page in the browser. Refuses all but http and https addresses.
    static bool openWebAddress(const std::string& url);
    /// Begins a letter in the mail program.
    static bool openMail(const std::string& to, const std::string& subject = {}, const std::string& body = {});
    /// All that was opened in this run, oldest first.
    static const std::vector<std::string>& openedAddresses();

    /// Asks the runtime to leave after this turn. The first code counts.
    static void exit(int code = 0);
    static std::optional<int> exitCode();

    // What the runtime tells the device.

    /// Until this is called, as in tests, the clipboard is the program's own and addresses are only noted.
    static void useDesktop();
    static void setScreenSize(Size size);
    static void setLaunchParameters(Parameters parameters);
    /// Dispatches `activate` or `deactivate` if that is a change.
    static void setActive(bool active);
};

} // namespace platform
