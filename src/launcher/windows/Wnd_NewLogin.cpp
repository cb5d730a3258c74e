/*
 * Logs in with a typed or given account. `logIn` stores the account and the login way before the
 * request goes out; `onAccepted` moves on to the servers, while `onRefused` takes both back and
 * frees the buttons. The typed name outlives the window in `AccountInput::cacheName`, where
 * `fillFields` finds it the next time.
 */
#include "launcher/windows/Wnd_NewLogin.h"

#include "core/text/Locales.h"
#include "launcher/GMainLoader.h"
#include "launcher/GlobalConfig.h"
#include "launcher/account/LoginRecord.h"
#include "launcher/account/ServerInfo.h"

using namespace platform;

void Wnd_NewLogin::excuteBeforeOpen() {
    const auto given = arguments<LoginWindowArguments>();
    fillFields(given);
    if (!given.zhanghao.empty())
        leaveOnlyLoginButton();

    SocialButton::Plan social = socialPlan();
    // The shared plan brings the role and what follows a bind; only the closing before a social
    // login is added.
    social.beforeLogin = [this] { closeWindow(); };
    _social.setUp(std::move(social));

    // An edition that starts with this window has no quick start to go back to.
    field("zhuce_tf").setText(Locales::Get(GlobalConfig::UseNewLogin ? "btn_zhuce" : "btn_quxiao"));
    onClick("zhuce", [this] {
        slideTo(GlobalConfig::UseNewLogin ? WindowManager::NewRegisterWindow : WindowManager::FastLoginWindow,
                Side::Left);
    });
    onClick("login", &Wnd_NewLogin::logIn);
}

void Wnd_NewLogin::excuteBeforeClose() {
    // An untouched or emptied field leaves the earlier remembered name as it is.
    if (!_input.typedName().empty())
        AccountInput::cacheName = _input.typedName();
}

void Wnd_NewLogin::fillFields(const LoginWindowArguments& given) {
    // A name passed in the arguments wins over the remembered one.
    if (const std::string& name = given.zhanghao.empty() ? AccountInput::cacheName : given.zhanghao; !name.empty())
        _input.setZhanghao(name);
    if (!given.mima.empty())
        _input.setMima(given.mima);
    if (!given.messageKey.empty())
        _input.showMessage(given.messageKey);
    // Has to come after the filling: `takeFocus` goes to the password only once the name is
    // started.
    _input.takeFocus();
}

void Wnd_NewLogin::leaveOnlyLoginButton() {
    // Half the distance between the two buttons, with its sign: with "login" at 100 and "zhuce" at
    // 300, login moves by 100 to 200. The caption shifts by the same amount and keeps its place on
    // the button.
    const double toMiddle = (part("zhuce").x() - part("login").x()) / 2;
    for (const char* name : {"zhuce", "zhuce_tf"})
        part(name).setVisible(false);
    for (const char* name : {"login", "login_tf"})
        part(name).setX(part(name).x() + toMiddle);
}

void Wnd_NewLogin::logIn() {
    if (!_input.check())
        return;
    // One request at a time: neither a second login nor a slide or social login can start until
    // the answer.
    setEnabled({"login", "zhuce", "fb_btn"}, false);
    LoginRecord::keepAccount(_input.name, _input.mima);
    ServerInfo::setLoginWay(ServerInfo::RegistLoginWay);
    ServerInfo::requestServerInfo(
        this, [this] { onAccepted(); }, [this](int) { onRefused(); });
}

void Wnd_NewLogin::onAccepted() {
    closeWindow();
    GLOBAL::_mainLoader->showServerLoginWindow();
}

void Wnd_NewLogin::onRefused() {
    LoginRecord::forgetAccount();
    ServerInfo::setLoginWay(ServerInfo::LocalLoginWay);
    _input.showMessage("error_usernameOrPassward");
    setEnabled({"login", "zhuce", "fb_btn"}, true);
}
