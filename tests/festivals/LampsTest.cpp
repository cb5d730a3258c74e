/*
 * Lights the lamps of the festival's lantern window and checks what is shown, paid and stored.
 * Some tests let the server draw the drops, others give it a prepared answer so that the playback
 * can be followed by the clock. While the window plays an answer back it takes no input, which the
 * tests use as the sign that it is busy. Rankings and rewards are prepared by changing the
 * server's record for a day or a festival, and the window has to be opened again to show them.
 */
#include "core/global/Wealth.h"
#include "festivals/AtTheFestival.h"
#include "launcher/EnvironmentParameter.h"
#include "platform/foundation/Strings.h"
#include "server/Tables.h"
#include "server/Time.h"
#include "ui/Blockers.h"
#include "ui/Layers.h"
#include "ui/controls/SettlingList.h"

#include <pugixml.hpp>

using namespace platform;

namespace {

class Lamps : public AtTheFestival {
protected:
    void openLamps() {
        WindowManager::getInstance().openWindow(WindowManager::ShengdanWindow);
        player.wait(500ms);
    }
    // Reads whether the window's children accept the mouse. This is false while an answer is
    // awaited or played back.
    bool takesInput() {
        return WindowManager::getInstance()
            .getCurrentWindowOpened(WindowManager::ShengdanWindow)
            ->material()
            .mouseChildren();
    }
    // The window still takes input at the moment of the tap, so a short wait comes before the
    // polling, which might otherwise end at once. A failed ASSERT leaves this method but not the
    // test that called it.
    void light(std::string_view button) {
        player.tap(button);
        player.wait({});
        ASSERT_TRUE(player.waitUntil([&] { return takesInput(); }, 4s));
    }

    /// 1 dark, 2 lit, 3 flickering.
    std::string row() {
        std::string frames;
        for (int lamp = 1; lamp <= 5; ++lamp)
            frames += std::to_string(frameOf("caideng" + std::to_string(lamp)));
        return frames;
    }
    std::vector<std::string> drops() {
        // The text ends its lines with breaks, and the empty strings that splitting leaves would
        // be counted as drops.
        std::vector<std::string> lines = split(player.textOf("now"), "\n");
        std::erase(lines, "");
        return lines;
    }
    /// The nth of them leaves n % 5 lamps lit.
    static std::string stepsText(int count) {
        // Two steps, for example, carry the states 1 and 2 and the star counts 1 and 2. The counts
        // make every drop recognisable in the list; a fifth step has the state 0.
        std::string steps;
        for (int step = 1; step <= count; ++step)
            steps += "lampstate { state: " + std::to_string(step % 5) +
                     " dropid: -1 star { type: 1 count: " + std::to_string(step) + " } }";
        return steps;
    }
    void answerWithSteps(int count) { answerWith<wire::RceLightLamp, wire::RseLightLamp>(stepsText(count)); }
    auto claimButton(const std::string& holder) {
        return std::tuple(textOf(holder + ".claimBtn.tf"), canTap(holder + ".claimBtn"));
    }
};

// Reads two columns of the server's drop table, enough to tell a drop with an item from one
// without.
struct DropRow {
    int dropid = 0;
    int item = 0;

    static constexpr std::string_view table = "LampDrops";
    static Columns<DropRow> columns() { return {{"dropid", &DropRow::dropid}, {"item", &DropRow::item}}; }
};

} // namespace

TEST(RankClaim, IsReadFromItsIndex) {
    EXPECT_THAT(RankClaim::decode(5), Optional(FieldsAre(5, false)));
    EXPECT_THAT(RankClaim::decode(-1), Optional(FieldsAre(0, false)));
    // A place already dealt with is written as -2000 minus the place, so -2012 gives 12 and sets
    // the flag. A positive number is the place itself.
    EXPECT_THAT(RankClaim::decode(-2012), Optional(FieldsAre(12, true)));
    for (const int silent : {0, -2, -100})
        EXPECT_FALSE(RankClaim::decode(silent)) << silent;
}

