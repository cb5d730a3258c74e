/*
 * Plays the festival window as a player would, by taps, and checks its texts and buttons against
 * the record on the test server. Tests prepare a case by changing the festival's run in that
 * record, which the client notices when it reloads or asks again. Periods can also be announced to
 * the client alone, so that its view differs from the server's. Time moves on by skip and wait,
 * and since skips add up, the order of steps within a test matters.
 */
#include "attacks/AtTheFront.h"
#include "base.pb.h"
#include "core/global/Wealth.h"
#include "features/festivals/FestivalActivitySystem.h"
#include "festivals/AtTheFestival.h"
#include "platform/layout/Controls.h"

namespace {

using FestivalWindow = AtTheFestival;
using FestivalFinds = AtTheFront;

// Hands the periods straight to the client, in protobuf's text format, without the server knowing.
// A new announcement replaces the one before.
void announce(const std::string& periods) {
    FestivalActivitySystem::setData(make<wire::RseLoad>(periods).festivalactivity());
}

} // namespace

TEST(FestivalPeriod, HoldsBothOfItsBounds) {
    // The first pair is spelled out because the braced ones alone would give the list no type to
    // deduce. The extra parentheses keep the comma inside the braces from splitting the macro's
    // arguments.
    for (const auto& [moment, isHeld] : {std::pair(99, false), {100, true}, {200, true}, {201, false}})
        EXPECT_EQ((FestivalPeriod{100, 200}.holds(moment)), isHeld) << moment;
}

