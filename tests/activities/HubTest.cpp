/*
 * Drives the event window of a seeded fair through a simulated player: it taps panel items by
 * name, reads their texts and compares them with what the client and the bag hold. The fixture's
 * clock stands at about noon on Thursday 6 June 2024, and the expected dates, countdowns and
 * calendar cells follow from that. Time moves by skip, and a test then reloads or opens a panel
 * again before it reads the new state. Steps within a test build on each other, so moving one
 * changes the figures expected after it.
 */
#include "activities/AtTheFair.h"
#include "base.pb.h"
#include "features/activities/TopUpRewards.h"
#include "platform/layout/Controls.h"

using namespace std::chrono_literals;

namespace {

using Hub = AtTheFair;

// Keeps the order of the system's own list, since the tests compare with ElementsAre, which fails
// on a changed order as well as on a changed member.
std::vector<int> listedTypes() {
    std::vector<int> types;
    for (const ActivityType type : InnerActivitySystem::activitysArray())
        types.push_back(static_cast<int>(type));
    return types;
}

} // namespace

TEST_F(Hub, OpensFromTheHudAtTheFirstActivityAndSwitchesByItsMenu) {
    tap({"InneractivityIcon"});
    EXPECT_THAT(std::tuple(textOf("xicongtianjiang_tf"), textOf("activityDate_tf")),
                FieldsAre("Calendar", "2024-6-1 to 2024-7-1"));
    tap({"activity2"});
    EXPECT_THAT(std::tuple(textOf("xicongtianjiang_tf"), textOf("activityDate_tf"), textOf("activityEndTime_tf")),
                FieldsAre("Three Cards", "2024-6-3 to 2024-6-10", "3d11h59m"));
    EXPECT_FALSE(player.get<platform::Sprite>("zhezhao").find("activity12")) << "the tower shop has no panel";

    // Opened as locked, the window ignores its menu: a tap where activity8 lies leaves Roll Call
    // showing.
    InnerActivitySystem::closeWindow();
    InnerActivitySystem::openInnerActivityWindow(ACTIVITY_TYPE_LOGIN, InnerActivitySystem::Locked::Yes);
    player.tapAt(player.centerOf("activity8"));
    EXPECT_EQ(textOf("xicongtianjiang_tf"), "Roll Call");

    // The pushed list holds one period that ended long ago, and the first pay status is set to 0,
    // so there is nothing to open and the assistant says so. The tower shop is absent from that
    // list and still counts as running: a type left out keeps its earlier period.
    InnerActivitySystem::closeWindow();
    InnerActivitySystem::setActivity(
        make<wire::RseLoad>("luckyActivity { type: 10 beginTime: 0 endTime: 1 }").luckyactivity());
    GlobalReference::setFirstPayStatus(0);
    InnerActivitySystem::openInnerActivityWindow();
    EXPECT_THAT(hearAssistant(), HasSubstr("No event is running"));
    EXPECT_TRUE(InnerActivitySystem::getActivityIsRunning(ACTIVITY_TYPE_TOWER_SHOP)) << "its last period stays";
}

TEST_F(Hub, FollowsAPeriodFromBeforeItsBeginningToAfterItsEnd) {
    record().mutable_activities()->clear_has_every_week();
    reload();
    EXPECT_THAT(listedTypes(), ElementsAre(5, 3, 8, 4, 9, 14, 10, 12));
    // From Thursday noon this leads to Sunday 23:50, ten minutes before the period that begins on
    // Monday. Types 1 and 13 join the list while they are still to come.
    skip(3 * 24h + 11h + 50min);
    reload();
    EXPECT_THAT(listedTypes(), ElementsAre(5, 3, 8, 4, 1, 13, 9, 14, 10, 12))
        << "on Sunday the next week's are announced";

    open(ACTIVITY_TYPE_LUCKY);
    EXPECT_THAT(std::tuple(textOf("huodongjieshu_tf"), canTap("playBtn")), FieldsAre("Not begun yet", false));
    // Crosses midnight with the panel open and no reload, so the panel itself must notice the
    // beginning; the seven days below do the same for the end.
    skip(10min);
    EXPECT_THAT(std::tuple(textOf("huodongjieshu_tf"), canTap("playBtn"), textOf("activityNeedMedal_tf")),
                FieldsAre("", true, "This roll costs 20 credits"));
    skip(7 * 24h);
    EXPECT_THAT(std::tuple(textOf("huodongjieshu_tf"), canTap("playBtn"), textOf("activityEndTime_tf")),
                FieldsAre("This event is over", false, ""));
}

