#pragma once

#include "launcher/windows/AccountInput.h"
#include "launcher/windows/AccountWindow.h"

/// Gives the device's guest account a name and a password. It makes no new account: the base stays.
class Wnd_NewRegister : public AccountWindow {
public:
    Wnd_NewRegister() : AccountWindow("NewRegister") {}

private:
    void excuteBeforeOpen() override;

    void submit();
    void askForGuestId();
    void postRegistration();
    void onReply(const std::string& reply);
    void fail(std::string_view textKey);

    AccountInput _input{material(), AccountInput::Mode::Register};
};
