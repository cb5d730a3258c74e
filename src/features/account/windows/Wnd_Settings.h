#pragma once

#include "ui/Wnd_Base.h"

/// The player's own page: head picture, account, sound, and the way to support. One of its three panels shows.
class Wnd_Settings : public Wnd_Base {
public:
    Wnd_Settings() : Wnd_Base({.windowClassName = "settingsWindow"}) {}

    enum class Panel { Account, Switch, Register };
    void showPanel(Panel panel);

private:
    void excuteBeforeOpen() override;
    void setUpSocialButton();
    void qieHuan();
};