TEST_F(Lamps, AreLitOneTenAndFiftyAtATimeForWhatTheButtonsSay) {
    const pugi::xml_document texts = EnvironmentParameter::CaidengXML().value();
    // A text needs one '$' for the candies and a second for the item's count, if there is an item.
    // A drop without any text gives an empty string and fails here as well.
    for (const DropRow& drop : server::table<DropRow>().rows()) {
        const std::string text = texts.child("nodes")
                                     .find_child_by_attribute("id", std::to_string(drop.dropid).c_str())
                                     .attribute("jieshi")
                                     .value();
        EXPECT_EQ(std::ranges::count(text, '$'), drop.item == 0 ? 1 : 2) << drop.dropid;
    }

    tap({"mainMenuBtn", "tab0", "christmas"});
    // Ten cost 180 instead of 200 and fifty cost 800 instead of 1,000, measured by the 20 credits
    // of a single lamp.
    EXPECT_THAT(std::tuple(row(), textOf("costtf1"), textOf("costtf2"), textOf("costtf3"), textOf("discount2_tf")),
                FieldsAre("31111", "Free: 3×", "180 credits", "800 credits", "20% off"));
    light("explorebtn1");
    EXPECT_THAT(std::tuple(row(), drops()),
                FieldsAre("23111", ElementsAre(ContainsRegex("red lantern.* ×[13] and [23] candies"))));
    EXPECT_EQ(record().bag().items_size(), 1);
    EXPECT_THAT(server::lampsOn(record(), server::dayAround(server::unixTime())).candies(), AnyOf(2, 3));
    light("explorebtn1");
    light("explorebtn1");
    // The three free lamps have left the 1,000 credits alone. The next one costs 20 and the ten
    // after it 180, which leaves 800, just the price of fifty.
    EXPECT_THAT(std::tuple(textOf("costtf1"), BASE::_credits), FieldsAre("20 credits", 1'000));
    light("explorebtn1");
    light("explorebtn2");
    EXPECT_EQ(BASE::_credits, 800);

    // A plain tap, because the pictures are to be taken during the playback. The loop waits its
    // four seconds even when no pictures are wanted, and the checks below depend on that.
    player.tap("explorebtn3");
    for (int frame = 0; frame < 10; ++frame, player.wait(400ms))
        if (std::getenv("FILM"))
            player.savePicture("lamps-" + std::to_string(frame));
    const std::vector<std::string> shown = drops();
    const auto fullRows =
        std::ranges::count_if(shown, [](const std::string& drop) { return drop.starts_with("All five"); });
    // Lit so far are 3 free, 1, 10 and 50, which makes 64. Each completed row adds a line of its
    // own.
    EXPECT_EQ(std::ssize(shown), 64 + fullRows);
    EXPECT_EQ(std::ranges::count(row(), '2'), run().lamps_lit());
    EXPECT_GT(run().socks(), 0);

    // No credits are left, so this must change neither the credits nor the list.
    light("explorebtn1");
    EXPECT_TRUE(isTold("more credits"));
    EXPECT_THAT(std::tuple(BASE::_credits, drops()), FieldsAre(0, shown));
    tap({"jilu_bt"});
    EXPECT_THAT(player.textOf("record"), StartsWith(shown.front()));
    tap({"closeBtn", "paihang_bt", "jiangliTab"});
    EXPECT_EQ(textOf("lightings"), "64");
}

TEST_F(Lamps, PlayBackByTheNumberOfSteps) {
    openLamps();
    answerWithSteps(2);
    player.tap("explorebtn1");
    player.wait(200ms);
    EXPECT_THAT(std::tuple(row(), takesInput(), textOf("costtf1")), FieldsAre("23111", false, "Free: 2×"));
    // After 200 ms the first of the two steps is shown, after 350 ms both, with the newest drop on
    // top. Then input returns.
    player.wait(150ms);
    EXPECT_THAT(std::tuple(row(), takesInput(), drops()),
                FieldsAre("22311", true, ElementsAre(HasSubstr("2 candies"), HasSubstr("1 candies"))));

    // Up to 40 steps the lamps flicker for the shorter time, from 41 on for the longer. The last
    // five drops are held back: of 9 steps, 4 drops show during the flickering, the fifth follows
    // 150 ms later, and in the end all 9 are there with 9 % 5 = 4 lamps lit.
    for (const auto& [steps, delay] : {std::pair(9, 700ms), {40, 700ms}, {41, 1200ms}}) {
        // The list keeps the drops of earlier rounds, so growth is what can be compared.
        const std::size_t before = drops().size();
        answerWithSteps(steps);
        player.tap("explorebtn2");
        player.wait(delay + 300ms);
        EXPECT_THAT(std::tuple(row(), frameOf("topStar"), drops().size() - before), FieldsAre("33333", 3, steps - 5))
            << steps;
        player.wait(150ms);
        EXPECT_EQ(drops().size() - before, steps - 4);
        player.wait(1850ms);
        EXPECT_THAT(std::tuple(takesInput(), drops().size() - before, std::ranges::count(row(), '2')),
                    FieldsAre(false, steps, steps % 5));
        player.wait(150ms);
        EXPECT_THAT(std::tuple(takesInput(), frameOf("topStar"), textOf("costtf1")), FieldsAre(true, 2, "Free: 2×"));
    }
    // Answers of these lengths are not played. The player is told, nothing is added to the list
    // and input stays open.
    for (const int steps : {3, 8}) {
        const std::size_t before = drops().size();
        answerWithSteps(steps);
        tap({"explorebtn2"});
        EXPECT_THAT(std::tuple(isTold("stay dark"), takesInput(), drops().size()), FieldsAre(true, true, before))
            << steps;
    }
}

TEST_F(Lamps, PayEachRewardOnceAndAnnounceOnlyWhatWasPaid) {
    // Looks the day up anew at each call, because after skip the same words must mean the next
    // day.
    const auto today = [&] { return &server::openLampDay(record(), server::dayAround(server::unixTime())); };
    run().set_socks(500);
    today()->set_candies(400);
    // Makes the 400 candies yesterday's, so that their ranking is closed and its prize can be
    // claimed.
    skip(24h);
    today()->set_lightings(12);
    today()->add_rewards_taken(1);
    openLamps();
    tap({"paihang_bt"});
    EXPECT_THAT(std::tuple(textOf("standing"), textOf("won"), textOf("days"), textOf("hours"), textOf("minutes"),
                           textOf("card0.prize")),
                FieldsAre("Your candies today: 0,  not ranked", "Yesterday's reward: place 1", "0", "11", "59",
                          "Gold Bars ×3"));
    const Point onList = player.centerOf("card2");
    // Pulls the list down beyond its top. Within 350 ms it must have settled back at 0.
    player.drag(onList, {onList.x, onList.y + 150});
    player.wait(350ms);
    EXPECT_EQ(player.get<SettlingList>("list").scrollPosition(), 0);
    tap({"claimBtn"});
    EXPECT_TRUE(isTold("Gold Bars ×3"));
    expectInBag(GoldBars, 3);

    tap({"waziTab"});
    // From noon on 21 December to the end of 4 January are fourteen and a half days, shown as 14.
    // The sock ranking is still running, so there is nothing to claim.
    EXPECT_THAT(std::tuple(textOf("standing"), textOf("days"), player.sees("claimBtn")),
                FieldsAre("Your socks: 500,  place 1", "14", false));

    tap({"jiangliTab"});
    EXPECT_THAT(std::tuple(claimButton("reward1"), claimButton("reward2"), claimButton("reward3")),
                FieldsAre(FieldsAre("Collected", false), FieldsAre("Collect", true), FieldsAre("Collect", false)));
    // The second reward needs 10 lightings. The server now counts 9 while the open window still
    // believes in 12, so the button works but the claim is refused, and no prize may be announced.
    today()->set_lightings(9);
    tap({"reward2.claimBtn"});
    EXPECT_TRUE(isTold("could not be collected"));
    EXPECT_FALSE(isTold("Draw Ticket"));
    EXPECT_THAT(claimButton("reward2"), FieldsAre("Collected", false));
    today()->set_lightings(10);
    // The refused claim left the button at "Collected". Opening the ranking again fetches the true
    // state, and this time the reward is paid.
    tap({"closeBtn", "paihang_bt", "jiangliTab", "reward2.claimBtn"});
    EXPECT_THAT(std::tuple(isTold("Draw Ticket ×2"), claimButton("reward2")),
                FieldsAre(true, FieldsAre("Collected", false)));

    // Sends claims past the buttons, for rewards already paid and for others that are not due. The
    // bag must stay at its two kinds of item.
    for (const int id : {candyRankReward, sockRankReward, 2, 0, 5})
        server.answers().answer(session(), make<wire::RceLampReward>("id: " + std::to_string(id)));
    tap({"closeBtn", "paihang_bt"});
    EXPECT_THAT(claimButton("tangguoPage"), FieldsAre("Collected", false));
    EXPECT_EQ(record().bag().items_size(), 2);
    expectInBag(GoldBars, 3);
    expectInBag(10101, 2);

    tap({"closeBtn", "exit_bt"});
    // It is now 5 January, the day after the festival's last.
    skip(15 * 24h);
    openLamps();
    tap({"explorebtn1"});
    EXPECT_THAT(std::tuple(isTold("lanterns rest"), takesInput()), FieldsAre(true, true));

    // In the next festival's list the player has no place.
    tap({"exit_bt"});
    skip(32 * 24h);
    openLamps();
    tap({"paihang_bt", "waziTab", "claimBtn"});
    // The 500 socks of the midwinter festival still earn their prize, although the new list starts
    // from 0.
    EXPECT_THAT(std::tuple(textOf("standing"), isTold("Leopold von Adlerau ×1")),
                FieldsAre("Your socks: 0,  not ranked", true));
    expectInBag(41037, 1);
}

TEST_F(Lamps, GiveEverythingBackHoweverTheyEnd) {
    // The lantern window runs at 24 frames a second and blocks the map and the other controls.
    // Once it is gone, 60 frames, free layers and a window that opens from its icon show that
    // nothing was left behind.
    const auto expectTheGameBack = [&] {
        EXPECT_THAT(std::tuple(Clock::frameRate(), GLOBAL::BlockerActive(), GLOBAL::_layerMap->mouseChildren(),
                               GLOBAL::_layerUI->mouseChildren()),
                    FieldsAre(60, false, true, true));
        tap({"newYearBtn", "exit_bt"});
    };
    // Each control brings the window into a different state, in which a tap where the exit button
    // lies must not close it. The reload then ends it from outside.
    for (const char* control : {"explorebtn2", "paihang_bt", "jilu_bt", "bangzhu_bt"}) {
        SCOPED_TRACE(control);
        openLamps();
        EXPECT_EQ(Clock::frameRate(), 24);
        tap({control});
        player.tapAt(player.centerOf("exit_bt"));
        EXPECT_TRUE(isOpen(WindowManager::ShengdanWindow));
        reload();
        player.wait(2s);
        expectTheGameBack();
    }

    openLamps();
    // The unanswered request keeps the window shut to input until the base is reloaded after 20
    // seconds, which has to clear away the blocks as well.
    server.mischief.ignored = {wire::RceLightLamp::descriptor()};
    tap({"explorebtn1"});
    EXPECT_FALSE(takesInput());
    player.wait(20s);
    waitForBase();
    player.wait(1s);
    EXPECT_EQ(textOf("simpleInfo"), Locales::Get("building_base_reloaded"));
    tap({"close_btn"});
    expectTheGameBack();
    openLamps();

    // The line was only stalled, and two answers come at once.
    push(make<wire::RseLightLamp>(stepsText(10)));
    push(make<wire::RseLightLamp>(stepsText(12)));
    EXPECT_FALSE(takesInput());
    // In the test of the playback, a single answer of this length takes about 3,150 ms. Both must
    // be finished by then, with their 10 + 12 drops in the list.
    player.wait(3200ms);
    EXPECT_THAT(std::tuple(takesInput(), drops().size()), FieldsAre(true, 22));
    tap({"exit_bt"});
    expectTheGameBack();
}

TEST_F(Lamps, TellOfALostRankingAndOfferALostClaimAgain) {
    const auto expectToBeToldOfTheLoss = [&] {
        player.wait(20s);
        EXPECT_EQ(textOf("simpleInfo"), Locales::Get("error_no_answer"));
        tap({"close_btn"});
    };
    server::openLampDay(record(), server::dayAround(server::unixTime())).set_lightings(3);
    openLamps();
    // A ranking that does not arrive costs nothing, so a message is enough. A lost claim further
    // down leads to a reload of the base, since the client cannot know whether it was paid.
    server.mischief.ignored = {wire::RceLoadLampRank::descriptor()};
    tap({"paihang_bt"});
    expectToBeToldOfTheLoss();

    server.mischief.ignored = {wire::RceLampReward::descriptor()};
    tap({"closeBtn", "paihang_bt", "jiangliTab", "reward1.claimBtn"});
    EXPECT_FALSE(canTap("reward1.claimBtn"));
    player.wait(20s);
    waitForBase();
    player.wait(1s);
    tap({"close_btn"});
    openLamps();
    tap({"paihang_bt", "jiangliTab"});
    // The server never handled the claim, so the reloaded client must offer it again.
    EXPECT_THAT(claimButton("reward1"), FieldsAre("Collect", true));
}
