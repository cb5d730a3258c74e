#pragma once

#include "launcher/operator/network/IFacebookPlat.h"
#include "platform/events/EventDispatcher.h"

/// The player's account on the social network: logging in with it, binding it to the game account, posting, and the
/// plea for a like. Where the network is not supported, nothing is done and no event follows.
class FacebookExtrPlat : public platform::EventDispatcher {
public:
    static constexpr platform::EventType<> loginGameOk{"loginGameOk"};
    static constexpr platform::EventType<> loginGameError{"loginGameError"};
    static constexpr platform::EventType<> bindOk{"bindOk"};
    static constexpr platform::EventType<> bindError{"bindError"};
    static constexpr platform::EventType<> shareOk{"shoreOk"};
    static constexpr platform::EventType<> shareError{"shareError"};
    static constexpr platform::EventType<> logoutGameOk{"logoutGame"};
    /// The `result` of a bind whose social account belongs to another game account.
    static constexpr const char* boundElsewhere = "error on account is bound, could loading from facebook";

    static FacebookExtrPlat& instance();
    /// Chooses the implementation, once the operator's addresses are known. Without one, the support ends here.
    void init();

    // Each of these three ends in one of its two events. Of two that wait for a login, only the later is served.
    void loginGame();
    void bindFacebook(const std::string& uniqueId);
    void share(const std::string& comment, const std::string& summary);
    /// Ends the program too.
    void logout();

    /// Whether the account has a player and no social account yet.
    bool needBindFacebook() const;
    /// After a bind that failed with `boundElsewhere`, offers to enter that other game account. Else does nothing.
    void offerBoundAccount(std::function<void()> enter) const;
    /// Whether the next start logs in through the social network.
    void setLoginFromFacebookFlag(bool flag);
    void setLoginWithFacebookComplete();
    /// This run goes on without the social account. The next start is not affected.
    void dropSession();

    /// Asks the server whether the player has liked the game, and if not, pleads for it every five days.
    void startLike();

    static bool isSocialSession() { return suportFacebook && DengluFacebook; }
    /// The edition has the network, and there is a way to reach it.
    static inline bool suportFacebook = false;
    /// The current login came through it.
    static inline bool DengluFacebook = false;

    std::string openId, token; ///< of the last social login
    std::string name;
    std::string result; ///< of the last bind, or of a login that failed

private:
    bool isUsable() const { return suportFacebook && _network; }
    void logIn(std::function<void()> then, platform::EventType<> failure);
    void onBindReply(const std::string& reply);
    void post(const std::string& comment, const std::string& summary);
    void onPosted();

    bool mayPlead() const;
    void schedulePlea();
    void plead();
    void like();

    IFacebookPlat* _network = nullptr;
    bool hasLogin = false;
    platform::Tracked _pleas; ///< owns those that are scheduled
};
