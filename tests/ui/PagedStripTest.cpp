/*
 * Drives a strip of cards with drags, wheel steps and button taps, and checks that it comes to
 * rest on whole pages or on single cards. The fixture ties the strip to a page label and two
 * buttons, so a test can hold the scroll position, the label and the taps that reached the cards
 * against each other. Positions run negative towards later cards.
 */
#include "ui/controls/PagedStrip.h"

#include "harness/Matchers.h"
#include "platform/display/Button.h"
#include "platform/text/TextField.h"
#include "ui/WithLists.h"
#include "ui/controls/ScrollSet.h"

using namespace platform;

namespace {

/// Twenty tiles at a pitch of 100, three by two in view.
class PagedStripTest : public WithLists {
protected:
    PagedStrip& makeStrip(PagedStrip::Snap snap = PagedStrip::Snap::Page) {
        PagedStrip& strip = PagedStrip::Init(board->get("list"), {.snap = snap});
        strip.showPageIn(board->get<TextField>("page"));
        strip.turnWith(board->get<Button>("back"), board->get<Button>("forward"));
        strip.setCards(cards("tile", 20));
        return strip;
    }
    std::string pageText() { return player.textOf("page"); }
};

struct Swipe {
    int from;
    double by;
    int to;
};

// Twenty tiles fill four pages of six, and page p rests at -300 * (p - 1). A swipe of 30 turns,
// one of 18 falls back, one of 700 still turns a single page, and outward swipes at pages 1 and 4
// change nothing.
TEST_F(PagedStripTest, ASwipeTurnsOnePageAndTapsNothing) {
    PagedStrip& strip = makeStrip();
    for (const Swipe swipe :
         {Swipe{2, -30, 3}, {2, 30, 1}, {2, -18, 2}, {1, -700, 2}, {1, 200, 1}, {4, -200, 4}, {4, 200, 3}}) {
        SCOPED_TRACE(testing::Message() << "from " << swipe.from << " by " << swipe.by);
        strip.showPage(swipe.from);
        drag({150, 50}, {swipe.by, 0});
        EXPECT_EQ(strip.scrollPosition(), -300 * (swipe.to - 1));
        EXPECT_EQ(pageText(), std::to_string(swipe.to) + "/4");
    }
    EXPECT_THAT(taps, IsEmpty());
    EXPECT_THAT(releases, IsEmpty());
}

TEST_F(PagedStripTest, ATapMovesNothingAndMeetsTheCardsRowByRow) {
    PagedStrip& strip = makeStrip();
    // Card 7 lies on page 2, which starts with card 6. The press falls on its second row and
    // second column: 6 + 3 + 1 = 10.
    strip.showCard(7);
    pull({150, 150}, {-9, 0});
    EXPECT_EQ(strip.scrollPosition(), -300);
    letGo();
    EXPECT_THAT(taps, ElementsAre(10));
}

// Pages count columns here. From column 4, at -300, a drag by 140 reaches -160 and runs on to
// -100, column 2. Ten columns with three in view make 8 the last stop, so -400 from 7 ends there.
TEST_F(PagedStripTest, SnapsToTheNextCardInTheDirectionOfTheDrag) {
    PagedStrip& strip = makeStrip(PagedStrip::Snap::Card);
    for (const Swipe swipe : {Swipe{1, -30, 2}, {1, -240, 4}, {4, 140, 2}, {4, -18, 4}, {7, -400, 8}}) {
        strip.showPage(swipe.from);
        drag({150, 50}, {swipe.by, 0});
        EXPECT_EQ(strip.scrollPosition(), -100 * (swipe.to - 1)) << "from " << swipe.from << " by " << swipe.by;
    }
}

TEST_F(PagedStripTest, QuickSwipesAddUpWhileItSlides) {
    PagedStrip& strip = makeStrip();
    std::vector<int> pages;
    strip.addEventListener(PagedStrip::pageChanged, [&] { pages.push_back(strip.page()); });
    for (int swipe = 0; swipe < 4; ++swipe)
        player.drag(at({250, 50}), at({150, 50}), 100ms);
    player.wait(1s);
    EXPECT_THAT(pages, ElementsAre(2, 3, 4));
    EXPECT_EQ(strip.scrollPosition(), -900);
}

TEST_F(PagedStripTest, TurnsWithTheWheelAndItsButtons) {
    makeStrip();
    EXPECT_FALSE(player.get<Button>("back").enabled());
    // One step of -0.6 is too little to turn the page; the second brings the sum to -1.2.
    turnWheel(-0.6);
    EXPECT_EQ(pageText(), "1/4");
    turnWheel(-0.6);
    player.tap("forward");
    player.tap("forward");
    EXPECT_EQ(pageText(), "4/4");
    EXPECT_FALSE(player.get<Button>("forward").enabled());
    player.tap("back");
    turnWheel(1);
    EXPECT_EQ(pageText(), "2/4");
}

TEST_F(PagedStripTest, KeepsItsPageAsFarAsNewCardsReach) {
    PagedStrip& strip = makeStrip();
    strip.showPage(3);
    // Thirty cards make five pages and leave page 3 alone, seven make two and pull it back to 2.
    // An empty strip still counts as one page.
    for (const auto& [count, text] : {std::pair{30, "3/5"}, {7, "2/2"}, {0, "1/1"}}) {
        strip.setCards(cards("tile", count));
        EXPECT_EQ(pageText(), text);
        EXPECT_EQ(strip.scrollPosition(), -300 * (strip.page() - 1));
    }
}

TEST_F(PagedStripTest, StandsStillForTheTutorialButTakesTaps) {
    PagedStrip& strip = makeStrip();
    strip.setScrollable(false);
    drag({250, 50}, {-200, 0});
    turnWheel(-1);
    player.wait(1s);
    player.tap("card1.buy");
    EXPECT_EQ(strip.scrollPosition(), 0);
    EXPECT_THAT(taps, ElementsAre(1));
}

TEST_F(PagedStripTest, SharesTheFingerWithAListInsideIt) {
    PagedStrip& strip = makeStrip();
    strip.setCards({.symbol = "shelf", .count = 3, .connect = [this](MovieClip& shelf, int) {
                        ScrollSet::Init(shelf.get("inner")).setCards(cards("row", 20));
                    }});
    const ScrollSet& list = player.get<ScrollSet>("card0.inner");

    // The longer part of the movement decides who gets the finger: here the list, below the strip.
    drag({150, 180}, {-50, -150});
    EXPECT_EQ(list.scrollPosition(), -150);
    EXPECT_EQ(strip.page(), 1);

    drag({250, 100}, {-150, -50});
    EXPECT_NEAR(list.scrollPosition(), -150, DragGesture::slack);
    EXPECT_EQ(strip.page(), 2);
    EXPECT_THAT(taps, IsEmpty());
}

} // namespace
