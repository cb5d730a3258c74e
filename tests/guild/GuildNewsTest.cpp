// What the client makes of answers that are lost, refused, or come unasked.

#include "core/functions/Calendar.h"
#include "core/global/Player.h"
#include "features/guild/QVGuildInteract.h"
#include "features/store/Renaming.h"
#include "features/store/rules/Items.h"
#include "features/world/RankListManager.h"
#include "guild/InTheGuild.h"
#include "launcher/GMainLoader.h"
#include "server/players/Goods.h"
#include "ui/Notices.h"

namespace {

// Lets a test play the server's part: it pushes answers written as text and can have guild
// requests left unanswered, so that the client's own reaction is all that shows.
class GuildNews : public InTheGuild {
protected:
    // The text is the message's fields, and it arrives as if sent unasked, whether or not a
    // request is open.
    void hear(const std::string& fields) { push(make<wire::RseGuildOp>(fields)); }
    /// With a record of the own guild.
    void hearOfGuild(const std::string& fields) {
        // The given fields land inside guildinfo; one that stands beside it, such as combatnum,
        // has to go through hear instead.
        hear("guildop: 28 guildinfo { guildid: " + std::to_string(model().guildId()) + " " + fields + " }");
    }
    // Requests are matched by message type, so guild requests of all operations go unanswered
    // together. Clearing first means that false restores the answers.
    void ignoreRequests(bool ignores) {
        server.mischief.ignored.clear();
        if (ignores)
            server.mischief.ignored.insert(wire::RceGuildOp::descriptor());
    }
    static bool isWaiting() { return GLOBAL::_mainLoader->isWaiting(); }
};

TEST_F(GuildNews, AWaitEndsWithItsOwnAnswerOrWithItsTime) {
    openGuild();
    ignoreRequests(true);
    press({"fightBtn"});
    // News of another operation must not be taken for the answer to the open request.
    hear("guildop: 28");
    EXPECT_TRUE(isWaiting());
    // A refusal is an answer too and ends the wait. The count it carries, 2, is shown against the
    // 4 of the day.
    hear("guildop: 32 err: 20 combatnum: 2");
    EXPECT_FALSE(isWaiting());
    EXPECT_FALSE(player.sees("info")) << "the counts say enough";
    EXPECT_EQ(textOf("txt_fightnum"), "2/4");

    model().kickMember(model().getMembers().back());
    // The operation is that of the kick, but the target is somebody else, so the wait goes on
    // until its time runs out.
    hear("guildop: 8 targetuid: 'another'");
    EXPECT_TRUE(isWaiting());
    player.wait(20s);
    EXPECT_FALSE(isWaiting());
}

TEST_F(GuildNews, WhoeverWaitsForAnAnswerHearsOfItUnderItsNumber) {
    std::vector<std::string> heard;
    for (const std::string_view code : {"8", "28", "32"})
        QVGuildInteract::dispatcher.addEventListener(
            platform::EventType<QVGuildOpEvent>{code}, [&heard](const QVGuildOpEvent& event) {
                heard.push_back(std::string(event.type()) + ": " + std::to_string(event.guildOp.err()));
            });
    hear("guildop: 8");
    hear("guildop: 28");
    hear("guildop: 32 err: 20");
    // The bare 8 does not reach its listener. The 28 arrives with err at its default of 0, and the
    // 32 although it is a refusal.
    EXPECT_THAT(heard, ElementsAre("28: 0", "32: 20"));
}

TEST_F(GuildNews, AnAmountCanBeTypedWithoutAClickIntoItsField) {
    openGuild();
    press({"donateBtn", "item0.input_donate"});
    // Tab carries the focus from the first amount field to the second, so the digits land in a
    // field that was never tapped.
    player.press(platform::Key::Tab);
    player.type("500");
    EXPECT_EQ(textOf("item1.input_donate"), "500");
}

TEST_F(GuildNews, TheGuildHearsOfANewName) {
    server::grant(session(), {.items = {{ItemId::renameCard, 1}}});
    player.wait({});
    Renaming::request("Foxglove", 0);
    player.wait(1s);
    openGuild();
    // The name is compared only at its start, since the field may go on after it.
    EXPECT_THAT(textOf("commander"), StartsWith("Foxglove"));
}

TEST_F(GuildNews, TheDetailIsAskedForAgainUntilItComes) {
    const int id = model().guildId();
    ignoreRequests(true);
    // A standing in a guild with another id empties the member list, and no new one can come while
    // requests are ignored.
    push(make<wire::RseGuildInfo>("guildid: 999"));
    EXPECT_THAT(model().getMembers(), IsEmpty());
    hear("guildop: 27 err: 20");
    EXPECT_EQ(model().leaderDisappearTime(), 7);
    push(make<wire::RseGuildInfo>("guildid: " + std::to_string(id)));
    // The first test shows a wait to be over after this time, so the unanswered question no longer
    // stands in the way of a new one.
    player.wait(20s);

    ignoreRequests(false);
    // Opening the window is what asks again; this time the answer comes and brings the 13 members.
    model().openGuildWindow();
    player.wait({});
    EXPECT_THAT(model().getMembers(), SizeIs(13));
    openGuild();
}

TEST_F(GuildNews, TheDetailIsAskedForOnceInAMembership) {
    int questions = 0;
    server.onRequest = [&](const wire::Message& request) {
        const auto* order = dynamic_cast<const wire::RceGuildOp*>(&request);
        // The cast gives null for other messages, and the bool adds 0 or 1 to the count.
        questions += order && order->guildop() == OPT_GUILD_DETAIL_INFO;
    };
    const std::string id = std::to_string(model().guildId());
    openGuild();
    reconnect();
    EXPECT_EQ(questions, 0) << "the login was answered long ago";
    // A standing without a guild id ends the membership. The next push begins a new one and asks
    // once; its repetition asks nothing, so the count is 0 + 1 + 0.
    push(make<wire::RseGuildInfo>(""));
    push(make<wire::RseGuildInfo>("guildid: " + id));
    push(make<wire::RseGuildInfo>("guildid: " + id));
    EXPECT_EQ(questions, 1);
    // The handler refers to locals of this test, while the server belongs to the fixture and
    // outlives them.
    server.onRequest = {};
}

TEST_F(GuildNews, WhatTheTablesLackShowsNothingAndGrantsNothing) {
    openGuild();
    ignoreRequests(true);
    // With requests ignored, no true record from the server can replace these values before they
    // are checked.
    hearOfGuild("lv: 99 flag: 4 lvuptime: 5 guildallrankstatus { rank: 1 status: 3 } welfinfo { unlockwelfare: 99 "
                "unlocktime: 5 }"
                "member { userid: '" +
                BASE::_loginID + "' rank: 7777 }");
    // The pushed record names no announcement, and the one already known stays.
    EXPECT_THAT(textOf("announcement"), StartsWith("The pack hunts"));
    EXPECT_EQ(badgeOf("welfareBtn"), "none");
    EXPECT_EQ(badgeOf("levelUoBtn"), "none");
    press({"announcement", "officerBtn", "rows.card0.appiont_Btn"});
    EXPECT_FALSE(isOpen(WindowManager::AppiontOfficerWindow));
    // Only rank 1 was given a status above, so this card has none to go by and must show as
    // locked.
    EXPECT_TRUE(player.sees("rows.card1.locked")) << "a slot without a state";
    press({"exit_bt", "welfareBtn"});
    EXPECT_FALSE(canTap("gifts.card0.locked.btn_unlock"));
    press({"exit_bt", "levelUoBtn"});
    EXPECT_FALSE(canTap("btn_levelup"));
    press({"exit_bt"});
    EXPECT_FALSE(player.sees("changeBtn"));
}

TEST_F(GuildNews, TheClientsOwnClockEndsAnUnlockAndTheDay) {
    std::vector<int> ended;
    server.onRequest = [&](const wire::Message& request) {
        if (const auto* order = dynamic_cast<const wire::RceGuildOp*>(&request);
            order && order->guildop() == OPT_UNLOCK_END)
            ended.push_back(order->position());
    };
    const std::int64_t now = GlobalFunction::getServerSecond();
    // The end lies three seconds ahead: after one second nothing may be sent, and after five in
    // all exactly one request for position 5 must have gone out.
    hearOfGuild("lv: 5 guildallrankstatus { rank: 5 status: 2 unlockEndtime: '" + std::to_string(now + 3) + "' }");
    player.wait(1s);
    EXPECT_THAT(ended, IsEmpty());
    player.wait(4s);
    EXPECT_THAT(ended, ElementsAre(5));
    server.onRequest = {};

    openGuild();
    ignoreRequests(true);
    push(make<wire::RseGuildInfo>("guildid: " + std::to_string(model().guildId()) +
                                  " packetinfo { rewardnum: 5 } donateinfo { credit: 200 }"));
    // The day ends in two seconds while the server stays silent, so whatever changes afterwards is
    // the client's own doing.
    hear("guildop: 28 combatnum: 0 timeToResetCombatNum: " + std::to_string(GlobalFunction::getServerSecond() + 2));
    press({"donateBtn"});
    EXPECT_FALSE(canTap("item2.btn_donate"));
    player.wait(4s);
    // The 200 credits given counted against the old day; with the new one the button opens again.
    EXPECT_TRUE(canTap("item2.btn_donate"));
    // The next reset is a full day after the last, and a few seconds of it have already passed.
    EXPECT_THAT(textOf("txt_recovertime"), HasSubstr("23h59m"));
    press({"exit_bt"});
    // The fights are back from 0 to 4, whereas the 5 rewards waiting are not touched by the change
    // of day.
    EXPECT_EQ(badgeOf("fightBtn"), "4");
    EXPECT_EQ(badgeOf("welfareBtn"), "5");
}

TEST_F(GuildNews, TheGuildsStandInTheRankListsAndEveryRefusalHasItsText) {
    RankListManager& lists = RankListManager::getInstance();
    lists.onRankListIconClick();
    // The lists are filled by answers that come later, so nothing may be read from them before the
    // first record is there.
    ASSERT_TRUE(player.waitUntil(
        [&] { return !lists.getRankInfo(RankKind::GuildHonor, RankChannel::AllServers).records.empty(); }, 5s));
    const RankListManager::List& guilds = lists.getRankInfo(RankKind::GuildHonor, RankChannel::AllServers);
    EXPECT_THAT(guilds.records, SizeIs(13));
    EXPECT_EQ(guilds.records.front().guildName, "Titans");
    EXPECT_EQ(guilds.ownTop, 6);
    EXPECT_GT(lists.getRankInfo(RankKind::PersonalHonor, RankChannel::AllServers).ownTop, 0);

    using enum GuildError;
    // Each pair is a first and last code, both included. A code added outside these ranges is not
    // checked until a pair covers it.
    for (const auto& [first, last] : {std::pair{NameTooLong, NameTooLong},
                                      {NameEmpty, NameBanned},
                                      {TooFewCredits, BadRequest},
                                      {NotInGuild, TooManyApplicants}}) {
        for (int code = static_cast<int>(first); code <= static_cast<int>(last); ++code)
            EXPECT_THAT(GlobalFunction::getErrMsgByType(code), Not(IsEmpty())) << code;
    }
}

} // namespace
