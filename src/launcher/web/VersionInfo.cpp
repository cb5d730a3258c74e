/*
 * Asks the server for the newest version and calls exactly one of two callbacks: update if the
 * reply offers a higher number and an address, login in every other case, failed requests
 * included.
 */
#include "launcher/web/VersionInfo.h"

#include "launcher/EnvironmentParameter.h"
#include "launcher/PlatformManager.h"
#include "launcher/web/HttpRequest.h"
#include "platform/foundation/Numbers.h"
#include "platform/foundation/Strings.h"

using namespace platform;

namespace {

bool offersUpdate(const std::string& reply) {
    const std::vector<std::string> items = split(reply, ",");
    if (contains(reply, "error") || items.size() < 2)
        return false;
    VersionInfo::downLoadUrl = trim(items[1]);
    // With version 6 installed, "7,address" is newer. A first item that is no number counts as 0,
    // as in a failure text.
    const bool isNewer = parseInteger(items[0]).value_or(0) > EnvironmentParameter::getPlatVerision();
    return isNewer && !VersionInfo::downLoadUrl.empty();
}

} // namespace

void VersionInfo::checkVersion(Owner owner, std::function<void()> onLogin, std::function<void()> onUpdate) {
    HttpRequest::postRequest(
        EnvironmentParameter::VerifyVersionUrl(), {{"source", PlatformManager::getPlatName()}}, owner,
        [onLogin, onUpdate](const std::string& reply) { offersUpdate(reply) ? onUpdate() : onLogin(); }, 6s);
}
