/*
 * Taps on a small stage and checks what is seen and what still reaches the map. The fixture lays a
 * coloured box on the map layer and counts its clicks, so a test can tell whether a blocker, a
 * disabled object or a tooltip lets a tap through. Blockers and tooltips are global state, which
 * the calls add, replace and remove. The later tests scale the same box to check how positions are
 * converted between it, the stage and the top layer.
 */
#include "core/global/Screen.h"
#include "CoreSupport.h"
#include "core/LocalUnity.h"
#include "core/functions/Enabling.h"
#include "core/util/ComponentShowControl.h"
#include "features/store/ConvertFunc.h"
#include "platform/display/Shape.h"
#include "platform/text/TextField.h"
#include "ui/Blockers.h"
#include "ui/Layers.h"
#include "ui/ToolTips.h"

using namespace platform;

namespace {

Sprite& addBox(Sprite& parent, const Rect& place) {
    Sprite& box = parent.add<Sprite>();
    box.add<Shape>().drawRect({0, 0, place.width, place.height}, {.fill = 0xc8b078});
    box.setPosition(place.topLeft());
    return box;
}

struct Screen : WithLayers {
    Screen() {
        map.addEventListener(MouseEvent::click, this, [this] { ++taps; });
    }

    bool mapTakesTapAt(Point position = {500, 300}) {
        taps = 0;
        player.tapAt(position);
        return taps > 0;
    }

