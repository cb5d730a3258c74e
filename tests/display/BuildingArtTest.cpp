/*
 * Checks what the map shows for a building: its art, its clickable pixels, its health bar and the
 * label and progress of its work. Most tests put buildings on the map of the fixture, write their
 * fields directly and then ask BuildingDisplayManager or BuildingOverlay to draw them anew. What
 * is compared is the texture, scale or pixel that results. Resource boosts, research and the game
 * mode are static state, which the tests set themselves before they look.
 */
#include "OnTheMap.h"
#include "base/yard/Buildings.h"
#include "battle/army/Academy.h"
#include "battle/rules/UnitTypes.h"
#include "battle/units/UnitsStats.h"
#include "buildings/kinds/BuildingResource.h"
#include "core/functions/Calendar.h"
#include "core/global/Modes.h"
#include "display/BuildingDisplayManager.h"
#include "display/BuildingOverlay.h"
#include "display/GAssetManager.h"
#include "display/MapCamera.h"
#include "display/ShownWork.h"
#include "platform/scene/Textures.h"

namespace {

TEST_F(OnTheMap, ABuildingShowsTheArtOfItsLevelAndState) {
    using enum BuildingType;
    struct Case {
        BuildingType type;
        int level;
        BuildingState state;
        const char* top;
        const char* rubble = nullptr;
    };
    // Levels without art of their own borrow another's: level 0 shows the first, wall level 7 the
    // third. The damaged gun turret keeps its whole art, while the mortar has a damaged one.
    // MeritMortar uses the mortar's art but stays with the whole one. A destroyed mine changes its
    // top, whereas the turret leaves the common rubble and the airfield its own.
    const Case cases[] = {
        {CommandCentre, 0, BuildingState::Normal, "Command Center-top.1"},
        {CommandCentre, 3, BuildingState::Normal, "Command Center-top.3"},
        {Wall, 7, BuildingState::Normal, "Wall-top.3"},
        {GunTurret, 1, BuildingState::Damaged, "Gun Turret-top.1"},
        {Mortar, 1, BuildingState::Damaged, "Mortar Tower-top.1.damaged"},
        {MeritMortar, 1, BuildingState::Damaged, "Mortar Tower-top.1"},
        {Mine, 2, BuildingState::Destroyed, "Light Mine-top.destroyed"},
        {GunTurret, 1, BuildingState::Destroyed, "", "building-top.destroyed"},
        {Airfield, 1, BuildingState::Destroyed, "", "Airfield-top.1.destroyed"},
    };
    for (const auto& [type, level, state, top, rubble] : cases) {
        BuildingBase& building = putBuilding({.t = type});
        building._lvl = level;
        // The level is read during this call, so it has to be set first.
        BuildingDisplayManager::addBuildingItem(building, state);
        EXPECT_EQ(building._buildingDisplay.topSprite().texture(), GAssetManager::_unitAsset->texture(top)) << top;
        if (rubble) {
            EXPECT_TRUE(nodeNamed(rubble) && !building._buildingDisplay._movie) << rubble;
            // Rebuilding must take the rubble away again. This also keeps it from being found by
            // the next case.
            BuildingDisplayManager::addBuildingItem(building, BuildingState::Normal);
            EXPECT_FALSE(nodeNamed(rubble));
        }
    }
}

TEST_F(OnTheMap, EveryBuildingStandsOnItsFootprintAndTakesTapsOnItsOwnPixelsOnly) {
    for (const BuildingProps& props : BuildingCatalogue::rows()) {
        if (!props.canStand() || props.type == BuildingKind::Loot || props.type == BuildingKind::Trap)
            continue;
        BuildingBase& building = putBuilding({.t = props.id});
        BuildingDisplayManager::addBuildingItem(building, BuildingState::Normal);
        const BuildingDisplay& display = building._buildingDisplay;
        // The bounds are in map coordinates, while the pixel and box tests take points of the
        // stage.
        const Point corner = GMainDisplay::mapToStage(display.bounds().topLeft());
        EXPECT_TRUE(display.pixelIsSet(GMainDisplay::mapToStage(building.footprintCentre()))) << props.assetname;
        // This point lies inside the box but on a see-through corner, so a test by box alone would
        // fail here.
        EXPECT_FALSE(display.pixelIsSet(corner + Point{1.5, 1.5})) << props.assetname;
        EXPECT_FALSE(display.boxContains(corner - Point{1, 1})) << props.assetname;
        // The next building goes to the same default place, so this one has to leave first.
        building.Clean();
    }
}

TEST_F(OnTheMap, AtZoomOneABuildingIsItsArtPixelForPixel) {
    const BuildingDisplay& display = putBuilding({.t = BuildingType::Academy})._buildingDisplay;
    const Texture& art = *display.topSprite().texture();
    const ImagePtr wanted = art.image().cropped(art.region());
    // Moved by the middle because the map's origin is not the picture's corner. The loop below
    // uses one index for both crops, so they must be of equal size.
    const ImagePtr seen = pictureOfMap()->cropped(display.bounds().moved(middle));
    int solid = 0, same = 0;
    for (std::size_t i = 0; i < wanted->pixels().size(); ++i) {
        // The top byte is the alpha, and 0xff is fully opaque. Half-transparent pixels mix with
        // the ground and are not expected to match.
        solid += wanted->pixels()[i] >> 24 == 0xff;
        same += wanted->pixels()[i] == seen->pixels()[i];
    }
    // Without this, art with no solid pixels would pass the next check as 0 = 0.
    EXPECT_GT(solid, 10000);
    EXPECT_EQ(same, solid);
}

TEST_F(OnTheMap, PumpsWorkAndTurretsKeepTheirFacing) {
    const auto& pump = putBuilding({.t = BuildingType::OilPump, .pr = true})._buildingDisplay;
    BuildingBase& turret = putBuilding({.t = BuildingType::GunTurret, .X = 200});
    // A full round of 32 frames and 7 more, so the turret must face frame 7. Drawing it anew as
    // damaged must not turn it back.
    turret._buildingDisplay._animTick = 32 + 7;
    BuildingDisplayManager::addBuildingItem(turret, BuildingState::Damaged);
    EXPECT_TRUE(pump._movie->isPlaying());
    EXPECT_FALSE(turret._buildingDisplay._movie->isPlaying());
    EXPECT_EQ(turret._buildingDisplay._movie->currentFrame(), 7);
}

TEST(HitMask, HasNothingOnItsFirstRowOrColumnOrBeyondItsEdges) {
    // The mask is prepared here, as this test runs without the fixture.
    BuildingDisplayManager::createBuilding();
    // 2048 is the first index past the edge. Swapping the two arguments covers rows and columns
    // alike, and the assertion stops at the first hit instead of reporting thousands.
    for (int along = 0; along < 2048; ++along)
        for (const int edge : {-1, 0, 2048})
            ASSERT_FALSE(BuildingDisplayManager::getEffectClickOnPoint(along, edge) ||
                         BuildingDisplayManager::getEffectClickOnPoint(edge, along));
}

TEST_F(OnTheMap, MinesAreHiddenFromOtherPlayers) {
    for (const auto& [mode, isDrawn] : {std::pair{Mode::Attack, false}, {Mode::View, false}, {Mode::WmAttack, true}}) {
        // Set before the building is put, since the mode must already hold when it is first drawn.
        GLOBAL::_mode = mode;
        EXPECT_EQ(putBuilding({.t = BuildingType::Mine})._buildingDisplay.isDrawn(), isDrawn);
    }
}

// ---- Overlays ----

TEST_F(OnTheMap, TheHealthBarShowsOnlyBetweenUnharmedAndDestroyed) {
    BuildingBase& building = putBuilding({.t = BuildingType::Barracks});
    // Taken once and kept, so the overlay has to change the texture of this same sprite rather
    // than replace the node.
    const SceneSprite& bar = *nodeNamed("health", *building._mc)->component<SceneSprite>();
    struct Case {
        int health, most;
        std::optional<int> step;
    };
    // The step grows with the loss: a single point lost already shows step 1, and the last point
    // left shows 19. A greatest health of zero must show no bar instead of dividing by it.
    for (const auto& [health, most, step] : {Case{100, 100, {}}, Case{99, 100, 1}, Case{50, 100, 10}, Case{1, 100, 19},
                                             Case{0, 100, {}}, Case{0, 0, {}}}) {
        building._hp = health;
        building._hpMax = most;
        BuildingOverlay::Update(building);
        // The steps lie below each other in one texture, 6 pixels high each, so step 10 begins at
        // y = 60.
        EXPECT_EQ(bar.texture() ? std::optional(int(bar.texture()->region().y / 6)) : std::nullopt, step) << health;
    }
}

TEST_F(OnTheMap, TheOverlayNamesTheWorkAndShowsHowFarItIs) {
    BuildingBase& factory = putBuilding({.t = BuildingType::MetalFactory, .l = 5, .pr = true});
    const auto textureOf = [&](const char* part) {
        return nodeNamed(part, *factory._mc)->component<SceneSprite>()->texture();
    };
    const auto expectShown = [&](const char* label, std::optional<int> step) {
        BuildingOverlay::Update(factory);
        EXPECT_EQ(textureOf("label"), Textures::texture(label)) << label;
        // The line above would also hold if neither side had a texture, for instance after a
        // misspelt name. This one demands a picture just when a label is named.
        EXPECT_EQ(textureOf("label") != nullptr, *label != 0) << label;
        // A full bar has 49 steps, so step 8 is a scale of 8/49. Rounding undoes the error of the
        // division.
        const double fill = nodeNamed("fill", *factory._mc)->scaleX();
        EXPECT_EQ(textureOf("fill") ? std::optional(int(std::round(fill * 49))) : std::nullopt, step) << label;
    };
    expectShown("", {});

    BuildingResource::s_metalacc = 1.5;
    // 600 of 3600 seconds have passed, and 49 / 6 = 8.17 is cut to 8.
    BuildingResource::s_metalbegin = GlobalFunction::getServerSecond() - 600;
    BuildingResource::s_metalend = BuildingResource::s_metalbegin + 3600;
    expectShown("buildingOverlayer_acc_produce_bmd", 8);
    // A boost of no length must give step 0 and not a division by zero.
    BuildingResource::s_metalend = BuildingResource::s_metalbegin;
    expectShown("buildingOverlayer_acc_produce_bmd", 0);

    // The countdown holds the time left, so a quarter left means three quarters done: 36.75, cut
    // to 36. Earlier states stay set from here on, so each new label also proves that it goes
    // before the former ones.
    factory._countdownUpgrade = factory.UpgradeCost()->time / 4;
    expectShown("buildingOverlayer_u_bmd", 36);
    factory._prefab = 3;
    // A prefab of level 3 takes the time of its first three levels together. All of it is still
    // left, hence step 0.
    factory._countdownBuild = factory._buildingProps.costs[0].time + factory._buildingProps.costs[1].time +
                              factory._buildingProps.costs[2].time;
    expectShown("buildingOverlayer_b_bmd", 0);
    // Ruins show no work, although both countdowns are still set.
    factory._destroyed = true;
    expectShown("", {});
    // Repair shows even on a destroyed building, with a label but without a bar.
    factory._repairing = true;
    expectShown("buildingOverlayer_r_bmd", {});
}

TEST_F(OnTheMap, ResearchShowsOverTheBuildingOfItsGroupOnly) {
    const BuildingBase& academy = putBuilding({.t = BuildingType::Academy, .l = 1});
    const BuildingBase& techCentre = putBuilding({.t = BuildingType::TechCentre, .X = 200, .l = 1});
    // Research from level 1 takes the time listed under level 2.
    const int total = int(Units::GetProperty(Units::UNIT_VEHICLE_TANK1, UnitStat::UpgradeTime, {.level = 2}));
    Academy::_upgrades = {{Units::UNIT_VEHICLE_TANK1, {.level = 1, .time = total / 4}}};

    // The tank is a vehicle, so its research belongs to the tech centre and the academy stays
    // without a label.
    EXPECT_FALSE(ShownWork::of(academy));
    const auto work = ShownWork::of(techCentre);
    ASSERT_TRUE(work);
    EXPECT_EQ(work->label, ShownWork::Researching);
    // A quarter of the time is left, so 49 * 3 / 4 = 36.75 is cut to 36.
    EXPECT_EQ(work->step, 36);
}

TEST_F(OnTheMap, ABusyBaseShowsItsLabelsBarsAndRuins) {
    using enum BuildingType;
    const int upgradeTime = BuildingCatalogue::of(Academy).costs[1].time;
    putBuilding({.t = Academy, .X = -400, .Y = -100, .l = 1, .cU = upgradeTime / 3});
    putBuilding({.t = GunTurret, .X = -100, .Y = -100, .cB = 5});
    putBuilding({.t = Barracks, .X = -100, .Y = -400, .l = 1, .rIP = Units::UNIT_FOOT_SNIPER, .rCP = 20});
    putBuilding({.t = Mortar, .X = -100, .Y = 200, .l = 1, .hp = 100, .rE = true});
    // Harmed but not under repair: it has no work to name. The two ruins after it have none
    // either.
    putBuilding({.t = PrismTower, .X = 200, .Y = -150, .l = 1, .hp = 500});
    putBuilding({.t = PowerPlant, .X = 100, .Y = 300, .l = 1, .hp = 0});
    putBuilding({.t = Airfield, .X = 250, .Y = 0, .l = 1, .hp = 0});
    player.savePicture("map-overlays");

    std::vector<ShownWork::Label> labels;
    for (const auto& [id, building] : BASE::_buildingsAll)
        if (const auto work = ShownWork::of(*building))
            labels.push_back(work->label);
    // The order counts here: the buildings are walked in the order in which they were put, so
    // moving a line above changes the expected list.
    EXPECT_THAT(labels, testing::ElementsAre(ShownWork::Upgrading, ShownWork::Building, ShownWork::Producing,
                                             ShownWork::Repairing));
}

} // namespace
