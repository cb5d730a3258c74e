#pragma once

#include "launcher/windows/AccountInput.h"
#include "launcher/windows/AccountWindow.h"
#include "launcher/windows/LoginWindowArguments.h"

/// Logs in with the name and password of a registered account. It may be opened with `LoginWindowArguments`.
class Wnd_NewLogin : public AccountWindow {
public:
    Wnd_NewLogin() : AccountWindow("NewLogin") {}

private:
    void excuteBeforeOpen() override;
    void excuteBeforeClose() override;
    void fillFields(const LoginWindowArguments& given);
    void leaveOnlyLoginButton();

    void logIn();
    void onAccepted();
    void onRefused();

    AccountInput _input{material(), AccountInput::Mode::Login};
    SocialButton _social{*this};
};
