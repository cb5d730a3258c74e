// The rank lists: every kind for the caller's own realm and for all realms, in one reply.

#include "features/world/rules/RankKinds.h"
#include "platform/foundation/JsonText.h"
#include "platform/foundation/Numbers.h"
#include "server/Server.h"
#include "server/world/RankLists.h"
#include "server/world/Standing.h"

#include <algorithm>

using namespace platform;

namespace server {
namespace {

constexpr int longestRankList = 100;

/// One row of any list, before it has a place.
struct Contender {
    // Decides the row's realm, unless the row is the viewer's.
    const Player* player = nullptr;
    int score = 0;
    // A guild's row takes this from `hasViewer`, so its `player` may be somebody else.
    bool isViewer = false;
    Json row;
};
using Contenders = std::vector<Contender>;

Contender scoredPlayer(const Player& player, int score, const Player& viewer, const Json& details = Json::object()) {
    Json row{{"uid", std::to_string(player.id())}, {"name", player.name()}, {"score", score}};
    row.update(details);
    // The viewer is recognised by address, so `viewer` has to be the stored player itself; a copy
    // would match no row.
    return {&player, score, &player == &viewer, std::move(row)};
}

Contender contenderOf(const RankedStaff& staff, const Player& viewer) {
    return scoredPlayer(*staff.player, staff.score, viewer, {{"admiralNum", staff.generals}});
}

Contender contenderOf(const RankedGeneral& general, const Player& viewer) {
    return scoredPlayer(
        *general.player, general.score, viewer,
        {{"generalId", general.id}, {"generalLevel", general.level}, {"generalTrainLevel", general.trainLevel}});
}

Contender contenderOf(const RankedGuild& guild, const Player&) {
    const Json row{
        {"gname", guild.name}, {"ghonor", guild.score}, {"cname", guild.player->name()}, {"glevel", guild.level}};
    return {guild.player, guild.score, guild.hasViewer, row};
}

Contender contenderOf(const RankedMember& member, const Player& viewer) {
    const Json row{{"uid", std::to_string(member.player->id())},
                   {"uname", member.player->name()},
                   {"uhonor", member.score},
                   {"gname", member.guildName}};
    return {member.player, member.score, member.player == &viewer, row};
}

// Builds the lists of all kinds, unsorted and over all realms. Fight points are worked out here
// for every player; the other four kinds come from the features through the `rankLists` hook,
// which has to run before `enter` reads `lists`.
std::map<RankKind, Contenders> gatherContenders(Server& server, const Player& viewer) {
    std::map<RankKind, Contenders> contenders;
    for (const Player* player : server.players().everyone())
        contenders[RankKind::FightPoint].push_back(
            scoredPlayer(*player, standingOf(server, *player).combatPower, viewer));

    RankLists lists;
    server.answers().run(&Hooks::rankLists, server, viewer, lists);
    const auto enter = [&](RankKind kind, const auto& entries) {
        for (const auto& entry : entries)
            contenders[kind].push_back(contenderOf(entry, viewer));
    };
    enter(RankKind::BattleGenerals, lists.staffs);
    enter(RankKind::GeneralPoints, lists.generals);
    enter(RankKind::GuildHonor, lists.guilds);
    enter(RankKind::PersonalHonor, lists.members);
    return contenders;
}

/// The prepared commanders are dealt out among the realms.
int realmOfPlayer(const Server& server, const Player& player) {
    // The remainder gives a commander the same realm on each request while the list of realms
    // stays the same: with 4 realms, id 10 gets the one at index 2. There must be at least one
    // realm.
    return player.has_realm() ? player.realm() : server.realms.at(player.id() % server.realms.size()).id;
}

/// The best rows with their places. Beside them stand the values of the viewer's best row, whose `top` is 0 if it is
/// not among them.
Json channelOf(const Contenders& sorted) {
    // This is what a viewer without any row gets: a `top` of 0 and the list, but no values.
    Json own{{"top", 0}}, rows = Json::array();
    bool hasOwn = false;
    for (int place = 1; const Contender& contender : sorted) {
        Json row = contender.row;
        row["top"] = place <= longestRankList ? place : 0;
        // A viewer with several generals has several rows. As the list is sorted, the first is the
        // best, and `exchange` keeps later ones from replacing it. The copy has to be made before
        // the row is moved away below.
        if (contender.isViewer && !std::exchange(hasOwn, true))
            own = row;
        // The loop runs on past the limit to find the viewer: at place 150 their values are still
        // sent, with a `top` of 0, beside 100 rows.
        if (place++ <= longestRankList)
            rows.push_back(std::move(row));
    }
    own["rankmsg"] = std::move(rows);
    return own;
}

// Takes the list by value, since it sorts it, marks it and then cuts it down. The viewer's own
// rows get the viewer's realm, even that of a guild whose `player` is from another.
Json bothChannels(Server& server, Contenders contenders, int viewersRealm) {
    // Highest score first. Equal scores keep the order in which they were gathered, and still get
    // different places.
    std::ranges::stable_sort(contenders, std::greater(), &Contender::score);
    for (Contender& contender : contenders)
        contender.row["sid"] = contender.isViewer ? viewersRealm : realmOfPlayer(server, *contender.player);
    Json all = channelOf(contenders);
    // `all` must be built before this, which leaves only the viewer's realm. The order stays, and
    // places are counted anew: with 90 points in realm 2 and 80 in realm 1, a viewer in realm 1
    // sees the 80 as second in `all` and first in `single`.
    std::erase_if(contenders, [&](const Contender& contender) { return contender.row["sid"] != viewersRealm; });
    return {{"single", channelOf(contenders)}, {"all", std::move(all)}};
}

/// The lists are public, so whoever asks need not prove who he is.
HttpServer::Answer answerRankLists(Server& server, const HttpServer::Request& request) {
    constexpr int badRequest = 1;
    const Player* viewer = server.players().find(parseInteger(request.field("uid")).value_or(0));
    const Json wanted = parseJson(request.field("rankMsg"));
    // A `uid` that is no number is looked up as 0. The check for an object matters too, as `value`
    // below throws on any other kind of JSON.
    Json reply{{"code", viewer && wanted.is_object() ? 0 : badRequest}};
    if (reply["code"] == 0) {
        std::map<RankKind, Contenders> contenders = gatherContenders(server, *viewer);
        for (const RankKindNames& names : rankKinds) {
            // A kind that is not mentioned counts as 0 and is left out of the reply. One that is
            // wanted but has no entries still gets both channels, with empty lists.
            if (wanted.value(names.member, Json(0)) != 0)
                reply[names.member] =
                    bothChannels(server, std::move(contenders[names.kind]), realmOfPlayer(server, *viewer));
        }
    }
    // Names may hold broken UTF-8, on which `dump` would throw by default; it is replaced instead.
    return {.contentType = "application/json", .body = reply.dump(-1, ' ', false, Json::error_handler_t::replace)};
}

} // namespace

void addRankEndpoints(Endpoints& endpoints) {
    endpoints.set("/rank.php", answerRankLists);
}

} // namespace server
