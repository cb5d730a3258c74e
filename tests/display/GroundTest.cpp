/*
 * Checks the ground as a picture: its tiles, the goods that choose them, the marks of the build
 * area, the loot that falls on it, and its return after a lost GPU context. Many checks compare
 * screenshots taken without the HUD, so what moves by itself has to be held still first. The tests
 * with parameters run once for each kind of ground, on a crowded base in a paused scene.
 */
#include "OnTheMap.h"
#include "base/GRID.h"
#include "base/yard/Buildings.h"
#include "core/ViewControl.h"
#include "core/functions/Calendar.h"
#include "core/global/Modes.h"
#include "display/GAssetManager.h"
#include "display/GMainDisplay.h"
#include "display/GMapSprite.h"
#include "display/MapPointer.h"
#include "display/ParticleLoot.h"
#include "features/store/StoreGoods.h"
#include "platform/graphics/Renderer.h"
#include "platform/scene/Scene.h"

namespace {

struct GroundKind {
    const char* name;
    const char* item;
    int pieces;
    // Points to the manager's variable and not to the atlas, because a rebuild puts another atlas
    // there and the table is filled before a game has loaded one.
    const AtlasPtr* atlas;
};

class EachGround : public OnTheMap, public testing::WithParamInterface<GroundKind> {
protected:
    void SetUp() override {
        OnTheMap::SetUp();
        // Lends the ground for an hour, far longer than a test runs. For grass the entry "none"
        // chooses no other ground.
        STORE::_storeData[GetParam().item] = {.q = 1, .e = GlobalFunction::getServerSecond() + 3600};
        putCrowdedBase();
        player.wait(1100ms);
        // Paused only after the wait, in which the lent ground takes the place of the first one.
        // From here on a difference between two pictures comes from the test's own actions.
        Scene::getInstance().setPaused(true);
    }
};

INSTANTIATE_TEST_SUITE_P(, EachGround,
                         testing::Values(GroundKind{"grass", "none", 160, &GAssetManager::_bottomAsset},
                                         GroundKind{"snow", "ICEWORLD", 445, &GAssetManager::_snowAsset},
                                         GroundKind{"desert", "DESERT", 360, &GAssetManager::_mapAsset}),
                         [](const auto& kind) { return kind.param.name; });

/// Any seam, tremble, hole or building that vanishes early would show as a difference.
TEST_P(EachGround, MovesLikeOneSheetOfPaper) {
    EXPECT_EQ(GMapSprite::_map->numChildren(), GetParam().pieces);
    EXPECT_EQ(BASE::_buildingsAll.size(), 250);

    for (const double zoom : {1, 2}) {
        zoomTo(zoom);
        player.waitFrames();
        ImagePtr before = pictureOfMap();
        player.savePicture(std::string("map-") + GetParam().name + (zoom == 2 ? "-near" : ""));
        Point finger = middle;
        player.input().press(finger);
        // The first step is 17 pixels because a drag begins only beyond 15. The ground must then
        // follow by all 17 and not just by the rest.
        for (const Point step : {Point{17, 0}, Point{1, 1}, Point{-333, 75}, Point{365, -76}}) {
            player.input().move(finger = finger + step);
            player.waitFrames();
            const ImagePtr after = pictureOfMap();
            // The part of the new picture that the old one also showed. After a step of (17, 0)
            // the columns from 17 on must equal the old columns from 0 on, so the old picture is
            // cut at the same rectangle moved back by the step.
            const Rect shared = after->rect().intersection(after->rect().moved(step));
            EXPECT_LT(harness::difference(*after->cropped(shared), *before->cropped(shared.moved(step * -1))), 0.0005);
            EXPECT_LT(std::ranges::count(after->pixels(), toPixel(0x000000)), 2000) << "a hole in the ground";
            before = after;
        }
        player.input().release(finger);
    }
}

TEST_P(EachGround, LooksTheSameAllThroughALostGpuContext) {
    putBuilding({.t = BuildingType::Barracks, .X = -80, .Y = -80, .l = 1, .cU = 100000, .hp = 10});
    MAP::ShowEdge();
    MAP::drawCanNotPutTroopsArea();
    GMainDisplay::dragMode = true; // holds the towers' throbbing power signs still
    player.wait(2s);
    const ImagePtr before = pictureOfMap();
    // Remembers which atlas was in use before the loss, to tell at the end that a new one has
    // taken its place.
    const AtlasPtr oldAtlas = *GetParam().atlas;
    std::vector<std::string> heard;
    GAssetManager::addTexture("own", [&] { heard.push_back("own"); });
    for (const auto& type : {ViewControl::RESUMETEXTURE, ViewControl::TEXTUREREBUILD})
        ViewControl::getInstance().addEventListener(type, [&](Event& event) { heard.emplace_back(event.type()); });

    // The second loss shows that the added texture and the listeners outlast the first, and that
    // each is still called just once.
    for (int loss = 0; loss < 2; ++loss) {
        heard.clear();
        Renderer::current().loseContext();
        // The waits add up, so the pictures are taken 0.1, 1.1 and 3.1 seconds after the loss. Not
        // even the earliest may differ in a pixel.
        for (const Duration time : {100ms, 1000ms, 2000ms}) {
            player.wait(time);
            EXPECT_EQ(harness::difference(*pictureOfMap(), *before), 0);
        }
        EXPECT_THAT(heard, testing::ElementsAre("resumeTexture", "own", "textureRebuild"));
    }
    const AtlasPtr& atlas = *GetParam().atlas;
    EXPECT_NE(atlas, oldAtlas);
    // Each piece finds its texture again by its name in the new atlas. One that kept its old
    // texture would fail here.
    for (const NodePtr& piece : GMapSprite::_map->children())
        ASSERT_EQ(piece->component<SceneSprite>()->texture(), atlas->texture(piece->name()));
    EXPECT_TRUE(Scene::getInstance().autoUpdate());
}

TEST_F(OnTheMap, TheOwnGroundIsTheOneBoughtLastUntilItRunsOut) {
    const std::int64_t now = GlobalFunction::getServerSecond();
    // The first piece's name tells which ground lies there. The waits add up to 2, 4, 8, 12, 22
    // and 24 seconds after the start, which decides what has run out.
    const auto tileAfter = [&](Duration time) {
        player.wait(time);
        return ground().children().front()->children().front()->name();
    };
    STORE::_storeData["ICEWORLD"] = {.q = 1, .e = now + 20};
    STORE::_storeData["DESERT"] = {.q = 1, .e = now + 10};
    EXPECT_EQ(tileAfter(2s), "sand");
    // The ground noted here goes before the others until second 6. At second 8 the desert is back,
    // which lasts until 10, and at 12 the snow, which lasts until 20.
    STORE::_baseStoredata = {.type = "ICEWORLD", .e = now + 6};
    EXPECT_EQ(tileAfter(2s), "snow1");
    EXPECT_EQ(tileAfter(4s), "sand");
    EXPECT_EQ(tileAfter(4s), "snow1");

    // In this mode the own goods do not change the ground: the snow ran out at second 20 and still
    // lies there at 22. Back in build mode the plain ground returns.
    GLOBAL::_mode = Mode::View;
    EXPECT_EQ(tileAfter(10s), "snow1");
    GLOBAL::_mode = Mode::Build;
    EXPECT_EQ(tileAfter(2s), "mapTile");
}

TEST_F(OnTheMap, SnowLiesInItsDriftsAndNothingLargeLiesInItsMiddle) {
    GMapSprite::setNewground("ICEWORLD");
    std::vector<std::string> inCell;
    for (const NodePtr& piece : GMapSprite::_map->children()) {
        const std::string& name = piece->name();
        // The middle of one cell, (3200, 1920), where four layers of snow lie on each other.
        // Pieces are counted from the map's corner, so the map's middle is (2048, 1280) here.
        if (piece->position() == Point{12.5 * 256, 7.5 * 256})
            inCell.push_back(name);
        // The number after the ten letters of the prefix tells the size. It is read only if the
        // prefix fits, since std::stoi throws on a name without a number.
        const bool isLarge = name.starts_with("snowDebris") && std::stoi(name.substr(10)) > 5;
        EXPECT_FALSE(isLarge && std::abs(piece->x() - 2048) < 500 && std::abs(piece->y() - 1280) < 300) << name;
    }
    EXPECT_THAT(inCell, testing::ElementsAre("snowLand", "snow2", "snow4", "snow5"));
}

TEST_F(OnTheMap, TheOutlineAndTheRedAreaCoverTheBuildAreaAndAreThereOnce) {
    GLOBAL::_mapWidth = 400;
    GLOBAL::_mapHeight = 200;
    const ImagePtr bare = pictureOfMap();
    // Takes a new picture at each call and compares one pixel with the bare ground. The map's
    // origin lies at stage (640, 360).
    const auto isMarked = [&](int x, int y) {
        return pictureOfMap()->pixel(640 + x, 360 + y) != bare->pixel(640 + x, 360 + y);
    };

    // The grid's (200, 0) is the map's (200, 100).
    MAP::ShowEdge();
    MAP::ShowEdge();
    EXPECT_TRUE(isMarked(200, 100));
    // These are the grid's (180, 0) and (220, 0), 20 inside and 20 outside the edge at 200.
    EXPECT_FALSE(isMarked(180, 90) || isMarked(220, 110));
    MAP::HideEdge();
    MAP::drawCanNotPutTroopsArea();
    MAP::drawCanNotPutTroopsArea();
    EXPECT_TRUE(isMarked(180, 90));
    EXPECT_FALSE(isMarked(220, 110));
    EXPECT_EQ(std::pair(MAP::_cannotWidth, MAP::_cannotHeight), std::pair(600, 300));
    MAP::hideCanNotPutTroopsArea();

    GLOBAL::_mode = Mode::Attack;
    MAP::ShowEdge();
    // The whole picture must be bare, so one hide has to undo two shows, and no outline appears in
    // attack mode.
    EXPECT_EQ(*pictureOfMap(), *bare);
}

TEST_F(OnTheMap, LootFallsTwentyPixelsAndIsGoneAfterASecond) {
    ParticleLoot::drop({100, 100}, 1);
    ParticleLoot::drop({100, 100}, 2);
    // A copy of the list, so that the pieces can still be asked for their places after they have
    // left the layer.
    const auto pieces = GMainDisplay::PROJECTILES_->children();
    const Point start = pieces.at(0)->position();
    EXPECT_NEAR(start.x, 100, 20);
    EXPECT_NEAR(start.y, 100, 5);
    EXPECT_THAT(pieces[0]->component<SceneSprite>()->texture(),
                testing::AllOf(testing::NotNull(), testing::Ne(pieces.at(1)->component<SceneSprite>()->texture())));

    player.wait(1050ms);
    EXPECT_NEAR(pieces[0]->x(), start.x, 10);
    EXPECT_DOUBLE_EQ(pieces[0]->y(), start.y + 20);
    GLOBAL::_catchup = true;
    ParticleLoot::drop({}, 1);
    // Holds only if the first two pieces are gone and the drop during the catch-up has added none.
    EXPECT_EQ(GMainDisplay::PROJECTILES_->numChildren(), 0);
}

} // namespace
