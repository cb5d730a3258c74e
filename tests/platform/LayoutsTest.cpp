/*
 * Builds small symbols from layout markup, shows them on a player's stage and checks place, look,
 * clicks and error messages. Except for the test of installed symbols, tests go through show(),
 * which registers the markup under a fresh name and makes a clip from it. Children are then found
 * by name, with dots leading into nested clips. Where a look matters rather than a number,
 * pictures of the stage are compared.
 */
#include "platform/layout/Layouts.h"

#include "harness/Matchers.h"
#include "harness/Player.h"
#include "platform/foundation/Log.h"
#include "platform/layout/Controls.h"

namespace platform {
namespace {

struct LayoutsTest : testing::Test {
    /// Shows a symbol of 400 × 300 whose tags begin in line 2.
    MovieClip& show(const std::string& tags) {
        // The number rises before anything can throw, so a layout that fails does not leave its
        // name to the next one.
        const std::string name = "trial" + std::to_string(++count);
        Layouts::add("trial.xml",
                     "<layouts><symbol name='" + name + "' size='400 300'>\n" + tags + "</symbol></layouts>");
        return player.stage().addChild(Layouts::make(name));
    }

    harness::Player player;
    int count = 0;
};

TEST_F(LayoutsTest, UndistortedPartsKeepTheirShapeAndTheirMiddle) {
    MovieClip& clip = show("<undistorted at='0 0 100 100'><card name='within'/></undistorted>"
                           "<undistorted at='0 0 100 100' fit='cover'><card name='covering'/></undistorted>");

    clip.setScaleX(2);
    player.waitFrames();

    // The scaled area is 200 × 100. The inner card keeps a side of 100 and starts at (200 - 100) /
    // 2 = 50; the covering one grows to 200 and starts at (100 - 200) / 2 = -50.
    EXPECT_EQ(clip.get("within").boundsIn(player.stage()), Rect(50, 0, 100, 100));
    EXPECT_EQ(clip.get("covering").boundsIn(player.stage()), Rect(0, -50, 200, 200));
}

TEST_F(LayoutsTest, EveryInstalledSymbolCanBeMadeAndDrawn) {
    // Turns a mere warning while making or drawing a symbol into a failure.
    watchWarnings([](const std::string& warning) { ADD_FAILURE() << warning; });
    Layouts::showSamples();
    // Without this check the loop would pass even if the samples had not been registered.
    ASSERT_TRUE(Layouts::has("sampler"));
    for (const std::string& symbol : Layouts::symbols())
        EXPECT_NO_THROW(Layouts::make(symbol)->snapshot(0.25)) << symbol;
}

TEST_F(LayoutsTest, AnUnseenRectangleMasksHoweverItIsTurned) {
    for (const std::string tag : {"area", "mask"})
        for (const double rotation : {0, 10}) {
            player.stage().removeChildren();
            MovieClip& clip = show("<flat name='list' tone='white'/><" + tag + " name='hole' at='50 50 100 100'/>");
            clip.get("list").setMask(clip.get("hole").shared_from_this());
            clip.setRotation(rotation);
            // Turned by 10 degrees about the stage's corner, the hole still covers (90, 110). The
            // point (250, 200) is on the list but outside the hole, so black there is the work of
            // the mask.
            EXPECT_EQ(player.colorAt(90, 110), 0xffffffu) << tag << rotation;
            EXPECT_EQ(player.colorAt(250, 200), 0x000000u) << tag << rotation;
        }
}

TEST_F(LayoutsTest, PlacesATagInsideTheOneAroundIt) {
    // In 400 × 300 a negative size is a margin to the far edge (400 - 10 - 30 = 360), and * takes
    // the rest. With c the margin counts on both sides (400 - 2 × 10 = 380). r and b measure from
    // right and bottom: 400 - 10 - 120 = 270. The fourth icon in two columns is one step right and
    // one down: 1 + 30 and 2 + 40.
    const std::pair<const char*, Rect> cases[] = {
        {"<card name='it'/>", {0, 0, 400, 300}},
        {"<card name='it' at='10 20 -30 *'/>", {10, 20, 360, 280}},
        {"<card name='it' at='c c+5 -10 100'/>", {10, 105, 380, 100}},
        {"<button name='it' at='r10 b20'/>", {270, 244, 120, 36}},
        {"<inset at='50 50 100 100'><holder name='it' at='r0 -5 20 20'/></inset>", {130, 45, 20, 20}},
        {"<icon name='{each}' is='oil' each='a b c it' columns='2' step='30 40' at='1 2'/>", {31, 42, 20, 20}},
        {"<use symbol='closeButton' button='it' at='r0 0 50'/>", {350, 0, 50, 34}},
        {"<clip name='it' origin='center' at='10 10 40 40'><flat/></clip>", {10, 10, 40, 40}},
    };
    for (const auto& [tags, place] : cases) {
        MovieClip& symbol = show(tags);
        EXPECT_EQ(symbol.get("it").boundsIn(symbol), place) << tags;
    }
}

TEST_F(LayoutsTest, SaysWhereASlipIs) {
    const std::pair<const char*, const char*> cases[] = {
        {"<plaet/>", "no such tag"},
        {"<text colour='red'/>", "\"colour\" means nothing"},
        {"<text color='mauve'/>", "no colour"},
        {"<card at='1 two'/>", "no number"},
        {"<card tone='loud'/>", "no tone"},
        {"<icon is='unicorn'/>", "no glyph"},
        {"<text name='a{i}'/>", "unknown variable"},
        {"<use symbol='nothing'/>", "no symbol"},
        {"<picture src='../CMakeLists.txt'/>", "no picture"},
    };
    for (const auto& [tags, problem] : cases)
        EXPECT_THAT([&] { show(tags); }, ThrowsMessage<LayoutError>(AllOf(StartsWith("trial.xml:2:"),
                                                                          HasSubstr("in trial"), HasSubstr(problem))));
    // The argument is built before show() counts up, so this symbol uses itself and must be
    // refused instead of being made without end.
    EXPECT_THROW(show("<use symbol='trial" + std::to_string(count + 1) + "'/>"), LayoutError);
    EXPECT_THROW(show("<card>"), LayoutError);
}

TEST_F(LayoutsTest, AButtonIsTappedThroughItsCaptionAndLooksDifferentInEachState) {
    Layouts::setCaptions([](const std::string& key) { return key == "btn_ok" ? "Jawohl" : ""; });
    MovieClip& symbol = show("<button name='ok' caption='okTxt' key='btn_ok' at='10 10'/>");
    EXPECT_EQ(symbol.get<TextField>("okTxt").text(), "Jawohl");
    int clicks = 0;
    symbol.get("ok").addEventListener(MouseEvent::click, [&] { ++clicks; });

    const ImagePtr up = player.picture();
    // Aims at the caption, which must let the press through to the button around it.
    player.input().press(player.centerOf("okTxt"));
    EXPECT_NE(*player.picture(), *up);
    player.input().release(player.centerOf("okTxt"));
    EXPECT_EQ(clicks, 1);
    // The pointer still rests on the button after the release; it has to leave before the first
    // look returns.
    player.input().leave();
    EXPECT_EQ(*player.picture(), *up);
    symbol.get<Button>("ok").setEnabled(false);
    EXPECT_NE(*player.picture(), *up);
}

TEST_F(LayoutsTest, FramesChangeWhatClipsTabsAndBarsShow) {
    MovieClip& symbol = show("<clip name='state'><frame/><frame label='busy'><text name='time'/></frame></clip>"
                             "<tab name='tab' label='txt' chosen='3'/>"
                             "<bar name='bar' fill='fill' frames='5' at='0 0 104'/>");
    // The text belongs to the second frame and cannot be found while the first is shown.
    EXPECT_FALSE(symbol.find("state.time"));
    symbol.get<MovieClip>("state").gotoAndStop("busy");
    EXPECT_TRUE(symbol.find("state.time"));

    symbol.get<MovieClip>("tab").gotoAndStop(3);
    EXPECT_EQ(symbol.get<TextField>("tab.txt").format().color, Color(0xf6cf6a));
    symbol.get<MovieClip>("bar").gotoAndStop(4);
    // Frame 4 of 5 is three of four steps from empty to full: 75 of 100, the bar's width of 104
    // less 4.
    EXPECT_EQ(symbol.get("bar.fill").width(), 75);
}

TEST_F(LayoutsTest, ASurfaceWithoutChildrenTakesTapsOnceSomebodyListens) {
    MovieClip& symbol = show("<button name='below'/><stripe name='row' at='0 0 120 36'/>");
    std::string heard;
    symbol.get("below").addEventListener(MouseEvent::click, &symbol, [&] { heard += "below "; });
    // The row covers the button. Even with no listener of its own it keeps this tap from falling
    // through.
    player.tapAt({60, 18});
    symbol.get("row").addEventListener(MouseEvent::click, &symbol, [&] { heard += "row"; });
    player.tapAt({60, 18});
    EXPECT_EQ(heard, "row");
}

TEST_F(LayoutsTest, ATitleAndAnInputTakeTheirGroundAlongWhenTheyAreHidden) {
    const ImagePtr empty = player.picture();
    MovieClip& symbol = show("<title name='title' text='Depot'/><input name='name' max='5' at='0 50'/>");
    player.tapAt({3, 60});
    player.type("Major Tom");
    // The limit of five letters cuts off the rest of what was typed.
    EXPECT_EQ(symbol.get<TextField>("name").text(), "Major");
    symbol.get("title").setVisible(false);
    symbol.get("name").setVisible(false);
    EXPECT_EQ(*player.picture(), *empty);
}

TEST_F(LayoutsTest, AStretchedPlateLooksLikeOneThatWasMadeSoLarge) {
    MovieClip& made = show("<plate at='20 20 300 200'/>");
    const ImagePtr expected = player.picture();
    // Has to go before the second plate is shown, or the picture would hold both.
    made.removeFromParent();

    DisplayObject& plate = show("<plate name='it' at='20 20 150 50'/>").get("it");
    // Plain scaling by 2 and by 4 would distort edges and corners, and the pictures would differ.
    plate.setWidth(300);
    plate.setHeight(200);
    EXPECT_EQ(harness::difference(*player.picture(), *expected), 0);
}

} // namespace
} // namespace platform
