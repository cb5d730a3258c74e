// The launcher's login: from the choice among the ways to log in to the socket address of the chosen server.
#include "launcher/GMainLoader.h"

#include "core/text/Locales.h"
#include "launcher/GlobalConfig.h"
#include "launcher/PlatformManager.h"
#include "launcher/account/LoginRecord.h"
#include "launcher/account/ServerInfo.h"
#include "launcher/operator/FacebookExtrPlat.h"
#include "launcher/windows/AccountInput.h"
#include "launcher/windows/LoginWindowArguments.h"
#include "launcher/windows/Wnd_ServerLogin.h"
#include "platform/storage/Credentials.h"
#include "platform/text/Markup.h"
#include "ui/Dialogs.h"
#include "ui/GameExitPlatform.h"
#include "ui/WindowArguments.h"
#include "ui/WindowManager.h"

using namespace platform;

namespace {

/// Through the login record alone does a guest find his base, so nothing takes its place unless he agrees.
void askBeforeNewBase(const std::string& textKey, const Action& goOn) {
    GLOBAL::_mainLoader->endWaiting();
    const std::string file = escapeMarkup(LoginRecord::record().file().string());
    GLOBAL::confirm(Locales::Get(textKey, positional(file)), {.ok = Locales::Get("login_go_on"),
                                                              .cancel = Locales::Get("exitGame"),
                                                              .action = goOn,
                                                              .cancelAction = GameExitPlatform::exitGame});
}

void prepareRecord(const Action& goOn) {
    if (LoginRecord::prepare())
        goOn();
    else
        askBeforeNewBase("login_not_kept", goOn);
}

void withLoginRecord(const Action& goOn) {
    if (LoginRecord::isLost())
        askBeforeNewBase("login_lost", [goOn] { prepareRecord(goOn); });
    else
        prepareRecord(goOn);
}

/// The account server names no player for an account that is new to it. A guest who had a base is asked once.
void withKnownBase(const Action& goOn) {
    const bool isNew = ServerInfo::requestUseJson && ServerInfo::uid.empty();
    if (ServerInfo::getLoginWay() != ServerInfo::LocalLoginWay || !LoginRecord::hasBase() || !isNew)
        return goOn();
    askBeforeNewBase("login_base_unknown", [goOn] {
        LoginRecord::forgetBase();
        goOn();
    });
}

} // namespace

void GMainLoader::startPlatformLogin() {
    FacebookExtrPlat::instance().init();
    PlatformManager::init();
    PlatformManager::setNomalLoagin([this] { withLoginRecord([this] { normalLogin(); }); });
    PlatformManager::startLogin(std::bind_front(&GMainLoader::loginBack, this), [this] { checkVersion(); });
}

void GMainLoader::normalLogin() {
    if (FacebookExtrPlat::suportFacebook && LoginRecord::facebook())
        return socialLogin();
    if (FacebookExtrPlat::suportFacebook)
        FacebookExtrPlat::instance().setLoginFromFacebookFlag(false);
    loginWithoutNetwork();
}

void GMainLoader::loginWithoutNetwork() {
    if (LoginRecord::username().empty())
        loginAsGuest();
    else
        loginWithAccount();
}

void GMainLoader::socialLogin() {
    FacebookExtrPlat& network = FacebookExtrPlat::instance();
    network.addEventListener(FacebookExtrPlat::loginGameOk, this, [this, &network] {
        network.removeEventListeners(this);
        network.setLoginWithFacebookComplete();
        loginBack(network.openId, network.token);
    });
    network.addEventListener(FacebookExtrPlat::loginGameError, this, [this, &network] {
        network.removeEventListeners(this);
        loginWithoutNetwork();
    });
    network.loginGame();
}

/// A desktop without a secret service forgets the password with each run.
void GMainLoader::loginWithAccount() {
    Credentials::lookUp(LoginRecord::username(), this, [this](const std::optional<std::string>& password) {
        if (!password)
            return askForPassword();
        ServerInfo::setLoginWay(ServerInfo::RegistLoginWay);
        requestServerInfo();
    });
}

