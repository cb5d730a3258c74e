/*
 * Puts together the client's web addresses, and answers for its version, device and two data
 * tables. With dynamic addresses on, prefixes come from the fetched set; otherwise from the
 * edition's own values or one fixed prefix. Longer addresses are built from shorter ones at each
 * call and nothing is kept, so a changed prefix shows in the next answer.
 */
#include "launcher/EnvironmentParameter.h"

#include "core/GameSystemData.h"
#include "core/tables/AssetManager.h"
#include "launcher/GlobalConfig.h"
#include "launcher/PlatformManager.h"
#include "launcher/rules/Deployment.h"
#include "launcher/web/AddressInfo.h"
#include "platform/device/Device.h"
#include "platform/foundation/Strings.h"

using namespace platform;

namespace {

/// The address set's own, or else a path below the one fixed prefix.
std::string dynamicOr(const std::string& fromSet, const std::string& fixedPath = {}) {
    // With dynamic addresses the fixed path is ignored and seriverPreUrl is not called, so
    // SocketTest stays as it was.
    return GlobalConfig::DynamicAddressOn ? fromSet : EnvironmentParameter::seriverPreUrl() + fixedPath;
}

} // namespace

int EnvironmentParameter::getPlatVerision() {
    const IplatConfig& edition = GlobalConfig::platConfig();
    // Zero means that the edition has set no version.
    if (edition.platVersion == 0)
        throw std::logic_error("请设置 " + edition.platFormName + "  版本号");
    return edition.platVersion;
}

std::string EnvironmentParameter::seriverPreUrl() {
    const std::string prefix = extrObj.preUrl.empty() ? Deployment::setting("internalTestPrefix") : extrObj.preUrl;
    // Set anew at each call, so it also goes back to false when the prefix is another one.
    SocketTest = prefix == Deployment::setting("outsideTestPrefix");
    return prefix;
}

std::string EnvironmentParameter::gamePreUrl() {
    return dynamicOr(AddressInfo::Game_PreUrl);
}

std::string EnvironmentParameter::headPicPreUrl() {
    return dynamicOr(AddressInfo::HeadPic_PreUrl);
}

std::string EnvironmentParameter::xmlLoadPreUrl() {
    return dynamicOr(AddressInfo::XmlLoad_PreUrl);
}

std::string EnvironmentParameter::materialsLoadPreUrl() {
    // Unlike its neighbours, this has no fixed prefix to fall back on and gives an empty string.
    return GlobalConfig::DynamicAddressOn ? AddressInfo::MaterialsLoad_PreUrl : "";
}

std::string EnvironmentParameter::cdnCacheFiles_PreUrl() {
    std::string base = extrObj.cdnPreUrl;
    // gameUrl is a marker that asks for the game's own prefix; an empty value asks for the
    // platform's default, and anything else is used as it stands. For a game prefix "P/" and a
    // platform "x" the result is "P/cachefiles/x/".
    if (base == EditionAddresses::gameUrl)
        base = gamePreUrl() + "cachefiles/";
    else if (base.empty())
        base = PlatRequestConfig::CDN_CacheFiles_PreUrl();
    return base + PlatformManager::getPlatName() + "/";
}

std::string EnvironmentParameter::cdnCaheConfig_PreUrl() {
    return cdnCacheFiles_PreUrl() + "cacheconfig/";
}

std::string EnvironmentParameter::cdnCaheImg_PreUrl() {
    // Again a marker, not an address. A prefix set by the edition is returned unchanged, without
    // the platform's name that the CDN fallback contains.
    if (extrObj.imgPreUrl == EditionAddresses::assetUrl)
        return GameSystemData::assetURL;
    return extrObj.imgPreUrl.empty() ? cdnCacheFiles_PreUrl() + "cachematerial/" : extrObj.imgPreUrl;
}

std::string EnvironmentParameter::strategyWebsite() {
    return dynamicOr(AddressInfo::Strategy_WebSite, "strategy/strategy.html");
}

std::string EnvironmentParameter::announcementWebSite() {
    return dynamicOr(AddressInfo::Announcement_WebSite, "announcement/announcement.html");
}

std::string EnvironmentParameter::rankListUrl() {
    return GlobalConfig::DynamicAddressOn ? AddressInfo::Rank_Url : extrObj.rankUrl;
}

std::string EnvironmentParameter::VerifyVersionUrl() {
    // Without dynamic addresses the version file is found through the deployment, not below the
    // edition's prefix.
    return GlobalConfig::DynamicAddressOn ? gamePreUrl() + "version.php" : Deployment::address("version.php");
}

std::string EnvironmentParameter::SwitchXmlUrl() {
    return xmlLoadPreUrl() + "switchConfig.xml";
}

std::string EnvironmentParameter::playTimeLimitUrl() {
    return Deployment::address("assets/operator/playtime.html");
}

bool EnvironmentParameter::isIos() {
    return contains(Device::operatingSystem(), "iPhone");
}

std::string EnvironmentParameter::deviceInfo() {
    // Any PickType other than 1 counts as a phone.
    return (PickType == 1 ? "ipad_" : "iphone_") + Device::operatingSystem();
}

std::optional<pugi::xml_document> EnvironmentParameter::zhanyiXML() {
    return AssetManager::getXml("Zhanyi");
}

std::optional<pugi::xml_document> EnvironmentParameter::CaidengXML() {
    return AssetManager::getXml("Caideng");
}
