// The server carries out an order, and the line breaks before its answer. What the player sees then is what is so.

#include "features/generals/AdmiralStaff.h"
#include "generals/WithGenerals.h"
#include "ranks/InService.h"
#include "server/Mischief.h"

using namespace platform;

namespace {

constexpr int rifleBook = 42001;

/// Valcarro serves him.
class LostOrder : public WithGenerals {
protected:
    // Gives enough for each order to be carried out twice, so that a repetition shows in what is
    // left instead of being refused for want of means. The wait at the end matters too: a line
    // that breaks soon after the login would halt the game instead of reconnecting.
    LostOrder() {
        serveWith({Valcarro});
        give({.exploit = 350, .prestige = 450, .soul = 50, .items = {{rifleBook, 2}}});
        server::changeCasket(record(), {Gem{GemType::Health, topGemLevel}.itemId(), 1});
        player.wait(untilLineHolds);
        watchWarnings({});
    }

public:
    // The orders below are plain functions outside the class, so they need public ways to the
    // inherited helpers.
    void tapThrough(std::initializer_list<std::string_view> paths) { tap(paths); }
    void openMenu(std::string_view entry) { openFromMenu(entry); }
    server::Player& kept() { return record(); }

protected:
    // Looks for the box first, because its text can only be read while it is there.
    bool isToldWhy() {
        return player.sees("simpleInfo") && textOf("simpleInfo") == Locales::Get("building_base_reloaded");
    }
};

// An order whose answer gets lost. The request names the message after which the server breaks the
// line, so it must be the one that give causes to be sent.
struct Order {
    const char* name;
    const wire::MessageClass* request;
    void (*give)(LostOrder&);
    /// That it was carried out once, and that client and server agree.
    void (*expectDone)(LostOrder&);
};

const Order orders[] = {
    {"Promotion", wire::RcePrestigeRankUp::descriptor(),
     [](LostOrder& game) {
         game.openMenu("militaryRank");
         game.tapThrough({"promoteBtn", "byExploit.btn"});
     },
     [](LostOrder& game) {
         EXPECT_EQ(Ranks::ownRank(), 2);
         EXPECT_EQ(game.kept().career().rank(), 2);
         // The promotion costs 100 of the 350; a second one would have taken more.
         EXPECT_EQ(Ranks::exploit, 250);
     }},
    {"AbilityPoint", wire::RceAdmiralOpt::descriptor(),
     [](LostOrder& game) {
         game.openMenu("general");
         game.tapThrough({"btn_2", "abilityAddBtn1", "OKBtn"});
     },
     [](LostOrder& game) {
         // The reload has closed the windows, so the general's page is opened again before its
         // state is read.
         game.openMenu("general");
         game.tapThrough({"btn_2"});
         // One point costs 10 of the 50 souls, and the general's own record must show the same 10
         // as spent.
         EXPECT_EQ(BASE::_admiralSoul, 40);
         EXPECT_EQ(AdmiralSystem::getAdmiralList().front().serverData->usesoulcnt(), 10);
     }},
    {"GeneralsBook", wire::RceAdmiralSkillOp::descriptor(),
     [](LostOrder& game) {
         game.openMenu("general");
         game.tapThrough(
             {"btn_2", "skillLite1", "General_selectWindow.itemContainer.card0", "General_selectWindow.btn"});
     },
     [](LostOrder& game) {
         // One of two books is left. Had the order been sent again after the reconnect, there
         // would be none.
         EXPECT_EQ(BagInfo::getInstance().countOf(rifleBook), 1);
         EXPECT_EQ(server::itemCount(game.kept(), rifleBook), 1);
     }},
    {"VisitToTheRecruits", wire::RceAdmiralVisit::descriptor(),
     [](LostOrder& game) {
         game.openMenu("general");
         game.tapThrough({"btn_1", "visitBtn_2"});
     },
     [](LostOrder& game) {
         game.openMenu("general");
         game.tapThrough({"btn_1"});
         // Compared with the server's record and not with a fixed number, since what matters is
         // that both agree on what the visit brought.
         EXPECT_EQ(BASE::_admiralSoul, game.kept().soul());
         EXPECT_THAT(game.player.textOf("visitBtntxt_2"), "180") << "the free visit is used up";
     }},
};

class WhoseAnswerIsLost : public LostOrder, public testing::WithParamInterface<Order> {};

} // namespace

TEST_P(WhoseAnswerIsLost, IsSeenToBeCarriedOutOnceTheLineIsBack) {
    const Order& order = GetParam();
    server.mischief.dropsLineAfter = {order.request};
    order.give(*this);
    // Cleared once the order is out, so that the requests made while reconnecting and checking get
    // their answers.
    server.mischief = {};
    player.wait(5s);
    EXPECT_EQ(WindowManager::getInstance().gameWindowCount(), 0) << "no button offers the old state";
    EXPECT_TRUE(isToldWhy());
    // The box has to go before expectDone can tap its way through the menus.
    tap({"close_btn"});
    order.expectDone(*this);
}

INSTANTIATE_TEST_SUITE_P(, WhoseAnswerIsLost, testing::ValuesIn(orders),
                         [](const auto& order) { return order.param.name; });

TEST_F(LostOrder, IsAskedAboutEvenIfTheLineHolds) {
    openFromMenu("militaryRank");
    // Longer than the client waits for an answer, so the order counts as unanswered at 21 seconds
    // although the line never broke and the server has done the work.
    server.mischief.delay = 25s;
    tap({"promoteBtn", "byExploit.btn"});
    player.wait(21s);
    server.mischief = {};
    player.waitFor("rightBtn", 30s);
    player.tap("rightBtn"); // first comes that the last save was not confirmed
    ASSERT_TRUE(player.waitUntil([this] { return isToldWhy(); }));
    EXPECT_EQ(Ranks::exploit, 250);
    EXPECT_EQ(Ranks::ownRank(), 2);
}

TEST_F(LostOrder, ASecondTapMeetsTheWaitForTheFirst) {
    openFromMenu("general");
    tap({"btn_2", "skillLite1", "General_selectWindow.itemContainer.card0"});
    int books = 0;
    // Counts at the server's end, where a second order would show even if the client hid its
    // effect.
    server.onRequest = [&](const wire::Message& request) {
        books += request.GetDescriptor() == wire::RceAdmiralSkillOp::descriptor();
    };
    server.mischief.delay = 1s;
    // The position is taken before the first tap, so the later taps land on the same spot whatever
    // covers it by then.
    const Point button = player.centerOf("General_selectWindow.btn");
    for (int taps = 0; taps < 3; ++taps) {
        player.tapAt(button);
        player.wait(100ms);
    }
    // About 600 milliseconds after the first tap, the answer is still under way and the cover must
    // be up.
    player.wait(300ms);
    EXPECT_TRUE(player.sees("WAITING_MOVIE"));
    player.wait(2s);
    EXPECT_FALSE(player.sees("WAITING_MOVIE"));
    EXPECT_EQ(books, 1);
    EXPECT_EQ(AdmiralSystem::getPosAdmiralCount(), 0) << "what lies beneath takes no tap either";
}
