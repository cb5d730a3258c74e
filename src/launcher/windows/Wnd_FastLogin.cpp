#include "launcher/windows/Wnd_FastLogin.h"

#include "core/text/Locales.h"
#include "launcher/GMainLoader.h"
#include "launcher/account/ServerInfo.h"

using namespace platform;

void Wnd_FastLogin::excuteBeforeOpen() {
    _social.setUp(socialPlan());
    addTargetEvent(part("Quicklylogin"), MouseEvent::mouseDown, &Wnd_FastLogin::quickStart);
    addTargetEvent(part("zhuce"), MouseEvent::mouseDown,
                   [this] { slideTo(WindowManager::NewRegisterWindow, Side::Left); });
    addTargetEvent(part("login"), MouseEvent::mouseDown,
                   [this] { slideTo(WindowManager::NewLoginWindow, Side::Right); });
    if (const ServerRecord* home = ServerInfo::home())
        welcomeBack(*home);
}

void Wnd_FastLogin::welcomeBack(const ServerRecord& home) {
    field("Quicklylogin_tf").setText(Locales::Get("account_continue", positional(home.commander)));
    field("hint_tf").setText(Locales::Get("account_baseWaits", positional(home.name)));
}

void Wnd_FastLogin::quickStart() {
    closeWindow();
    GLOBAL::notZhuced = true;
    GLOBAL::_mainLoader->requestServerInfo();
}
