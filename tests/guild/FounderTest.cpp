// The player founds a guild and runs it; a second player on a bare line is its other member.

#include "base/yard/Loading.h"
#include "core/global/Wealth.h"
#include "features/store/BagInfo.h"
#include "guild/InTheGuild.h"
#include "social.pb.h"

using namespace platform;

namespace {

// The member rommy is connected before the constructor's body runs, so he is already on the line
// when the player gives up the old guild and opens the window. Tests begin at the list of guilds.
class Founder : public InTheGuild {
protected:
    Founder() {
        loseGuild();
        openGuild();
    }

    // Must start from the list of guilds. The spaces are dropped from the name, so the question
    // names Foxes. A failed ASSERT leaves this helper but not the test that called it.
    void foundFoxes() {
        press({"tab1", "img_photo2"});
        write("input_name", " Fox es ");
        press({"btn_create"});
        EXPECT_THAT(readMessage(), StartsWith("Found the guild Foxes?"));
        ASSERT_TRUE(isOpen(WindowManager::GuildMainWindow));
    }
    // The id is read from the client's model, so a guild must have been founded before.
    void rommyApplies() { rommy.does(OPT_JOIN_GUILD, "guildid: " + std::to_string(model().guildId())); }
    // Ends on the first tab, where the buttons that the tests press next are found.
    void foundFoxesWithRommy() {
        foundFoxes();
        rommyApplies();
        press({"label_1", "applyMember_btn", "rows.card0", "secondBtn", "curMember_btn", "label_0"});
    }
    /// The kinds of the lines that Rommy has got.
    std::vector<GuildLine> rommysLines() {
        // Reading takes the lines away, so each call gives what has come since the last one. A
        // call whose result is ignored simply clears them.
        std::vector<GuildLine> kinds;
        for (const auto& line : rommy.heard<wire::RseGuildChannelMsg>())
            kinds.push_back(GuildLine{line.msgtype()});
        return kinds;
    }

