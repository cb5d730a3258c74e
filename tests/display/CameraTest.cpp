/*
 * Checks how the map's camera follows fingers, zooms, leaps and glides, and which buildings are
 * shown and in what order they are drawn. The fixture starts each test at zoom 1 with the map's
 * origin in the middle of a 1280 × 720 stage. The ground's position is the stage point of that
 * origin, so a map point appears at this position plus the point times the zoom. The expected
 * places follow from that sum.
 */
#include "OnTheMap.h"
#include "display/GMapSprite.h"
#include "display/MapDrawingOrder.h"
#include "display/MapPointer.h"
#include "display/MovingArrows.h"
#include "features/tutorial/TUTORIAL.h"

namespace {

TEST_F(OnTheMap, TheGroundFollowsTheFingerUpToTheEdgesOfTheMap) {
    player.drag(middle, middle + Point{-120, 45});
    EXPECT_EQ(ground().position(), (Point{520, 405}));

    // The ground reaches 2048 map pixels to the left and right of the origin and 1280 up and down,
    // times the zoom. Its left edge may not pass stage x 0, so the origin stops at 2048. Its right
    // edge may not come in from 1280, so the origin stops at 1280 - 2048 = -768, or at 1280 - 4096
    // = -2816 at zoom 2.
    struct Case {
        double zoom;
        Point way, limit;
    };
    for (const auto& [zoom, way, limit] : {Case{1, {300, 200}, {2048, 1280}}, Case{1, {-300, -200}, {-768, -560}},
                                           Case{2, {300, 200}, {4096, 2560}}, Case{2, {-300, -200}, {-2816, -1840}}}) {
        zoomTo(zoom);
        // The strokes add up to 7500 by 5000 pixels, more than the 6912 by 4400 between the limits
        // at zoom 2, so a case reaches its corner from wherever the last one ended.
        for (int stroke = 0; stroke < 25; ++stroke)
            player.drag(middle, middle + way, 50ms);
        EXPECT_EQ(ground().position(), limit);
    }
}

TEST_F(OnTheMap, ZoomingKeepsTheMiddleOfTheScreenInItsPlace) {
    MAP::Focus({540, 410});
    zoomTo(2);
    // The middle shows (640 - 540, 360 - 410) before the zoom and must still do so after it, which
    // puts the origin at (640 - 2 * 100, 360 + 2 * 50).
    EXPECT_EQ(GMainDisplay::stageToMap(middle), (Point{100, -50}));
    EXPECT_EQ(ground().position(), (Point{440, 460}));
}

TEST_F(OnTheMap, ZoomingOutShowsTheWholeGroundInTheNextFrame) {
    zoomTo(2);
    player.wait(1s);
    zoomTo(1);
    player.waitFrames();
    const ImagePtr picture = pictureOfMap();
    EXPECT_EQ(std::ranges::count(picture->pixels(), toPixel(0x000000)), 0);
}

TEST_F(OnTheMap, AGlideGoesByWholePixelsAndHidesTheTutorialsZoneMeanwhile) {
    const NodePtr zone = GMainDisplay::_tutorialLayer->addChild(SceneNode::create());
    TUTORIAL::_mcZone = zone;
    zoomTo(2);
    int arrivals = 0;
    MAP::FocusTo({100, 50}, {.time = 1s, .onArrival = [&] { ++arrivals; }, .target = Glide::MapPointToCentre});

    // The limit of 100 frames ends the loop if the glide never arrives. The zone is checked before
    // each wait, because the arrival shows it again.
    for (int frame = 0; frame < 100 && arrivals == 0; ++frame) {
        EXPECT_FALSE(zone->visible());
        player.waitFrames();
        EXPECT_EQ(ground().x(), std::trunc(ground().x()));
    }
    EXPECT_EQ(ground().position(), (Point{440, 260}));
    EXPECT_EQ(arrivals, 1);
    EXPECT_TRUE(zone->visible());
}

TEST_F(OnTheMap, AGlideStopsAtTheEdgeAndALeapDoesNot) {
    // Without a target the point is the place for the ground itself, not a map point to be
    // centred.
    MAP::FocusTo({9000, -9000}, {.time = 0.2s});
    player.wait(300ms);
    EXPECT_EQ(ground().position(), (Point{2048, -560}));
    MAP::Focus({9000, -9000});
    EXPECT_EQ(ground().position(), (Point{9000, -9000}));
}

TEST_F(OnTheMap, AGlideKeepsToTheEdgesOfAZoomThatChangesOnItsWay) {
    zoomTo(2);
    // This place is within the limits of zoom 2, 4096 and 2560, but beyond those of zoom 1, so
    // limits worked out only at the start would let the ground run too far.
    MAP::FocusTo({4000, 2500}, {.time = 0.2s});
    player.waitFrames(2);
    zoomTo(1);
    player.wait(300ms);
    EXPECT_EQ(ground().position(), (Point{2048, 1280}));
}

TEST_F(OnTheMap, ADragTakesTheMapOverFromAGlide) {
    int arrivals = 0;
    MAP::FocusTo({1000, 600}, {.time = 0.3s, .onArrival = [&] { ++arrivals; }});
    player.wait(100ms);
    const Point caught = ground().position();
    // The press alone must stop the glide: the ground may not move in the 50 ms before the finger
    // does, or it would end away from the caught place.
    player.input().press(middle);
    player.wait(50ms);
    player.input().move(middle + Point{-40, 0});
    player.wait(300ms);
    EXPECT_EQ(ground().position(), (caught + Point{-40, 0}));
    EXPECT_EQ(arrivals, 1) << "nobody is left waiting for the glide";
}

TEST_F(OnTheMap, BetweenTwoBasesWhateverStillComesIsHarmless) {
    bool arrived = false;
    player.input().press(middle);
    player.input().move(middle + Point{50, 0});
    MAP::FocusTo({0, 0}, {.time = 1s, .onArrival = [&] { arrived = true; }});

    // Cleaning comes in the middle of a drag and a glide. It must drop the arrival callback
    // instead of calling it, and bring back the HUD that the drag has hidden.
    GMainDisplay::Clean();
    zoomTo(2);
    MAP::Focus({});
    MAP::FocusTo({}, {});
    MAP::ShowEdge();
    MAP::drawCanNotPutTroopsArea();
    GMapSprite::setNewground("DESERT");
    GMainDisplay::showMovingArrows();
    GMainDisplay::UI_Order_.Attack({});
    player.input().release(middle);
    player.wait(2s);

    EXPECT_FALSE(arrived);
    EXPECT_TRUE(GLOBAL::ROOT_->visible());
    EXPECT_FALSE(GMainDisplay::dragMode);
    EXPECT_EQ(GMainDisplay::root->numChildren(), 0);
}

TEST_F(OnTheMap, ABuildingIsHiddenOnlyWhenNothingOfItCanShow) {
    const BuildingBase& wall = putBuilding({.t = BuildingType::Wall});
    const BuildingBase& airfield = putBuilding({.t = BuildingType::Airfield});
    const BuildingBase& mine = putBuilding({.t = BuildingType::Mine});
    // Puts the buildings' common origin at stage x, so a negative x is the distance by which it
    // has left the screen on the left. How far out a building still shows depends on its type.
    const auto shownAt = [&](double x) {
        MAP::Focus({x, 360});
        player.waitFrames();
        return std::tuple(wall._mc->visible(), airfield._mc->visible(), mine._mc->visible());
    };
    EXPECT_EQ(shownAt(-124), std::tuple(true, true, true));
    EXPECT_EQ(shownAt(-126), std::tuple(false, true, true));
    EXPECT_EQ(shownAt(-600), std::tuple(false, false, true));
}

// The front building is made first, so the order of making alone would draw it first. On the map
// the two stand at y 200 and -200, with the equal nodes at 5 between them.
TEST_F(OnTheMap, WhatStandsFurtherDownIsDrawnLaterAndEqualsKeepTheirOrder) {
    const BuildingBase& front = putBuilding({.t = BuildingType::Barracks, .X = 200, .Y = 200});
    const BuildingBase& back = putBuilding({.t = BuildingType::Academy, .X = -200, .Y = -200});
    const NodePtr first = GMainDisplay::BUILDINGTOPS_->addChild(SceneNode::create());
    const NodePtr second = GMainDisplay::BUILDINGTOPS_->addChild(SceneNode::create());
    GMainDisplay::setDepth(*first, {5, 5});
    GMainDisplay::setDepth(*second, {5, 5});
    player.waitFrames(4);
    EXPECT_THAT(GMainDisplay::BUILDINGTOPS_->children(), testing::ElementsAre(back._mc, first, second, front._mc));
}

} // namespace
