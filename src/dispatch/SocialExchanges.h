#pragma once

#include "core/DialogOptions.h"

#include <vector>

namespace wire {
class GameFriend;
}

/// Friends, gifts and the membership. The chat has `ChatExchanges`.
class SocialExchanges {
public:
    // The three lists go to the friends window, if it still shows their tab.
    static void rceMyFriend();
    static void rceRequestList();
    static void rceRecommendFriend();

    // These four get no answer.
    static void rceRequestFriend(const std::string& id);
    static void rceAllRecommendFriend(const std::vector<std::string>& ids);
    enum class Agree { No, Yes };
    static void rceAgreeFriend(const wire::GameFriend& asker, Agree agree);
    static void rceDeleteFriend(const std::string& id);

    enum class SearchBy { Name, Id };
    static void rceSearchFriend(SearchBy mode, const std::string& text, platform::Owner owner, Action ifUnanswered);

    static void rceFriendGiftList();
    static void rceLingquFriendGift(const std::string& id, int level);
    static void rceLingquAllFriendGift();

    // What comes of these is announced by `ViewControl`.
    /// If today's gift waits, the answer opens the gift window.
    static void requestGetloginGift(
        platform::Owner owner = platform::Owner::none(), Action ifUnanswered = [] {});
    static void takeLoginGift();
    /// They count from 1.
    static void takeLevelGift(int number);

    static void useGiftCode(const std::string& code);

protected:
    static void bindHandlers();
};
