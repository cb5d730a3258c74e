#pragma once

#include "core/NotBuiltYet.h"
#include "platform/events/EventDispatcher.h"

/// The social network, reached through an extension of the device.
class FacebookExtrPlat : public platform::EventDispatcher {
public:
    static constexpr const char* extensionId = "com.brivane.facebook";

    static constexpr platform::EventType<> loginGameOk{"loginGameOk"};
    static constexpr platform::EventType<> loginGameError{"loginGameError"};
    static constexpr platform::EventType<> bindOk{"bindOk"};
    static constexpr platform::EventType<> bindError{"bindError"};
    /// The `result` of a bind whose social account belongs to another game account.
    static constexpr const char* boundElsewhere = "error on account is bound, could loading from facebook";

    static FacebookExtrPlat& instance();

    /// Both end in one of their two events, and do nothing where the network is not supported.
    void loginGame();
    void bindFacebook(const std::string& uniqueId);
    /// Whether the account has a player and no social account yet.
    bool needBindFacebook() const;
    /// Whether the next start logs in through the social network.
    void setLoginFromFacebookFlag(bool flag);
    void setLoginWithFacebookComplete();
    void share(const std::string& /*title*/, const std::string& /*body*/) { notBuiltYet("FacebookExtrPlat::share"); }
    /// Asks the server whether to invite the player to like the game.
    void startLike() { notBuiltYet("FacebookExtrPlat::startLike"); }

    /// The edition has it and its extension is present.
    static inline bool suportFacebook = false;
    /// The current login came through it.
    static inline bool DengluFacebook = false;

    std::string openId, token; ///< of the last social login
    std::string name;
    std::string result; ///< of the last failure
};
