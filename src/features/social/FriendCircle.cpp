/*
 * Decides whether the player may have or ask for more friends, and gives the reason for a no as a
 * tip.
 */
#include "features/social/FriendCircle.h"

#include "base/yard/PlayerLevel.h"
#include "core/global/Player.h"
#include "core/text/Locales.h"
#include "features/social/rules/FriendRules.h"
#include "ui/TextTipManager.h"

namespace {

bool refuseFriendship(const std::string& why) {
    TextTipManager::getInstance().addTip(why);
    return false;
}

} // namespace

int FriendCircle::limit() {
    return calFriendLimit(BASE::_baseLevel);
}

bool FriendCircle::hasRoomFor(int newFriends) const {
    // Reaching the limit exactly is allowed: with 49 friends and a limit of 50, one more passes
    // and two do not.
    return std::ssize(_friends) + newFriends <= limit() || refuseFriendship(Locales::Get("haoyou_shangxian"));
}

bool FriendCircle::canRequest(const std::string& id) const {
    // hasRoomFor has already shown its tip.
    if (!hasRoomFor(1))
        return false;
    if (id == BASE::_loginID)
        return refuseFriendship(Locales::Get("haoyou_zijitianjia"));
    if (std::ranges::count(_friends, id, &wire::GameFriend::id) > 0)
        return refuseFriendship(Locales::Get("haoyou_yishihaoyou"));
    return true;
}
