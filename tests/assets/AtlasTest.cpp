/*
 * These tests load texture atlases from the installed assets and check that they can be drawn. The
 * first looks up one region in each of several atlases, the second draws four snow tiles side by
 * side and searches the picture for a gap. Both go through load, which pairs a PNG with the XML of
 * the same name.
 */
#include "harness/Player.h"
#include "platform/scene/Scene.h"
#include "platform/scene/SceneSprite.h"
#include "platform/scene/Textures.h"
#include "platform/storage/Folders.h"

using namespace platform;

namespace {

AtlasPtr load(const std::string& path) {
    return Textures::createAtlas(path, Image::load(Folders::application() / "assets" / (path + ".png")),
                                 Folders::readInstalled("assets/" + path + ".xml").value());
}

TEST(Atlases, LoadIntoTheScene) {
    const std::pair<std::string, std::string> samples[] = {
        {"atlases/bottomAsset", "building-top.destroyed"},
        {"atlases/mapAsset", "sand9"},
        {"atlases/snowAsset", "snowDebris13"},
        {"atlases/unitAsset", "Air_Mortar Tower-donghua (32)"},
        {"atlases/stateAsset", "hpbar12"},
        {"atlases/planes", "Airship (32)"},
        {"atlases/superHero", "Psiron.dead"},
        {"atlases/addedUnits", "jewelWatchman (1)"},
        {"effects/effects", "explosion.large.v1.48"},
    };
    for (const auto& [path, region] : samples) {
        const AtlasPtr atlas = load(path);
        // Stops the test here, since the next line would dereference a null atlas.
        ASSERT_TRUE(atlas) << path;
        EXPECT_TRUE(atlas->texture(region)) << region;
    }
}

TEST(Atlases, SnowTilesMeetWithoutASeamAtAnyZoom) {
    harness::Player player({200, 200});
    Scene& scene = Scene::getInstance();
    scene.start(player.stage());
    scene.setSmoothing(true);
    player.waitFrames();

    const TexturePtr snow = load("atlases/snowAsset")->texture("snow1");
    const NodePtr ground = scene.root().addChild(SceneNode::create());
    // The fractions put the tiles' common edges between pixels, where smoothing could let the
    // background shine through.
    ground->setPosition({100.3, 100.6});
    // The middles are 256 apart, so the four tiles meet at the ground's origin.
    for (const Point middle : {Point{-128, -128}, {128, -128}, {-128, 128}, {128, 128}}) {
        const NodePtr tile = ground->addChild(SceneNode::create());
        tile->setPosition(middle);
        tile->addComponent<SceneSprite>().setTexture(snow);
    }

    // Even at 0.45 a tile of 256 reaches 115 pixels from the origin, from about -15 to 215, and so
    // still covers the whole 200 by 200 picture.
    for (const double zoom : {0.45, 1.0, 1.7}) {
        ground->setScale(zoom, zoom);
        player.waitFrames();
        const ImagePtr picture = player.picture();
        std::uint32_t leastBlue = 0xff;
        // The diagonal crosses both the upright and the level edge near pixel 100. One darker
        // pixel on it is enough to pull the lowest blue value down.
        for (int step = 0; step < 200; ++step)
            leastBlue = std::min(leastBlue, picture->color(step, step).rgb & 0xff);
        EXPECT_GT(leastBlue, 0xd0u) << "at zoom " << zoom;
    }
}

} // namespace