    Comrade rommy{server, "<b>Rommy"};
};

TEST_F(Founder, FoundsAGuildAndAnswersAnApplicant) {
    const std::int64_t credits = BASE::_credits;
    press({"tab1"});
    // A blank name, one of seven characters where six are the limit, and one with a banned word.
    // All are stopped before the price is asked.
    const std::pair<std::string, std::string> faults[] = {
        {"  ", "needs a name"}, {"Foxhole", "six characters"}, {"fuck", "censor"}};
    for (const auto& [name, complaint] : faults) {
        write("input_name", name);
        press({"btn_create"});
        EXPECT_THAT(readMessage(), HasSubstr(complaint));
    }
    EXPECT_EQ(textOf("input_name"), "") << "a banned word is wiped";
    write("input_name", "titans");
    press({"btn_create"});
    // The first message is the question about the price. The server's refusal follows as the
    // second, since the client cannot know that the name is taken.
    readMessage();
    EXPECT_THAT(readMessage(), HasSubstr("taken"));
    EXPECT_FALSE(player.sees("info")) << "an error is told once";

    foundFoxes();
    EXPECT_FALSE(isOpen(WindowManager::QVGuildList));
    EXPECT_EQ(textOf("guildName"), "Foxes");
    EXPECT_EQ(textOf("commander"), "Iron Duchess★Marshal");
    EXPECT_EQ(textOf("member"), "1/10") << "nobody of the guild before is left";
    EXPECT_THAT(model().getMembers(), SizeIs(1));
    EXPECT_EQ(BASE::_credits, credits - 200);
    // The search ignores capitals. The emblem img_photo2 is stored as flag 3, for the pictures
    // count from 0 and the flags from 1.
    EXPECT_EQ(rommy.order(OPT_SEARCH_GUILD, "guildname: 'FOXES'").guildinfo().flag(), 3);

    press({"label_1", "applyMember_btn"});
    EXPECT_TRUE(player.sees("noRequests"));
    rommyApplies();
    // The open window shows the application as it arrives, and loses it again when Rommy
    // withdraws, without a press by the player.
    EXPECT_EQ(textOf("rows.card0.t1"), "<b>Rommy★Second Lieutenant");
    rommy.does(OPT_GUILD_CANCEL_JOIN, "guildid: " + std::to_string(model().guildId()));
    EXPECT_TRUE(player.sees("noRequests"));

    rommyApplies();
    // On an applicant's row actionBtn refuses and secondBtn accepts.
    press({"rows.card0", "actionBtn"});
    EXPECT_TRUE(player.sees("noRequests"));
    EXPECT_EQ(rommy.lastOf(OPT_REFUSE_JOIN).value().opid(), model().guildId());

    rommyApplies();
    press({"rows.card0", "secondBtn", "curMember_btn"});
    // Acceptance sends the new member the whole guild, so his client needs to ask for nothing.
    EXPECT_EQ(rommy.heard<wire::RseGuildInfo>().back().guildid(), model().guildId());
    EXPECT_EQ(rommy.lastOf(OPT_ACCEPT_JOIN).value().targetuid(), rommy.id());
    EXPECT_EQ(textOf("rows.card1.t1"), "Member");
    press({"rows.card0"});
    EXPECT_TRUE(isTold("That is you"));

    press({"rows.card1", "actionBtn"});
    EXPECT_FALSE(player.sees("rows.card1"));
    // The answer names the one who was removed as its single member, and the guild information
    // with id 0 tells him that he has none.
    EXPECT_EQ(rommy.lastOf(OPT_KICK_MEMBER).value().guildinfo().member(0).userid(), rommy.id());
    EXPECT_EQ(rommy.heard<wire::RseGuildInfo>().back().guildid(), 0);

    press({"label_0"});
    tap({"exit_btn"});
    EXPECT_THAT(textOf("simpleInfo"), StartsWith("Leave the guild?"));
    tap({"rightBtn"});
    EXPECT_FALSE(isOpen(WindowManager::GuildMainWindow));
    // With Rommy removed the founder is alone, so he may leave although he leads.
    EXPECT_FALSE(rommy.order(OPT_SEARCH_GUILD, "guildname: 'Foxes'").has_guildinfo())
        << "the last to leave disbands it";
}

TEST_F(Founder, IsNotLeftAloneByTheCommandersWithoutAGuild) {
    foundFoxes();
    press({"label_1", "applyMember_btn"});
    // Time alone brings an applicant here: after five minutes one of the commanders without a
    // guild has asked to join.
    skip(5min);
    press({"rows.card0", "secondBtn"});
    EXPECT_THAT(model().getMembers(), SizeIs(2));
    EXPECT_GT(model().getMembers().back().honor_total, 0) << "nobody without honour can be given an office";
    EXPECT_TRUE(player.sees("noRequests"));

    skip(5min);
    // The next applicant is refused, so the number of members stays at two.
    press({"rows.card0", "actionBtn"});
    EXPECT_THAT(model().getMembers(), SizeIs(2));
    EXPECT_TRUE(player.sees("noRequests"));
}

TEST_F(Founder, DonationsBuyALevelAnOfficeAndAGift) {
    foundFoxesWithRommy();
    // Taken before any donation, because the checks below compare with what has been spent since.
    const std::int64_t credits = BASE::_credits, oil = record().oil();
    // One for each kind of donation that is still open today.
    EXPECT_EQ(badgeOf("donateBtn"), "3");
    EXPECT_EQ(badgeOf("levelUoBtn"), "none");

    press({"donateBtn"});
    // The least is 200 and the most in a day 100,000, so 199 and 100,200 lie one step outside. An
    // empty field is told apart from a zero.
    const std::pair<std::string, std::string> refused[] = {
        {"", "Enter an amount"}, {"0", "too little"}, {"199", "too little"}, {"100200", "more than you may"}};
    for (const auto& [amount, tip] : refused) {
        write("item1.input_donate", amount);
        press({"item1.btn_donate"});
        EXPECT_TRUE(isTold(tip)) << amount;
    }
    // The letter is dropped, which leaves 11,499. Oil counts in steps of 200, so 57 full steps are
    // taken: 11,400 oil for 57 honour, and the remaining 99 stay with the player.
    write("item1.input_donate", "11x499");
    EXPECT_EQ(textOf("item1.txt_gethonor"), "Honour +57");
    press({"item1.btn_donate"});
    EXPECT_TRUE(isTold("11,400 oil"));
    EXPECT_EQ(textOf("item1.txt_limit"), "11,400/100,000");
    write("item2.input_donate", "200");
    press({"item2.btn_donate"});
    EXPECT_EQ(textOf("item2.txt_limit"), "Enough for today");
    EXPECT_FALSE(canTap("item2.btn_donate"));
    // 57 for the oil and 1,000 for the 200 credits.
    EXPECT_EQ(textOf("txt_honor"), "1,057");
    EXPECT_EQ(textOf("txt_contribution"), "1,045");
    EXPECT_THAT(std::pair(BASE::_credits, BASE::_resources.r2), Pair(credits - 200, oil - 11'400));
    // What the guild gains is another figure than the donor's own 1,045. Rommy's oil then adds 800
    // to it, which makes 2,891.
    EXPECT_EQ(rommy.news().convaule(), 2'091);
    press({"exit_bt"});
    rommy.does(OPT_DONATE, "donateinfo { type: 1 num: 100000 }");
    EXPECT_EQ(textOf("honor"), "1,245");
    EXPECT_EQ(textOf("contribution"), "2,891");
    EXPECT_EQ(badgeOf("donateBtn"), "2");
    // The level costs 1,500, which the guild can now pay, so the button gets its badge.
    EXPECT_EQ(badgeOf("levelUoBtn"), "1");
    // Clears the lines so far, so that the list at the end begins with the new level.
    rommysLines();

    press({"levelUoBtn"});
    EXPECT_EQ(textOf("txt_nextpos0"), "Deputy Commander ×1");
    EXPECT_EQ(textOf("txt_nextgift0"), "Field Kit");
    press({"btn_levelup"});
    // A second may have passed between the press and the reading.
    EXPECT_THAT(textOf("txt_levelup"), AnyOf("Ready in 10m0s", "Ready in 9m59s"));
    // The price is paid when the work starts, while the level itself comes after ten minutes.
    EXPECT_EQ(guild().contribution(), 2'891 - 1'500);
    skip(10min);
    EXPECT_EQ(textOf("txt_level"), "2");
    EXPECT_FALSE(canTap("btn_levelup"));
    EXPECT_EQ(rommy.news().lv(), 2);

    press({"exit_bt", "officerBtn", "rows.card1.unlock_Btn", "sureBtn"});
    EXPECT_THAT(textOf("rows.card1.unlocking.time_left"), AnyOf(StartsWith("1 h"), StartsWith("1h"), StartsWith("59")));
    skip(1h);
    press({"rows.card1.appiont_Btn"});
    // Rommy's oil has not given him enough honour for the office. His 100 credits below do, and
    // then he appears as a candidate.
    EXPECT_TRUE(isTold("No member has the rank and the honour"));
    rommy.does(OPT_DONATE, "donateinfo { type: 3 num: 100 }");
    press({"rows.card1.appiont_Btn", "OKBtn"});
    EXPECT_TRUE(isTold("No member is chosen"));
    press({"rows.card0", "OKBtn"});
    EXPECT_EQ(textOf("rows.card1.holderBtn.officerName_tf"), "<b>Rommy★Second Lieutenant");
    // Rank 2 is the deputy and 8 an ordinary member, to which the dismissal below returns him.
    EXPECT_EQ(rommy.news().member(1).rank(), 2);
    press({"rows.card1.holderBtn", "actionBtn"});
    EXPECT_TRUE(player.sees("rows.card1.appiont_Btn"));
    EXPECT_EQ(rommy.news().member(1).rank(), 8);

    press({"exit_bt", "welfareBtn"});
    EXPECT_EQ(textOf("gifts.card2.unopen.txt_openlv"), "Opens at guild level 3");
    press({"gifts.card0.locked.btn_unlock"});
    EXPECT_FALSE(canTap("gifts.card1.locked.btn_unlock")) << "one at a time";
    // The window is closed while the two minutes pass, so the end of the unlock has to be noticed
    // when it opens again.
    press({"exit_bt"});
    skip(2min);
    press({"welfareBtn"});
    EXPECT_TRUE(canTap("gifts.card1.locked.btn_unlock")) << "the unlock has ended while nobody was looking";
    // Only the gifts are in the bag afterwards, which makes the count of five exact.
    record().clear_bag();
    for (int gift = 0; gift < 5; ++gift) {
        press({"gifts.card0.unlocked.btn_change"});
        EXPECT_EQ(readMessage(), "You have received: Ration Pack");
    }
    EXPECT_EQ(BagInfo::getInstance().countOf(30128), 5);
    // Each gift costs 100 of the player's own contribution: 1,045 - 5 × 100 = 545.
    EXPECT_EQ(textOf("txt_contribution"), "545");
    EXPECT_EQ(textOf("txt_changetimes"), "0/5");
    EXPECT_FALSE(canTap("gifts.card0.unlocked.btn_change"));
    using enum GuildLine;
    // Rommy's 100 credits are the donation. The two changes of officer are his appointment and his
    // dismissal, and the gifts that are taken leave no line.
    EXPECT_THAT(rommysLines(), ElementsAre(LevelUp, PostOpened, Donation, OfficerChange, OfficerChange, GiftUnlocked));

    // A new day restores the five gifts and all three donations, and the open window follows by
    // itself.
    skip(24h);
    EXPECT_EQ(textOf("txt_changetimes"), "5/5");
    press({"exit_bt"});
    EXPECT_EQ(badgeOf("donateBtn"), "3");
}

TEST_F(Founder, AnnouncesChatsVisitsHandsOverAndIsThrownOut) {
    foundFoxesWithRommy();
    // 79 letters leave room for one more. The Chinese sign needs more than that and is dropped,
    // the b fits, and the c and the pasted word no longer do.
    write("announcement", std::string(79, 'a'));
    player.type("兵");
    player.type("bc");
    player.get<TextField>("announcement").typeText("pasted");
    EXPECT_EQ(textOf("announcement"), std::string(79, 'a') + "b");
    // The marked text is replaced, so it does not count towards the limit and the pasted word
    // fits.
    player.get<TextField>("announcement").selectAll();
    player.get<TextField>("announcement").typeText("pasted");
    EXPECT_EQ(textOf("announcement"), "pasted");
    write("announcement", "No fuck <i>here");
    press({"changeBtn"});
    // The mask belongs to the display. The server keeps the words as they were written, as Rommy's
    // copy shows below.
    EXPECT_EQ(textOf("announcement"), "No **** <i>here");
    press({"announcement"});
    // Setting the text directly passes by the limit on typing, which is how 81 letters can reach
    // the server.
    player.get<TextField>("announcement").setText(std::string(81, 'a'));
    press({"changeBtn"});
    readMessage();
    EXPECT_EQ(textOf("announcement"), "No **** <i>here") << "the server refuses so long a text";
    press({"announcement", "changeBtn"});
    EXPECT_TRUE(isTold("stays as it was"));
    EXPECT_EQ(rommy.news().info(), "No fuck <i>here");

    rommy.send<wire::RceChat>("channel: 2 msg: 'Reporting for duty'");
    // The tab wears a filter while a message is unread and loses it when the tab is opened.
    EXPECT_THAT(player.get("chatLabel").filters(), SizeIs(1));
    press({"label_2"});
    EXPECT_THAT(player.get("chatLabel").filters(), IsEmpty());
    write("input", "Welcome aboard");
    press({"sendBtn"});
    EXPECT_THAT(rommy.heard<wire::RseGuildChannelMsg>().back().msg(), ElementsAre("Welcome aboard"));

    press({"label_1", "rows.card1", "visitBtn"});
    waitForBase();
    EXPECT_EQ(BASE::_userID, rommy.id());
    press({"attackPanel.attackBtn"});
    EXPECT_TRUE(isTold("cannot attack a member"));
    // The donation makes the server send guild news while Rommy's base is on screen, when the
    // client's user id is his.
    rommy.does(OPT_DONATE, "donateinfo { type: 3 num: 10 }");
    EXPECT_TRUE(model().isLeader()) << "news at another's base does not make its owner the player";
    press({"attackPanel.returnBtn"});
    waitForBase();
    EXPECT_FALSE(model().isViewMode());

    openGuild();
    tap({"exit_btn"});
    EXPECT_THAT(textOf("simpleInfo"), HasSubstr("7 days"));
    // Closing the question keeps the player in the guild, which the rest of the test needs.
    tap({"close_btn"});
    press({"label_1", "rows.card1", "secondBtn"});
    EXPECT_THAT(readMessage(), HasSubstr("to <b>Rommy?"));
    EXPECT_FALSE(isOpen(WindowManager::GuildMemberDealWindow));
    // The new leader moves to the first row, and the dialogue about him closes because the
    // player's rights have changed.
    EXPECT_EQ(textOf("rows.card0.t2"), "<b>Rommy★Second Lieutenant");
    EXPECT_EQ(rommy.news().leadername(), "<b>Rommy");

    press({"label_0", "announcement"});
    EXPECT_TRUE(isTold("does not allow you to change"));
    // Windows of the guild are left open on purpose: the removal has to close them all, which the
    // count of 0 proves.
    press({"officerBtn", "rows.card0.holderBtn"});
    rommy.does(OPT_KICK_MEMBER, ownTarget());
    EXPECT_TRUE(isTold("You have been removed"));
    EXPECT_EQ(WindowManager::getInstance().gameWindowCount(), 0);
    EXPECT_FALSE(model().hasGuild());
}

} // namespace
