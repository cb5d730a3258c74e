/*
 * Plays the part of a player who taps, places and drags buildings, and compares the client's yard
 * with what the server was sent and what it recorded. A new building stays in hand until its OK or
 * cancel button is tapped. A standing one can be moved while it is selected, and its move is sent
 * when the selection ends. The server may refuse, answer late or not at all, and the yard must
 * then return to a consistent state. Drags are in screen pixels, while places on the server are
 * points of the grid.
 */
#include "InTheYard.h"
#include "base/yard/Buildings.h"
#include "base/yard/Placing.h"
#include "base/yard/Selecting.h"
#include "base/yard/Stock.h"
#include "battle/rules/UnitTypes.h"
#include "battle/units/Units.h"
#include "buildings/MoveBar.h"
#include "buildings/kinds/PrismTower.h"
#include "core/global/Handling.h"
#include "core/global/SingleBuildings.h"
#include "core/global/TutorialProgress.h"
#include "core/global/Wealth.h"
#include "features/store/StoreItemMd.h"
#include "features/tutorial/TUTORIAL.h"

using Tapping = InTheYard;

namespace {

struct Placing : InTheYard {
    // Valid only while a new building is in hand.
    static BuildingBase& placed() { return *GLOBAL::_newBuilding; }

    // The bounds of the buttons lie on the map, so they are converted to where the finger has to
    // go.
    void tapOk() { player.tapAt(GMainDisplay::mapToStage(placed().moveBar()->okBounds().center())); }
    void tapCancel() { player.tapAt(GMainDisplay::mapToStage(placed().moveBar()->cancelBounds().center())); }
    void dragBy(Point way) { player.drag(onScreen(placed()), onScreen(placed()) + way); }
};

struct Moving : InTheYard {
    void dragBy(BuildingBase& building, Point way) { player.drag(onScreen(building), onScreen(building) + way); }
    // Ending the selection is what sends a move; the frames give the answer time to arrive.
    void letGo() {
        BASE::BuildingDeselect();
        player.waitFrames();
    }
    // What a finished move must leave behind: nothing in hand, saving allowed again and no
    // footprint on the ground.
    static void expectAtRest() {
        EXPECT_FALSE(GLOBAL::movingMode());
        EXPECT_FALSE(BASE::_blockSave());
        EXPECT_THAT(BASE::movingBuildings, IsEmpty());
        EXPECT_EQ(countOn(GMainDisplay::BUILDINGFOOTPRINTS_, "footprint"), 0);
    }

