#include "launcher/operator/network/FacebookConfig.h"

#include "core/util/ApplicationInfoDesc.h"
#include "launcher/rules/Deployment.h"
#include "platform/foundation/Strings.h"

#include <map>
#include <stdexcept>

using namespace platform;

namespace {

const std::map<std::string, FacebookConfig::Row> rowsByPackage{
    {"com.brivane.tavelk", {"1944060600", "https://tavelk.example/", "https://tavelk.example/like"}},
};

FacebookConfig::Row mockRow() {
    const std::string page = Deployment::address("assets/operator/network.html");
    return {.appId = "mock", .shareLink = page, .likeLink = page};
}

} // namespace

FacebookConfig::Row FacebookConfig::rowOf(const std::string& packageId) {
    // Both "air.com.brivane.tavelk" and "com.brivane.tavelk.debug" become "com.brivane.tavelk",
    // the form used in the table.
    const std::string key = replaceFirst(replaceFirst(packageId, "air.", ""), ".debug", "");
    if (!rowsByPackage.contains(key))
        throw std::logic_error("facebook没有配置  ID:" + key);
    return rowsByPackage.at(key);
}

const FacebookConfig::Row& FacebookConfig::chosen() {
    // Settled at the first call, so a later `setMock` changes nothing. If `rowOf` throws, the row
    // stays unset and the next call tries again.
    static const Row row = _isMock ? mockRow() : rowOf(ApplicationInfoDesc::NativeInfo().packageId);
    return row;
}
