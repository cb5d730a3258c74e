#pragma once

#include "launcher/operator/network/IFacebookPlat.h"
#include "launcher/web/Outcome.h"
#include "platform/device/Extensions.h"

/// The social network through the device's extension.
///
/// Its functions are `init`, `version`, `isAuthenticated`, `authenticate`, `graphRequest`, `feedDialog` and `logout`.
/// The code of a status names the event (see the table in the .cpp); its text is a JSON record of `errorCode`,
/// `errorMessage` and `data`, and for a response the `path` and `query` of the request.
class FacebookPlat : public IFacebookPlat, public platform::Tracked {
public:
    static constexpr const char* extensionId = "com.brivane.facebook";

    static FacebookPlat& getInstance();

    void setAppId(const std::string& appId) override { _appId = appId; }
    void init() override;
    void login(LoggedIn onComplete, Callback onFailure) override;
    void loginOut(Callback onComplete) override;
    void share(const FeedEntry& entry, Callback onComplete, Callback onFailure) override;

private:
    void onStatus(const platform::ExtensionStatus& status);
    void onResponse(const platform::Json& response);
    void askGraph(const char* path);

    std::string _appId;
    SocialAccount _account;
    Outcome<> _login, _logout, _share;
};
