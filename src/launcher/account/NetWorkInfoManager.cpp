#include "launcher/account/NetWorkInfoManager.h"

#include "platform/device/Device.h"
#include "platform/foundation/Strings.h"

#include <algorithm>

using namespace platform;

std::optional<std::string> NetWorkInfoManager::getMac() {
    for (const NetworkInterface& interface : Device::networkInterfaces()) {
        if (!interface.hardwareAddress.empty())
            return interface.hardwareAddress;
    }
    return std::nullopt;
}

bool NetWorkInfoManager::getActive() {
    return std::ranges::any_of(Device::networkInterfaces(), &NetworkInterface::isActive);
}

std::optional<std::string> NetWorkInfoManager::getWifiMac() {
    for (const NetworkInterface& interface : Device::networkInterfaces()) {
        if (interface.name == "lo0")
            return toUpper(replaceAll(interface.hardwareAddress, ":", ""));
    }
    return std::nullopt;
}
