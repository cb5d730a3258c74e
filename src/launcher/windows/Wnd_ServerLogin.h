#pragma once

#include "launcher/windows/SocialButton.h"
#include "launcher/windows/TitleWindow.h"

/// The last window before the game: the chosen server, the list of all, and the button that enters.
/// It stays open until the launcher has the loading screen ready.
class Wnd_ServerLogin : public TitleWindow {
public:
    Wnd_ServerLogin() : TitleWindow("SERVER_LOGIN_WINDOW") {}

    /// Tells the player why entering has failed.
    void showInfo(const std::string& text);

private:
    void excuteBeforeOpen() override;
    void listServers();
    void showChosenServer();
    void setUpSocialButton();

    SocialButton _social{*this};
};
