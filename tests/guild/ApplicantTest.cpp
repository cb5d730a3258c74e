// The player looks for a guild, and serves in one that others lead.

#include "guild/InTheGuild.h"
#include "server/Time.h"
#include "ui/PopupQueue.h"

namespace {

// Each test starts outside any guild: the constructor gives up the one that the base class
// provides. The guild window then shows the list of guilds in place of the guild's own pages.
class Applicant : public InTheGuild {
protected:
    Applicant() { loseGuild(); }

    void lookUp(std::string_view name) {
        write("input_search", name);
        press({"btn_search"});
    }
};

TEST_F(Applicant, CanAskAgainForAListThatWasLost) {
    // The server leaves all guild orders unanswered, so the list that the window asks for does not
    // come.
    server.mischief.ignored = {wire::RceGuildOp::descriptor()};
    openGuild();
    // Long enough for the client to give up waiting and say that the order is not confirmed.
    player.wait(21s);
    server.mischief.ignored.clear();
    // Empties the queue of popups first, so that the Back key closes that message and not
    // something else on top.
    while (!POPUPS::Done())
        POPUPS::Next();
    player.press(platform::Key::Back); // the message that the order is not confirmed
    player.wait(1s);
    EXPECT_FALSE(player.sees("guild0"));
    // With no list received, the button asks for the first page again and does not step on to the
    // second.
    press({"btn_pageup"});
    EXPECT_EQ(textOf("txt_page"), "1/3");
    EXPECT_TRUE(player.sees("guild0"));
}

TEST_F(Applicant, PagesThroughTheGuildsAndIsTakenByAPreparedOne) {
    int pagesAskedFor = 0, searches = 0;
    server.onRequest = [&](const wire::Message& request) {
        const auto* order = dynamic_cast<const wire::RceGuildOp*>(&request);
        // Each comparison yields 0 or 1, and other messages count as 0 because the cast gives null
        // for them.
        pagesAskedFor += order && order->guildop() == OPT_GET_GUILD_LIST;
        searches += order && order->guildop() == OPT_SEARCH_GUILD;
    };
    openGuild();
    EXPECT_FALSE(canTap("btn_pagedown"));
    // Here btn_pageup goes forward and btn_pagedown goes back, so two presses lead from page 1 to
    // page 3.
    press({"btn_pageup", "btn_pageup"});
    EXPECT_EQ(textOf("txt_page"), "3/3");
    // Five guilds fill a page, so the third holds places 11 and 12 and has no third row.
    EXPECT_EQ(textOf("guild1.txt_name"), "12.  Acorns");
    EXPECT_FALSE(player.sees("guild2"));
    EXPECT_FALSE(canTap("btn_pageup"));
    press({"btn_pagedown", "btn_pageup", "btn_pagedown", "btn_pagedown"});
    // Pages have been shown seven times, but each was asked for once. Those already received are
    // shown again without a new order.
    EXPECT_EQ(pagesAskedFor, 3);

    lookUp("Nobody");
    // A search that finds nothing leaves the list usable, as the next taps on guild0 show.
    EXPECT_THAT(readMessage(), HasSubstr("no guild of that name"));
    press({"guild0.btn_detail", "btn_join"});
    EXPECT_TRUE(player.sees("guild0.applied"));
    press({"guild0.btn_detail", "guild1.btn_detail"});
    EXPECT_EQ(textOf("txt_join"), "Apply to join") << "beside the detail, the list can still be tapped";
    // A tap 32 units away from the middle of the button brings up guild0 as well, whose
    // application is still open.
    player.tapAt(player.centerOf("guild0.btn_detail") + platform::Point{0, -32});
    EXPECT_EQ(textOf("txt_join"), "Withdraw application");
    press({"btn_join"});
    EXPECT_FALSE(player.sees("guild0.applied")) << "the last application is no longer marked";

    // The search overlooks the space and the capital, so this finds Anvil.
    write("input_search", "an vil");
    for (int presses = 0; presses < 2; ++presses)
        player.press(platform::Key::Enter);
    player.wait(50ms);
    // One search for Nobody and one for this name: the second Enter, pressed before the answer,
    // sends nothing.
    EXPECT_EQ(searches, 2);
    EXPECT_EQ(textOf("detail.txt_name"), "6.  Anvil");
    press({"btn_join"});
    player.wait(2s);
    press({"guild1.btn_detail", "btn_join", "guild2.btn_detail", "btn_join", "guild3.btn_detail"});
    // Anvil and the two guilds just asked make three, so the fourth is closed to him.
    EXPECT_EQ(textOf("txt_join"), "3 applications at most");
    EXPECT_FALSE(canTap("btn_join"));

    // A prepared guild accepts by itself after a while, so the test waits for it and sends no
    // order. ASSERT is used because all that follows needs a guild.
    ASSERT_TRUE(player.waitUntil([] { return model().hasGuild(); }, 10s));
    EXPECT_FALSE(isOpen(WindowManager::QVGuildList));
    // Being taken by one guild withdraws the applications to the other two.
    EXPECT_THAT(server.guilds().appliedToBy(record().id()), IsEmpty());
    openGuild();
    EXPECT_EQ(textOf("guildName"), "Anvil");
    EXPECT_EQ(badgeOf("welfareBtn"), "2");

    tap({"exit_btn", "rightBtn"});
    openGuild();
    press({"guild0.btn_detail", "btn_join"});
    EXPECT_TRUE(isTold("apply again in 59m"));
    // The handler holds references to the two counters, which end with this test while the server
    // lives on in the base class.
    server.onRequest = {};
}

TEST_F(Applicant, SeesARefusalInTheListWithTheNextAnswer) {
    Comrade rommy(server, "Rommy");
    // The name contains markup, which the list has to show as plain letters.
    rommy.does(OPT_CREATE_GUILD, "guildname: '<b>&' flag: 2");
    // So much honour puts the new guild in first place, where guild0 is sure to be it.
    server.guilds().change(*server.guilds().guildOf(rommy.player.id())).set_honor(1'000'000);
    openGuild();
    EXPECT_EQ(textOf("guild0.txt_name"), "1.  <b>&");
    press({"guild0.btn_detail", "btn_join"});
    ASSERT_TRUE(player.sees("guild0.applied"));
    rommy.does(OPT_REFUSE_JOIN, ownTarget());
    // The refusal alone does not redraw the list. Opening the detail asks the server and shows the
    // truth, and the mark is gone once the player has paged away and back.
    EXPECT_TRUE(player.sees("guild0.applied"));
    press({"guild0.btn_detail"});
    EXPECT_EQ(textOf("txt_join"), "Apply to join");
    press({"btn_back", "btn_pageup", "btn_pagedown"});
    EXPECT_FALSE(player.sees("guild0.applied"));
}

TEST_F(Applicant, IsRefusedAcceptedAndRelievesAnAbsentLeader) {
    // Held in an optional so that Rommy's line can be ended in the middle of the test.
    std::optional<Comrade> rommy(std::in_place, server, "Rommy");
    Comrade monty(server, "Monty"), ike(server, "Ike");
    const std::string foxes =
        "guildid: " +
        std::to_string(rommy->order(OPT_CREATE_GUILD, "guildname: 'Foxes' flag: 2").guildinfo().guildid());
    openGuild();
    lookUp("Foxes");
    press({"btn_join"});
    EXPECT_EQ(rommy->news().requestinfo(0).name(), "Iron Duchess");
    rommy->does(OPT_REFUSE_JOIN, ownTarget());
    // Searching again fetches the state of the application, which the refusal has ended.
    press({"btn_search"});
    EXPECT_EQ(textOf("txt_join"), "Apply to join");
    press({"btn_join"});
    rommy->does(OPT_ACCEPT_JOIN, ownTarget());
    monty.does(OPT_JOIN_GUILD, foxes);
    rommy->does(OPT_ACCEPT_JOIN, monty.asTarget());
    ike.does(OPT_JOIN_GUILD, foxes);

    openGuild();
    // Ike's application waits here. The player is an ordinary member, so the order to accept it is
    // refused.
    press({"label_1", "applyMember_btn", "rows.card0", "secondBtn"});
    EXPECT_TRUE(isTold("Only officers may accept"));
    // The rows run leader, player, Monty. The same button removes an ordinary member but relieves
    // the leader, hence the two different refusals.
    press({"exit_bt", "curMember_btn", "rows.card2", "actionBtn"});
    EXPECT_TRUE(isTold("does not allow you to remove"));
    EXPECT_FALSE(player.sees("secondBtn"));
    press({"exit_bt", "rows.card0", "actionBtn"});
    EXPECT_THAT(readMessage(), HasSubstr("not been away for long enough"));
    press({"exit_bt"});

    // Taken before the reset because the record is still needed when the line is gone. A leader
    // whose line is open would count as present.
    server::Player& leader = rommy->player;
    rommy.reset();
    const auto leaderIsAwayFor = [&](int days) {
        // One minute more than the full days, so that the limit is surely passed when the server
        // compares.
        const std::int64_t then = server::unixTime() - days * server::secondsInADay - 60;
        leader.set_last_login(then);
        leader.set_last_seen(then);
        tellGuild();
    };
    leaderIsAwayFor(3);
    EXPECT_FALSE(player.sees("rows.card0._loginTimeTag"));
    leaderIsAwayFor(7);
    EXPECT_TRUE(player.sees("rows.card0._loginTimeTag"));
    server::findMember(guild(), record().id())->set_honor(10);
    press({"rows.card0"});
    EXPECT_THAT(textOf("_commanderLoginInfo"), HasSubstr("last seen: 7."));
    press({"actionBtn"});
    EXPECT_TRUE(model().isLeader());
    EXPECT_EQ(textOf("rows.card0.t1"), "Commander");
    // The relieved leader is out of the guild altogether, which leaves two rows, and Monty is told
    // of the new one.
    EXPECT_FALSE(player.sees("rows.card2"));
    EXPECT_EQ(monty.lastOf(OPT_GUILD_KICK_LEADER).value().guildinfo().leadername(), "Iron Duchess");

    monty.does(OPT_EXIT_GUILD, monty.asTarget());
    EXPECT_FALSE(player.sees("rows.card1"));
}

} // namespace
