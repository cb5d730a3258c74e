#pragma once

#include "launcher/windows/AccountWindow.h"

/// What a player without a stored account meets first: play as a guest, register, or log in.
class Wnd_FastLogin : public AccountWindow {
public:
    Wnd_FastLogin() : AccountWindow("FASTBEGINWINDOW") {}

private:
    void excuteBeforeOpen() override;
    void quickStart();

    SocialButton _social{*this};
};
