/*
 * Plays every game of the activity hub against the server. A tap sends the request, the server
 * settles the prize at once, and the panel then runs its showing before it tells the result; the
 * tests compare what the screen showed with the bag, the credits and the server's record. Others
 * replace, delay or lose answers, close the hub midway or let the event end, to see that nothing
 * is paid twice or stays locked. The last ones leave the window out and put requests to the server
 * directly. Unless a test says otherwise, the player begins with 1,000 credits.
 */
#include "activities/AtTheFair.h"
#include "core/Action.h"
#include "core/global/Wealth.h"
#include "features/activities/LuckyData.h"
#include "server/Tables.h"
#include "server/activities/Prizes.h"
#include "server/activities/Winners.h"
#include "social.pb.h"
#include "support/BareLine.h"

using namespace std::chrono_literals;

namespace {

// The helpers read the drawn panel and not the data behind it, so a right prize with a wrong
// picture still fails. onServer gives the other side of the comparison.
class Games : public AtTheFair {
protected:
    /// What the five reels show.
    int onTheReels() {
        // Each strip moves up by 100 for every digit, so its y is zero or negative and is
        // subtracted. With the last two strips at -100 and -200 and the rest at 0, the number
        // grows 0, 0, 0, 1, 12.
        int number = 0;
        for (int place = 4; place >= 0; --place)
            number = number * 10 -
                     int(player.get("rollNumberItem" + std::to_string(place) + ".rollNumberPos.IARollStrip").y()) / 100;
        return number;
    }
    std::string shownOn(const std::string& card) {
        // Brings the panel's wording into the form that received() uses. The text must not be
        // empty, or substr(1) throws.
        const std::string count = textOf(card + ".rewardcount_tf"); // "x3"
        return textOf(card + ".name_tf") + " ×" + count.substr(1);
    }
    // Returns without waiting for the prize, so that a caller can either hear the assistant or
    // close the hub in the middle.
    void pickACard() {
        tap({"playBtn"});
        player.wait(1300ms); // until the cards have gathered
        tap({"card2"});
    }
    // Three cards make a row: row 1 is dragged from card3 to card5.
    void swipeRow(int row) {
        player.drag(player.centerOf("card" + std::to_string(3 * row)),
                    player.centerOf("card" + std::to_string(3 * row + 2)));
        player.wait(400ms);
    }
    int coveredCards() {
        int covered = 0;
        // A foil counts as covering only at full alpha, so one that has begun to fade is already
        // scratched.
        for (int card = 0; card < 9; ++card)
            covered += player.get("card" + std::to_string(card) + ".foil").alpha() == 1;
        return covered;
    }
    const server::Activities& onServer() { return record().activities(); }
};

} // namespace

