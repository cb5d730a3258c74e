// Rank skills and the marshal skill: opening their slots, and rolling new ones.

#include "features/ranks/SkillData.h"
#include "features/ranks/rules/HighlightRoll.h"
#include "platform/text/Markup.h"
#include "ranks/InService.h"
#include "server/Time.h"

namespace {

// Opens skill slots, rolls new skills and renews the pool they come from, watching the prices, the
// ring on screen and the slot in the server's record. A rolled skill waits in the slot beside the
// present one until the player keeps or replaces. Prices rise with each roll or reset and start
// again with a new day, so several tests move the clock or begin just before midnight. Others
// delay, drop or invent server answers. The last test drives the running light by itself, without
// server or window.
class Skills : public InService {
protected:
    // The slot must exist, as the pointer is not checked. The reference leads into the record
    // itself, so it shows what the server has stored.
    server::SkillSlot& slot(int number) { return *server::findSlot(record(), number); }

    void openSkillPage() {
        openFromMenu("militaryRank");
        tap({"skillTab"});
    }
    /// A minute before midnight, with 1,000 merit. Tells when midnight is.
    std::int64_t openPoolAtTheEndOfTheDay() {
        const std::int64_t midnight = (server::dayOf(server::unixTime()) + 1) * server::secondsInADay;
        // Skipped before the slot, the reload and the window, so that the pool on show belongs to
        // the day that is ending.
        skip(std::chrono::seconds(midnight - 60 - server::unixTime()));
        server::addSlot(record(), 1, 15);
        serveAs(2, 1'000);
        openSkillPage();
        tap({"skillItem_0.filled.refreshBtn"});
        return midnight;
    }
    void roll() {
        tap({"rollPanel.refreshBtn"});
        player.waitFor("resultPanel", 8s);
    }
    /// The names in the ring.
    std::vector<std::string> ring() {
        std::vector<std::string> names;
        // Place n in the ring is entry n of the pool, which lets tests compare the two by index.
        for (int place = 0; place < skillsInAPool; ++place)
            names.push_back(textOf("skillRollWindow.skillItem_" + std::to_string(place) + ".name"));
        return names;
    }
    // Names in the card data carry colour markup, while textOf gives bare text.
    static std::string plain(const std::string& markup) { return platform::StyledText::fromMarkup(markup).text; }
};

TEST_F(Skills, OfARankAreOpenedRolledKeptAndTaken) {
    // One merit short of the 100 that opening the slot costs.
    serveAs(2, 99);
    openSkillPage();
    EXPECT_EQ(textOf("skillItem_1.locked.opensAt"), "Opens at the rank of\n★Staff Sergeant");
    EXPECT_FALSE(player.sees("skillItem_2"));
    EXPECT_FALSE(player.sees("marshalBtn"));
    tap({"skillItem_0.unopened.openBtn", "rightBtn"});
    EXPECT_TRUE(isToldInBox("not have enough merit"));
    // 99 + 351 makes 450, and opening leaves 350.
    give({.exploit = 351});
    tap({"skillItem_0.unopened.openBtn", "rightBtn"});
    expectMeans(350, 1'000);
    const int first = slot(1).skill();
    EXPECT_THAT(textOf("skillItem_0.filled.name"), EndsWith(" D")) << "all that a private can have";
    tap({"skillItem_0.filled.picture"});
    EXPECT_TRUE(reads(textOf("skillItem_0.filled.description")));

    tap({"skillItem_0.filled.refreshBtn", "rollPanel.refreshBtn"});
    tap({"rollPanel.refreshBtn", "rollPanel.resetBtn"}); // neither counts while the light runs
    player.waitFor("resultPanel", 8s);
    // Only one roll of 50 has been paid for, although the button was tapped twice.
    expectMeans(300, 1'000);
    const std::string rolled = plain(MilitaryRankSkillData::cardOf(slot(1).rolled())->nameWithColor);
    EXPECT_EQ(textOf("rolled.name"), rolled);
    // The ring must mark the entry that the server rolled, so its index in the pool is looked up.
    const auto place = std::ranges::find(slot(1).pool(), slot(1).rolled()) - slot(1).pool().begin();
    EXPECT_TRUE(player.sees("skillRollWindow.skillItem_" + std::to_string(place) + ".mark"));
    tap({"resultPanel.rolled"});
    EXPECT_THAT(harness::textsIn(*GLOBAL::_layerTop), Contains(HasSubstr(rolled)));
    tap({"keepBtn"});
    // Keeping discards the roll, but the roll still counts: the next one costs 100 instead of 50.
    EXPECT_EQ(Ranks::skillIn(1), first);
    EXPECT_EQ(textOf("refreshPrice"), "100 merit");

    const std::vector<std::string> before = ring();
    // The first reset costs 200 of the 300 merit. The 100 left do not pay for a second at 500, but
    // just for the next roll.
    tap({"rollPanel.resetBtn"});
    EXPECT_NE(ring(), before);
    EXPECT_EQ(textOf("resetPrice"), "500 merit");
    tap({"rollPanel.resetBtn"});
    EXPECT_TRUE(isToldInBox("not have enough merit"));

    roll();
    const int taken = slot(1).rolled();
    tap({"replaceBtn", "rollPanel.refreshBtn"});
    EXPECT_TRUE(isToldInBox("for another roll"));
    expectMeans(0, 1'000);
    EXPECT_EQ(slot(1).skill(), taken);
    EXPECT_EQ(Ranks::skillIn(1), taken);

    player.tap("exit_bt");
    player.tap("exit_bt");

    // A day later both counts start again, and with them the prices of 50 and 200.
    skip(24h);
    openSkillPage();
    tap({"skillItem_0.filled.refreshBtn"});
    EXPECT_EQ(textOf("refreshPrice"), "50 merit");
    EXPECT_EQ(textOf("resetPrice"), "200 merit");
}

TEST_F(Skills, OfAMarshalComeWithACombinationEffect) {
    serveAs(20, 1'500);
    openSkillPage();
    tap({"marshalBtn", "okBtn"});
    // The marshal skill is opened for 200 credits; the merit is not touched.
    expectMeans(1'500, 800);
    push(make<wire::RseOpenBag>("bag: 1 skill: 15")); // refreshes the page from a record without the marshal skill
    EXPECT_EQ(textOf("marshalBtn.tf"), "Details");

    tap({"marshalBtn"});
    const std::string firstEffect = textOf("combination.effect");
    // A new effect costs 500 merit here and 20 credits by the other button, which leaves 1,000 and
    // 780.
    tap({"byExploit.btn"});
    EXPECT_NE(textOf("combination.effect"), firstEffect);
    tap({"byCredits.btn"});
    expectMeans(1'000, 780);

    tap({"changeBtn"});
    roll();
    const std::string taken = textOf("rolled.name");
    tap({"replaceBtn"});
    EXPECT_EQ(textOf("rollPanel.count"), "Rolls today: 1");
    EXPECT_EQ(textOf("refreshPrice"), "2,000 merit");
    // The last roll took the remaining 1,000 merit, so this one cannot be paid for and nothing may
    // change.
    tap({"rollPanel.refreshBtn"});
    EXPECT_FALSE(isTold("not have enough merit")) << "a refused roll is passed over";
    EXPECT_TRUE(player.sees("rollPanel"));
    tap({"rollPanel.resetBtn"});
    // The reset of a marshal's pool is paid in credits, 10 for this one.
    expectMeans(0, 770);

    const std::vector<std::string> names = ring();
    // Changed only on the server. The client still believes in 770 credits and sends the request,
    // so the refusal has to come from there.
    record().set_credits(0);
    tap({"rollPanel.resetBtn"});
    EXPECT_FALSE(isTold("not have enough credits"));
    EXPECT_EQ(ring(), names) << "a refusal brings the pool as it is";
    tap({"exit_bt"});
    EXPECT_EQ(textOf("skill.name"), taken);
    // The client's own data and the record must agree once the window is closed, on the skill and
    // on the effect.
    EXPECT_EQ(Ranks::getMarshalData()->skillid(), slot(marshalSlot).skill());
    EXPECT_EQ(Ranks::getMarshalData()->coneffectid(), record().career().combination());
}

TEST_F(Skills, ThatWerePaidForAreNeverLostAndNoWaitLastsForEver) {
    server::addSlot(record(), 1, 15);
    serveAs(2, 1'000);
    openSkillPage();
    tap({"skillItem_0.filled.refreshBtn"});
    // An answer nobody asked for, with a skill that is not in the ring. No light can land on it,
    // so it is told in the box and still offered.
    push(make<wire::RseGetPrestigeSkill>("flag: 1 bag: 1 skill: 11"));
    player.wait(600ms);
    EXPECT_TRUE(isToldInBox("not among those shown"));
    EXPECT_EQ(textOf("rolled.name"), "Infantry: Firepower S");
    EXPECT_EQ(textOf("rolled.description"), "Infantry: +12% damage.");
    tap({"keepBtn", "rollPanel.refreshBtn"});
    // The clock leaps past the whole run of the light, which must then land at once instead of
    // running on.
    platform::Clock::jumpTo(platform::Clock::now() + 11s);
    player.waitFor("resultPanel", 1s);
    tap({"keepBtn"});

    // The server now leaves rolls unanswered, so the next tap starts a wait that only the client
    // can end.
    server.mischief.ignored = {wire::RceGetPrestigeSkill::descriptor()};
    tap({"rollPanel.refreshBtn"});
    // While the answer is awaited the button cannot be tapped, and the tap throws.
    EXPECT_THROW(player.tap("rollPanel.resetBtn"), std::exception);
    player.wait(20s);
    // After the vain wait the client loads the base again, which closes the panel. The buttons
    // work again once it is reopened.
    waitForBase();
    player.wait(2s);
    EXPECT_FALSE(player.sees("rollPanel")) << "it would offer what the server may have done";
    tap({"close_btn"});
    openSkillPage();
    tap({"skillItem_0.filled.refreshBtn"});
    EXPECT_NO_THROW(player.tap("rollPanel.resetBtn"));
}

TEST_F(Skills, OfYesterdaysPoolAreRolledAndTakenUntilTheRankWindowOpensAnew) {
    const std::int64_t midnight = openPoolAtTheEndOfTheDay();
    const std::vector<std::string> yesterdays = ring();
    ASSERT_TRUE(player.waitUntil([&] { return server::unixTime() >= midnight - 1; }, 1min));
    // Sent a second before midnight and held up for three, the roll is answered on the next day.
    server.mischief.delay = 3s;
    player.tap("rollPanel.refreshBtn");
    player.waitFor("resultPanel", 15s);
    const int rolled = slot(1).rolled();
    server.mischief.delay = 0s;
    tap({"replaceBtn"});
    EXPECT_EQ(slot(1).skill(), rolled);
    player.wait(2s);
    EXPECT_EQ(ring(), yesterdays);
    // The open window still counts by yesterday, where this is the second roll. The two cost 50
    // and 100, hence the 850 below.
    EXPECT_EQ(textOf("refreshPrice"), "100 merit");
    roll();
    expectMeans(850, 1'000);

    player.tap("exit_bt");
    player.tap("exit_bt");
    openSkillPage();
    tap({"skillItem_0.filled.refreshBtn"});
    // Only opening the rank window anew brings the new day's pool and its first price.
    EXPECT_NE(ring(), yesterdays);
    EXPECT_EQ(textOf("refreshPrice"), "50 merit");
}

TEST_F(Skills, ANewPoolAfterMidnightIsTheDaysFirst) {
    const std::int64_t midnight = openPoolAtTheEndOfTheDay();
    // Yesterday's reset. If the count were carried over midnight, the check at the end would find
    // 2.
    tap({"rollPanel.resetBtn"});
    ASSERT_TRUE(player.waitUntil([&] { return server::unixTime() > midnight; }, 2min));
    tap({"rollPanel.resetBtn"});
    EXPECT_EQ(slot(1).resets(), 1);
}

TEST(HighlightRolls, RunForTwoSecondsAndSlowDownOntoTheirTarget) {
    using Time = HighlightRoll::Time;
    // The time of landing is counted from the first advance, which gets zero.
    const struct {
        int places, target;
        Time lands;
    } cases[] = {
        {1, 0, 2050ms},  // the first step after two seconds
        {14, 0, 4450ms}, // at 1650 eight places are left, the last of which it would reach at 2050
    };
    for (const auto& [places, target, lands] : cases) {
        HighlightRoll roll(places, target);
        Time now{0};
        // Time goes on in single milliseconds, so the landing is noticed at most about one late,
        // well within the 3 allowed below.
        for (; !roll.hasLanded(); now += 1ms)
            roll.advance(now);
        EXPECT_EQ(roll.place(), target);
        EXPECT_NEAR(now.count(), lands.count(), 3) << places;
    }
}

} // namespace
