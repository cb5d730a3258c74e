/*
 * Wires the first window's ways onward: registration slides in from the left, login from the
 * right, and a quick start closes the window and asks for the server information.
 */
#include "launcher/windows/Wnd_FastLogin.h"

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
}

void Wnd_FastLogin::quickStart() {
    closeWindow();
    // Set ahead of the request, so it already holds when the launcher goes on.
    GLOBAL::notZhuced = true;
    GLOBAL::_mainLoader->requestServerInfo();
}
