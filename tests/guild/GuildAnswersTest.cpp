// The server's word on orders that no window would send, and its keeping of the guilds.

#include "base.pb.h"
#include "battle.pb.h"
#include "guild/InTheGuild.h"
#include "platform/storage/Folders.h"
#include "server/prepared/PreparedGuilds.h"

using namespace platform;

namespace {

// The folder is the same at each call, so a second server in one test finds what the first has
// kept.
server::Server::Options guildServerOptions() {
    return {.folder = Folders::storage() / "server"};
}

// Holds the asker by reference, so the comrades have to be declared before the table and outlive
// it.
struct RefusedOrder {
    Comrade& asker;
    GuildOperation operation;
    std::string fields;
    GuildError refusal;
};

// Two veterans get their guilds one after the other. Filling the second must pass over those who
// wait for an answer from the first, so no member of any guild may have an open application.
TEST(GuildAnswers, AnotherVeteransGuildTakesNobodyWhoHasAppliedToTheFirst) {
    server::Server server(guildServerOptions());
    for (const char* name : {"Ann", "Rommy"})
        server::giveVeteranGuild(server.guilds(), server.players().create(name));
    for (const server::Guild* guild : server.guilds().all()) {
        for (const server::GuildMember& member : guild->members())
            EXPECT_THAT(server.guilds().appliedToBy(member.id()), testing::IsEmpty()) << guild->name();
    }
}

// Prepares one guild and askers who each fall short in a chosen way, then tries orders that must
// all be refused. Because nothing changes, the orders share one guild and their sequence does not
// matter.
TEST(GuildAnswers, ARefusedOrderChangesNothing) {
    server::Server server(guildServerOptions());
    Comrade leader(server, "Leader"), deputy(server, "Deputy"), member(server, "Member"), outsider(server, "Outsider");
    const int id = leader.order(OPT_CREATE_GUILD, "guildname: 'Foxes' flag: 1").guildinfo().guildid();
    const std::string foxes = "guildid: " + std::to_string(id);
    server::Guild& guild = server.guilds().change(*server.guilds().find(id));
    // Deputy and member are put in directly, without an application, and neither has honour of his
    // own.
    server::enrol(guild, deputy.player.id(), 2);
    server::enrol(guild, member.player.id());
    guild.add_offices()->set_position(3);
    guild.add_gifts(1);
    // Exactly the price of the next level, so the leader's order fails on honour and not on this
    // sum.
    guild.set_contribution(1'500);
    // Too low for raising the guild, so the deputy has the authority but is stopped by his rank.
    deputy.player.mutable_career()->set_rank(2);
    Comrade newcomer(server, "Newcomer"), recruit(server, "Recruit"), civilian(server, "Civilian"),
        pauper(server, "Pauper");
    // Each of the four lacks one thing: the level to join, the rank to found, credits ever bought,
    // or one credit of the price of 200.
    newcomer.player.set_level(5);
    recruit.player.mutable_career()->set_rank(2);
    civilian.player.set_credits_bought(0);
    pauper.player.set_credits(199);
    // Fills up his three applications. A repeated order to guild 1 is then told apart from a
    // fourth application.
    for (const int prepared : {1, 2, 3})
        pauper.does(OPT_JOIN_GUILD, "guildid: " + std::to_string(prepared));

    using enum GuildError;
    const std::string owls = "guildname: 'Owls' flag: 1";
    // The cases stand by asker: outsiders, an ordinary member, the deputy, the leader. The largest
    // int among the donations must come back as too much for the day, so the sum must not overflow
    // into a small or negative one.
    const RefusedOrder orders[] = {
        {outsider, GuildOperation(3), "", BadRequest},
        {outsider, OPT_GET_GUILD_LIST, "opid: -1", BadRequest},
        {outsider, OPT_DONATE, "donateinfo { type: 1 num: 1000 }", NotInGuild},
        {outsider, OPT_CREATE_GUILD, "guildname: 'O wl' flag: 1", BadRequest},
        {outsider, OPT_CREATE_GUILD, "guildname: 'Owls' flag: 4", BadRequest},
        {outsider, OPT_CREATE_GUILD, "guildname: 'Ostrich' flag: 1", NameTooLong},
        {outsider, OPT_JOIN_GUILD, "guildid: 99", NoSuchGuild},
        {outsider, OPT_GUILD_CANCEL_JOIN, foxes, NoSuchApplication},
        {newcomer, OPT_JOIN_GUILD, foxes, LevelTooLow},
        {recruit, OPT_CREATE_GUILD, owls, RankTooLow},
        {civilian, OPT_CREATE_GUILD, owls, VipLevelTooLow},
        {pauper, OPT_CREATE_GUILD, owls, TooFewCredits},
        {pauper, OPT_JOIN_GUILD, "guildid: 1", AlreadyUnderWay},
        {pauper, OPT_JOIN_GUILD, foxes, TooManyApplications},

        {member, OPT_JOIN_GUILD, "guildid: 1", AlreadyInGuild},
        {member, OPT_ALTER_ANNOUNCEMENT, "info: 'Mutiny'", NoAuthority},
        {member, OPT_GUILD_LEVELUP, "", NoAuthority},
        {member, OPT_UNLOCK_WELFARE, "opid: 2", NoAuthority},
        {member, OPT_GUILD_KICK_LEADER, leader.asTarget(), LeaderIsPresent},
        {member, OPT_GUILD_KICK_LEADER, deputy.asTarget(), BadRequest},
        {member, OPT_DONATE, "donateinfo { type: 4 num: 1000 }", BadRequest},
        {member, OPT_DONATE, "donateinfo { type: 3 num: -5 }", BadRequest},
        {member, OPT_DONATE, "donateinfo { type: 3 num: 2147483647 }", UsedUpForToday},
        {member, OPT_DONATE, "donateinfo { type: 2 num: 100000 }", TooFewResources},
        {member, OPT_BUY_WELFARE, "opid: 1", TooLittleContribution},
        {member, OPT_BUY_WELFARE, "opid: 2", GiftIsLocked},
        {member, OPT_GUILD_BUY_FIGHT_TIMES, "", VipLevelTooLow},

        {deputy, OPT_Abdicate, member.asTarget(), NoAuthority},
        {deputy, OPT_KICK_MEMBER, leader.asTarget(), NoAuthority},
        {deputy, OPT_KICK_MEMBER, deputy.asTarget(), NoAuthority},
        {deputy, OPT_DISMISS_POSITION, leader.asTarget() + " position: 1", NoAuthority},
        {deputy, OPT_GUILD_LEVELUP, "", RankTooLow},

        {leader, OPT_EXIT_GUILD, "", LeaderMustStay},
        {leader, OPT_ACCEPT_JOIN, outsider.asTarget(), NoSuchApplication},
        {leader, OPT_KICK_MEMBER, "uid: 'nobody'", NotAMember},
        {leader, OPT_Abdicate, outsider.asTarget(), NotAMember},
        {leader, OPT_PROMOTE, member.asTarget() + " position: 2", NoVacancy},
        {leader, OPT_PROMOTE, member.asTarget() + " position: 3", NotQualified},
        {leader, OPT_UNLOCK_POSITION, "position: 4", GuildLevelTooLow},
        {leader, OPT_UNLOCK_POSITION, "position: 7", TooLittleHonor},
        {leader, OPT_UNLOCK_WELFARE, "opid: 2", GuildLevelTooLow},
        {leader, OPT_GUILD_LEVELUP, "", TooLittleHonor},
        {leader, OPT_ALTER_ANNOUNCEMENT, "info: '" + std::string(81, 'a') + "'", BadRequest},
    };
    for (const auto& [asker, operation, fields, refusal] : orders) {
        // Both the guild and the asker are written out, so a refused order that had already taken
        // the price or changed a member would show.
        const std::string before = guild.DebugString() + asker.player.DebugString();
        EXPECT_EQ(asker.tries(operation, fields), refusal) << operation << " " << fields;
        EXPECT_EQ(guild.DebugString() + asker.player.DebugString(), before) << operation << " " << fields;
    }

    constexpr int mostApplicants = 30;
    // The ids belong to no real player, since for this limit the number of applications is enough.
    for (int applicant = 1; applicant <= mostApplicants; ++applicant)
        guild.add_applications()->set_id(applicant);
    EXPECT_EQ(outsider.tries(OPT_JOIN_GUILD, foxes), TooManyApplicants);
    guild.clear_applications();
    // He has to apply while there is still room. The guild is filled afterwards, so it is the
    // acceptance that fails.
    outsider.does(OPT_JOIN_GUILD, foxes);
    // Each new id is the present number of members, which grows by one per turn, so the ids added
    // here differ from one another.
    while (!server::isFull(guild))
        server::enrol(guild, guild.members_size());
    EXPECT_EQ(leader.tries(OPT_ACCEPT_JOIN, outsider.asTarget()), GuildFull);
}

TEST(GuildAnswers, ADaysGiftsCountTogetherBothWays) {
    constexpr int giftsOfALeader = 5;
    server::Server server(guildServerOptions());
    Comrade leader(server, "Leader");
    leader.does(OPT_CREATE_GUILD, "guildname: 'Foxes' flag: 1");
    server::Guild& guild = server.guilds().change(*server.guilds().guildOf(leader.player.id()));
    guild.add_gifts(1);
    // Enough for far more than five gifts, so that the count for the day is what stops the sixth.
    server::findMember(guild, leader.player.id())->set_contribution(100'000);

    leader.does(OPT_DONATE, "donateinfo { type: 3 num: 140 }");
    // 140 + 80 = 220 is above the day's 200, and the order is refused whole, not cut down to 60.
    // The next one of 60 reaches 200 exactly and is taken.
    EXPECT_EQ(leader.tries(OPT_DONATE, "donateinfo { type: 3 num: 80 }"), GuildError::UsedUpForToday);
    leader.does(OPT_DONATE, "donateinfo { type: 3 num: 60 }");
    for (int gift = 0; gift < giftsOfALeader; ++gift)
        leader.does(OPT_BUY_WELFARE, "opid: 1");
    EXPECT_EQ(leader.tries(OPT_BUY_WELFARE, "opid: 1"), GuildError::UsedUpForToday);
}

TEST(GuildAnswers, AFightIsWonOnceHalfOfTheEnemysBaseIsDestroyed) {
    server::Server server(guildServerOptions());
    Comrade leader(server, "Leader");
    leader.does(OPT_CREATE_GUILD, "guildname: 'Foxes' flag: 1");
    // Damage of 49 must be a defeat and 50 a victory, so the limit itself counts as won.
    for (const auto& [damage, isWon] : {std::pair("49", false), std::pair("50", true)}) {
        const std::string base = "baseid: '" + leader.order(OPT_DETECT_ENEMY).guildcombatenemybase().baseid() + "'";
        // The enemy's base is loaded before the attack begins, as a client would do. Type 1 opens
        // the fight and type 2 ends it, with the damage reported in between.
        leader.send<wire::RceLoad>(base);
        leader.send<wire::RceAttack>("type: 1 battleType: 12 " + base);
        leader.send<wire::RceBattleModif>(std::string("damage: ") + damage);
        leader.send<wire::RceAttack>("type: 2 battleType: 12");
        const auto fights = leader.order(OPT_GUILD_FIGHT_INFO).combatdetail().info();
        // Fights are added at the end, so the last one is that of this round.
        EXPECT_EQ(fights.rbegin()->success(), isWon) << damage;
        // Returns to the own base, so that the next round starts from the same state.
        leader.send<wire::RceLoad>("baseid: '0'");
    }
}

TEST(GuildAnswers, ALeadersAbsenceBeginsWhenHisLineEnds) {
    server::Server server(guildServerOptions());
    std::optional<Comrade> leader(std::in_place, server, "Leader");
    leader->does(OPT_CREATE_GUILD, "guildname: 'Foxes' flag: 1");
    // Read now, because the optional is empty by the time the member gives his orders.
    const std::string target = leader->asTarget();
    Comrade member(server, "Member");
    server::enrol(server.guilds().change(*server.guilds().guildOf(leader->player.id())), member.player.id());

    const auto daysGoBy = [] { Clock::setDate(Clock::date() + 8 * 24h); };
    // Eight days pass while his line is still open. They do not count as absence, so the order
    // right after the reset is refused.
    daysGoBy();
    leader.reset();
    EXPECT_EQ(member.tries(OPT_GUILD_KICK_LEADER, target), GuildError::LeaderIsPresent) << "he has just played";
    // Eight days more with the line closed are beyond the limit, and the same order goes through.
    daysGoBy();
    member.does(OPT_GUILD_KICK_LEADER, target);
}

TEST(GuildAnswers, GuildsOutlastTheServerAndNoneIsFoundedThatCannotBeKept) {
    std::optional<server::Server> server(std::in_place, guildServerOptions());
    for (const server::Guild* guild : server->guilds().all()) {
        // The prepared guilds have to keep the rules that players are held to, and have room for
        // one who joins.
        EXPECT_EQ(whyNotGuildName(guild->name()), GuildError::None);
        EXPECT_FALSE(server::isFull(*guild)) << guild->name();
    }
    // Twelve guilds are prepared, so the first founded one is number 13. The comrade is a
    // temporary, so his line is closed before the server is replaced.
    ASSERT_EQ(Comrade(*server, "Fox").order(OPT_CREATE_GUILD, "flag: 1 guildname: 'Foxes'").guildinfo().guildid(), 13);

    // emplace ends the old server before it starts the new one, so the two do not use the folder
    // at the same time.
    server.emplace(guildServerOptions());
    EXPECT_EQ(server->guilds().find(13)->name(), "Foxes");
    Comrade unlucky(*server, "Unlucky");
    server->mischief.cannotKeep = true;
    // Sent bare because no answer comes: the server confirms nothing that it could not store, and
    // Moles must not remain in its memory either.
    unlucky.send<wire::RceGuildOp>("guildop: 13 flag: 1 guildname: 'Moles'");
    EXPECT_THAT(unlucky.heard<wire::RseGuildOp>(), IsEmpty());
    EXPECT_EQ(server->guilds().named("Moles"), nullptr);
}

} // namespace
