#pragma once

#include <optional>
#include <string>

/// The device's network interfaces, for editions whose login names one.
class NetWorkInfoManager {
public:
    /// The first hardware address that there is, as the device writes it.
    static std::optional<std::string> getMac();
    static bool getActive();
    /// Of the interface "lo0", in capitals and without colons.
    static std::optional<std::string> getWifiMac();
};
