/*
 * Plays the chat window from a real client's side while a second, bare connection speaks the
 * protocol directly, so that both what is drawn and what the server sends or charges can be
 * checked. A message typed into the input goes to the server, which spends a free line or a card
 * and passes it on; refusals come back as text and leave the input alone. Other tests push server
 * messages straight at the client to see how they are shown. Records are often edited on the
 * server first, and the client learns of such edits only when they are pushed or a window asks
 * again.
 */
#include "core/functions/Calendar.h"
#include "core/global/Wealth.h"
#include "features/social/CardPurchase.h"
#include "features/social/chat/ChatLines.h"
#include "features/social/chat/GuildChatInfoManager.h"
#include "features/store/ItemNames.h"
#include "launcher/account/LoginRecord.h"
#include "platform/foundation/Strings.h"
#include "server/social/Channels.h"
#include "social/InCompany.h"
#include "ui/controls/TextFieldScroll.h"

using namespace platform;

namespace {

// The item id by which the tests count cards in the bag and order new ones.
constexpr int loudhailer = 10001;

class Chat : public InCompany {
protected:
    void say(std::string_view text) {
        write("input", text);
        tap({"sendBtn"});
    }
    // The count is in copies of the text, not in bytes; this matters for the Chinese character
    // used below.
    static std::string repeated(std::string_view text, int times) {
        return join(std::vector(times, std::string(text)), "");
    }
};

TEST_F(Chat, TwoPlayersTalkForFreeAndThenWithBoughtCards) {
    enterAtLevel(3);
    record().clear_bag();
    // The bag was emptied on the server only; without this push the client would go on showing the
    // old one.
    server::pushBag(server, record());
    record().set_credits(100);
    // Five lines a day are free, so four used ones leave the 1 that the label shows.
    record().mutable_social()->mutable_chat()->set_free_lines_used(4);
    BareLine rommy(server, "Rommy");
    promote(rommy.player, 3);

    // An empty message is refused before it costs anything: the label still shows 1 afterwards.
    tap({"chatBtn", "sendBtn"});
    EXPECT_TRUE(isTold("Your message is empty"));
    EXPECT_EQ(textOf("freeTimes"), "Free messages today: 1");
    say("Good morning");
    EXPECT_EQ(textOf("input"), "");
    const auto heard = rommy.heard<wire::RseWorldMsg>();
    ASSERT_THAT(heard, SizeIs(1));
    EXPECT_EQ(heard[0].name() + ':' + heard[0].msg(), "Commander 1:Good morning");
    rommy.send<wire::RceChat>("channel: 1 msg: 'And to you'");
    EXPECT_EQ(chatLines(), "Commander 1: Good morning\nRommy: And to you");

    EXPECT_FALSE(player.sees("freeTimes"));
    EXPECT_EQ(textOf("cards.count"), "0");
    say("Again");
    EXPECT_TRUE(isTold("You need a Loudhailer"));
    // The refused text stays in the input, and it is this text that Enter sends once the cards are
    // bought.
    EXPECT_EQ(textOf("input"), "Again");

    tap({"cards.buyBtn"});
    // The count starts at 1, so nine taps make it 10, which at 5 credits each gives the 50 asked
    // for.
    for (int count = 1; count < 10; ++count)
        player.tap("moreBtn");
    tap({"buyBtn"});
    EXPECT_TRUE(reads("This costs 50 credits"));
    EXPECT_EQ(record().credits(), 100) << "not before the player agrees";
    tap({"rightBtn"});
    EXPECT_FALSE(isOpen(WindowManager::BuyCardWindow));
    EXPECT_THAT(std::tuple(BASE::_credits, textOf("cards.count")), FieldsAre(50, "10"));

    // The pause keeps the paid message clear of the limit on speaking too often; about three
    // seconds after that message, the next one is still refused.
    player.wait(5s);
    player.tap("input");
    player.press(Key::Enter);
    player.wait(100ms);
    // The message cost one card of ten, both in the server's record and on the label.
    EXPECT_THAT(std::tuple(inBag(loudhailer), textOf("cards.count")), FieldsAre(9, "9"));
    player.wait(3s);
    say("Too soon");
    EXPECT_TRUE(isTold("You have only just spoken"));
    // Here heard yields only what arrived since it was last asked, so the first greeting, already
    // fetched above, is not counted again.
    EXPECT_THAT(rommy.heard<wire::RseWorldMsg>(), SizeIs(2)) << "his own, and the one that was paid for";

    skip(24h);
    // The window is closed and opened again so that it asks for the new day's allowance.
    tap({"exit_bt", "chatBtn"});
    EXPECT_EQ(textOf("freeTimes"), "Free messages today: 5");
}

TEST_F(Chat, WhoBuysCardsIsToldOnceWhatHasComeOfIt) {
    enterAtLevel(3);
    record().set_credits(100);
    tap({"chatBtn"});
    std::string told;
    for (const char* answer : {"leftBtn", "rightBtn"}) {
        // The callbacks write into told in the order they are run: leftBtn declines the first
        // purchase and rightBtn agrees to the second.
        CardPurchase::buyCard(loudhailer, 10, 50, {[&] { told += "bought "; }, [&] { told += "not bought "; }});
        player.wait(1s);
        EXPECT_TRUE(reads("This costs 50 credits"));
        tap({answer});
    }
    // Repeats the purchase without a question. The credits go from 50 to 0, but told does not
    // grow, so a purchase's callbacks must not outlive their one use.
    CardPurchase::confirmBuyCard();
    player.wait(1s);
    EXPECT_EQ(told, "not bought bought ");
    EXPECT_EQ(record().credits(), 0) << "the same purchase, confirmed once more";
}

TEST_F(Chat, WhatPlayersWriteShowsAsTypedAndOnlyTheLastTwentyLinesStay) {
    enterBase();
    tap({"chatBtn"});
    // Markup, placeholders, several scripts, emoji and an empty name must all come out exactly as
    // they went in, joined by a colon and a space.
    const std::pair<std::string, std::string> lines[] = {
        {"<b>#v2#</b>", "<font size='90'>#v1# &amp; &quot; #game_name#"},
        {"铁血将军", "大家好"},
        {"نسر", "مرحبا"},
        {"🙂", "🚀 <"},
        {"", "no name"},
    };
    std::vector<std::string> expected;
    for (const auto& [name, text] : lines) {
        wire::RseWorldMsg line;
        line.set_name(name);
        line.set_msg(text);
        push(line);
        expected.push_back(name + ": " + text);
    }
    // The doubled backslash reaches the message parser as an escape, so the text holds a real line
    // break. It has to show as a space, or the rest would pass for a separate line from
    // Headquarters.
    push(make<wire::RseWorldMsg>("name: 'Rude' msg: 'fuck off\\nHeadquarters:obey'"));
    expected.push_back("Rude: **** off Headquarters:obey");
    EXPECT_EQ(chatLines(), join(expected, "\n"));

    // Six lines are there already; twenty more push them all out, which is why the text must then
    // start with number 1.
    for (int number = 1; number <= 20; ++number)
        push(make<wire::RseWorldMsg>("name: 'N' msg: '" + std::to_string(number) + "'"));
    EXPECT_THAT(chatLines(), AllOf(StartsWith("N: 1\nN: 2\n"), EndsWith("N: 20")));
    auto& box = player.get<TextFieldScroll>("lines");
    EXPECT_LT(box.scrollPosition(), 0) << "the newest line is in view";

    // The first four rows fit a limit of 80 in which 好 counts as two: 79 + 1 and 78 + 2 go in, 79
    // + 2 and 80 + 1 do not. The last row is taken although it comes to 82 that way, so the limit
    // is not a plain sum over a long typed piece.
    const struct {
        std::string there, typed;
        bool fits;
    } inputs[] = {{repeated("a", 79), "b", true},
                  {repeated("a", 79), "好", false},
                  {repeated("好", 39), "好", true},
                  {repeated("好", 40), "b", false},
                  {"a", "b" + repeated("好", 40), true}};
    player.tap("input");
    for (const auto& [there, typed, fits] : inputs) {
        player.get<TextField>("input").setText(there);
        player.get<TextField>("input").typeText(typed);
        // What does not fit is dropped whole, leaving the earlier text untouched.
        EXPECT_EQ(textOf("input"), fits ? there + typed : there);
    }
    auto& input = player.get<TextField>("input");
    input.setText(repeated("a", 80));
    // The selection covers the last 70 of 80 letters. The input is full, yet 70 new ones go in
    // because the selected ones make way: 10 + 70 is 80 again.
    input.select(10, 80);
    input.typeText(repeated("b", 70));
    EXPECT_EQ(textOf("input"), repeated("a", 10) + repeated("b", 70)) << "what is written over needs no room";
}

TEST_F(Chat, RefusalsKeepTheTextAndALostAnswerEndsTheWait) {
    enterAtLevel(1);
    tap({"chatBtn"});
    say("Hello");
    EXPECT_TRUE(isTold("You may speak here from level 2."));
    // Hello is still in the input from the first refusal, so these sends fail because of their
    // channel and not for want of text.
    tap({"guildTab", "sendBtn"});
    EXPECT_TRUE(isTold("You are in no guild"));
    EXPECT_FALSE(player.sees("freeTimes") || player.sees("cards"));
    tap({"systemTab", "sendBtn"});
    EXPECT_TRUE(isTold("Only Headquarters"));

    // The same send was refused for the level above; now that the server ignores it, the client
    // waits, which shows that the level is judged by the server. Without an answer the spinner
    // must go by itself within 20 s.
    server.mischief.ignored = {wire::RceChat::descriptor()};
    tap({"worldTab", "sendBtn"});
    EXPECT_TRUE(player.sees("spinner"));
    player.wait(20s);
    EXPECT_FALSE(player.sees("spinner"));
    EXPECT_EQ(textOf("input"), "Hello");

    // Noted while all tabs are shown. The message pushed next switches on the guild channel alone,
    // and its tab has to move up into the place of the missing one.
    const double firstPlace = player.centerOf("worldTab").x;
    WindowManager::getInstance().clear();
    push(make<wire::RseChatOpen>("guildCfg { bSwitch: true }"));
    EXPECT_FALSE(player.sees("worldTab"));
    EXPECT_EQ(player.centerOf("guildTab").x, firstPlace);
    EXPECT_TRUE(reads("You are not in a guild"));
}

TEST_F(Chat, EnterSendsNothingMoreWhileTheAnswerIsAwaited) {
    enterAtLevel(3);
    tap({"chatBtn"});
    write("input", "Once");
    // The second Enter comes 4 s after the first, well before the answer at 10 s. Had it been sent
    // as well, there would be two lines or fewer than 4 free ones left.
    server.mischief.delay = 10s;
    for (int press = 0; press < 2; ++press) {
        player.press(Key::Enter);
        player.wait(4s);
    }
    player.wait(10s);
    EXPECT_THAT(std::tuple(chatLines(), textOf("freeTimes")), FieldsAre("Commander 1: Once", EndsWith("4")));
}

TEST_F(Chat, TheServerChargesNothingForWhatItRefuses) {
    BareLine rommy(server, "Rommy");
    promote(rommy.player, 3);
    rommy.player.clear_bag();
    rommy.player.set_credits(40);
    // The order counts: the last row is identical to the one before it and is refused only because
    // it follows at once. Of the six, one went through, so 4 of 5 free lines remain.
    const std::pair<std::string, int> lines[] = {
        {"channel: 3 msg: 'a'", 1}, {"channel: 1", 4},          {"channel: 1 msg: '" + repeated("a", 81) + "'", 4},
        {"channel: 2 msg: 'a'", 5}, {"channel: 1 msg: 'a'", 0}, {"channel: 1 msg: 'a'", 3}};
    for (const auto& [line, result] : lines)
        EXPECT_EQ((rommy.ask<wire::RseChat, wire::RceChat>(line).ret()), result) << line;
    EXPECT_EQ((rommy.ask<wire::RseChatOpen, wire::RceChatOpen>().worldchatfreecnt()), 4);

    // A card costs 5, so 2 for 5 is a wrong price. The counts -1 and 21 are refused although their
    // totals agree, and 21 is refused before the credits are looked at. Ten cards cost more than
    // the 40 credits there are; two leave 30.
    const std::pair<std::string, int> orders[] = {
        {"itemid: 30123 itemcnt: 1 totalcostcredit: 5", 1},   {"itemid: 10001 itemcnt: 2 totalcostcredit: 5", 2},
        {"itemid: 10001 itemcnt: -1 totalcostcredit: -5", 2}, {"itemid: 10001 itemcnt: 21 totalcostcredit: 105", 2},
        {"itemid: 10001 itemcnt: 10 totalcostcredit: 50", 3}, {"itemid: 10001 itemcnt: 2 totalcostcredit: 10", 0}};
    for (const auto& [order, result] : orders)
        EXPECT_EQ((rommy.ask<wire::RseBuyCard, wire::RceBuyCard>("trybuy: true buycardinfo {" + order + "}").ret()),
                  result);
    EXPECT_THAT(std::tuple(rommy.player.credits(), server::itemCount(rommy.player, loudhailer)), FieldsAre(30, 2));
}

TEST_F(Chat, TheGuildChannelTellsOfEventsAndCanBeFilteredDownToTalk) {
    startAsVeteran();
    open(WindowManager::ChatWinUidow);
    say("All present?");
    EXPECT_EQ(chatLines(), "[Iron Duchess★Marshal(Commander)]: All present?");

    // One moment in two forms: the text travels in the event's values, and the number gives the
    // expected date through the game's own formatter, so the test does not depend on how a date is
    // written.
    const std::string noon = "1767268800", date = GlobalFunction::getShortDate(1767268800);
    const std::string rank2 = GlobalFunction::getRankNameByLevel(2), rank3 = GlobalFunction::getRankNameByLevel(3);
    const struct {
        GuildLine kind;
        std::vector<std::string> values;
        std::string text;
    } events[] = {
        {GuildLine::Fight,
         {"#v9#", "2", "8", "1", "11", "12", "13", "-14", "<Owls>", "3.7", "Foe", "3", "1", noon},
         date + ' ' + rank2 + " #v9# (Member) attacked " + rank3 +
             " Foe (Commander) of <Owls>, level 3, and won. Honour 11 and contribution 12 for the victory; for the "
             "guild, honour 13 and contribution -14."},
        {GuildLine::OfficerChange, {"Ann", "5", noon, "2"}, date + " Ann is no longer Quartermaster."},
        {GuildLine::GiftUnlocked, {"2", noon}, date + " The guild has unlocked the Field Kit."},
        {GuildLine::LeaderOusted, {"New", "Old", noon}, date + " New has taken command of the guild from Old."},
        {GuildLine::Expulsion, {"Bob"}, " Bob has been expelled from the guild."},
    };
    for (const auto& [kind, values, text] : events) {
        server::tellGuildChannel(server, {record().id()}, kind, values);
        player.wait({});
        EXPECT_EQ(split(chatLines(), "\n").back(), text);
    }

    // A message of another type, with no text and an army rank of 999, must still make a line,
    // showing just the name.
    push(make<wire::RseGuildChannelMsg>("msgtype: 12 username: 'Cy' armyrank: 999 guildrank: 8"));
    EXPECT_THAT(chatLines(), EndsWith("\n[Cy]: "));

    tap({"filter"});
    EXPECT_THAT(split(chatLines(), "\n"), ElementsAre(EndsWith("All present?")));
    EXPECT_EQ(LoginRecord::record().get("chatFilter"), true);
    EXPECT_THAT(LoginRecord::openid(), Not(IsEmpty()));
    // The filter was written to the login record, so the window must come up filtered when it is
    // opened anew.
    WindowManager::getInstance().clear();
    open(WindowManager::ChatWinUidow);
    EXPECT_THAT(split(chatLines(), "\n"), SizeIs(1));

    GuildChatInfoManager::getInstance().clearMessage();
    EXPECT_THAT(GuildChatInfoManager::getInstance().getMessages(GuildChatInfoManager::Show::All), IsEmpty());
    // Seven is one line of talk, five events and the line from Cy; clearing the manager's messages
    // must not reach this list.
    EXPECT_THAT(GuildChatInfo::getInstance().getMessageList(), SizeIs(7)) << "the chat window keeps its own";
}

TEST_F(Chat, TheNoticeIsReadOnceAndNewsReachesTheSystemTab) {
    enterBase();
    player.waitFor("laba");
    tap({"laba"});
    EXPECT_TRUE(reads("Orders of the day"));
    // The newer notice arrives while the older is open. Closing the window must mark only the
    // older time as read, or the newer would never be offered.
    push(make<wire::RseNoticeMsg>("type: 2 noticetime: 2000000000 content: 'Newer'"));
    tap({"close_btn"});
    EXPECT_EQ(record().social().chat().notice_read(), 1'767'225'600) << "the one that was shown";
    EXPECT_TRUE(player.sees("laba")) << "the newer one is still to be read";

    BareLine rommy(server, "<Rommy>");
    EXPECT_THAT(rommy.heard<wire::RseNoticeMsg>(), SizeIs(1));
    // Once this notice is reported as read, a fresh init must not bring it again.
    rommy.send<wire::RceOpenMsg>("type: 1 noticetime: 1767225600");
    rommy.send<wire::RceInit>();
    EXPECT_THAT(rommy.heard<wire::RseNoticeMsg>(), IsEmpty());

    promote(rommy.player, 4);
    // Both promotions are made, but the tab shows only level 5, so reaching level 4 is no news.
    promote(rommy.player, 5);
    tap({"chatBtn", "systemTab"});
    EXPECT_EQ(chatLines(), "<Rommy> has reached level 5!");
}

} // namespace
