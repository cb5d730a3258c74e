/*
 * Builds small trees of display objects on a stage of 200 × 100 and checks them in three ways: by
 * their geometry, by the events they send and by the colours of the picture that is drawn. The
 * fixture's player owns the stage, draws it on request and moves it on by frames. Several tests
 * change an object after it was drawn, because what was kept from the earlier drawing must not
 * show any more.
 */
#include "harness/Player.h"
#include "platform/display/MovieClip.h"
#include "platform/display/Shape.h"

using namespace platform;
using testing::ElementsAre;

namespace {

constexpr std::uint32_t blackRgb = 0x000000, redRgb = 0xff0000, greenRgb = 0x00ff00;

Shape& addBox(Sprite& parent, Rect rect, Color color = redRgb) {
    Shape& box = parent.add<Shape>();
    box.drawRect(rect, {.fill = color});
    return box;
}

struct DisplayList : testing::Test {
    harness::Player player{{200, 100}};
    Stage& stage = player.stage();
};

} // namespace

TEST_F(DisplayList, ConvertsPointsBetweenNestedAndUnevenlyScaledObjects) {
    Sprite& outer = stage.add<Sprite>();
    outer.setPosition({10, 20});
    outer.setScaleX(2);
    outer.setScaleY(3);
    Shape& inner = addBox(outer, {0, 0, 10, 4});
    inner.setPosition({5, 5});
    inner.setRotation(90);

    // The rotation turns (10, 0) into (0, 10), the inner position makes it (5, 15), the scale (10,
    // 45) and the outer position (20, 65).
    EXPECT_LT((inner.localToGlobal({10, 0}) - Point{20, 65}).length(), 1e-9);
    EXPECT_LT((inner.globalToLocal({20, 65}) - Point{10, 0}).length(), 1e-9);
    // Turned by 90 degrees the box is 4 wide and 10 high, which the scale makes 8 and 30.
    EXPECT_NEAR(outer.width(), 8, 1e-9);
    EXPECT_NEAR(outer.height(), 30, 1e-9);

    outer.setWidth(40);
    EXPECT_NEAR(outer.scaleX(), 10, 1e-9);
    outer.setWidth(0); // a bar that runs empty can fill again
    // The scale is 0 by now, so the new one must come from the unscaled width of the contents: 4 /
    // 4 = 1. Dividing by the current width would fail.
    outer.setWidth(4);
    EXPECT_NEAR(outer.scaleX(), 1, 1e-9);
}

TEST_F(DisplayList, TellsAWholeBranchOfTheStageOnceEvenIfListenersRebuildIt) {
    std::vector<std::string> heard;
    const auto watch = [&](DisplayObject& object, std::string name) {
        object.addEventListener(DisplayObject::addedToStage, [&heard, name] { heard.push_back("+" + name); });
        object.addEventListener(DisplayObject::removedFromStage, [&heard, name] { heard.push_back("-" + name); });
    };
    const auto window = std::make_shared<Sprite>();
    watch(*window, "window");
    watch(window->add<Sprite>(), "old");
    // Adds a child while the window is still being announced. The child hears of the stage when it
    // is added and must not hear it again when the announcement goes on to the children, where
    // "old" follows.
    window->addEventListener(DisplayObject::addedToStage, [&] {
        const auto fresh = std::make_shared<Sprite>();
        watch(*fresh, "new");
        window->addChild(fresh);
    });
    // Removes the window once more during its own removal, which must not send the events twice.
    window->addEventListener(DisplayObject::removedFromStage, [&] { window->removeFromParent(); });

    stage.addChild(window);
    window->removeFromParent();

    EXPECT_THAT(heard, ElementsAre("+window", "+new", "+old", "-window", "-old", "-new"));
    EXPECT_EQ(stage.numChildren(), 0);
}

TEST_F(DisplayList, FindsChildrenByPathThroughTheFrameThatShows) {
    MovieClip& clip = stage.add<MovieClip>();
    clip.setName("state");
    addBox(clip.addFrame("idle"), {0, 0, 10, 10}, redRgb).setName("lamp");
    addBox(clip.addFrame("busy"), {0, 0, 20, 10}, greenRgb).setName("lamp");
    clip.addFrame();

    clip.gotoAndStop("busy");
    EXPECT_EQ(stage.get("state.lamp").width(), 20);
    EXPECT_EQ(player.colorAt(5, 5), greenRgb);
    // The lamp exists but is a Shape, and a wrong type is treated like a missing object.
    EXPECT_THROW(stage.get<Sprite>("state.lamp"), std::out_of_range);

    // Playing goes on from the second frame to the empty third, where no lamp is found, and then
    // round to the first. Frames are counted from 1.
    clip.play();
    player.waitFrames(1);
    EXPECT_EQ(stage.find("state.lamp"), nullptr);
    player.waitFrames(1);
    clip.stop();
    player.waitFrames(5);
    EXPECT_EQ(clip.currentFrame(), 1);
}

