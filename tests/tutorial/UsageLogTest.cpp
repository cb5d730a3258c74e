/*
 * Plays a newcomer through the whole tutorial and then checks two journals kept by AtTheDesk: the
 * funnel of steps and the reports of taps. The funnel's steps are copied first, so that the copy
 * can prove at the end that later taps added nothing.
 */
#include "account/AtTheDesk.h"
#include "tutorial/Beginner.h"
#include "ui/PopupQueue.h"

namespace {

TEST(UsageLog, FollowsANewcomerToTheEndOfTheTutorialAndThenCountsTaps) {
    Beginner game;
    game.enterBase();
    game.playToTheEnd();

    const std::vector<std::string> steps = AtTheDesk::journal("funnel", "act1");
    ASSERT_THAT(steps, SizeIs(Gt(40)));
    EXPECT_THAT(steps, IsSupersetOf({"loadConfig", "userLogin", "loadResource", "deviceinfo", "connectSocket",
                                     "enterScene", "BeginnerGuide_1", "BeginnerGuide_57", "NewPlayerGuide23"}));
    EXPECT_EQ(steps.back(), "BeginnerGuide_120");
    // The columns act1 and act2 run in parallel, so the place of "deviceinfo" among the steps
    // picks its details.
    const std::string device =
        AtTheDesk::journal("funnel", "act2").at(std::ranges::find(steps, "deviceinfo") - steps.begin());
    EXPECT_EQ(std::ranges::count(device, '='), 35);
    EXPECT_THAT(device, HasSubstr("screenResolutionX=960,"));

    game.player.wait(61s);
    const std::size_t reports = AtTheDesk::journal("taps", "op").size();
    WindowManager::getInstance().clear();
    while (!POPUPS::Done())
        POPUPS::Next();
    for (int zoom = 0; zoom < 3; ++zoom)
        game.player.tap("fangdaBtn");
    // Two minutes pass: the first reports the three taps as "7=3,", the second adds nothing.
    game.player.wait(121s);
    ASSERT_THAT(AtTheDesk::journal("taps", "op"), SizeIs(reports + 1)) << "a minute without a tap sends nothing";
    EXPECT_EQ(AtTheDesk::journal("taps", "op").back(), "7=3,");
    EXPECT_EQ(AtTheDesk::journal("funnel", "act1"), steps);
}

} // namespace
