#pragma once

// A player's friends, and what they leave.

#include "player.pb.h"
#include "social.pb.h"

#include <optional>

namespace server {

class Server;

inline Friends& friendsOf(Player& player) {
    return *player.mutable_social()->mutable_friends();
}

bool isFriendOf(const Player& player, std::int64_t otherId);
bool hasRoomForFriend(const Player& player);
wire::GameFriend describeFriend(const Player& player);
/// Nothing if there is no such player.
std::optional<wire::GameFriend> describeFriend(Server& server, std::int64_t id);

/// On one side only. A request of the other's is settled by it.
void addToCircle(Player& player, const Player& other);
void dropRequest(Player& player, std::int64_t asker);

void leaveGift(Player& player, std::int64_t giver, int level);
/// Takes in the gifts for the levels that friends have reached meanwhile.
void gatherFriendsGifts(Server& server, Player& player);

/// So that a player alone has friends: once a day a prepared commander asks, and up to two who are friends leave a
/// gift. Only those take notice who are near the player's level.
void letCommandersLookIn(Server& server, Player& player);

void pushRequestCount(Server& server, const Player& player);
void pushGiftCount(Server& server, const Player& player);

} // namespace server
