/*
 * Plays a finger and a wheel on scrolling lists and checks where they come to rest, which cards
 * get a tap, and what is left behind afterwards. Most tests use one upright list that the fixture
 * fills; the last ones try a text and a column with the same gestures. Position 0 is the start and
 * later rows lie at negative positions. A test that lets go waits before it reads the position,
 * since a throw or a spring takes time.
 */
#include "ui/controls/ScrollSet.h"
#include "harness/Matchers.h"
#include "platform/device/Device.h"
#include "platform/display/Button.h"
#include "ui/WithLists.h"
#include "ui/controls/ItemContainerScroll.h"
#include "ui/controls/TextFieldScroll.h"

using namespace platform;

namespace {

/// Twenty rows of 40 with gaps of 10: 990 long behind an opening of 200.
class ScrollSetTest : public WithLists {
protected:
    ScrollSetTest() { list.setCards(cards("row", 20)); }

    // Fills the list item by item instead of through setCards, so that a test can try both ways on
    // the same list.
    void fillByHand(int count) {
        list.clearItems();
        list.beginAlterItem();
        for (int index = 0; index < count; ++index)
            list.addItem(Layouts::make("row"));
        list.endAlterItem();
    }
    // Gives how far the list runs on after the finger has left it, negative towards later rows. It
    // starts half way, at -400, so that a throw has room in both directions.
    double thrownBy(double distance, Duration time) {
        list.ScrollTo(0.5);
        player.drag(at({100, 100}), at({100, 100 + distance}), time);
        const double released = list.scrollPosition();
        player.waitFrames(23);
        const double thrown = list.scrollPosition() - released;
        player.wait(1s);
        EXPECT_EQ(list.scrollPosition(), released + thrown) << "a throw is over in 22 frames";
        return thrown;
    }

