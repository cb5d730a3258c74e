// The small controls, mostly as the sample windows use them.

#include "platform/layout/Controls.h"
#include "core/global/Wealth.h"
#include "harness/Matchers.h"
#include "ui/OnTheGlass.h"
#include "ui/controls/Countdown.h"
#include "ui/controls/ItemIcon.h"
#include "ui/controls/Price.h"
#include "ui/controls/Tabs.h"

using namespace platform;

namespace {

class Controls : public OnTheGlass {
protected:
    bool isRed() const { return field.format().color == Color(0xff5040); }

    // A bare field on the stage, which the tests hand from one price or countdown to the next.
    TextField& field = player.stage().add<TextField>();
};

TEST_F(Controls, APriceIsRedWhileTheStockIsShort) {
    // One credit short of 1,250 is red. The increment below makes the two equal, and that is
    // enough.
    BASE::_credits = 1'249;
    Price::show(field, 1'250, Price::credits);
    EXPECT_EQ(field.text(), "1,250");
    EXPECT_TRUE(isRed());

    ++BASE::_credits;
    player.waitFrames(2);
    EXPECT_FALSE(isRed());

    // The new price has a stock of its own, 5 of 5. If the field still watched the credits, their
    // fall to 0 would turn it red.
    Price::show(field, 5, [] { return 5; });
    BASE::_credits = 0;
    player.waitFrames(2);
    EXPECT_FALSE(isRed()) << "the earlier price is forgotten";
}

TEST_F(Controls, ACountdownGoesByTheClockAndEndsOnce) {
    // This countdown is replaced before it ends, so "replaced" must never be told.
    Countdown::run(field, 1, Countdown::colons, Owner::none(), tell("replaced"));
    Countdown::run(field, 3'601, Countdown::colons, Owner::none(), tell("over"));
    EXPECT_EQ(field.text(), "01:00:01");
    // Of 3,601 seconds two whole ones have gone after 2.1 seconds, which leaves 00:59:59.
    player.wait(2'100ms);
    EXPECT_EQ(field.text(), "00:59:59");
    EXPECT_THAT(story, IsEmpty());

    // The jump goes far past the end. The display stops at zero, and the seconds that follow do
    // not call the end again.
    Clock::jumpTo(Clock::now() + 2h);
    player.wait(3s);
    EXPECT_EQ(field.text(), "00:00:00");
    EXPECT_THAT(story, ElementsAre("over"));
}

TEST_F(Controls, ACountdownMayBeStartedAgainByItsEndButCallsNobodyWhoIsGone) {
    Tracked window;
    // The first countdown ends at once, and its end starts another on the same field. The window
    // is gone before those two seconds are over, so the second end is not called.
    Countdown::run(field, 0, Countdown::brief, &window,
                   [&] { Countdown::run(field, 2, Countdown::brief, &window, tell("too late")); });
    EXPECT_EQ(field.text(), "0s");
    player.wait(100ms);
    EXPECT_EQ(field.text(), "02s");
    window.endLifetime();
    player.wait(3s);
    EXPECT_THAT(story, IsEmpty());
}

TEST_F(Controls, AnItemIconKeepsNothingOfTheItemBefore) {
    MovieClip& icon = player.stage().addChild(Layouts::make("itemIcon"));
    ItemIcon{}.showIn(icon);
    // The picture of an empty icon is the yardstick for the last check, where count, glyph and
    // picture of the earlier items must have left no trace.
    const ImagePtr empty = icon.snapshot().image;

    ItemIcon{.glyph = "metal", .count = 250'000}.showIn(icon);
    EXPECT_EQ(textOf("itemIcon.count"), "x250k");
    ItemIcon{.picture = "units/portrait/960x640/Cobra.jpg", .quality = 3}.showIn(icon);
    player.wait(150ms);
    EXPECT_FALSE(player.sees("itemIcon.glyph"));
    EXPECT_NE(icon.get<Holder>("picture").snapshot().image->color(30, 30).alpha, 0);

    ItemIcon{.quality = 6}.showIn(icon);
    EXPECT_EQ(harness::difference(*icon.snapshot().image, *empty), 0);
}

TEST_F(Controls, TabsTellOnlyOfChangesThatThePlayerMayMake) {
    MovieClip& layout = player.stage().addChild(Layouts::make("constructionWindow"));
    std::vector<int> told;
    Tabs tabs(layout, {"tab1", "tab2", "tab3"}, [&](int tab) { told.push_back(tab); });
    // There are three tabs, so 7 chooses none of them and tells nothing. The tap on the disabled
    // third is silent too and leaves the second chosen.
    tabs.choose(7);
    tabs.setEnabled(3, false);
    for (const char* tab : {"tab1", "tab2", "tab3"})
        player.tapAt(player.centerOf(tab));

    EXPECT_THAT(told, ElementsAre(1, 2));
    EXPECT_FALSE(player.get<Tab>("tab1").isChosen());
    EXPECT_TRUE(player.get<Tab>("tab2").isChosen());
}

} // namespace