TEST_F(DisplayList, MasksHideFromEyeAndFinger) {
    for (const bool round : {false, true}) {
        stage.removeChildren();
        Sprite& list = stage.add<Sprite>();
        addBox(list, {0, 0, 200, 100});
        const auto mask = std::make_shared<Shape>();
        round ? mask->drawCircle({50, 50}, 40, {.fill = greenRgb})
              : mask->drawRect({10, 10, 80, 80}, {.fill = greenRgb});
        stage.addChild(mask);
        list.setMask(mask);

        EXPECT_EQ(player.colorAt(50, 50), redRgb);
        // (13, 13) lies within the square from 10 to 90 but about 52 from the centre of the
        // circle, whose radius is 40.
        EXPECT_EQ(player.colorAt(13, 13), round ? blackRgb : redRgb);
        EXPECT_EQ(player.colorAt(120, 50), blackRgb);
        // The target is the list and not the box in it or the mask above it. Where the mask hides
        // the list, the touch falls through to the stage.
        EXPECT_EQ(&stage.targetAt({50, 50}), &list);
        EXPECT_EQ(&stage.targetAt({13, 13}), round ? &stage : &list);
    }
}

TEST_F(DisplayList, AFilteredPictureFollowsWhatChangesInsideIt) {
    Sprite& card = stage.add<Sprite>();
    Shape& box = addBox(card.add<Sprite>(), {20, 20, 20, 20});
    card.setFilters({ColorMatrix::grey()});
    const std::uint32_t grey = player.colorAt(30, 30);
    EXPECT_NE(grey, blackRgb);
    // Red and blue are equal in a grey.
    EXPECT_EQ(grey >> 16, grey & 0xff);

    // The box lies two levels below the filter, so the change has to travel up to the filtered
    // picture.
    box.setX(100);
    EXPECT_EQ(player.colorAt(30, 30), blackRgb);
    EXPECT_EQ(player.colorAt(130, 30), grey);

    card.setFilters({GlowFilter{.color = greenRgb, .blurX = 8, .blurY = 8}});
    EXPECT_EQ(player.colorAt(130, 30), redRgb);
    // The box now begins at x = 120, so 118 is outside it and can be green only from the glow.
    EXPECT_GT(player.picture()->color(118, 30).green(), 0.1);
}

TEST_F(DisplayList, NothingBlursOrShiftsWhileItMovesByFractionsOfAPixel) {
    Sprite& window = stage.add<Sprite>();
    window.setScale(1.3);
    for (const double x : {10.2, 30.7}) {
        Shape& dot = window.add<Shape>();
        dot.drawCircle({0, 20}, 6, {.fill = redRgb});
        dot.setX(x);
    }
    const ImagePtr atRest = player.picture()->cropped({0, 0, 80, 60});

    for (const double x : {0.2, 0.45, 0.6, 3.3, 7.9}) {
        window.setX(x);
        // The crop moves by whole pixels, 0.45 to 0 and 0.6 to 1, and no difference is allowed. So
        // the window must be drawn at rounded positions, with the dots keeping their distance
        // although their own positions are fractions.
        EXPECT_EQ(harness::difference(*player.picture()->cropped({std::round(x), 0, 80, 60}), *atRest), 0) << x;
    }
}

TEST_F(DisplayList, LooksTheSameAfterTheContextWasLost) {
    stage.add<Shape>().drawCircle({50, 50}, 30, {.fill = redRgb, .line = greenRgb, .lineWidth = 3});
    int announced = 0;
    stage.addEventListener(Stage::contextCreated, [&] { ++announced; });
    const ImagePtr before = player.picture();

    // Everything held by the graphics context is gone now and must be made again before the next
    // picture.
    Renderer::current().loseContext();

    EXPECT_EQ(announced, 1);
    EXPECT_EQ(harness::difference(*player.picture(), *before), 0);
}

TEST_F(DisplayList, ASnapshotHoldsTheWholeObjectWhereverItIs) {
    // Never put on the stage, and wider than it, so neither the stage nor its edges may matter.
    const auto badge = std::make_shared<Sprite>();
    addBox(*badge, {-300, -10, 600, 20});
    const Snapshot snapshot = badge->snapshot(2);
    // At scale 2 the box reaches from -600 to 600 and from -20 to 20, so (599, 19) is its last
    // pixel. Subtracting the origin turns this into a position in the image.
    EXPECT_EQ(snapshot.image->color(int(599 - snapshot.origin.x), int(19 - snapshot.origin.y)), Color(redRgb));
    EXPECT_EQ(snapshot.image->color(0, 0).alpha, 0);
}
