#pragma once

#include "core/Action.h"
#include "platform/foundation/Json.h"
#include "platform/foundation/Lifetime.h"

#include <string>
#include <vector>

namespace wire {
class GameFriend;
} // namespace wire

/// Friends, gifts and the membership. The chat has `features/social/chat/ChatExchanges.h`.
namespace CommunicateWatcher {

// The three lists go to the friends window, if it still shows their tab.
void rceMyFriend();
void rceRequestList();
void rceRecommendFriend();

// These four get no answer.
void rceRequestFriend(const std::string& id);
void rceAllRecommendFriend(const std::vector<std::string>& ids);
enum class Agree { No, Yes };
void rceAgreeFriend(const wire::GameFriend& asker, Agree agree);
void rceDeleteFriend(const std::string& id);

enum class SearchBy { Name, Id };
void rceSearchFriend(SearchBy mode, const std::string& text, platform::Owner owner, Action ifUnanswered);

/// The newcomer's gift of the platform's second membership. No answer is awaited.
void requestSorvinNewGift();

// The friends on the outside platform, the gifts between them, and an act on one of these. No answer is awaited either.
void requestFriends();
void requestGiftMsg();
void requestGiveGift(int messageId, int type);

void rceFriendGiftList();
void rceLingquFriendGift(const std::string& id, int level);
void rceLingquAllFriendGift();

// What comes of these is announced by `ViewControl`.
/// If today's gift waits, the answer opens the gift window.
void requestGetloginGift(
    platform::Owner owner = platform::Owner::none(), Action ifUnanswered = [] {});
void takeLoginGift();
/// They count from 1.
void takeLevelGift(int number);

void useGiftCode(const std::string& code);

/// Its rows of the handler table.
void bindSocialHandlers();

} // namespace CommunicateWatcher

namespace GLOBAL {

inline platform::Json _platformFriends;

} // namespace GLOBAL
