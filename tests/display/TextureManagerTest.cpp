/*
 * Runs the texture loader against pictures and descriptions held in a map, and notes which files
 * were asked for and which callers heard back, in order. The fixture fills the map, askForAtlas
 * adds one entry to heard for each outcome, and the tests let the player's clock run before they
 * read either list. The last tests need no such files: one works with a stored copy in the whole
 * game, one with a bare scene node.
 */
#include "display/TextureManager.h"

#include "core/GlobalConsts.h"
#include "display/GAssetManager.h"
#include "display/MovieGetter.h"
#include "platform/scene/SceneNode.h"
#include "platform/storage/Folders.h"
#include "support/WithGame.h"

#include "PictureServer.h"

using namespace platform;
using testing::ElementsAre;

namespace {

class TextureLoader : public WithPictureServer {
protected:
    TextureLoader() {
        // Only sparks gets a description as well, so fx/ring loads as a plain texture but fails as
        // an atlas.
        files["fx/sparks.png"] = files["fx/ring.png"] = png(16);
        files["fx/sparks.xml"] = R"(<a><SubTexture name="spark" x="0" y="0" width="4" height="4"/></a>)";
    }

    // Returns whatever the loader has at once, which is null while the files are still on their
    // way. The outcome goes to heard as the caller's name, as "null", or as the name with "
    // failed".
    AtlasPtr askForAtlas(const std::string& path, const std::string& caller) {
        return loader.loadTextureAtlas(
            path, {}, Owner::none(), [=, this](const AtlasPtr& atlas) { heard.push_back(atlas ? caller : "null"); },
            [=, this] { heard.push_back(caller + " failed"); });
    }

    TextureManager& loader = TextureManager::self();
    std::vector<std::string> heard;
};

TEST_F(TextureLoader, LoadsOneThingAtATimeAndEachOnce) {
    askForAtlas("fx/sparks", "first");
    loader.loadTexture("fx/ring", "ring");
    // Asked while the first request is still running: it gets nothing yet, but is called back
    // later without a second fetch.
    EXPECT_FALSE(askForAtlas("fx/sparks", "second"));
    EXPECT_FALSE(loader.getTexture("spark", "fx/sparks"));
    player.wait(1s);

    EXPECT_THAT(asked, ElementsAre("fx/sparks.png", "fx/sparks.xml", "fx/ring.png"));
    // Nothing is waited for after this call, so for a loaded atlas the callback has to run before
    // loadTextureAtlas returns.
    EXPECT_TRUE(askForAtlas("fx/sparks", "third"));
    EXPECT_THAT(heard, ElementsAre("first", "second", "third"));
    EXPECT_EQ(loader.getTexture("spark", "fx/sparks")->width(), 4);
    EXPECT_EQ(loader.getTexture("ring")->width(), 16);
    EXPECT_TRUE(loader.disposeTexture("ring"));
    EXPECT_FALSE(loader.disposeTexture("ring") || loader.getTexture("ring"));
}

TEST_F(TextureLoader, TellsOfEveryFailureAndGoesOn) {
    files["fx/broken.png"] = png(16);
    files["fx/broken.xml"] = "<a><SubTex";
    askForAtlas("fx/missing", "no picture");
    askForAtlas("fx/ring", "no description");
    askForAtlas("fx/broken", "bad description");
    askForAtlas("fx/sparks", "good");
    player.wait(1s);
    EXPECT_THAT(heard, ElementsAre("no picture failed", "no description failed", "bad description failed", "good"));
    // A description that cannot be parsed must not stay in the store either, where the slash of
    // its path is written as a tilde.
    EXPECT_FALSE(loader.getTextureAtlas("fx/broken") || Folders::readStored("fx~broken.xml"));
}

TEST_F(TextureLoader, FetchesEverythingAgainAfterALostContext) {
    askForAtlas("fx/sparks", "owner");
    player.wait(1s);
    GAssetManager::resumeTextures();
    EXPECT_FALSE(loader.getTextureAtlas("fx/sparks"));
    GAssetManager::resumeCall();
    player.wait(3s);
    EXPECT_TRUE(loader.getTexture("spark", "fx/sparks"));
}

TEST_F(TextureLoader, MakesABeamAsLongAsItsWay) {
    // The way from (30, 40) to (0, 0) is 50 long, by 30, 40, 50. With both ends in one place the
    // width is 1, not 0.
    EXPECT_EQ(TextureManager::getPrisimTowerBullet("beam", {30, 40}, {0, 0})->region().size(), (Size{50, 3}));
    EXPECT_EQ(TextureManager::getPrisimTowerBullet("beam", {5, 5}, {5, 5})->width(), 1);
}

TEST_F(WithGame, ADamagedCopyOfTheEffectsDescriptionIsFetchedAgain) {
    const std::string copy = "assets~effects~effects.xml1.0.0";
    // Has to be written before the session starts, so that the loader meets the damaged copy
    // first.
    Folders::writeStored(copy, "<TextureAtlas><Sub");
    startSession();
    TextureManager::self().loadTextureAtlas(GlobalConsts::EFFECTS_PATH, GlobalConsts::EFFECTS_NAME);
    player.wait(1s);
    EXPECT_TRUE(TextureManager::self().getTextureAtlas(GlobalConsts::EFFECTS_NAME));
    EXPECT_EQ(Folders::readStored(copy), Folders::readInstalled("assets/effects/effects.xml"));
}

TEST(MovieGetter, GivesANodeItsFramesAndStopsOnlyAtOneThatExists) {
    struct Flags : MovieGetter {
        Flags() { _movies["flag"] = {nullptr, GAssetManager::getFrames("flag", 2)}; }
    };
    SceneNode node;
    EXPECT_FALSE(MovieGetter::getMCByName<Flags>("flag", nullptr));
    FrameAnimation& flag = *MovieGetter::getMCByName<Flags>("flag", &node);
    // The flag has two frames, so 3 is ignored and it plays on. Frame 2 stops it at index 1, as
    // stopAtFrame counts from one and currentFrame from zero.
    MovieGetter::stopAtFrame(flag, 3);
    EXPECT_TRUE(flag.isPlaying());
    MovieGetter::stopAtFrame(flag, 2);
    EXPECT_EQ(std::pair(flag.isPlaying(), flag.currentFrame()), std::pair(false, 1));
}

} // namespace
