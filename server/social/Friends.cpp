/*
 * Keeps a player's circle, open requests and waiting gifts, all held in his Friends record. Gifts
 * come in by two ways that meet in leaveGift: those of other players follow from the level noted
 * in each friendship, those of prepared commanders from letCommandersLookIn. The latter picks
 * commanders near the player's level, lets one ask when the day has changed, then lets friends
 * give. Functions that change a single entry push nothing, so their callers have to send the new
 * counts.
 */
#include "server/social/Friends.h"

#include "features/social/rules/FriendRules.h"
#include "server/Server.h"
#include "server/Time.h"
#include "server/prepared/Commanders.h"
#include "server/tutorial/Targets.h"

namespace server {
namespace {

/// Of more, the oldest are lost.
constexpr int mostWaitingGifts = 200;

constexpr int commandersGiftsADay = 2, mostRequestsOfCommanders = 3;
/// A commander further above the player would leave more than a base of that level can make.
constexpr int commandersLead = 4;

/// They take turns, day by day.
std::vector<Player> commandersInTouchWith(const Player& player) {
    std::vector<Player> commanders;
    for (int number = 0; number < commanderCount; ++number) {
        Player commander = commanderWithoutBase(commanderId(number));
        // The upper bound holds for everyone, the lower one just for those who are not friends
        // yet. At level 20 a stranger must be between 16 and 24, while a friend may be at any
        // level up to 24.
        if (commander.level() <= player.level() + commandersLead &&
            (isFriendOf(player, commander.id()) || commander.level() >= player.level() - commandersLead))
            commanders.push_back(std::move(commander));
    }
    // Moves the start by seven places a day, wrapped at the size of the list: with 10 commanders,
    // day 1 starts at place 7, day 2 at place 4. An empty list must be kept out, since the
    // remainder by zero is undefined.
    if (!commanders.empty())
        std::ranges::rotate(commanders, commanders.begin() + dayOf(unixTime()) * 7 % std::ssize(commanders));
    return commanders;
}

void letCommanderAsk(Player& player, const std::vector<Player>& commanders) {
    Friends& friends = friendsOf(player);
    // The first in today's order who is neither a friend nor waiting for an answer, so the turning
    // of the list decides who asks.
    const auto asker = std::ranges::find_if(commanders, [&](const Player& commander) {
        return !isFriendOf(player, commander.id()) && std::ranges::count(friends.requests(), commander.id()) == 0;
    });
    // Requests by players count here too: with three open, whoever sent them, no commander adds
    // another.
    if (asker != commanders.end() && friends.requests_size() < mostRequestsOfCommanders)
        friends.add_requests(asker->id());
}

void letCommandersGive(Player& player, const std::vector<Player>& commanders) {
    Friends& friends = friendsOf(player);
    for (const Player& commander : commanders) {
        // The day's number is read anew for each commander, as it grows inside the loop. One whose
        // earlier gift still waits is passed over, and the turn goes to the next.
        if (friends.commanders_gifts() >= commandersGiftsADay || !isFriendOf(player, commander.id()) ||
            std::ranges::count(friends.gifts(), commander.id(), &FriendGift::giver) > 0)
            continue;
        leaveGift(player, commander.id(), commander.level());
        friends.set_commanders_gifts(friends.commanders_gifts() + 1);
    }
}

} // namespace

bool isFriendOf(const Player& player, std::int64_t otherId) {
    return std::ranges::count(player.social().friends().circle(), otherId, &Friendship::id) > 0;
}

bool hasRoomForFriend(const Player& player) {
    return player.social().friends().circle_size() < calFriendLimit(player.level());
}

wire::GameFriend describeFriend(const Player& player) {
    wire::GameFriend record;
    record.set_id(std::to_string(player.id()));
    record.set_name(player.name());
    record.set_level(player.level());
    record.set_pic(player.picture());
    return record;
}

std::optional<wire::GameFriend> describeFriend(Server& server, std::int64_t id) {
    if (isCommander(id))
        return describeFriend(commanderWithoutBase(id));
    const Player* player = server.players().find(id);
    return player ? std::optional(describeFriend(*player)) : std::nullopt;
}

// Notes the other's present level, so that gifts come only for levels reached from now on. It
// checks neither room nor duplicates; that is up to the caller.
void addToCircle(Player& player, const Player& other) {
    Friendship& friendship = *friendsOf(player).add_circle();
    friendship.set_id(other.id());
    friendship.set_level(other.level());
    dropRequest(player, other.id());
    countForTargets(player, TargetType::FriendsAdded);
}

// Takes out every entry with this id and changes nothing if there is none, so callers need not
// look first.
void dropRequest(Player& player, std::int64_t asker) {
    auto& requests = *friendsOf(player).mutable_requests();
    requests.erase(std::remove(requests.begin(), requests.end(), asker), requests.end());
}

void leaveGift(Player& player, std::int64_t giver, int level) {
    auto& gifts = *friendsOf(player).mutable_gifts();
    FriendGift& gift = *gifts.Add();
    gift.set_giver(giver);
    gift.set_level(level);
    // New gifts go to the end, so the first is the oldest. One is added at a time, and removing
    // one is enough to return from 201 to 200.
    if (gifts.size() > mostWaitingGifts)
        gifts.erase(gifts.begin());
}

void gatherFriendsGifts(Server& server, Player& player) {
    // Asks through the reading accessors first, so a player without friends gets no empty records
    // made for him.
    if (player.social().friends().circle().empty())
        return;
    bool hasNewGifts = false;
    for (Friendship& friendship : *friendsOf(player).mutable_circle()) {
        const Player* giver = isCommander(friendship.id()) ? nullptr : server.players().find(friendship.id());
        // Leaves one gift for each level gained. Noted at 10 with the giver now at 12, there are
        // gifts for 11 and 12, and the note ends at 12, so a second call adds nothing. Commanders
        // and players who are not found are skipped.
        while (giver && friendship.level() < giver->level()) {
            friendship.set_level(friendship.level() + 1);
            leaveGift(player, giver->id(), friendship.level());
            hasNewGifts = true;
        }
    }
    if (hasNewGifts)
        pushGiftCount(server, player);
}

void letCommandersLookIn(Server& server, Player& player) {
    const std::vector<Player> commanders = commandersInTouchWith(player);
    // Once a day the number of gifts is cleared, and this must happen before the giving below, or
    // yesterday's two would block today's.
    if (Friends& friends = friendsOf(player); friends.commanders_day() != dayOf(unixTime())) {
        friends.set_commanders_day(dayOf(unixTime()));
        friends.clear_commanders_gifts();
        letCommanderAsk(player, commanders);
    }
    // Runs on each call, not just on a new day, so that a commander befriended later in the day
    // can still give.
    letCommandersGive(player, commanders);
    pushRequestCount(server, player);
    pushGiftCount(server, player);
}

void pushRequestCount(Server& server, const Player& player) {
    wire::RseFriendRequestCnt push;
    push.set_count(player.social().friends().requests_size());
    server.push(player.id(), push);
}

void pushGiftCount(Server& server, const Player& player) {
    wire::RseFriendLevelupGiftCnt push;
    push.set_count(player.social().friends().gifts_size());
    server.push(player.id(), push);
}

} // namespace server