    // Initialised before the constructor body, which hangs the listener on it; the base must have
    // made the map layer by then.
    Sprite& map = addBox(*GLOBAL::_layerMap, {0, 0, 960, 640});
    int taps = 0;
};

TEST_F(Screen, EachOwnerRemovesItsOwnBlocker) {
    const Blocker first = GLOBAL::BlockerAdd();
    const Blocker second = GLOBAL::BlockerAdd(GLOBAL::_layerTop.get(), Dim::Dark);
    const Blocker unseen = GLOBAL::BlockerAdd(nullptr, Dim::None);
    GLOBAL::BlockerRemove(first);
    // Removing the same blocker twice must not take away the one added after it.
    GLOBAL::BlockerRemove(first);
    EXPECT_FALSE(player.sees("popup_bg"));
    EXPECT_TRUE(player.sees("popup_bg2"));

    GLOBAL::BlockerRemove(second);
    EXPECT_EQ(player.colorAt(5, 5), 0xc8b078);
    // The dark blocker is gone and the box shows its own colour again, but the undimmed third
    // blocker still catches the tap.
    EXPECT_FALSE(mapTakesTapAt());
    GLOBAL::BlockerRemove(unseen);
    EXPECT_TRUE(mapTakesTapAt());
}

TEST_F(Screen, TheLatestCallbackRunsOnceWhenTheLastBlockerGoes) {
    std::string calls;
    // With no blocker up the callback runs at once. The later two wait, and the second of them
    // replaces the first.
    GLOBAL::BlockerCallback([&] { calls += "now "; });
    GLOBAL::BlockerAdd();
    GLOBAL::BlockerAdd();
    GLOBAL::BlockerCallback([&] { calls += "replaced "; });
    GLOBAL::BlockerCallback([&] { calls += "last"; });
    GLOBAL::BlockerRemove();
    EXPECT_EQ(calls, "now ");
    // This takes the last blocker away and runs the waiting callback. The two calls after it find
    // nothing to remove and must not run it again.
    GLOBAL::BlockerRemoveAll();
    GLOBAL::BlockerRemoveAll();
    GLOBAL::BlockerRemove();
    EXPECT_EQ(calls, "now last");
    EXPECT_TRUE(mapTakesTapAt());
}

TEST_F(Screen, AToolTipStaysOnTheScreenAndLetsTapsThrough) {
    // The tooltip is placed by the pointer. This close to the lower right corner it has to open up
    // and to the left, so its right and bottom edges end at 950 and 630.
    player.tapAt({950, 630});
    GLOBAL::ShowToolTips(&map, "Your base is under <b>protection</b>. No one can attack it until the time runs out.",
                         {.html = true});
    player.wait(300ms);
    player.savePicture("tool-tip");
    const Rect tip = player.get("contentBack").boundsIn(player.stage());
    EXPECT_EQ(tip.right(), 950);
    EXPECT_EQ(tip.bottom(), 630);
    EXPECT_TRUE(mapTakesTapAt(tip.center()));

    // The new tooltip replaces the old one, hence one child on the layer. The requested x of -5
    // comes out as 20, while y stays 40.
    GLOBAL::ShowToolTips(&map, "Oil", {.position = {-5, 40}, .fitWidth = true, .followPointer = false});
    EXPECT_EQ(GLOBAL::_layerTop->numChildren(), 1);
    const auto& field = player.get<TextField>("contenttf");
    EXPECT_EQ(player.get("contentBack").boundsIn(player.stage()),
              (Rect{20, 40, std::trunc(field.textWidth() + 35), std::trunc(field.height() + 15)}));
}

TEST_F(Screen, AFadingToolTipDoesNotTakeTheNextOneWithIt) {
    GLOBAL::ShowToolTips(nullptr, "first");
    GLOBAL::RemoveToolTips();
    // The first tooltip is still fading when the second appears; the end of its fade must remove
    // itself and not its successor.
    player.wait(100ms);
    GLOBAL::ShowToolTips(nullptr, "second");
    player.wait(1s);
    EXPECT_EQ(player.textOf("contenttf"), "second");
    GLOBAL::RemoveToolTips();
    player.wait(250ms);
    EXPECT_EQ(GLOBAL::_layerTop->numChildren(), 0);
}

TEST_F(Screen, WhatIsDisabledIsGreyAndDeaf) {
    GlobalFunction::disableBtn(&map);
    const std::uint32_t shade = player.colorAt(5, 5);
    // Equal red and blue stand for grey here: the box's own colour has 0xc8 and 0x78 there.
    EXPECT_EQ(shade >> 16, shade & 0xff);
    EXPECT_FALSE(mapTakesTapAt());

    // The filter is taken off by hand to show that disabling an already disabled object does not
    // put it on again.
    map.setFilters({});
    GlobalFunction::disableBtn(&map);
    EXPECT_TRUE(map.filters().empty());
    GlobalFunction::disableClip(&map);
    GlobalFunction::enableClip(&map);
    EXPECT_EQ(player.colorAt(5, 5), 0xc8b078);
    EXPECT_TRUE(mapTakesTapAt());
    for (const bool isEnabled : {false, true}) {
        GlobalFunction::addGreyFilter(&map, isEnabled);
        EXPECT_EQ(mapTakesTapAt(), isEnabled);
    }
}

TEST_F(Screen, AnItemsTipGoesWhereThereIsRoom) {
    GLOBAL::_gameTargetSize = {0, 0, 1920, 1280};
    map.setScale(2);
    const Sprite& tip = addBox(*GLOBAL::_layerTop, {0, 0, 200, 150});
    // At scale 2 the game area is 960 by 640 in the map's units. The tip fits exactly on the
    // right: 760 + 200 = 960 and 490 + 150 = 640. One unit further it goes left, to 701 - 200 =
    // 501, and up, to 491 + 60 - 150 = 401.
    EXPECT_EQ(ConvertFunc::computeMcPos_BagCardTip(addBox(map, {700, 490, 60, 60}), tip), (Point{760, 490}));
    EXPECT_EQ(ConvertFunc::computeMcPos_BagCardTip(addBox(map, {701, 491, 60, 60}), tip), (Point{501, 401}));
}

TEST_F(Screen, IsMeasuredFromInsideAScaledObject) {
    LocalUnity& screen = LocalUnity::instance;
    screen.setSize(1920, 1080);
    EXPECT_EQ(screen.scaleX, 2);
    EXPECT_EQ(screen.minScale, 1.6875);
    map.setPosition({100, 50});
    map.setScale(2);
    // The stage's corner lies at (0 - 100) / 2 = -50 and (0 - 50) / 2 = -25 for the map, and its
    // size is halved. The other way, 10 becomes 100 + 2 * 10 = 120.
    EXPECT_EQ(screen.getStageRectToTarget(map), (Rect{-50, -25, 960, 540}));
    EXPECT_EQ(screen.getDisplayToDisplayPosition(map, *GLOBAL::_layerTop, {10, 10}), (Point{120, 70}));
}

TEST_F(Screen, ClipsAreStoppedAtAnyDepth) {
    MovieClip& outer = map.add<MovieClip>();
    MovieClip& inner = outer.add<Sprite>().add<MovieClip>();
    for (MovieClip* clip : {&outer, &inner}) {
        clip->addFrame();
        clip->addFrame();
        clip->play();
    }
    // The clip passed in keeps playing; what is stopped lies below it, even with a plain sprite in
    // between.
    ComponentShowControl::stopMovie(outer);
    EXPECT_TRUE(outer.isPlaying());
    EXPECT_FALSE(inner.isPlaying());
}

} // namespace
