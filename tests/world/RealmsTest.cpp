// Whoever plays on another realm is as good as not there.

#include "guild/InTheGuild.h"
#include "platform/storage/Folders.h"
#include "server/prepared/Commanders.h"
#include "server/social/Channels.h"
#include "server/social/Friends.h"
#include "social.pb.h"

using namespace platform;

namespace {

// Checks that realms keep players apart in chat, news, guilds and friendships. Monty and Ike share
// realm 3 while Rommy stands alone on realm 2, so what reaches Ike can be held against what
// reaches Rommy. The comrades send orders, and then their answers or the server's own state are
// checked. The last test does without comrades: it stores ties that cross realms and starts a
// server again on the same folder.
class Realms : public testing::Test {
protected:
    Realms() {
        for (Comrade* comrade : {&monty, &ike})
            comrade->player.set_realm(3);
        rommy.player.set_realm(2);
    }

    static std::vector<std::string> guildsListedTo(Comrade& comrade) {
        std::vector<std::string> names;
        const wire::RseGuildOp answer = comrade.order(OPT_GET_GUILD_LIST);
        for (const wire::GuildSimpleInfo& guild : answer.guildlist().guildlist())
            names.push_back(guild.guildname());
        return names;
    }

    // Must stand before the comrades: members are built in the order of declaration, and the
    // comrades are given this server.
    server::Server server{{.folder = Folders::storage() / "server"}};
    Comrade monty{server, "Monty"}, ike{server, "Ike"}, rommy{server, "Rommy"};
};

} // namespace

TEST_F(Realms, ChatAndNewsGoToTheOwn) {
    server::broadcast(server, monty.player, 20, {"Monty", "25"});
    monty.send<wire::RceChat>("channel: 1 msg: 'Hello'");
    // Monty hears his own words too, so he and Ike count one message of either kind and Rommy
    // none.
    for (const auto& [line, messages] : {std::pair{&monty, 1}, {&ike, 1}, {&rommy, 0}}) {
        EXPECT_THAT(line->heard<wire::RseWorldMsg>(), SizeIs(messages)) << line->player.name();
        EXPECT_THAT(line->heard<wire::RseBroadcast>(), SizeIs(messages)) << line->player.name();
    }
}

TEST_F(Realms, AGuildIsFoundAndJoinedOnItsOwn) {
    monty.does(OPT_CREATE_GUILD, "guildname: 'Foxes' flag: 1");
    const std::string foxes = "guildid: " + std::to_string(server.guilds().named("Foxes")->id());
    EXPECT_THAT(guildsListedTo(rommy), Not(Contains("Foxes")));
    EXPECT_FALSE(rommy.order(OPT_SEARCH_GUILD, "guildname: 'Foxes'").has_guildinfo());
    // The id is right, yet Rommy is refused as if there were no such guild; the same id then
    // serves Ike.
    EXPECT_EQ(rommy.tries(OPT_JOIN_GUILD, foxes), GuildError::NoSuchGuild);
    EXPECT_TRUE(ike.order(OPT_SEARCH_GUILD, "guildname: 'Foxes'").has_guildinfo());
    ike.does(OPT_JOIN_GUILD, foxes);
}

TEST_F(Realms, APreparedGuildGoesWithTheFirstPlayerWhomItTakesIn) {
    rommy.does(OPT_JOIN_GUILD, "guildid: 1");
    ike.does(OPT_JOIN_GUILD, "guildid: 1");
    // Both applications wait until the clock moves on. Rommy applied first, so the guild takes him
    // and becomes one of realm 2; Ike's application is dropped and the guild leaves his list.
    Clock::advance(12s);
    EXPECT_EQ(server.guilds().guildOf(rommy.player.id())->id(), 1);
    EXPECT_FALSE(server.guilds().guildOf(ike.player.id()));
    EXPECT_THAT(server.guilds().appliedToBy(ike.player.id()), IsEmpty());
    EXPECT_THAT(guildsListedTo(ike), Not(Contains("Acorns")));

    // Rommy has to leave first, so that Ike's new application meets the guild without the member
    // who tied it to realm 2.
    rommy.does(OPT_EXIT_GUILD, rommy.asTarget());
    ike.does(OPT_JOIN_GUILD, "guildid: 1");
}

TEST_F(Realms, NobodyAsksAStrangerFromAnotherToBeAFriend) {
    for (Comrade* asker : {&rommy, &ike})
        asker->send<wire::RceAddFriend>("id: '" + monty.id() + "'");
    const auto& requests = monty.player.social().friends().requests();
    // Counting, rather than looking for the id, would also show a request that was entered twice.
    EXPECT_EQ(std::ranges::count(requests, rommy.player.id()), 0);
    EXPECT_EQ(std::ranges::count(requests, ike.player.id()), 1);
}

TEST(OldRealms, WhatJoinedTwoOfThemEndsWithTheNextStart) {
    const server::Server::Options options{.folder = Folders::storage() / "server"};
    std::optional<server::Server> server(options);
    server::Player &monty = server->players().create("Monty"), &ike = server->players().create("Ike"),
                   &rommy = server->players().create("Rommy");
    // One account holds players on two realms. The players themselves are given no realm here;
    // after the start they must show the 3 and 2 written in the account.
    server->accounts().change(server->accounts().ofGuest("one")).players = {{3, monty.id()}, {2, rommy.id()}};
    server->accounts().change(server->accounts().ofGuest("two")).players = {{3, ike.id()}};
    for (const server::Player& other : {ike, rommy, server::commanderWithoutBase(server::commanderId(5))})
        server::addToCircle(monty, other);
    server::friendsOf(rommy).add_requests(monty.id());
    server::Guild& guild = server->guilds().create();
    guild.set_name("Foxes");
    server::enrol(guild, monty.id());
    // Rommy leads, so taking him out leaves the guild without a leader. Ike follows him by his
    // position, although Monty was enrolled earlier.
    server::enrol(guild, rommy.id(), LeaderPositionId);
    server::enrol(guild, ike.id(), MaxPosLv);
    ASSERT_TRUE(server->keep({&monty, &ike, &rommy}));
    // The references die with the server that is reset below; only the ids outlast it.
    const std::int64_t montyId = monty.id(), ikeId = ike.id(), rommyId = rommy.id();

    // The second start shows that data already put in order stays as it is.
    for (int start = 0; start < 2; ++start) {
        server.reset();
        server.emplace(options);
        const server::Player &keeper = *server->players().find(montyId), &stranger = *server->players().find(rommyId);
        EXPECT_EQ(std::pair(keeper.realm(), stranger.realm()), std::pair(3, 2));
        // Of the three in the circle, Ike and the commander remain.
        EXPECT_EQ(keeper.social().friends().circle_size(), 2);
        EXPECT_FALSE(server::isFriendOf(keeper, rommyId));
        EXPECT_THAT(stranger.social().friends().requests(), IsEmpty());
        const server::Guild& foxes = *server->guilds().named("Foxes");
        EXPECT_THAT(server::memberIds(foxes), ElementsAre(montyId, ikeId));
        EXPECT_EQ(std::pair(server::leaderOf(foxes).id(), server::leaderOf(foxes).position()),
                  std::pair(ikeId, LeaderPositionId));
    }
}