TEST_F(FestivalWindow, GivesOneRedPacketAFestival) {
    EXPECT_TRUE(player.sees("newYearBtn.tishi"));
    tap({"newYearBtn", "takeBtn"});
    // The player starts with 1,000 credits. The gift is drawn from four amounts, so the test
    // remembers which one came.
    const std::int64_t gift = record().credits() - 1'000;
    EXPECT_THAT(gift, AnyOf(28, 58, 88, 188));
    EXPECT_EQ(BASE::_credits, record().credits());
    EXPECT_THAT(std::tuple(textOf("takeTxt"), canTap("takeBtn")), FieldsAre("None left", false));

    reload();
    EXPECT_FALSE(player.sees("newYearBtn.tishi"));
    // The button is disabled by now, so the request goes to the server directly, which must refuse
    // a second gift by itself.
    server.answers().answer(session(), wire::RceGetRedPacket());
    EXPECT_TRUE(isTold("already had"));
    EXPECT_EQ(record().credits(), 1'000 + gift);

    // The days add up from 20 December: 17 lead to 6 January, two more to 8 January and another 28
    // to 5 February. The festival's own last day is 4 January.
    const auto comeBackAfter = [&](int days) {
        skip(days * 24h);
        reload();
        return player.sees("newYearBtn");
    };
    EXPECT_TRUE(comeBackAfter(17)) << "on 6 January rewards can still be collected";
    EXPECT_FALSE(FestivalActivitySystem::getRedPacketState());
    EXPECT_FALSE(comeBackAfter(2));
    EXPECT_TRUE(comeBackAfter(28)) << "5 February";
    EXPECT_TRUE(player.sees("newYearBtn.tishi"));
}

TEST_F(FestivalWindow, KeepsItsIconUntilTheBarsShowAnew) {
    // This period ended long ago, yet the icon stays until a window has been opened and closed.
    announce("festivalActivity { type: 1 beginTime: 5 endTime: 6 }");
    player.wait(2s);
    EXPECT_TRUE(player.sees("newYearBtn"));
    tap({"newYearBtn", "exit_bt"});
    EXPECT_FALSE(player.sees("newYearBtn"));
}

TEST_F(FestivalWindow, MarksItsIconWhileSnowballsOrWordsCanBeTurnedIn) {
    // The waiting red packet would mark the icon too, so it has to be out of the way before
    // snowballs and words can be tested.
    run().set_had_red_packet(true);
    const auto isMarked = [this] {
        reload();
        return player.sees("newYearBtn.tishi");
    };
    EXPECT_FALSE(isMarked());
    run().set_snowballs(3);
    EXPECT_TRUE(isMarked());
    tap({"newYearBtn", "tabBtn_2", "giveSnow_btn", "rightBtn", "exit_bt"});
    EXPECT_FALSE(isMarked());
    for (const int count : {9, 9, 9, 9})
        run().add_words(count);
    EXPECT_TRUE(isMarked());

    run().add_unclaimed()->set_stage(1);
    skip(92 * 24h);
    // After 92 days it is 22 March and run() returns the run of another festival, with a red
    // packet of its own. The words and the unclaimed stage remain with the earlier run.
    run().set_had_red_packet(true);
    EXPECT_FALSE(isMarked()) << "in spring there is no snowman to collect from";
    EXPECT_TRUE(player.sees("newYearBtn"));
}

TEST_F(FestivalWindow, HasATabForEachAnnouncedPeriodThatAsksOnce) {
    std::vector<std::string> asked;
    server.onRequest = [&](const wire::Message& request) {
        // Keeps the requests declared in the same protocol file as RceLoadLamp and passes over the
        // rest of the traffic. Returning to a tab adds nothing, so four taps leave two names.
        if (request.GetDescriptor()->file() == wire::RceLoadLamp::descriptor()->file())
            asked.push_back(request.GetDescriptor()->name());
    };
    tap({"newYearBtn", "tabBtn_1", "tabBtn_0", "tabBtn_1"});
    EXPECT_THAT(asked, ElementsAre("RceRedPacketInfo", "RceGetRewardList"));
    const platform::Point secondSlot = player.centerOf("tabBtn_1");
    tap({"exit_bt"});

    announce("festivalActivity { type: 2 beginTime: 5 endTime: 2000000000 } festivalActivity { type: 2 beginTime: 5 "
             "endTime: 6 }"
             "festivalActivity { type: 3 beginTime: 0 endTime: 2000000000 } festivalActivity { type: 5 beginTime: 0 "
             "endTime: 0 }");
    tap({"newYearBtn"});
    EXPECT_FALSE(player.sees("tabBtn_1"));
    // The remaining tab moves up into the place of the missing one and leaves no gap.
    EXPECT_EQ(player.centerOf("tabBtn_2"), secondSlot);
    EXPECT_FALSE(canTap("takeBtn")) << "its period is over";
    tap({"exit_bt"});

    announce("festivalActivity { type: 2 beginTime: 0 endTime: 0 }");
    asked.clear();
    // The server swallows this request. Without an answer the window must not offer to turn
    // anything in, and after 20 seconds it reports the silence.
    server.mischief.ignored = {wire::RceCollSnowBallOpen::descriptor()};
    tap({"newYearBtn", "giveSnow_btn"});
    EXPECT_THAT(asked, ElementsAre("RceCollSnowBallOpen"));
    EXPECT_THAT(std::tuple(textOf("snowManPanel.stage"), player.sees("rightBtn")), FieldsAre("The Snow Sentry", false));
    player.wait(20s);
    EXPECT_EQ(textOf("simpleInfo"), Locales::Get("error_no_answer"));
}

TEST_F(FestivalWindow, ExchangesWordsForAsLongAsTheyLast) {
    // The counts 3, 2, 2 and 0 end as 0, 1, 0 and 0, so the two exchanges together cost 3, 1, 2
    // and 0.
    for (const int count : {3, 2, 2, 0})
        run().add_words(count);
    tap({"newYearBtn", "tabBtn_1"});
    const auto buttons = [&] {
        return std::tuple(canTap("exchangeBtn0"), canTap("exchangeBtn1"), canTap("exchangeBtn2"));
    };
    EXPECT_THAT(buttons(), FieldsAre(true, true, false));
    EXPECT_THAT(std::tuple(textOf("item10.word"), textOf("item11.word"), textOf("item11.count"), player.sees("item12")),
                FieldsAre("Joy", "Health", "x2", false));

    tap({"exchangeBtn0"});
    EXPECT_TRUE(isTold("Supply Drop ×1"));
    EXPECT_THAT(buttons(), FieldsAre(true, true, false)) << "exactly enough for the second";
    // With the answer delayed, the second tap falls into the wait for the first. It must neither
    // send another request nor bring a refusal, and one item arrives in the bag.
    server.mischief.delay = 100ms;
    for (int taps = 0; taps < 2; ++taps)
        player.tapAt(player.centerOf("exchangeBtn1"));
    EXPECT_FALSE(isTold("do not have the words")) << "the second tap meets the wait for the first";
    EXPECT_THAT(std::tuple(textOf("gongNums"), textOf("xiNums"), textOf("faNums"), textOf("caiNums")),
                FieldsAre("0", "1", "0", "0"));
    EXPECT_THAT(buttons(), FieldsAre(false, false, false));
    expectInBag(SupplyDrop, 1);
    expectInBag(10014, 1);
}

TEST_F(FestivalWindow, BuildsTheSnowmanStageByStageAndPaysEachOnce) {
    run().set_snowballs(60);
    tap({"newYearBtn", "tabBtn_2", "rankBtn"});
    EXPECT_THAT(std::tuple(textOf("myRank"), textOf("row10.place")), FieldsAre("Your place: not ranked", "10"));
    tap({"exit_bt"});
    // Reads the question before confirming it, since the text is gone afterwards.
    const auto turnIn = [&] {
        tap({"giveSnow_btn"});
        const std::string question = textOf("info");
        tap({"rightBtn"});
        return question;
    };
    const auto snowman = [&] {
        return std::tuple(frameOf("snowman"), textOf("progressTxt"), textOf("held"), canTap("giveSnow_btn"),
                          canTap("rewardBtn"));
    };
    EXPECT_THAT(snowman(), FieldsAre(1, "0/15", "60", true, false));
    EXPECT_EQ(turnIn(), "Snowballs to turn in: 15. In return you receive Scrap Metal ×15.");
    EXPECT_TRUE(isTold("The snowman grows"));
    EXPECT_THAT(snowman(), FieldsAre(2, "0/40", "45", true, true));
    EXPECT_EQ(turnIn(), "Snowballs to turn in: 40. In return you receive Jerrycans ×40.");
    // The stages need 15, 40 and 80. After 15 and 40 of the 60 snowballs, 5 are left for the
    // third, which shows 5/80.
    turnIn();
    EXPECT_THAT(snowman(), FieldsAre(3, "5/80", "0", false, true));
    EXPECT_NEAR(player.get<platform::Bar>("progress").value(), 5.0 / 80, 0.001);
    expectInBag(ScrapMetal, 15);

    // No commander can have 55 so early in the festival.
    tap({"rewardBtn"});
    // One tap collects both finished stages. The extra reward goes by the place held in the
    // ranking.
    EXPECT_EQ(textOf("stageRewards"),
              "Stage 1\nSupply Drop ×2, Pay Envelope ×2\nStage 2\nSupply Lorry ×1, Coin Purse ×1, Mess Invitation ×1");
    EXPECT_THAT(textOf("extraRewards"), EndsWith("Stage 2       Place 1\nCoin Purse ×6"));
    tap({"exit_bt", "rankBtn"});
    EXPECT_THAT(std::tuple(textOf("myRank"), textOf("myNums"), textOf("row1.player"), canTap("rewardBtn")),
                FieldsAre("Your place: 1", "Turned in: 60", record().name(), false));
    // Asks past the disabled button. The server has to know that the stages are paid, and the bag
    // still holds two Supply Drops.
    server.answers().answer(session(), wire::RceCollSnowBallGetReward());
    EXPECT_TRUE(isTold("No reward is waiting"));
    expectInBag(SupplyDrop, 2);

    run().set_snowballs(80);
    tap({"exit_bt", "exit_bt", "newYearBtn", "tabBtn_2"});
    // The third stage lacks 75, so 5 of the 80 snowballs stay with the player. No stage follows,
    // which is why they cannot be turned in, while the third reward now waits.
    turnIn();
    EXPECT_THAT(snowman(), FieldsAre(3, "80/80", "5", false, true));
    EXPECT_EQ(textOf("snowManPanel.stage"), "The Snow Sentry");
}

TEST_F(FestivalWindow, StaysAsItIsWhenTheDayTurns) {
    skip(12h - 30s);
    reload();
    tap({"newYearBtn", "tabBtn_2"});
    // A weak pointer tells whether this very window survives. Asking the manager again after
    // midnight would also find a newly opened one.
    const platform::Weak<Wnd_Base> yesterdays =
        WindowManager::getInstance().getCurrentWindowOpened(WindowManager::FestivalActivityWindow);
    player.wait(40s);
    EXPECT_TRUE(yesterdays);
}

TEST_F(FestivalWindow, PaysAStageOfTheFestivalBefore) {
    // The unclaimed stage belongs to a run that began long before the present one, and the window
    // must still find and pay it, once.
    server::openRun(record(), {.begin = 1}).add_unclaimed()->set_stage(1);
    tap({"newYearBtn", "tabBtn_2", "rewardBtn"});
    EXPECT_THAT(textOf("stageRewards"), StartsWith("Stage 1"));
    tap({"exit_bt"});
    EXPECT_FALSE(canTap("rewardBtn"));
}

TEST_F(FestivalFinds, ComeWithTheResultOfAnAttack) {
    // The record already holds words. Without them the counts below are what the attack brought.
    server::openLatestRun(record()).clear_words();
    setOutWith({{UnitTypes::UNIT_VEHICLE_MAMMOTH, 6}});
    server::makeCommander(server.change(rival), {.level = 3, .seed = 1});
    scout(rival);
    attack();
    landWholeArmy();
    charge();
    waitForResult(120s);
    ASSERT_EQ(textOf("destory_tf"), "100%");
    EXPECT_THAT(std::tuple(textOf("fontItem.num"), textOf("snowMc.num")), FieldsAre(HasSubstr("2"), HasSubstr("8")));
    const std::string word = textOf("fontItem.btn_txt");
    returnHome();

    for (const char* control : {"newYearBtn", "tabBtn_1"}) {
        player.wait(2s);
        player.tap(control);
    }
    player.wait(1s);
    // Which word is found varies, so its name from the result is looked up among the four: the one
    // that matches must show 2 and the others 0.
    for (const std::string name : {"gong", "xi", "fa", "cai"})
        EXPECT_EQ(textOf(name + "Nums"), Locales::Get("festival_CollectEx_" + name) == word ? "2" : "0");
    player.tap("tabBtn_2");
    player.wait(1s);
    EXPECT_EQ(textOf("held"), "42") << "the veteran had 34";
}
