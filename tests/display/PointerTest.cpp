/*
 * Plays taps, drags and two-finger touches on the map and checks what they order, select, move or
 * leave alone. A press may turn into a tap, a drag of the map, a drag of a move arrow or a
 * selection box, and the tests check that one does not also act as another. Map points are turned
 * into stage points through the current zoom and ground position. Grid points differ again: the
 * grid's (x, y) is the map's (x - y, (x + y) / 2).
 */
#include "OnTheMap.h"
#include "base/yard/Buildings.h"
#include "base/yard/Selecting.h"
#include "battle/drills/DrillRun.h"
#include "core/global/Handling.h"
#include "core/global/Modes.h"
#include "core/global/TutorialProgress.h"
#include "display/GMainDisplay.h"
#include "display/MapCamera.h"
#include "display/MapPointer.h"
#include "display/MovingArrows.h"
#include "display/MultiTouchUtil.h"
#include "platform/display/Shape.h"
#include "support/Fights.h"
#include "ui/Layers.h"

namespace {

TEST_F(OnTheMap, ATapSendsTheSelectedUnitsAndLeavesAMarkForTwentyFrames) {
    Unit& tank = putTank({-200, 0});
    player.waitFrames(2);
    tank.Select();
    player.input().press(middle + Point{100, 60});
    player.input().release(middle + Point{100, 60});

    EXPECT_TRUE(tank.IsOrdered());
    // The ground's origin is at the middle and the zoom is 1, so the tap's distance from the
    // middle is its map point.
    EXPECT_EQ(nodeNamed("order mark")->position(), (Point{100, 60}));
    player.waitFrames(19);
    EXPECT_EQ(orderMark(), "cursor_move");
    player.waitFrames();
    EXPECT_EQ(orderMark(), "");
}

TEST_F(OnTheMap, InACrowdedBaseATapFindsTheBuildingThatIsSeenThere) {
    putCrowdedBase();
    const BuildingBase& centre = *BASE::getBuildingsByType(BuildingType::CommandCentre).at(0);
    // Its golden dome stands before the academy.
    const Point dome = centre.position() + Point{0, -70};
    for (const double zoom : {1, 2}) {
        zoomTo(zoom);
        // Moves the ground off its starting place, so that the tap is found through both the shift
        // and the zoom.
        player.drag(middle, middle + Point{60, 90});
        player.tapAt(GMainDisplay::mapToStage(dome));
        EXPECT_EQ(GLOBAL::_selectedBuilding.get(), &centre);
        player.wait(1s);
        // Without this the second round would find the building still selected from the first,
        // whatever its tap did.
        BASE::BuildingDeselect();
    }
}

TEST_F(OnTheMap, MoreThanFifteenPixelsMakeADragWhichHidesTheHudAndOrdersNothing) {
    int releasesHeardByOthers = 0;
    GMainDisplay::mouseNode->addEventListener(MouseEvent::mouseUp, [&] { ++releasesHeardByOthers; });
    // Exactly 15 pixels are still a tap and 16 are a drag.
    for (const auto& [way, isDrag] : {std::pair{15.0, false}, {16.0, true}}) {
        // Lets the mark of the round before run out, since the drag must leave none.
        player.wait(1s);
        releasesHeardByOthers = 0;
        player.input().press(middle);
        player.input().move(middle + Point{way, 0});
        // The finger goes back to where it began. A press that was once a drag stays one, even
        // though it ends with no distance.
        player.input().move(middle);
        EXPECT_EQ(GLOBAL::ROOT_->visible(), !isDrag);
        player.input().release(middle);

        EXPECT_TRUE(GLOBAL::ROOT_->visible());
        EXPECT_EQ(orderMark(), isDrag ? "" : "cursor_move");
        EXPECT_EQ(releasesHeardByOthers, isDrag ? 0 : 1);
    }
}

TEST_F(OnTheMap, APressThatEndsOnTheHudDoesNotLeaveTheMapStuckToThePointer) {
    // Covers the map from x 650 on, so the press at 645 reaches the map and the release at 655
    // lands on the shape. The map must learn of the release all the same, or the next move would
    // drag it.
    player.stage().add<Shape>().drawRect({650, 300, 100, 100}, {.fill = 0x000000});
    player.input().press({645, 360});
    player.input().release({655, 360});
    player.input().move({300, 200});
    EXPECT_EQ(ground().position(), middle);
}

TEST_F(OnTheMap, AnAttackMarkLiesOnTopAndStandsInForTheMoveMarkOfItsTap) {
    // This node is added after the order mark and would cover it if the attack did not bring the
    // mark to the end of the list.
    ground().addChild(SceneNode::create("range"));
    GMainDisplay::UI_Order_.Attack({10, 20});
    EXPECT_EQ(ground().children().back()->name(), "order mark");
    // The tap that gives the attack order reaches the map as well. It must leave the attack mark
    // in place, but only this once: the next tap sets a move mark again.
    player.tapAt(middle);
    EXPECT_EQ(orderMark(), "cursor_attack");
    player.tapAt(middle);
    EXPECT_EQ(orderMark(), "cursor_move");
    EXPECT_FALSE(GMainDisplay::UI_Order_.SetOrderData(3, std::make_shared<Image>(1, 1)));
}

TEST_F(OnTheMap, TheTutorialDecidesWhetherThePlayerMayPanAndOrder) {
    // With scrolling off, 80 pixels do not make a drag, so the release in step 5 still counts as a
    // tap and orders. That step comes last, so its mark cannot be taken for one of an earlier
    // step.
    TUTORIAL::_completed = MAP::_canScroll = false;
    for (const auto& [step, mayOrder] : {std::pair{1, false}, {2, false}, {3, false}, {4, false}, {5, true}}) {
        TUTORIAL::_tutorialStep = step;
        player.input().press(middle);
        player.input().move(middle + Point{80, 0});
        player.input().release(middle + Point{80, 0});
        EXPECT_EQ(ground().position(), middle);
        EXPECT_EQ(orderMark() != "", mayOrder) << step;
    }
}

// ---- The move arrows ----

std::vector<Point> arrowPlaces() {
    std::vector<Point> places;
    for (const NodePtr& arrow : GMainDisplay::MOVINGARROWLAYER_->children())
        if (arrow->visible())
            places.push_back(arrow->position());
    return places;
}

TEST_F(OnTheMap, FourArrowsSurroundARowAndTurnRedIfOneOfItsWallsCannotStand) {
    BuildingBase& left = putBuilding({.t = BuildingType::Wall, .X = -30, .Y = -10});
    BuildingBase& right = putBuilding({.t = BuildingType::Wall, .X = 10, .Y = -10});
    const auto& arrow = *GMainDisplay::MOVINGARROWLAYER_->children().back()->component<FrameAnimation>();

    left.canPutDown = right.canPutDown = true;
    // On the grid the arrows stand at (-60, 0), (60, 0), (0, -40) and (0, 40) around the middle of
    // the row. On the map (60, 0) becomes (60, 30), and (0, -40) becomes (40, -20).
    GMainDisplay::showMovingArrows({&left, &right});
    // The middles are (-20, 0) and (20, 0) on the grid, and an arrow keeps 10 + 30 from them.
    EXPECT_THAT(arrowPlaces(), testing::ElementsAre(Point{-60, -30}, Point{60, 30}, Point{40, -20}, Point{-40, 20}));
    EXPECT_EQ(arrow.currentFrame(), 0);

    right.canPutDown = false;
    // A single wall that cannot stand turns the arrows, though the other one can. The frame
    // changes only with an update, not with the flag.
    GMainDisplay::updateMovingArrowsPos(0, 0, {&left, &right});
    EXPECT_EQ(arrow.currentFrame(), 1);
    GMainDisplay::showMovingArrows();
    EXPECT_THAT(arrowPlaces(), testing::IsEmpty());
}

TEST_F(OnTheMap, ASlowDragOfAnArrowMovesTheBuildingAtZoomTwoAsWell) {
    BuildingBase& turret = putBuilding({.t = BuildingType::GunTurret});
    zoomTo(2);
    BASE::BuildingSelect(turret, BASE::Info::No);
    if (!GLOBAL::movingMode())
        turret.StartMove();
    const Point groundBefore = ground().position();
    const Point grip = GMainDisplay::mapToStage(arrowPlaces().at(1));

    player.input().press(grip);
    EXPECT_TRUE(nodeNamed("edgeleft"));
    // At zoom 2 each move is half a map pixel, too little to shift the building by itself. The
    // moves have to add up from the press: 40 stage pixels make 20 on the map.
    for (double way = 1; way <= 40; ++way)
        player.input().move(grip + Point{way, 0});
    player.savePicture("map-arrows");
    player.input().release(grip + Point{40, 0});

    EXPECT_EQ(turret.position(), (Point{20, 0}));
    // The arrow stays under the finger, while the ground keeps its place and the release sends no
    // units.
    EXPECT_EQ(GMainDisplay::mapToStage(arrowPlaces().at(1)), (grip + Point{40, 0}));
    EXPECT_EQ(ground().position(), groundBefore);
    EXPECT_EQ(orderMark(), "");
    EXPECT_FALSE(GLOBAL::_clickBuild || GLOBAL::movingBuild);
}

// ---- The selection box ----

TEST_F(OnTheMap, TwoFingersSelectThePlayersUnitsBetweenThem) {
    putCrowdedBase();
    const Unit& inside = putTank({0, 0});
    Unit& outside = putTank({103, 0});
    // Puts the figure at map x 103, three pixels outside the box, which reaches from -100 to 100.
    outside._x -= outside.figurePosition().x - 103; // it is selected where it is seen
    player.waitFrames(2);
    // Selected beforehand, so that the box has to deselect it and not merely pass it by.
    outside.Select();

    player.input().press(middle - Point{100, 80});
    player.input().press(middle + Point{100, 80}, 1);
    EXPECT_EQ(player.colorAt(640, 280), 0x00ff00);
    EXPECT_TRUE(inside._selected);
    EXPECT_FALSE(outside._selected);

    // The corner at 105 would take in the tank at 103, but a move of up to five pixels along each
    // axis is ignored. With 5.5 along x the box follows.
    player.input().move(middle + Point{105, 85}, 1);
    EXPECT_FALSE(outside._selected) << "five pixels are a tremble";
    player.input().move(middle + Point{105.5, 80}, 1);
    EXPECT_TRUE(outside._selected);
    player.savePicture("map-selection-box");

    player.input().release(middle + Point{105.5, 80}, 1);
    player.waitFrames();
    EXPECT_TRUE(player.get("selectionBox").bounds().isEmpty());
    // The box vanishes with the first finger lifted, but selecting goes on until the last is up.
    // That keeps the remaining finger's release from ordering the units or selecting a building.
    EXPECT_TRUE(MultiTouchUtil::getInstance().selecting());
    player.input().release(middle - Point{100, 80});
    player.waitFrames();
    EXPECT_FALSE(MultiTouchUtil::getInstance().selecting());
    EXPECT_TRUE(inside._selected && !inside.IsOrdered() && !GLOBAL::_selectedBuilding)
        << "lifting the last finger is no tap";
}

TEST_F(OnTheMap, TheServersSwitchesAndTheModeDecideWhetherThereIsABox) {
    MultiTouchUtil& touch = MultiTouchUtil::getInstance();
    struct Case {
        const char* name;
        Mode mode;
        std::function<void()> arrange;
        bool selects;
    };
    // A switch is on at 1, and both 0 and 2 turn it off. The switch for campaigns does not hold
    // for the world boss, whose case has it off and still gets a box.
    const Case cases[] = {
        {"at home", Mode::Build, [] {}, true},
        {"all off", Mode::Build, [&] { touch.LOCK_All = 0; }, false},
        {"off at home", Mode::Build, [&] { touch.LOCK_Base = 2; }, false},
        {"drill", Mode::Build, [] { GOGOBAR::YanxiMode = true; }, false},
        {"tutorial", Mode::Build, [] { TUTORIAL::_completed = false; }, false},
        {"visit", Mode::View, [] {}, false},
        {"attack", Mode::Attack, [] {}, true},
        {"campaign", Mode::WmAttack, [] { meet(ATTACK::Kind::Campaign); }, true},
        {"off in campaigns", Mode::WmAttack, [&] { touch.LOCK_NPC = 0; }, false},
        {"world boss", Mode::WmAttack, [&] { touch.LOCK_NPC = 0, meet(ATTACK::Kind::WorldBoss); }, true},
    };
    // Switches, drill, tutorial and mode are set anew for each case, but not what meet() has
    // arranged. "off in campaigns" builds on the campaign of the case before it, so the order of
    // the cases matters.
    for (const auto& [name, mode, arrange, selects] : cases) {
        touch.LOCK_All = touch.LOCK_Base = touch.LOCK_NPC = touch.LOCK_PlayerAttack = 1;
        GOGOBAR::YanxiMode = false;
        TUTORIAL::_completed = true;
        GLOBAL::_mode = mode;
        arrange();
        // The fingers are numbered 1 and 2 here and 0 and 1 in the test before: the box needs two
        // fingers, not certain numbers.
        player.input().press({500, 300}, 1);
        player.input().press({700, 400}, 2);
        EXPECT_EQ(touch.selecting(), selects) << name;
        player.input().release({500, 300}, 1);
        player.input().release({700, 400}, 2);
        // Selecting ends only when the game runs on after the last release. Without this the next
        // case could begin with the box of this one.
        player.wait(0ms);
    }
}

} // namespace