// The looks are frames: 2 for a cell outside the month, 3 for a day of the month, 4 for a day of
// this week and 5 for today. Cell 6 is the first of June, so cell 35 is the thirtieth and cell 36
// already belongs to July.
TEST_F(Hub, CountsAMonthsSignInsAndPaysEachTierOnce) {
    open(ACTIVITY_TYPE_MONTH_SIGNED);
    // The first of June is a Saturday, so the sixth lies in cell 11; its week is that row, the cells 7 to 13.
    for (const auto& [cell, look] : std::map<int, int>{{5, 2}, {6, 3}, {7, 4}, {11, 5}, {13, 4}, {14, 3}, {36, 2}})
        EXPECT_EQ(player.get<platform::MovieClip>("day" + std::to_string(cell) + "_tf").currentFrame(), look) << cell;
    tap({"playBtn"});
    EXPECT_THAT(std::tuple(player.sees("day11_tf.signmark"), canTap("playBtn"), canTap("getrewardbtn")),
                FieldsAre(true, false, false));

    // Leaves the seventh unsigned. The total still reaches 2 and opens the first tier, so these
    // days need not follow one another.
    skip(48h);
    open(ACTIVITY_TYPE_MONTH_SIGNED);
    tap({"playBtn", "getrewardbtn"});
    EXPECT_EQ(hearAssistant(), "Supplies received: Draw Ticket ×2, Ration Crate ×2, Rifleman ×5");
    EXPECT_THAT(std::tuple(textOf("totalSighTimes_tf"), textOf("getreward_tf"), canTap("getrewardbtn")),
                FieldsAre("2", "Collected", false));
    expectInBag(DrawTicket, 2);
    tap({"signtab1"});
    EXPECT_THAT(std::tuple(textOf("signtab1.txt"), textOf("getreward_tf"), canTap("getrewardbtn")),
                FieldsAre("5 days", "Collect", false));

    // From 8 June this leads to 3 July, where both the count and the collected mark start afresh.
    skip(25 * 24h);
    reload();
    open(ACTIVITY_TYPE_MONTH_SIGNED);
    EXPECT_THAT(std::tuple(textOf("month_tf"), textOf("totalSighTimes_tf"), textOf("getreward_tf")),
                FieldsAre("July", "0", "Collect"));
}

TEST_F(Hub, KeepsTheRollCallsSeriesUntilADayIsMissed) {
    const auto report = [&](std::chrono::hours later) {
        skip(later);
        open(ACTIVITY_TYPE_LOGIN);
        tap({"playBtn"});
        return hearAssistant();
    };
    EXPECT_EQ(report(0h), "Supplies received: Ration Crate ×1");
    EXPECT_EQ(report(24h), "Supplies received: Draw Ticket ×1");
    EXPECT_THAT(std::tuple(textOf("playBtn_tf"), canTap("playBtn")), FieldsAre("Reported (2/7)", false));
    EXPECT_NEAR(player.get<platform::Bar>("progressbar").value(), 2.0 / 7, 0.001);
    // 48 hours skip a whole day, so the series falls back to its first day and pays that day's
    // crate again, which makes two crates in the bag.
    EXPECT_THAT(report(48h), HasSubstr("starts again"));
    expectInBag(RationCrate, 2);

    // A count of 3 with neither today nor yesterday signed is a broken series, so the bar must
    // show 0 and not 3/7.
    push(make<wire::RseLuckySignGetInfo>(
        "success: true lastSignToday: false yesterdaySigned: false continuousSignTimes: 3 maxSign: 0"));
    EXPECT_EQ(player.get<platform::Bar>("progressbar").value(), 0);
}