TEST_F(Games, TheReelsStopOnTheCreditsThatWerePaid) {
    open(ACTIVITY_TYPE_LUCKY);
    player.tap("playBtn");
    // This really tries to change to another panel, so where the answer is yes it has to come
    // last, as at the end of this test.
    EXPECT_FALSE(canLeavePanel());
    film("reels", 8, 600ms);
    const std::string told = hearAssistant();
    // The first roll costs 20 of the 1,000 credits, so whatever exceeds 980 was won.
    const int prize = int(record().credits()) - 980;
    EXPECT_THAT(std::tuple(onTheReels(), told),
                FieldsAre(prize, HasSubstr("win " + std::to_string(prize) + " credits")));
    EXPECT_THAT(std::tuple(textOf("activityNeedMedal_tf"), textOf("jihui_tf")),
                FieldsAre("This roll costs 80 credits", "Rolls left: 5"));
    expectInBag(DrawTicket, 2);

    // Two rewards that the usual table would not give: one of six digits, more than the five reels
    // can show, so that only the assistant's words are checked, and a negative one.
    push(make<wire::RseLuckyGamblingConfig>("items { id: 90 time: 1 creditNeed: 0 creditReward: 123456 weight: 1 }"
                                            "items { id: 91 time: 1 creditNeed: 0 creditReward: -5 weight: 1 }"));
    EXPECT_THAT(IALuckyGamblingData::getConfigByTimes(1)->getPrizeRank(), Optional(FieldsAre(-5, 123'456)));
    answerWith<wire::RceLuckyGambling, wire::RseLuckyGambling>("succ: true times: 1 rewardId: 90");
    tap({"playBtn"});
    EXPECT_THAT(hearAssistant(), HasSubstr("123,456"));
    // A negative reward is treated like a refusal: the reels go back to zero, and nothing is
    // announced as won.
    for (const char* bad : {"succ: true times: 1 rewardId: 91", "succ: false times: 1"}) {
        answerWith<wire::RceLuckyGambling, wire::RseLuckyGambling>(bad);
        tap({"playBtn"});
        EXPECT_THAT(hearAssistant(), HasSubstr("did not confirm"));
        EXPECT_EQ(onTheReels(), 0);
    }
    EXPECT_TRUE(canLeavePanel());
}

TEST_F(Games, ThePickedCardShowsThePrize) {
    open(ACTIVITY_TYPE_CARD);
    // The upgrade costs 10 credits, which leaves 990, and does not use up the free draw.
    tap({"updatelevel_btn"});
    EXPECT_THAT(std::tuple(textOf("playBtn_tf"), textOf("credit_tf")), FieldsAre("Free draw", "990"));
    player.tap("playBtn");
    film("cards", 6, 250ms);
    player.tap("card2");
    film("cardWon", 2, 600ms);
    const wire::LuckyReward prize = prizeInBag(RationCrate);
    EXPECT_EQ("Supplies received: " + shownOn("card2"), received(prize));
    // The cards that were not picked are turned over while the prize shows, and turned back once
    // the assistant has gone.
    EXPECT_TRUE(player.sees("card0.back"));
    EXPECT_EQ(hearAssistant(), received(prize));
    EXPECT_THAT(std::tuple(textOf("playBtn_tf"), player.sees("card0.back")), FieldsAre("20 credits", false));

    pickACard();
    InnerActivitySystem::closeWindow();
    EXPECT_THAT(hearAssistant(), HasSubstr("Supplies received")) << "a showing that has begun is announced";
    // The second draw took its 20 from the 990 once, although the hub was closed on it.
    EXPECT_EQ(BASE::_credits, 970);
}

TEST_F(Games, TheFirstCardOfEachDayIsFree) {
    for (int day = 1; day <= 2; ++day) {
        IALuckyCardData::getInstance().forget(); // as after a new start
        open(ACTIVITY_TYPE_CARD);
        EXPECT_EQ(textOf("playBtn_tf"), "Free draw") << "on day " << day;
        pickACard();
        hearAssistant();
        // Still 1,000 on both days, so neither draw was paid for.
        EXPECT_THAT(std::tuple(textOf("playBtn_tf"), BASE::_credits), FieldsAre("20 credits", 1'000));
        skip(24h);
    }
}

TEST_F(Games, ASupplyCardCostsMetalAndOil) {
    const int price = 600 * record().level();
    // One metal short of two draws, with oil for exactly two, so that the first draw succeeds and
    // the second fails on metal alone.
    record().set_metal(2 * price - 1);
    record().set_oil(2 * price);
    reload();
    open(ACTIVITY_TYPE_RES_CARD);
    record().set_level(record().level() + 1); // the panel still shows the price of the old one
    player.tap("card1");
    film("supplyCards", 8, 190ms);
    EXPECT_EQ("Supplies received: " + shownOn("card1"), received(prizeInBag()));
    EXPECT_EQ(hearAssistant(), received(prizeInBag()));
    EXPECT_EQ(textOf("jihui_tf"), "Cards drawn: 1. Cards left: 9.");
    // The draw was charged at the price on the panel, although the level had risen since: of 2 *
    // price - 1 metal, price - 1 is left.
    expectWealth(1'000, price - 1, price);

    // Now the metal falls short by one. The question leads to the shop, and the hub closes behind
    // it.
    tap({"card0", "rightBtn"});
    EXPECT_THAT(std::tuple(isOpen(WindowManager::ShopWindow), isOpen(WindowManager::DYInnerActivityWindow)),
                FieldsAre(true, false));
    WindowManager::getInstance().clear();
    give({.metal = 601, .oil = 600});
    open(ACTIVITY_TYPE_RES_CARD);
    answerWith<wire::RceLuckyResourceDraw, wire::RseLuckyResourceDraw>("succ: false");
    tap({"card0", "close_btn"});
    open(ACTIVITY_TYPE_RES_CARD);
    answerWith<wire::RceLuckyResourceDraw, wire::RseLuckyResourceDraw>(
        "succ: true cardId: 0 cards: [{ cardId: 30101 cardNum: 1 }, { cardId: 30101 cardNum: 2 }, { cardId: 30101 "
        "cardNum: 3 }, { cardId: 30101 cardNum: 4 }]");
    // The prize is the entry at index 0, with count 1, and belongs on the card that was tapped.
    // The other entries fill the remaining cards in order, hence x2, x3, x1, x4.
    tap({"card2"});
    EXPECT_THAT(std::tuple(textOf("card0.rewardcount_tf"), textOf("card1.rewardcount_tf"),
                           textOf("card2.rewardcount_tf"), textOf("card3.rewardcount_tf")),
                FieldsAre("x2", "x3", "x1", "x4"));
}

TEST_F(Games, OneOfSixEggsHoldsTheGrandPrize) {
    open(ACTIVITY_TYPE_KNOCK_EGG);
    EXPECT_FALSE(canTap("playBtn"));
    // A copy, because the nest on the server changes once its eggs are smashed and renewed.
    const server::Nest nest = onServer().nest();
    // The neighbour wraps round: if the grand prize is in egg 5, the other egg is egg 0.
    const std::string bigEgg = "egg" + std::to_string(nest.big_egg()),
                      otherEgg = "egg" + std::to_string((nest.big_egg() + 1) % 6);
    player.tap(bigEgg);
    film("eggs", 8, 120ms);
    EXPECT_EQ("Supplies received: " + shownOn("result.reward0"), received(nest.big_reward()));
    EXPECT_EQ(received(prizeInBag(DrawTicket)), received(nest.big_reward()));
    player.tap(otherEgg);
    EXPECT_TRUE(isTold(received(nest.big_reward())));
    // One egg was paid for: 1,000 - 20 = 980. The next costs 25, and its chance is 0% as the grand
    // prize is gone.
    EXPECT_THAT(std::tuple(textOf("cost_tf"), textOf("curProb_tf"), textOf("credit_tf")),
                FieldsAre("25", "Next egg: 0%", "980"))
        << "no egg breaks while a prize shows";
    // The broken egg does nothing more, and new eggs are free. With six whole ones the chance is
    // 100 / 6, shown as 16%, and the price is back at 20.
    tap({bigEgg, "playBtn"});
    EXPECT_THAT(std::tuple(textOf("cost_tf"), textOf("curProb_tf"), textOf("credit_tf")),
                FieldsAre("20", "Next egg: 16%", "980"));

    // Only the server's sum changes. The game still believes in 980 credits and sends the request,
    // so the refusal comes from the server.
    record().set_credits(0);
    tap({"egg0"});
    EXPECT_THAT(hearAssistant(), HasSubstr("enough credits"));
    EXPECT_FALSE(isOpen(WindowManager::DYInnerActivityWindow));
}

TEST_F(Games, ASwipeScratchesCardAfterCard) {
    open(ACTIVITY_TYPE_LOTTERY);
    const auto finishSheet = [&](int fromRow) {
        // Read before the first swipe, because the prize is paid when the last card is bared.
        const int prize = onServer().sheet().prize();
        const std::int64_t credits = BASE::_credits;
        for (int row = fromRow; row < 3; ++row) {
            swipeRow(row);
            film("lottery" + std::to_string(row), 1, 0s);
        }
        player.wait(1s);
        film("lottery3", 1, 0s);
        EXPECT_EQ(BASE::_credits, credits + prize);
        // A sheet without a prize opens no result window, which counts as "0" here; with one,
        // okBtn has to be tapped before the next sheet can be used.
        EXPECT_EQ(player.sees("result") ? textOf("result.credit_tf") : "0", std::to_string(prize));
        if (prize > 0)
            tap({"okBtn"});
        EXPECT_EQ(coveredCards(), 9);
    };
    EXPECT_EQ(textOf("freeBox.count"), "Free sheets: 2");
    swipeRow(0);
    open(ACTIVITY_TYPE_LOTTERY);
    EXPECT_EQ(coveredCards(), 6) << "a sheet under way is taken up again";
    finishSheet(1);
    EXPECT_EQ(textOf("freeBox.count"), "Free sheets: 1");
    // Chance may give a sheet nothing, so the prize is set by hand to have a win for the history.
    record().mutable_activities()->mutable_sheet()->set_prize(50);
    finishSheet(0);
    EXPECT_THAT(std::tuple(player.sees("freeBox"), textOf("costBox.price")), FieldsAre(false, "20"));
    tap({"historyBtn"});
    EXPECT_THAT(textOf("list.card0.line"), HasSubstr("s ago: won 50 credits"));
    tap({"history.closeBtn"});

    open(ACTIVITY_TYPE_LOTTERY);
    const std::int64_t credits = BASE::_credits;
    // The purchase fails on the server, and all nine cards stay covered. With the credits
    // restored, the question has to be put again.
    record().set_credits(0);
    tap({"card0", "buyBtn"});
    EXPECT_EQ(coveredCards(), 9);
    record().set_credits(credits);
    tap({"card0", "buyBtn", "card1", "card2"});
    // The sheet was paid for once, with its first card; the other two cost nothing more.
    EXPECT_THAT(std::tuple(coveredCards(), BASE::_credits), FieldsAre(6, credits - 20));
    finishSheet(1);
    swipeRow(0);
    EXPECT_EQ(coveredCards(), 6) << "the card that pays without a question does not end the swipe";

    for (const int amount : {100, 500})
        push(make<wire::RseLotteryUpdate>("lotterywinner { name: '<b>Ann' money: " + std::to_string(amount) + " }"));
    // A small win is not announced but a large one is, and the markup in the name is shown as
    // plain text.
    EXPECT_THAT(textOf("winners"), AllOf(StartsWith("<b>Ann won 500"), Not(HasSubstr("won 100\n"))));
}

TEST_F(Games, AScratchThatFailsLeavesTheSheetAsItWas) {
    // Uses up the free sheets, so that the first card asks for a purchase.
    record().mutable_activities()->mutable_today()->set_free_sheets(2);
    open(ACTIVITY_TYPE_LOTTERY);
    // Neither the scratch nor the question that follows it gets an answer, so the game cannot
    // learn whether the sheet was bought.
    server.mischief.ignored = {wire::RceLotteryDo::descriptor(), wire::RceLotteryEnter::descriptor()};
    tap({"card0", "buyBtn"});
    player.wait(41s);
    while (player.sees("messageWindow"))
        tap({"close_btn"});
    server.mischief.ignored.clear();
    open(ACTIVITY_TYPE_LOTTERY);
    tap({"card0"});
    ASSERT_EQ(BASE::_credits, 1'000) << "the sheet is still to be bought, and is not bought unasked";
    tap({"buyBtn"});

    answerWith<wire::RceLotteryDo, wire::RseLotteryDo>("err: 1");
    tap({"card1"});
    // The refused scratch did not stop the card from being bared in the end: 9 - 1 = 8 are
    // covered, and the 20 credits were taken once.
    EXPECT_THAT(std::tuple(coveredCards(), BASE::_credits), FieldsAre(8, 980));

    // Without knowledge of the sheet, the panel shows neither a free sheet nor a price, and a tap
    // bares nothing.
    answerWith<wire::RceLotteryEnter, wire::RseLotteryEnter>("err: 1");
    open(ACTIVITY_TYPE_LOTTERY);
    tap({"card2"});
    EXPECT_THAT(std::tuple(player.sees("freeBox"), player.sees("costBox"), coveredCards()), FieldsAre(false, false, 9));
}

TEST_F(Games, TheWheelsLightStopsOnThePrize) {
    open(ACTIVITY_TYPE_WHEELING);
    EXPECT_THAT(std::tuple(canTap("playBtn"), textOf("playBtn_tf")), FieldsAre(false, "No tickets"));
    give({.items = {{DrawTicket, 12}}});
    open(ACTIVITY_TYPE_WHEELING);
    player.tap("playBtn");
    // The server has settled the cell as soon as the request arrives, so the test knows where the
    // light will stop while it is still running.
    const std::string cell = "gift" + std::to_string(onServer().wheel().hadget(0));
    const platform::Point home = player.centerOf(cell);
    EXPECT_FALSE(canLeavePanel());
    film("wheel", 4, 500ms);
    // The gift that was won drops out of its place, so its movement marks the end of the run.
    EXPECT_TRUE(player.waitUntil([&] { return player.centerOf(cell) != home; }, 6s));
    EXPECT_TRUE(player.sees(cell + ".light"));
    film("wheelDrop", 4, 280ms);
    EXPECT_TRUE(isTold(received(prizeInBag(DrawTicket))));
    EXPECT_THAT(
        std::tuple(player.sees(cell), textOf("reward0.rewardcount_tf"), textOf("lefttimes_tf"), textOf("leftcards_tf")),
        FieldsAre(false, "x" + std::to_string(prizeInBag(DrawTicket).cardnum()), "7", "11"));
    tap({"resetBtn"});
    // The reset costs 30 credits, puts the gift back and restores all eight draws.
    EXPECT_THAT(std::tuple(player.sees(cell), textOf("lefttimes_tf"), BASE::_credits), FieldsAre(true, "8", 970));

    // One more than the list holds: the newest win, number 21, stands on top, and the last entry
    // is number 2, so the first was dropped and 20 remain.
    for (int win = 1; win <= 21; ++win)
        push(make<wire::RseBroadcast>("msgid: 205 msg: ['<i>Bob', '30101', '" + std::to_string(win) + "']"));
    EXPECT_THAT(textOf("broadcasts.card0.line"), HasSubstr("<i>Bob won Scrap Metal ×21"));
    EXPECT_EQ(IALuckyDialData::getInstance().broadcasts.back().count, "2");

    // Neither answer gives the light a place to stop. The hub stays locked while it runs, and only
    // then does the assistant call the event over.
    for (const char* bad : {"succ: 0 cardId: 16", "succ: 7"}) {
        answerWith<wire::RceLuckyDialDraw, wire::RseLuckyDialDraw>(bad);
        open(ACTIVITY_TYPE_WHEELING);
        tap({"playBtn"});
        EXPECT_FALSE(canLeavePanel()) << "the light runs on";
        EXPECT_THAT(hearAssistant(), HasSubstr("is over"));
    }
}

TEST_F(Games, ARarePrizeOfTheWheelIsNewsForAllButItsWinner) {
    give({.items = {{DrawTicket, 1}}});
    open(ACTIVITY_TYPE_WHEELING);
    // Makes every cell rare, so that it does not matter which one chance picks.
    for (wire::LuckyReward& cell : *record().mutable_activities()->mutable_wheel()->mutable_cards())
        cell.set_cardid(30123);
    // A second player, connected before the draw, hears the news that the winner's own panel holds
    // back.
    BareLine rommy(server, "Rommy");
    tap({"playBtn"});
    EXPECT_THAT(rommy.heard<wire::RseBroadcast>(), SizeIs(1));
    EXPECT_TRUE(player.sees("noBroadcasts")) << "the light still runs";
}

TEST_F(Games, TheNeedleStopsOnThePrizeOfTheBox) {
    open(ACTIVITY_TYPE_MAGIC_BOX);
    tap({"playBtn", "buyBtn"});
    EXPECT_THAT(std::tuple(textOf("lefttimes_tf"), textOf("freetimes_tf"), BASE::_credits),
                FieldsAre("Spins in the box: 5/5", "Free today: 1/1", 900));
    const std::vector<server::Prize> cards = server::prizesOf(ACTIVITY_TYPE_MAGIC_BOX);
    // The first spin is the free one of the day, and a prize may grant further free ones, so this
    // goes on until the next would have to be paid.
    do {
        player.tap("turnBtn");
        film("magicBox", 8, 600ms);
        // Eight cards take 45 degrees each, and the first lies at -180. A needle at 90 gives 270 /
        // 45, which is card 6. A rotation below -180 would give a negative place, which at()
        // rejects with an exception.
        const server::Prize& card = cards.at(int(std::fmod(player.get("needle").rotation() + 180, 360)) / 45);
        EXPECT_EQ(hearAssistant(),
                  card.item == 0 ? "Supplies received: one more spin, for free" : received(card.reward()));
        expectInBag(card.item, card.count);
    } while (onServer().box().is_next_free());

    tap({"turnBtn"});
    EXPECT_EQ(textOf("question"), "Buy today's extra spin no. 1 for 30 credits?");
    tap({"buyBtn"});
    hearAssistant();
    // The free spins left the box's five untouched; the extra one brings it to 4/5 and takes 30 of
    // the 900 credits.
    EXPECT_THAT(std::tuple(textOf("lefttimes_tf"), textOf("extratimes_tf"), BASE::_credits),
                FieldsAre("Spins in the box: 4/5", "Extra spins: 2/3", 870));

    record().mutable_activities()->mutable_box()->set_is_next_free(true);
    open(ACTIVITY_TYPE_MAGIC_BOX);
    // The cards go from 0 to 7, so 8 is one too many: the needle returns to its start and no prize
    // is told.
    answerWith<wire::RceLuckyMagicBox, wire::RseLuckyMagicBoxPlay>("rewardindex: 8");
    tap({"turnBtn"});
    EXPECT_EQ(player.get("needle").rotation(), -180);
    EXPECT_THAT(hearAssistant(), HasSubstr("is over"));
}

TEST_F(Games, WhatWasBegunIsPlayedOutAfterItsWeek) {
    open(ACTIVITY_TYPE_MAGIC_BOX);
    tap({"playBtn", "buyBtn"});
    open(ACTIVITY_TYPE_LOTTERY);
    swipeRow(0);
    // From here on the activities keep to their own weeks, so the leaps below end both games.
    record().mutable_activities()->clear_has_every_week();

    skip(7 * 24h);
    // No new box is to be had, but the one already bought can still be turned. The extra spins
    // have gone with the event.
    open(ACTIVITY_TYPE_MAGIC_BOX);
    EXPECT_THAT(std::tuple(textOf("huodongjieshu_tf"), canTap("playBtn")), FieldsAre("This event is over", false));
    tap({"turnBtn"});
    hearAssistant();
    EXPECT_THAT(std::pair(textOf("lefttimes_tf"), textOf("extratimes_tf")),
                Pair("Spins in the box: 4/5", "Extra spins: 0/3"));

    skip(7 * 24h);
    open(ACTIVITY_TYPE_LOTTERY);
    // The sheet begun two weeks earlier still has its first row bared, and finishing it files it
    // among the past sheets.
    EXPECT_EQ(coveredCards(), 6);
    swipeRow(1);
    swipeRow(2);
    EXPECT_EQ(onServer().past_sheets_size(), 1);
}

TEST_F(Games, TheCardsAreAskedForOnceAndTheWheelOnceInItsPeriod) {
    int questions = 0;
    server.onRequest = [&](const wire::Message& request) {
        questions += dynamic_cast<const wire::RceLuckyCardGetInfo*>(&request) ||
                     dynamic_cast<const wire::RceLuckyDialGetInfo*>(&request);
    };
    const auto openBoth = [this] {
        open(ACTIVITY_TYPE_CARD);
        open(ACTIVITY_TYPE_WHEELING);
    };
    openBoth();
    reload();
    openBoth();
    // One question for the cards and one for the wheel: neither opening a panel again nor loading
    // the base again may add to them.
    EXPECT_EQ(questions, 2);
    skip(24h);
    openBoth();
    EXPECT_EQ(questions, 2) << "the next day";
    // The panel works from what it knew the day before, and the paid reset still goes through.
    tap({"resetBtn"});
    EXPECT_EQ(BASE::_credits, 970);
}

TEST_F(Games, AnAnswerThatFindsTheHubClosedStillCounts) {
    give({.items = {{DrawTicket, 1}}});
    const auto playAndLeave = [&](ActivityType type, const Action& play) {
        open(type);
        // Set after the opening, so that only the play's answer is late. It arrives in the six
        // seconds after the hub has closed.
        server.mischief.delay = 5s;
        play();
        InnerActivitySystem::closeWindow();
        server.mischief.delay = 0s;
        player.wait(6s);
        open(type);
    };
    playAndLeave(ACTIVITY_TYPE_WHEELING, [&] { tap({"playBtn"}); });
    EXPECT_EQ(textOf("lefttimes_tf"), "7");
    playAndLeave(ACTIVITY_TYPE_LUCKY, [&] { tap({"playBtn"}); });
    EXPECT_EQ(textOf("jihui_tf"), "Rolls left: 5");
    playAndLeave(ACTIVITY_TYPE_CARD, [&] { pickACard(); });
    EXPECT_EQ(textOf("playBtn_tf"), "20 credits");
    // Opened again, the panel lays out the cards as the server lists them, so the prize is on
    // card0 although card2 was picked.
    EXPECT_EQ("Supplies received: " + shownOn("card0"), received(onServer().cards().cards(0)));
}

TEST_F(Games, NoPlayBeginsWhileThatOfAClosedHubIsUnderWay) {
    give({.items = {{DrawTicket, 2}}});
    const auto playTwice = [&](ActivityType type, const Action& play) {
        open(type);
        // The first answer is still on its way when the panel is opened again and played a second
        // time.
        server.mischief.delay = 8s;
        play();
        open(type);
        tap({"playBtn"});
        server.mischief.delay = 0s;
        player.wait(10s);
    };
    playTwice(ACTIVITY_TYPE_WHEELING, [&] { tap({"playBtn"}); });
    // There were tickets for two draws, so it is the play under way that held back the second, and
    // not a lack of tickets.
    EXPECT_EQ(onServer().wheel().hadget_size(), 1);
    playTwice(ACTIVITY_TYPE_CARD, [&] { pickACard(); });
    // The second tap must not draw, but the panel must also be free again once the first answer is
    // in.
    EXPECT_THAT(std::tuple(canTap("playBtn"), textOf("playBtn_tf")), FieldsAre(true, "20 credits"));
    playTwice(ACTIVITY_TYPE_LUCKY, [&] { tap({"playBtn"}); });
    EXPECT_EQ(onServer().this_week().rolls(), 1) << "the second costs 80, and the panel still said 20";
}

TEST_F(Games, AHubClosedOnAShowingStillTellsItsReward) {
    open(ACTIVITY_TYPE_KNOCK_EGG);
    tap({"egg0"});
    InnerActivitySystem::closeWindow();
    EXPECT_TRUE(isTold(received(prizeInBag(DrawTicket))));

    // Grants a spin on the server, so that no box has to be bought first.
    record().mutable_activities()->mutable_box()->set_is_next_free(true);
    open(ACTIVITY_TYPE_MAGIC_BOX);
    tap({"turnBtn"});
    player.wait(2s);
    InnerActivitySystem::closeWindow();
    EXPECT_THAT(hearAssistant(), HasSubstr("Supplies received"));
}

TEST_F(Games, ALostAnswerLeavesNothingLocked) {
    // The wheel needs a ticket and the box a free spin; the other games can be paid from the
    // starting wealth.
    give({.items = {{DrawTicket, 1}}});
    record().mutable_activities()->mutable_box()->set_is_next_free(true);
    struct Play {
        ActivityType type;
        const wire::MessageClass* request;
        Action start;
    };
    // Only the view is copied and not its text, so it takes literals, which outlive the returned
    // function.
    const auto tapping = [this](std::string_view part) { return [=, this] { tap({part}); }; };
    for (const Play& play : std::vector<Play>{
             {ACTIVITY_TYPE_LUCKY, wire::RceLuckyGambling::descriptor(), tapping("playBtn")},
             {ACTIVITY_TYPE_CARD, wire::RceLuckyCardDraw::descriptor(), [this] { pickACard(); }},
             {ACTIVITY_TYPE_LOGIN, wire::RceLuckySign::descriptor(), tapping("playBtn")},
             {ACTIVITY_TYPE_RES_CARD, wire::RceLuckyResourceDraw::descriptor(), tapping("card0")},
             {ACTIVITY_TYPE_KNOCK_EGG, wire::RceLuckyEggSmash::descriptor(), tapping("egg0")},
             {ACTIVITY_TYPE_WHEELING, wire::RceLuckyDialDraw::descriptor(), tapping("playBtn")},
             {ACTIVITY_TYPE_MAGIC_BOX, wire::RceLuckyMagicBox::descriptor(), tapping("turnBtn")},
             {ACTIVITY_TYPE_LOTTERY, wire::RceLotteryDo::descriptor(), tapping("card0")},
         }) {
        SCOPED_TRACE(play.request->name());
        open(play.type);
        // Set after the opening and cleared right after the start, so that the play alone goes
        // unanswered and the panel itself is complete.
        server.mischief.ignored = {play.request};
        play.start();
        server.mischief.ignored.clear();
        EXPECT_FALSE(canLeavePanel());
        // Outlasts the game's patience, after which it loads the base anew; what is left on screen
        // then has to close.
        player.wait(20s);
        waitForBase();
        player.wait(2s);
        tap({"close_btn"});
        EXPECT_FALSE(player.sees("WAITING_MOVIE"));
        EXPECT_FALSE(isOpen(WindowManager::DYInnerActivityWindow));
    }
    // The ignored requests were never carried out, so not one of the eight plays was charged.
    EXPECT_EQ(BASE::_credits, 1'000);
}

TEST_F(Games, NothingIsSoldWhileItsPriceIsUnknown) {
    // Loses the question that a panel asks on opening, which leaves it open without its prices.
    const auto openInVain = [&](ActivityType type, const wire::MessageClass* question) {
        server.mischief.ignored = {question};
        open(type);
        player.wait(20s);
        server.mischief.ignored.clear();
        tap({"close_btn"});
    };
    openInVain(ACTIVITY_TYPE_MAGIC_BOX, wire::RceLuckyMagicBox::descriptor());
    // The first tap only fetches what is missing and offers nothing; the second finds the price
    // and asks.
    tap({"playBtn"});
    EXPECT_FALSE(player.sees("buyDialog"));
    tap({"playBtn"});
    EXPECT_THAT(textOf("question"), HasSubstr("100 credits"));

    openInVain(ACTIVITY_TYPE_KNOCK_EGG, wire::RceLuckyEggGetInfo::descriptor());
    tap({"playBtn"});
    EXPECT_EQ(textOf("cost_tf"), "") << "there are no new eggs while all are whole";
    // This tap brings the price but breaks no egg, as the untouched credits show. The card upgrade
    // below behaves alike.
    tap({"egg0"});
    EXPECT_THAT(std::tuple(textOf("cost_tf"), BASE::_credits), FieldsAre("20", 1'000));

    openInVain(ACTIVITY_TYPE_CARD, wire::RceLuckyCardGetInfo::descriptor());
    tap({"updatelevel_btn"});
    EXPECT_THAT(std::tuple(textOf("updatelevel_needmedal_tf"), BASE::_credits), FieldsAre("10 credits", 1'000));
}

TEST_F(Games, ARollWhoseAnswerIsLostCountsInTheNextPrice) {
    player.wait(untilLineHolds);
    open(ACTIVITY_TYPE_LUCKY);
    // Unlike an ignored request, this one is carried out and only its answer is lost. The first
    // roll costs 20, so the 80 shows that the server counted it.
    server.mischief.dropsLineAfter = {wire::RceLuckyGambling::descriptor()};
    tap({"playBtn"});
    player.wait(10s);
    open(ACTIVITY_TYPE_LUCKY);
    EXPECT_EQ(textOf("activityNeedMedal_tf"), "This roll costs 80 credits");
}

TEST_F(Games, TheWheelStopsWhenItsPeriodEnds) {
    give({.items = {{DrawTicket, 1}}});
    open(ACTIVITY_TYPE_WHEELING);
    skip(3min);
    skip(5min);
    EXPECT_FALSE(player.sees("noBroadcasts")) << "the commanders play too";
    tap({"playBtn"});
    // The leap comes while the light runs. The draw was already settled on the server, so the
    // prize is in the bag although the light never reached it.
    skip(25 * 24h);
    EXPECT_THAT(hearAssistant(), HasSubstr("is over"));
    EXPECT_FALSE(isOpen(WindowManager::DYInnerActivityWindow));
    EXPECT_GT(prizeInBag().cardnum(), 0);
}

TEST_F(Games, EveryPrizeIsAnItemAndEverySheetAgreesWithItsPrize) {
    // Item 0 is the free spin, which has no picture of its own.
    for (const server::Prize& prize : server::table<server::Prize>().rows())
        EXPECT_TRUE(prize.item == 0 || !GlobalFunction::getCardPathByID(prize.item).empty()) << prize.item;
    for (const int amount : server::lotteryPrizes())
        EXPECT_TRUE(server::table<ScratchData>().find(&ScratchData::crashNum, amount)) << amount;

    for (int sheet = 0; sheet < 200; ++sheet) {
        // Without a sheet under way, the server has to deal a new one each time.
        record().mutable_activities()->clear_sheet();
        server.answers().answer(session(), wire::RceLotteryEnter());
        std::map<int, int> alike;
        for (const wire::LotteryInfo& card : onServer().sheet().cards())
            ++alike[card.item()];
        EXPECT_EQ(onServer().sheet().cards_size(), 9);
        // An amount occurs three times or more exactly when it is the prize: with a prize of 50,
        // the 50 does, and every other amount at most twice.
        for (const auto& [amount, count] : alike)
            EXPECT_EQ(count >= 3, amount == onServer().sheet().prize());
    }
}

TEST_F(Games, TheWheelStopsNowhereTwice) {
    server::putIntoBag(record(), {DrawTicket, ActivitySize::wheelDraws});
    for (int draw = 0; draw < ActivitySize::wheelDraws; ++draw)
        server.answers().answer(session(), wire::RceLuckyDialDraw());
    const auto& cells = onServer().wheel().hadget();
    // A set drops repeats, so it is as large as the number of draws only if each cell came up
    // once.
    EXPECT_THAT(std::set<int>(cells.begin(), cells.end()), SizeIs(ActivitySize::wheelDraws));
}

TEST_F(Games, ThreeMorePlaysOfTheBoxADayCostMoreEachTime) {
    record().set_credits(1'000);
    // The fourth price is 0 because a fourth extra spin is refused and takes nothing.
    for (const int price : {30, 40, 50, 0}) {
        // A spin may win a free one, which would make the next cost nothing, so that is cleared
        // before each.
        record().mutable_activities()->mutable_box()->clear_is_next_free();
        const std::int64_t credits = record().credits();
        server.answers().answer(session(), make<wire::RceLuckyMagicBox>("optcode: 3"));
        EXPECT_EQ(credits - record().credits(), price);
    }
}

TEST_F(Games, OnlyTheOneOfThisWeekTakesCredits) {
    record().mutable_activities()->set_has_every_week(false);
    record().set_credits(100);
    int running = 0;
    // Exactly one of the three games may run in a given week. The other two are refused before any
    // credits are taken, so 100 - 10 = 90 remain.
    for (const ActivityType game : {ACTIVITY_TYPE_CARD, ACTIVITY_TYPE_RES_CARD, ACTIVITY_TYPE_LUCKY})
        running += server::chargePlay(session(), game, {.credits = 10}) == server::Error::None;
    EXPECT_THAT(std::pair(running, record().credits()), Pair(1, 90));
}
