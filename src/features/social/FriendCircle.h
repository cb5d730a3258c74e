#pragma once

#include "social.pb.h"

#include <vector>

using GameFriends = std::vector<wire::GameFriend>;

/// The player's friends as the server last listed them to the open window, and whether more may be asked.
/// Requests get no answer, so what is refused here is all that the player hears of.
class FriendCircle {
public:
    const GameFriends& friends() const { return _friends; }
    void setFriends(GameFriends friends) { _friends = std::move(friends); }
    static int limit();

    // Each says no with a tip.

    bool hasRoomFor(int newFriends) const;
    bool canRequest(const std::string& id) const;

private:
    GameFriends _friends;
};