/// From the login window the player can also take another name, or go back and play as a guest.
void GMainLoader::askForPassword(std::string_view reasonKey) {
    endWaiting();
    ServerInfo::setLoginWay(ServerInfo::LocalLoginWay);
    AccountInput::cacheName = LoginRecord::username();
    WindowManager::getInstance().openWindow(WindowManager::NewLoginWindow,
                                            LoginWindowArguments{.messageKey = std::string(reasonKey)});
}

void GMainLoader::loginAsGuest() {
    ServerInfo::setLoginWay(ServerInfo::LocalLoginWay);
    ServerInfo::requestServerInfo(
        this, [this] { withKnownBase([this] { openFirstAccountWindow(); }); },
        [this](int code) { onServerListFailed(code); });
}

void GMainLoader::openFirstAccountWindow() {
    WindowManager& windows = WindowManager::getInstance();
    if (GlobalConfig::UseNewLogin)
        windows.openWindow(WindowManager::NewLoginWindow, LoginWindowArguments{.zhanghao = ServerInfo::bindEmail});
    else
        windows.openWindow(WindowManager::FastLoginWindow);
}

void GMainLoader::loginBack(const std::string& openId, const std::string& token, const Json& extra) {
    ServerInfo::setPlatAccountInfo({.openid = openId, .source = PlatformManager::getPlatCode(), .token = token});
    ServerInfo::setExtrObj(extra);
    ServerInfo::setLoginWay(ServerInfo::OtherLoginWay);
    requestServerInfo();
}

void GMainLoader::requestServerInfo() {
    ServerInfo::requestServerInfo(
        this, [this] { withKnownBase([this] { showServerLoginWindow(); }); },
        [this](int code) { onServerListFailed(code); });
}

void GMainLoader::onServerListFailed(int code) {
    if (code == ServerInfo::refused && ServerInfo::getLoginWay() == ServerInfo::OtherLoginWay &&
        FacebookExtrPlat::suportFacebook && !FacebookExtrPlat::instance().openId.empty())
        return onSocialAccountRefused();
    if (code != ServerInfo::refused || ServerInfo::getLoginWay() != ServerInfo::RegistLoginWay)
        return offerRetry(failureTextKey(code), &GMainLoader::requestServerInfo);
    // The same password would get the same answer, in this run and in every later one.
    askForPassword("account_refused");
    LoginRecord::forgetAccount();
}

/// The same token would get the same answer, so this run goes on without the network.
void GMainLoader::onSocialAccountRefused() {
    FacebookExtrPlat::instance().dropSession();
    WindowManager::getInstance().openWindow(WindowManager::AlertWindow,
                                            AlertArguments{.title = Locales::Get("btn_fbLogin"),
                                                           .btnDesc = Locales::Get("btn_ok"),
                                                           .info = Locales::Get("account_socialRefused"),
                                                           .clickFunc = [this] { loginWithoutNetwork(); }});
}

void GMainLoader::showServerLoginWindow() {
    endWaiting();
    WindowManager& windows = WindowManager::getInstance();
    if (ServerInfo::getServerArray().size() >= 2 && !PlatformManager::getFlagByAttr(PlatExtrFlag::HideNewServer)) {
        windows.openWindow(WindowManager::ServerLoginWindow);
        return;
    }
    windows.closeWindowByName(WindowManager::FastLoginWindow);
    windows.closeWindowByName(WindowManager::NewLoginWindow);
    enterGame();
}

/// The cover keeps a second tap from asking for a second secret, which would void the first.
void GMainLoader::enterGame() {
    startWaiting(Cover::Yes);
    ServerInfo::requestSocketInfo(
        this, [this] { loadCachedFiles(); }, [this] { onSocketAddressFailed(); });
}

void GMainLoader::onSocketAddressFailed() {
    const WindowManager& windows = WindowManager::getInstance();
    auto* choice = windows.getCurrentWindowOpened<Wnd_ServerLogin>(WindowManager::ServerLoginWindow);
    if (!choice)
        return offerRetry("connect_serve", &GMainLoader::enterGame);
    endWaiting();
    choice->showInfo(Locales::Get("connect_serve"));
}
