#pragma once

#include <functional>
#include <string>

struct SocialAccount {
    std::string openId;
    std::string name;
    std::string token;
};

struct FeedEntry {
    std::string title;
    std::string comment;
    std::string summary;
    std::string link;
    std::string picture; ///< its address
};

/// What the game needs of the social network. Each request calls one of its callbacks, once, unless a later request of
/// its kind has taken its place.
class IFacebookPlat {
public:
    using Callback = std::function<void()>;
    using LoggedIn = std::function<void(const SocialAccount&)>;

    virtual ~IFacebookPlat() = default;

    virtual void setAppId(const std::string& appId) = 0;
    virtual void init() = 0;
    virtual void login(LoggedIn onComplete, Callback onFailure) = 0;
    virtual void loginOut(Callback onComplete) = 0;
    virtual void share(const FeedEntry& entry, Callback onComplete, Callback onFailure) = 0;
};

struct FacebookAdapt {
    /// The device's extension; without one the stand-in, if the operator accepts that; else null.
    static IFacebookPlat* getFacebookObj();
};
