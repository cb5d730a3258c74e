#pragma once

#include "launcher/operator/network/IFacebookPlat.h"
#include "launcher/web/Outcome.h"

namespace platform {
class Sprite;
}

/// Stands in for the social network on a desktop. Any name is an account, and what is typed as its password is the
/// token, which the game's own server remembers and checks. Nothing is posted anywhere.
class FacebookPlatMock : public IFacebookPlat, public platform::Tracked {
public:
    void setAppId(const std::string&) override {}
    void init() override {}
    /// Lays its page over the whole game.
    void login(LoggedIn onComplete, Callback onFailure) override;
    void loginOut(Callback onComplete) override { onComplete(); }
    /// Fails every other time, by chance.
    void share(const FeedEntry& entry, Callback onComplete, Callback onFailure) override;

private:
    void showPage();
    void submit();

    platform::Weak<platform::Sprite> _page;
    SocialAccount _account;
    Outcome<> _login;
};