    /// Walls at these points of the grid; the first leads.
    std::vector<BuildingBase*> takeUpRow(const std::vector<Point>& places) {
        std::vector<BuildingBase*> row;
        for (const Point place : places)
            row.push_back(&build(Wall, place));
        BASE::BuildingSelect(*row.front());
        BASE::MoveInRow(*row.front());
        return row;
    }
};

// ---- Taps ----

TEST_F(Tapping, ABuildingSelectsItUnlessTheMapWasPanned) {
    BuildingBase& barracks = build(Barracks);
    // Presses, shifts the ground under the finger and releases on the building where it is then.
    // The limit is 20 pixels: at 20 it is still a tap, at 21 the map was panned.
    const auto tapWhileGroundMoves = [&](double pixels) {
        player.input().press(onScreen(barracks));
        MAP::Focus(GMainDisplay::GROUND_->position() + Point{pixels, 0});
        player.input().release(onScreen(barracks));
    };
    tapWhileGroundMoves(21);
    EXPECT_FALSE(GLOBAL::_selectedBuilding);
    tapWhileGroundMoves(20);
    EXPECT_EQ(GLOBAL::_selectedBuilding, &barracks);
}

TEST_F(Tapping, ThinAirSelectsTheBuildingBehindOrNothing) {
    BuildingBase &behind = build(Barracks, {-170, -60}), &front = build(PowerPlant);
    // Finds a point inside both boxes where the front picture is transparent and the one behind is
    // set or not, as asked. The two must stand close enough for their boxes to overlap.
    const auto pointInBoxOfFront = [&](bool onBehind) {
        for (Point point{400, 200}; point.y < 500; ++point.y)
            for (point.x = 400; point.x < 800; ++point.x)
                if (front._buildingDisplay.boxContains(point) && !front._buildingDisplay.pixelIsSet(point) &&
                    behind._buildingDisplay.boxContains(point) && behind._buildingDisplay.pixelIsSet(point) == onBehind)
                    return point;
        throw std::logic_error("the two do not overlap");
    };
    player.tapAt(pointInBoxOfFront(false));
    EXPECT_FALSE(GLOBAL::_selectedBuilding);
    player.tapAt(pointInBoxOfFront(true));
    EXPECT_EQ(GLOBAL::_selectedBuilding, &behind);
}

TEST_F(Tapping, InTheTutorialSelectsItsTargetAloneAndMovesNothing) {
    BuildingBase &barracks = build(Barracks), &plant = build(PowerPlant, {200, -200});
    TUTORIAL::_completed = false;
    TUTORIAL::targetBuilding = &plant;
    player.tapAt(onScreen(barracks));
    EXPECT_FALSE(GLOBAL::_selectedBuilding);
    player.tapAt(onScreen(plant));
    EXPECT_EQ(GLOBAL::_selectedBuilding, &plant);
    EXPECT_FALSE(GLOBAL::movingMode());
}

// ---- A new building ----

TEST_F(Placing, IsRefusedOnTakenGroundAndBuiltOnFreeGround) {
    const BuildingBase& barracks = build(Barracks, {-80, -80});
    // Does not keep the building alive, so it turns false when the building is gone; later tests
    // use this to see a cancelled one disappear.
    const Weak turret = BASE::addBuildingB(GunTurret);
    EXPECT_EQ(turret->position(), Point{}) << "in the middle of the screen";
    EXPECT_FALSE(turret->canPutDown);
    player.wait(1s);
    player.savePicture("buildings_placing_blocked");
    EXPECT_EQ(GMainDisplay::BUILDINGTOPS_->children().back(), turret->_mc) << "small as it is, it can be seen";
    // The button is there, but on taken ground it must send nothing.
    tapOk();
    EXPECT_THAT(operations, IsEmpty());

    EXPECT_EQ(barracks._mc->alpha(), 1);
    // A drag of 240 to the right is 120 along one axis of the grid and -120 along the other.
    dragBy({240, 0});
    EXPECT_EQ(barracks._mc->alpha(), 0.5);
    player.savePicture("buildings_placing_free");
    tapOk();
    ASSERT_TRUE(turret->isPlaced());
    EXPECT_EQ(placeOnServer(*turret), (Point{120, -120}));
    EXPECT_TRUE(isTaken({120, -120}));
    EXPECT_EQ(BASE::_resources.r1, startingStock - 750);
    EXPECT_FALSE(GLOBAL::movingMode() || GLOBAL::_newBuilding || GLOBAL::_selectedBuilding);
    EXPECT_EQ(turret->_lvl, 0);
    // Still being built after 25 seconds, for the picture; it has 27 more to become ready.
    player.wait(25s);
    player.savePicture("buildings_under_construction");
    EXPECT_TRUE(player.waitUntil([&] { return turret->Available(); }, 27s));
}

TEST_F(Placing, HasItsButtonsAlsoOverATank) {
    const Weak turret = BASE::addBuildingB(GunTurret);
    Unit& tank = *Units::Spawn({}, UnitTypes::UNIT_VEHICLE_TANK1, 1, {.side = Side::Defender});
    // The tank is shifted so that its figure lies right under the OK button. The first tap must go
    // to the button, and the same spot selects the tank once the button is gone.
    const Point way = turret->moveBar()->okBounds().center() - tank.figurePosition();
    tank._x += way.x;
    tank._y += way.y;
    player.waitFrames();
    tapOk();
    EXPECT_TRUE(turret && turret->isPlaced());
    EXPECT_FALSE(tank._selected);
    player.tapAt(GMainDisplay::mapToStage(tank.figurePosition()));
    EXPECT_TRUE(tank._selected);
}

TEST_F(Placing, CanBeCancelledButNotInTheTutorial) {
    const Weak factory = BASE::addBuildingB(MetalFactory);
    TUTORIAL::_completed = false;
    tapCancel();
    EXPECT_TRUE(factory);
    TUTORIAL::_completed = true;
    tapCancel();
    EXPECT_FALSE(factory || GLOBAL::movingMode());
    EXPECT_EQ(countOn(GMainDisplay::BUILDINGTOPS_, "Metal Factory"), 0);
    EXPECT_EQ(countOn(GMainDisplay::BUILDINGFOOTPRINTS_, "footprint"), 0);
}

// The first round leaves the paid building in storage when it is cancelled. After the second
// purchase and cancellation there is still one, and placing it uses it up.
TEST_F(Placing, ForCreditsAndCancelledLeavesOneInStorageForTheNextTime) {
    const StoreItemMd purchase = StoreItemMd::CreateBuildBuildingInstant(MetalFactory);
    for (int time = 0; time < 2; ++time) {
        purchase.Execute();
        BASE::addBuildingB(MetalFactory);
        tapCancel();
        EXPECT_EQ(BASE::BuildingStorageCount(MetalFactory), 1);
    }
    BASE::addBuildingB(MetalFactory);
    tapOk();
    player.waitFrames();
    ASSERT_THAT(operations, SizeIs(1));
    EXPECT_EQ(operations[0].type(), CommunicateTypeList::BUILDINGMODIFY_BUILD_COSTCREDIT);
    EXPECT_EQ(BASE::BuildingStorageCount(MetalFactory), 0) << "the next may be paid for in metal and oil";
}

// Zero is a valid id here, so cancelling a new building must not remove the centre registered
// under it.
TEST_F(Placing, LeavesACommandCentreWithTheIdZeroAlone) {
    const auto centre = Buildings::make(CommandCentre);
    centre->Setup({.t = CommandCentre, .id = 0, .X = 200, .l = 5});
    BASE::addBuildingB(MetalFactory)->Cancel();
    EXPECT_EQ(BASE::getBuilding(0), centre.get());
}

TEST_F(Placing, StandsIfTheServerAcceptsWhateverThePlayerDidMeanwhile) {
    const Weak factory = BASE::addBuildingB(MetalFactory);
    // The answer is held back for a second, during which the selection ends and the oil runs out;
    // neither may undo an accepted building.
    server.mischief.delay = 1s;
    tapOk();
    BASE::BuildingDeselect();
    BASE::setStock(Resource::Oil, 0);
    player.wait(1100ms);
    ASSERT_TRUE(factory);
    EXPECT_EQ(BASE::getBuilding(factory->_id), factory.get());
}

TEST_F(Placing, IsWithdrawnIfTheServerRefuses) {
    const Weak factory = BASE::addBuildingB(MetalFactory);
    // Changed only in the record, so the client still believes that it can pay and sends the
    // request.
    record().set_oil(0);
    tapOk();
    EXPECT_FALSE(factory || GLOBAL::movingMode());
}

TEST_F(Placing, ForCreditsAndRefusedLeavesTheNextToBePaidWithResources) {
    BASE::BuildingStorageAdd(MetalFactory);
    BASE::addBuildingB(MetalFactory);
    record().set_credits(0);
    tapOk();
    ASSERT_THAT(operations, SizeIs(1));
    // The stored one is gone although the server refused.
    EXPECT_EQ(BASE::BuildingStorageCount(MetalFactory), 0);
}

TEST_F(Placing, ACancelledConstructionGoesAndIsPaidBack) {
    const Weak factory = BASE::addBuildingB(MetalFactory);
    tapOk();
    player.tapAt(onScreen(*factory));
    factory->BuildCancel();
    // Confirms the question that cancelling brings up.
    player.tap("rightBtn");
    EXPECT_FALSE(factory || GLOBAL::movingMode() || isTaken({}));
    EXPECT_EQ(BASE::_resources.r2, startingStock);
}

TEST_F(Placing, OnlyAMineMayLieOutsideTheBuildArea) {
    for (const BuildingType type : {Mine, Wall}) {
        BuildingBase& building = *BASE::addBuildingB(type, BASE::Placing::Forced);
        // Far outside the build area. The position is set on the map, so the grid point is
        // converted first.
        building.setBuildingPos(GRID::ToISO({700, 0}));
        EXPECT_EQ(building.canPutDown, type == Mine);
    }
}

TEST_F(Placing, EachWallOffersTheNextInLine) {
    // Places the wall in hand and waits for the next one to be offered, then tells where that is.
    const auto finishWall = [&] {
        tapOk();
        EXPECT_TRUE(player.waitUntil([] { return GLOBAL::movingMode(); }, 3s));
        return placed().position();
    };
    BASE::addBuildingB(Wall);
    EXPECT_EQ(finishWall(), (Point{20, 10}));
    // Moves the offered wall to the other side of the first; from then on the line goes that way,
    // one wall of 20 grid points at a time.
    placed().setBuildingPos({-20, 10});
    EXPECT_EQ(finishWall(), (Point{-40, 20}));
    EXPECT_EQ(finishWall(), (Point{-60, 30}));
}

TEST_F(Placing, EndsWithItsBaseAsDoesAMove) {
    const Weak factory = BASE::addBuildingB(MetalFactory);
    reload();
    EXPECT_FALSE(factory || GLOBAL::movingMode());

    // Selecting a standing building already starts a move, so there is one for the reload to end.
    BASE::BuildingSelect(*GLOBAL::_bTownhall);
    reload();
    EXPECT_FALSE(GLOBAL::movingMode() || BASE::_blockSave());
}

// ---- One that stands ----

TEST_F(Moving, IsSentWhenTheSelectionEnds) {
    BuildingBase& barracks = build(Barracks);
    player.tapAt(onScreen(barracks));
    dragBy(barracks, {200, 100});
    EXPECT_EQ(GLOBAL::_selectedBuilding, &barracks);
    // Saving is held back while the building is in hand.
    EXPECT_TRUE(BASE::_blockSave());
    EXPECT_THAT(operations, IsEmpty());

    letGo();
    EXPECT_EQ(placeOnServer(barracks), (Point{200, 0}));
    EXPECT_TRUE(isTaken({200, 0}) && !isTaken({}));
    expectAtRest();
}

TEST_F(Moving, NowhereOrOntoTakenGroundSendsNothingAndKeepsTheGridPoint) {
    build(Barracks, {200, 0});
    // Grid point 3, 0 lies at 3, 1.5 on the map, so rounding on the way there or back would shift
    // the turret although it was not moved.
    BuildingBase& turret = build(GunTurret, {3, 0});
    for (const Point way : {Point{0, 0}, Point{200, 100}}) {
        BASE::BuildingSelect(turret);
        dragBy(turret, way);
        letGo();
        EXPECT_EQ(turret.gridPoint(), (Point{3, 0}));
        expectAtRest();
    }
    EXPECT_THAT(operations, IsEmpty());
}

TEST_F(Moving, SlowlyAtTheCloserZoomStillMoves) {
    BuildingBase& barracks = build(Barracks);
    GMainDisplay::zoomOut(GLOBAL::zoomNum = 2);
    MAP::Focus(middleOfScreen - Point{0, 200}); // clear of its pop-up
    BASE::BuildingSelect(barracks);
    // At this zoom a pixel is half a unit of the map, so 30 pixels make 15. Rounding each frame by
    // itself would lose the movement.
    dragBy(barracks, {30, 0}); // a pixel a frame
    EXPECT_EQ(barracks.position(), (Point{15, 0}));
}

TEST_F(Moving, GoesBackIfTheServerRefuses) {
    BuildingBase& barracks = build(Barracks);
    // Only the server knows of this building, so the client sends the move and is refused.
    server::addBuilding(record(), Academy, {200, 0}, 1);
    BASE::BuildingSelect(barracks);
    dragBy(barracks, {200, 100});
    letGo();
    EXPECT_THAT(operations, SizeIs(1));
    EXPECT_EQ(barracks.gridPoint(), Point{});
    EXPECT_TRUE(isTaken({}));
    expectAtRest();
}

TEST_F(Moving, EndsIfTheServerNeverAnswers) {
    // Kept by id, so the building is looked up anew after the long wait.
    const int id = build(Barracks)._id;
    server.mischief.ignored = {wire::RceBuildingModify::descriptor()};
    BASE::BuildingSelect(*BASE::getBuilding(id));
    dragBy(*BASE::getBuilding(id), {200, 100});
    letGo();
    EXPECT_TRUE(GLOBAL::movingMode());
    player.wait(30s);
    EXPECT_EQ(BASE::getBuilding(id)->gridPoint(), Point{});
    expectAtRest();
}

TEST_F(Moving, APrismTowerShowsItsLinksMeanwhile) {
    // The towers are 200 apart on the map. A drag of 60 makes it 260, beyond the limit, and 20
    // back makes it 240, within it again.
    GLOBAL::chargePowerDistance = 250;
    build(PrismTower, {-100, 100});
    BuildingBase& prism = build(PrismTower);
    const auto links = [] { return countOn(GMainDisplay::PROJECTILES_, "power line"); };
    BASE::BuildingSelect(prism);
    EXPECT_EQ(links(), 1);
    dragBy(prism, {60, 0});
    EXPECT_EQ(links(), 0);
    dragBy(prism, {-20, 0});
    EXPECT_EQ(links(), 1);
    player.savePicture("buildings_prism_link");
    letGo();
    EXPECT_EQ(links(), 0);
}

// ---- Rows of walls ----

TEST_F(Moving, ARowFollowsAnyOfItsWallsEvenAlongItself) {
    const auto row = takeUpRow({{0, 0}, {20, 0}, {40, 0}, {-20, 0}});
    // The row is pulled by its third wall and moves one wall along itself. Three of the walls land
    // where a neighbour stood, so the row's own walls must not count as taken ground.
    dragBy(*row[2], {20, 10});
    player.savePicture("buildings_row");
    letGo();
    std::vector<Point> places;
    for (const BuildingBase* wall : row)
        places.push_back(placeOnServer(*wall));
    EXPECT_THAT(places, ElementsAre(Point{20, 0}, Point{40, 0}, Point{60, 0}, Point{0, 0}));
    EXPECT_TRUE(!isTaken({-20, 0}) && std::ranges::all_of(places, isTaken));
    expectAtRest();
}

TEST_F(Moving, ARowTurnsAroundItsLeadAndFourTurnsAreNone) {
    const auto row = takeUpRow({{0, 0}, {20, 0}});
    // Where the second wall lies on the map after each quarter turn. The fourth brings it back to
    // 20, 10, so there is nothing to send.
    for (const Point expected : {Point{20, -10}, Point{-20, -10}, Point{-20, 10}, Point{20, 10}}) {
        row[0]->rotateBuildingsInRow();
        EXPECT_EQ(row[1]->position(), expected);
    }
    letGo();
    EXPECT_THAT(operations, IsEmpty());
    expectAtRest();
}

TEST_F(Moving, ARowIsLinedUpEdgeToEdge) {
    // Gaps of a few points and one wall slightly out of line. The lead stays, and the others close
    // up at steps of 20 on their own side of it.
    const auto row = takeUpRow({{0, 0}, {24, 0}, {50, 2}, {-26, 0}});
    row[0]->arrangeBuildingsInRow();
    letGo();
    EXPECT_EQ(placeOnServer(*row[1]), (Point{20, 0}));
    EXPECT_EQ(placeOnServer(*row[2]), (Point{40, 0}));
    EXPECT_EQ(placeOnServer(*row[3]), (Point{-20, 0}));
}

TEST_F(Moving, ARowGoesBackAsAWholeIfOneWallIsBlocked) {
    // Stands where the third wall ends up after one turn, while the first two stay on free ground.
    build(GunTurret, {-30, -90});
    const auto row = takeUpRow({{0, 0}, {20, 0}, {40, 0}});
    row[0]->rotateBuildingsInRow();
    EXPECT_TRUE(row[0]->canPutDown && row[1]->canPutDown && !row[2]->canPutDown);
    letGo();
    EXPECT_THAT(operations, IsEmpty());
    // The second wall had a free place, but it returns too: a row moves together or not at all.
    EXPECT_EQ(row[1]->gridPoint(), (Point{20, 0}));
    EXPECT_TRUE(isTaken({40, 0}));
    expectAtRest();
}

} // namespace
