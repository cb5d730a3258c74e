/*
 * Takes the place of the platform edition in tests: questions about friends and sharing are
 * answered with yes, while login and purchases do nothing. A test calls install(), sets up user
 * through the reference it gets, and reads from shares how often the game has shared.
 */
#pragma once

#include "launcher/PlatformManager.h"
#include "launcher/edition/IPlatform.h"

/// An edition whose platform has friends and sharing.
struct SocialEdition : IPlatform {
    /// In place of this build's.
    static SocialEdition& install() {
        PlatformManager::setPlatformObj(std::make_unique<SocialEdition>());
        // The unique_ptr has been given away, so the object is fetched back; the cast throws
        // std::bad_cast if another kind of edition is in place.
        return dynamic_cast<SocialEdition&>(PlatformManager::platformObj());
    }

    std::string platName() const override { return "social"; }
    std::string platCode() const override { return "facebook"; }
    void login() override {}
    std::string getPlatUserName() const override { return user.platUserName; }
    bool suportSocialInfo() const override { return true; }
    PlatformUserInfo* getPlatformUserInfo() override { return &user; }
    bool suportShare() const override { return true; }
    void share(const std::string&, const std::string&, const std::string&) override { ++shares; }
    void getDetailItems() override {}
    std::string moneyType() const override { return "£"; }
    void buyItem(const std::string&) override {}
    std::string getPlatKefu1() const override { return {}; }
    std::string getPlatKefu2() const override { return {}; }

    PlatformUserInfo user{.suportPlatFriendInfo = true};
    int shares = 0;
};