    ScrollSet& list = ScrollSet::Init(board->get("list"));
};

TEST_F(ScrollSetTest, StaysUnderASlowFingerAlsoBeyondItsEdge) {
    // The finger ends at 45 - 80 = -35, above the opening, and the list still follows it all the
    // way.
    pull({250, 45}, {0, -80});
    EXPECT_EQ(list.scrollPosition(), -80);
    letGo();
    player.wait(1s);
    EXPECT_EQ(list.scrollPosition(), -80);
}

TEST_F(ScrollSetTest, TakesTapsButNoDragEndsInOne) {
    const int listeners = player.stage().listenerCount();
    const Button& buy = player.get<Button>("list.card2.buy");
    // Each movement is past the slack, the second one across the list's own direction. The finger
    // then returns to where it pressed, so the release lies over the same button and would count
    // as a click if the drag had not cancelled it.
    for (const Point by : {Point{0, -11}, {30, 0}, {0, 60}}) {
        list.ScrollTo(0);
        pull({100, 120}, by);
        EXPECT_NE(buy.look(), Button::Look::Down);
        player.input().move(at({100, 120}));
        letGo();
        player.wait(1s);
    }
    EXPECT_THAT(taps, IsEmpty());
    EXPECT_THAT(releases, IsEmpty());

    list.ScrollTo(0);
    // Nine is within the slack. The press at 120 falls in row 2, which covers 100 to 140.
    drag({100, 120}, {0, -9});
    EXPECT_THAT(taps, ElementsAre(2));
    EXPECT_THAT(releases, ElementsAre(2));
    EXPECT_EQ(player.stage().listenerCount(), listeners);
}

TEST_F(ScrollSetTest, FliesOnAsFarAsItWasThrown) {
    const double gentle = thrownBy(-90, 200ms);
    const double hard = thrownBy(-90, 50ms);
    EXPECT_THAT(gentle, AllOf(Lt(-15), Gt(hard)));
    EXPECT_NEAR(hard, -110, 10);
    EXPECT_EQ(thrownBy(-99, 20ms), hard) << "the speed has a limit";
    EXPECT_EQ(thrownBy(90, 50ms), -hard);
    // This is 950 a second, faster than the gentle throw's 450, and yet it does not fly: a throw
    // needs some length as well as speed.
    EXPECT_EQ(thrownBy(-19, 20ms), 0);
}

TEST_F(ScrollSetTest, IsNotThrownByAFingerThatStoppedOrTurnedBack) {
    for (const bool turnsBack : {false, true}) {
        list.ScrollTo(0);
        player.input().press(at({100, 190}));
        player.waitFrames(3);
        // A jump of 150 would throw the list if the finger left at once. After a rest of 300 ms it
        // stays at -150, and after a turn back by 10 at -140.
        player.input().move(at({100, 40}));
        player.wait(turnsBack ? 16ms : 300ms);
        if (turnsBack)
            player.input().move(at({100, 50}));
        letGo();
        player.wait(1s);
        EXPECT_EQ(list.scrollPosition(), turnsBack ? -140 : -150);
    }
}

TEST_F(ScrollSetTest, ATapOnAFlyingListOnlyStopsIt) {
    player.drag(at({100, 190}), at({100, 90}), 50ms);
    player.waitFrames(2);
    const double caught = list.scrollPosition();
    player.tapAt(at({100, 100}));
    player.wait(1s);
    EXPECT_EQ(list.scrollPosition(), caught);
    EXPECT_THAT(taps, IsEmpty());
}

// The list follows the finger past its start and springs back within 350 ms. At the far end it
// rests 20 beyond its last row, at 200 - 990 - 20 = -810, and a tap on that row does not move it.
TEST_F(ScrollSetTest, SpringsBackAtBothEnds) {
    pull({100, 20}, {0, 150});
    EXPECT_EQ(list.scrollPosition(), 150);
    letGo();
    player.wait(350ms);
    EXPECT_EQ(list.scrollPosition(), 0);

    list.ScrollTo(0.9);
    player.drag(at({100, 190}), at({100, 140}), 20ms);
    player.wait(1s);
    EXPECT_EQ(list.scrollPosition(), 200 - 990 - 20);
    player.tap("card19.buy");
    player.wait(1s);
    EXPECT_EQ(list.scrollPosition(), 200 - 990 - 20);
}

TEST_F(ScrollSetTest, AShortListAlwaysReturnsToItsStartAndHasNoThumb) {
    list.ScrollTo(1);
    // Three rows are 3 * 40 + 2 * 10 = 140 long, less than the opening of 200, so there is nowhere
    // to scroll to.
    fillByHand(3);
    player.wait(1s);
    EXPECT_EQ(list.scrollPosition(), 0);

    drag({100, 190}, {0, -50});
    turnWheel(-1);
    list.ScrollTo(0.5);
    player.wait(1s);
    EXPECT_EQ(list.scrollPosition(), 0);
    EXPECT_FALSE(player.sees("mcScroller"));
}

TEST_F(ScrollSetTest, TheThumbShowsWhereTheListIsWhileItIsHeld) {
    const DisplayObject& thumb = player.get("mcScroller");
    EXPECT_EQ(thumb.parent()->alpha(), 0);
    list.ScrollTo(1);
    pull({100, 190}, {0, -50});
    EXPECT_EQ(thumb.parent()->alpha(), 1);
    // The thumb is to its track as the opening is to the list: 200 * 200 / 990 is about 40. Though
    // the list is pulled beyond its end, the thumb stops at the lower edge.
    EXPECT_NEAR(thumb.height(), 200 * 200 / 990, 1);
    EXPECT_NEAR(thumb.boundsIn(list).bottom(), 200, 1);
    letGo();
    player.wait(1s);
    EXPECT_EQ(thumb.parent()->alpha(), 0);
}

TEST_F(ScrollSetTest, KeepsItsPlaceWhenItIsFilledAgain) {
    list.ScrollTo(0.5);
    EXPECT_EQ(list.scrollPosition(), -400);
    list.setCards(cards("row", 21));
    fillByHand(20);
    player.wait(1s);
    EXPECT_EQ(list.scrollPosition(), -400);
}

TEST_F(ScrollSetTest, ClosesTheGapOfARemovedItem) {
    fillByHand(4);
    const DisplayObject* third = list.getItemByIndex(2);
    // The board is no item of the list, so this must change nothing.
    list.removeItem(*board);
    list.removeItem(*list.getItemByIndex(1));
    list.addItem(Layouts::make("tile"));

    EXPECT_EQ(list.getItemByIndex(1), third);
    EXPECT_EQ(third->y(), 50);
    // Three rows end at 140, so the tile follows at 150 after the gap. It is 90 wide and centred
    // in 300: (300 - 90) / 2 = 105.
    EXPECT_EQ(list.getItemByIndex(3)->position(), (Point{105, 150}));
    EXPECT_EQ(list.getItemByIndex(4), nullptr);
}

TEST_F(ScrollSetTest, RollsWithTheWheelUpToItsEnds) {
    // Each step rolls 64, so two make -128. The larger turns would overshoot and stop at the ends.
    for (const auto& [steps, position] : {std::pair{-1, -128}, {5, 0}, {-50, -800}}) {
        turnWheel(steps);
        turnWheel(steps);
        player.wait(1s);
        EXPECT_EQ(list.scrollPosition(), position);
    }
}

TEST_F(ScrollSetTest, MakesAndShowsOnlyTheCardsInView) {
    int fills = 0;
    list.setCards({.symbol = "tile", .count = 600, .fill = [&](MovieClip&, int) { ++fills; }});
    EXPECT_EQ(fills, 9);

    list.scrollToItem(400);
    // The card is brought just into view: 110 + 90 = 200, the lower edge of the opening.
    EXPECT_EQ(player.get("card400").boundsIn(list), (Rect{105, 110, 90, 90}));
    EXPECT_FALSE(player.sees("card0"));
    // The count so far covers the first view and the jump together. A refresh must fill as many
    // cards again, not all 600.
    const int made = std::exchange(fills, 0);
    EXPECT_LE(made, 21);
    list.refresh();
    EXPECT_EQ(fills, made);
}

TEST_F(ScrollSetTest, RunsSidewaysToo) {
    ScrollSet& strip = ScrollSet::Init(list, Axis::Horizontal);
    strip.setCards(cards("tile", 20));
    drag({280, 50}, {-200, 30});
    EXPECT_EQ(strip.listView().position(), (Point{-200, 0}));
    // At -200 the tap meets the third column, second row. Cards run down the columns here, two in
    // each: 2 * 2 + 1 = 5.
    player.tapAt(at({40, 150}));
    EXPECT_THAT(taps, ElementsAre(5));
}

// The drag is broken off twice without a release: when the device goes inactive the list springs
// back by itself, and when the board is removed the stage loses the drag's listeners. The late
// release must then do no harm.
TEST_F(ScrollSetTest, ADragEndsWhenThePlayerOrTheListGoesAway) {
    const int listeners = player.stage().listenerCount();
    pull({100, 20}, {0, 50});
    Device::setActive(false);
    player.wait(1s);
    EXPECT_EQ(list.scrollPosition(), 0);
    letGo();

    pull({100, 20}, {0, 50});
    board->removeFromParent();
    EXPECT_EQ(player.stage().listenerCount(), listeners);
    letGo();
    player.wait(1s);
}

using Settling = WithLists;

TEST_F(Settling, ATextComesToRestWithinItsBounds) {
    using Rest = TextFieldScroll::Rest;
    for (const Rest rest : {Rest::Top, Rest::Bottom}) {
        TextField& field = board->add<TextField>(Size{300, 200});
        field.setPosition({50, 100});
        TextFieldScroll& scroll = TextFieldScroll::Init(field, rest);

        field.setText("One line");
        scroll.rejust();
        drag({100, 100}, {0, -50});
        // A text shorter than the opening returns to its resting edge: 0 at the top, or the height
        // left over at the bottom.
        EXPECT_EQ(scroll.scrollPosition(), rest == Rest::Top ? 0 : 200 - field.height());

        field.setText(std::string(30, '\n') + "The end");
        scroll.rejust();
        drag({100, 100}, {0, -50});
        EXPECT_EQ(scroll.scrollPosition(), -50);
        drag({100, 100}, {0, -900});
        EXPECT_NEAR(scroll.scrollPosition(), 200 - field.textHeight(), 1);
    }
}

TEST_F(Settling, AColumnReturnsToItsTopAndTakesNoPressOnTheWay) {
    ItemContainerScroll& column = ItemContainerScroll::Init(board->get("list"));
    column.setCards(cards("row", 3));

    pull({40, 150}, {0, -60});
    // New cards under a held finger must not shift the column: row 2 lies at 100, so it shows at
    // 100 - 60 = 40.
    column.setCards(cards("row", 20));
    EXPECT_EQ(column.scrollPosition(), -60);
    EXPECT_EQ(player.get("card2").boundsIn(column).y, 40);
    letGo();
    player.wait(100ms);
    // The column is still on its way back, so this pull is ignored and it arrives at 0 all the
    // same.
    pull({40, 150}, {0, -60});
    EXPECT_EQ(column.scrollPosition(), 0);
}

} // namespace
