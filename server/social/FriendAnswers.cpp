// Finding, asking and dropping friends. Only the lists and the search are answered; what may not be done is left
// undone.

#include "features/social/rules/FriendRules.h"
#include "platform/foundation/Numbers.h"
#include "platform/foundation/Strings.h"
#include "server/Chance.h"
#include "server/Server.h"
#include "server/prepared/Commanders.h"
#include "server/social/Friends.h"
#include "server/world/Neighbours.h"
#include "social.pb.h"

using namespace platform;

namespace server {
namespace {

using GameFriendList = std::vector<wire::GameFriend>;

constexpr int mostOpenRequests = 100;

// Text that is no number becomes 0, so the callers need no path of their own for it; 0 goes
// through the same checks as other ids.
std::int64_t playerIdIn(const std::string& text) {
    return parseInteger(text).value_or(0);
}

/// Id, name and level of everybody, without the cost of making the commanders' bases.
GameFriendList everybodyInBrief(Session& session) {
    // Players come first and commanders after them. The stable sorts below keep that order among
    // equals, and a search by name finds a player before a commander of the same name.
    GameFriendList everybody;
    for (const Player* player : playersAround(session.server(), session.player()))
        everybody.push_back(describeFriend(*player));
    for (int number = 0; number < commanderCount; ++number)
        everybody.push_back(describeFriend(commanderWithoutBase(commanderId(number))));
    return everybody;
}

// ---- The lists ----

void sendPlayers(Session& session, FriendList list, const GameFriendList& players) {
    wire::RseGameFriend answer;
    answer.set_type(static_cast<int>(list));
    answer.mutable_gamefriends()->Add(players.begin(), players.end());
    session.send(answer);
}

/// The highest level first.
void sendFriends(Session& session, const wire::RceGameFriend&) {
    GameFriendList friends = everybodyInBrief(session);
    // Filters everybody instead of walking the circle, because the circle holds the level up to
    // which gifts were reckoned, not the present name and level.
    std::erase_if(friends, [&](const auto& other) { return !isFriendOf(session.player(), playerIdIn(other.id())); });
    std::ranges::stable_sort(friends, std::greater(), &wire::GameFriend::level);
    sendPlayers(session, FriendList::Friends, friends);
}

void sendRequests(Session& session, const wire::RceGetFriendReq&) {
    GameFriendList askers;
    for (const std::int64_t id : session.player().social().friends().requests()) {
        // An id that leads to nobody is passed over in the list; the request itself is not removed
        // here.
        if (const auto asker = describeFriend(session.server(), id))
            askers.push_back(*asker);
    }
    sendPlayers(session, FriendList::Requests, askers);
}

/// Drawn from the strangers who are nearest to the player's level.
void sendRecommended(Session& session, const wire::RceGetRecomandFriend&) {
    constexpr std::size_t pool = 3 * recommendedAtOnce;
    const Player& player = session.player();
    GameFriendList strangers = everybodyInBrief(session);
    std::erase_if(strangers, [&](const auto& other) {
        return playerIdIn(other.id()) == player.id() || isFriendOf(player, playerIdIn(other.id()));
    });
    // Sorts by distance, up or down alike: for a player at level 20, a stranger at 18 stands
    // before one at 23. The nearest are cut to a pool three times the size shown and then
    // shuffled, so repeated requests bring different faces.
    std::ranges::stable_sort(strangers, {},
                             [&](const auto& other) { return std::abs(other.level() - player.level()); });
    // The smaller of the two sizes is taken because resize would otherwise fill a short list up
    // with empty entries.
    strangers.resize(std::min(strangers.size(), pool));
    shuffle(strangers);
    strangers.resize(std::min<std::size_t>(strangers.size(), recommendedAtOnce));
    sendPlayers(session, FriendList::Recommended, strangers);
}

/// Capitals, and blanks at the ends, make no difference.
void answerSearch(Session& session, const wire::RceFindFriend& request) {
    const GameFriendList everybody = everybodyInBrief(session);
    const auto found = std::ranges::find_if(everybody, [&](const wire::GameFriend& other) {
        // If an id is given, it alone decides and the name is not looked at.
        return request.has_id() ? other.id() == trim(request.id())
                                : toLower(other.name()) == toLower(trim(request.name()));
    });
    wire::RseFindFriendResult answer;
    answer.set_find(found != everybody.end());
    if (answer.find())
        *answer.mutable_result() = *found;
    session.send(answer);
}

// ---- Making friends ----

bool hasAsked(std::int64_t asker, const Player& asked) {
    return std::ranges::count(asked.social().friends().requests(), asker) > 0;
}

/// A request stays open while either side is at its limit.
void befriend(Session& session, std::int64_t otherId) {
    // All checks stand before the first change, so two players become friends on both sides or on
    // neither. addToCircle also settles an open request, whichever side it came from.
    Player& player = session.player();
    if (!hasRoomForFriend(player))
        return;
    if (isCommander(otherId)) {
        addToCircle(player, commanderWithoutBase(otherId));
        // Lets the new friend leave a gift right away if today's number is not used up. It pushes
        // both counts as well.
        return letCommandersLookIn(session.server(), player);
    }
    Player* other = session.otherPlayer(otherId);
    if (!other || !hasRoomForFriend(*other))
        return;
    addToCircle(player, *other);
    addToCircle(*other, player);
}

/// A prepared commander agrees at once, and so does whoever has asked first.
void askToBeFriends(Session& session, std::int64_t otherId) {
    const Player& player = session.player();
    // Sorts out the player himself and those who are friends already, which addToCircle does not
    // check and would enter a second time.
    if (otherId == player.id() || isFriendOf(player, otherId) || !hasRoomForFriend(player))
        return;
    if (isCommander(otherId) || hasAsked(otherId, player)) {
        befriend(session, otherId);
        return pushRequestCount(session.server(), player);
    }
    Player* other = session.otherPlayer(otherId);
    // Asking twice adds nothing, and with 100 requests open no further player can add his.
    if (!other || hasAsked(player.id(), *other) || friendsOf(*other).requests_size() >= mostOpenRequests)
        return;
    friendsOf(*other).add_requests(player.id());
    // The count goes to the one who was asked, since it is his list that has grown.
    pushRequestCount(session.server(), *other);
}

void askOne(Session& session, const wire::RceAddFriend& request) {
    askToBeFriends(session, playerIdIn(request.id()));
}

void askSeveral(Session& session, const wire::RceAddRecommandFriend& request) {
    // At most one page of recommendations is taken from a message; further ids are ignored.
    for (int place = 0; place < std::min(request.id_size(), recommendedAtOnce); ++place)
        askToBeFriends(session, playerIdIn(request.id(place)));
}

void decideRequests(Session& session, const wire::RceAgreeFriend& verdict) {
    Player& player = session.player();
    // This has to be a copy. befriend and dropRequest take entries out of the player's own list
    // while the loop is running, and walking that list directly would skip entries or run past its
    // end.
    const auto requests = player.social().friends().requests();
    for (const std::int64_t asker : requests) {
        // The word for all is compared as text before the id is read as a number. Without it, just
        // the one asker named is decided and the others stay open.
        if (verdict.friend_().id() != allFriends && playerIdIn(verdict.friend_().id()) != asker)
            continue;
        if (verdict.agree())
            befriend(session, asker);
        else
            dropRequest(player, asker);
    }
    pushRequestCount(session.server(), player);
}

// ---- Parting ----

/// The gifts that the other has left stay.
void removeFromCircle(Server& server, Player& player, std::int64_t otherId) {
    // Must come before the erasing, because gifts are reckoned from the level noted in the
    // friendship. If a friend was noted at 10 and is now at 12, his two gifts would be lost along
    // with the entry.
    gatherFriendsGifts(server, player);
    auto& circle = *friendsOf(player).mutable_circle();
    if (const auto friendship = std::ranges::find(circle, otherId, &Friendship::id); friendship != circle.end())
        circle.erase(friendship);
}

void endFriendship(Session& session, const wire::RceDelFriend& request) {
    const std::int64_t otherId = playerIdIn(request.pid());
    if (!isFriendOf(session.player(), otherId))
        return;
    removeFromCircle(session.server(), session.player(), otherId);
    // The friendship is ended on the other side too, with the roles swapped. A commander has no
    // circle to be removed from, so he is not looked up.
    if (Player* other = isCommander(otherId) ? nullptr : session.otherPlayer(otherId))
        removeFromCircle(session.server(), *other, session.player().id());
}

// At login the commanders may ask and give, and the client gets both counts, even if they are
// zero.
void welcomeBack(Session& session) {
    letCommandersLookIn(session.server(), session.player());
}

} // namespace

void addFriendAnswers(Answers& answers) {
    answers.add(sendFriends, sendRequests, sendRecommended, answerSearch, askOne, askSeveral, decideRequests,
                endFriendship);
    answers.hook({.login = welcomeBack});
}

/// Two pages of friends, and two who have asked. At the first login a third asks, and two friends leave gifts.
void giveVeteranFriends(Player& player) {
    // The circle is filled before requests and gifts. addToCircle drops a request by the same
    // commander, so the numbers asking below must not appear here.
    for (const int number : {97, 92, 88, 81, 72, 67, 56, 40, 35, 22, 9})
        addToCircle(player, commanderWithoutBase(commanderId(number)));
    for (const int number : {76, 63})
        friendsOf(player).add_requests(commanderId(number));
    // Both givers are in the circle above. These gifts do not count toward the day's two, but
    // while they wait, letCommandersGive passes over their givers.
    for (const int number : {9, 22})
        leaveGift(player, commanderId(number), commanderWithoutBase(commanderId(number)).level());
}

} // namespace server
