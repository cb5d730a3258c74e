#include "launcher/PlatformManager.h"

#include "core/global/Screen.h"
#include "core/rules/Values.h"
#include "core/text/Locales.h"
#include "launcher/GMainLoader.h"
#include "launcher/GlobalConfig.h"
#include "launcher/Trading.h"
#include "launcher/operator/FacebookExtrPlat.h"
#include "launcher/operator/NotificationManager.h"
#include "platform/display/Shape.h"
#include "platform/foundation/Crypto.h"
#include "platform/foundation/JsonText.h"
#include "platform/layout/Layouts.h"
#include "platform/text/TextField.h"
#include "ui/GameExitPlatform.h"
#include "ui/Layers.h"
#include "ui/ScaleManager.h"
#include "ui/WindowManager.h"

using namespace platform;

namespace {

std::unique_ptr<IPlatform> editionObject;

bool userInfoSays(bool PlatformUserInfo::*ability) {
    const PlatformUserInfo* user = PlatformManager::getPlatUserInfo();
    return user && user->*ability;
}

/// From the Base64 of a JSON list; anything else is an empty one.
std::vector<PlatformFriend> friendsIn(const std::string& field) {
    const Json list = parseJson(fromBase64(field).value_or(""));
    std::vector<PlatformFriend> friends;
    for (const Json& entry : list.is_array() ? list : Json::array())
        friends.push_back({textAt(entry, "id"), textAt(entry, "gid"), textAt(entry, "name"), textAt(entry, "pic")});
    return friends;
}

void shareFirstLogin() {
    const PlatformUserInfo* user = PlatformManager::getPlatUserInfo();
    const std::string code = PlatformManager::getPlatCode();
    PlatformManager::share(Locales::Get("shareComment_firstLogin_" + code, positional(user ? user->platUserName : "")),
                           Locales::Get("shareSummary_firstLogin_" + code));
}

} // namespace

IPlatform& PlatformManager::platformObj() {
    if (!editionObject)
        setPlatformObj(PlatAdapt::createPlatform());
    return *editionObject;
}

void PlatformManager::setPlatformObj(std::unique_ptr<IPlatform> edition) {
    editionObject = std::move(edition);
    followTrades(*editionObject);
}

std::string PlatformManager::getPlatName() {
    const std::string name = platformObj().platName();
    const std::string& configured = GlobalConfig::platConfig().platFormName;
    if (name != configured)
        throw std::logic_error("GlobalConfig的平台名称与platmanager下的平台名称配置不一致，请重新检查   " + configured +
                               " / " + name);
    return name;
}

void PlatformManager::startLogin(IPlatform::LoginDone done, Callback retry) {
    NotificationManager::getInstance().notifictionForLongNotUse();
    platformObj().setLoginFn(std::move(done), std::move(retry));
    platformObj().login();
}

void PlatformManager::processOtherArg(const std::vector<std::string>& fields) {
    constexpr std::size_t firstLoginField = 5, friendsField = 6;
    const auto field = [&](std::size_t place) { return place < fields.size() ? fields[place] : ""; };
    if (suportPlatFriend())
        getPlatUserInfo()->setPlatFrieds(friendsIn(field(friendsField)));
    if (toInt32(toNumber(field(firstLoginField))) != 0 && suportShare())
        shareFirstLogin();
    events.dispatchEvent(complete);
}

std::string PlatformManager::getName() {
    return FacebookExtrPlat::isSocialSession() ? FacebookExtrPlat::instance().name : platformObj().getPlatUserName();
}

bool PlatformManager::suportPlatUserNickname() {
    return FacebookExtrPlat::isSocialSession() || userInfoSays(&PlatformUserInfo::suportPlatUsername);
}

bool PlatformManager::suportPlatHeadPic() {
    return userInfoSays(&PlatformUserInfo::suportPlatHeadpic);
}

bool PlatformManager::suportPlatFriend() {
    return userInfoSays(&PlatformUserInfo::suportPlatFriendInfo);
}

PlatformUserInfo* PlatformManager::getPlatUserInfo() {
    return platformObj().suportSocialInfo() ? platformObj().getPlatformUserInfo() : nullptr;
}

void PlatformManager::showWaitAfterLogout() {
    WindowManager::getInstance().closeWindowByName(WindowManager::ZhanghaoWindow);
    GLOBAL::_mainLoader->setMouseChildren(false);

    Sprite& layer = *GLOBAL::_layerWindows;
    layer.add<Shape>().drawRect(GLOBAL::_gameSize, {.fill = Color(0x000000, 0.5)});
    MovieClip& panel = layer.addChild(Layouts::make("waitPanel"));
    panel.get<TextField>("tA").setText(Locales::Get("changeId_body"));
    ScaleManager::getInstance().centre(panel, panel.bounds().size());
    Clock::after(2s, Owner::none(), GameExitPlatform::exitGame);
}
