#include "platform/network/Loopback.h"

#include "platform/foundation/Crypto.h"

#include <map>

namespace platform {
namespace {

int calls = 0;

/// Never destroyed: a static listener may still close while the program ends.
std::map<int, std::string>& shortCuts() {
    static auto& byPort = *new std::map<int, std::string>;
    return byPort;
}

} // namespace

bool Loopback::isThisMachine(const std::string& host) {
    return host == "127.0.0.1" || host == "localhost";
}

std::string Loopback::openShortCut(int port) {
    return shortCuts()[port] = toHex(secureRandomBytes(12));
}

void Loopback::closeShortCut(int port) {
    shortCuts().erase(port);
}

std::optional<std::string> Loopback::shortCutTo(const std::string& host, int port) {
    if (!isThisMachine(host) || !shortCuts().contains(port))
        return std::nullopt;
    return shortCuts()[port];
}

Loopback::Call::Call() {
    ++calls;
}

Loopback::Call::~Call() {
    --calls;
}

bool Loopback::isAnyoneCalling() {
    return calls > 0;
}

} // namespace platform
