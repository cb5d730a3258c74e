/*
 * Checks how pictures get from the server, the installed files, the stored copies or memory to
 * those who ask for them. The fixture's web server serves what a test puts into its list of files
 * and notes each path it is asked for. Pictures are told apart by their widths, which the
 * callbacks collect in the order of arrival. Since fetching takes time, a test asks, lets the
 * player wait and then looks at both lists.
 */
#include "ui/ImageCache.h"

#include "display/ImageText.h"
#include "platform/display/Shape.h"
#include "platform/storage/Folders.h"

#include "PictureServer.h"

using namespace platform;
using testing::ElementsAre;

namespace {

class Pictures : public WithPictureServer {
protected:
    // The prefix is static and would otherwise carry over from one test to the next.
    Pictures() { ImageCache::prependImagePath.clear(); }

    /// Notes the width of each picture that comes.
    void ask(const std::string& path, int priority = ImageCache::usual, Owner owner = Owner::none()) {
        ImageCache::GetImageWithCallBack(
            path, owner, [this](const ImagePtr& image) { widths.push_back(image->width()); }, priority);
    }
    // True only if the callback runs before the call returns, as it does for a picture in memory.
    // If not, the request goes on and its width is added later.
    bool comesAtOnce(const std::string& path) {
        const std::size_t before = widths.size();
        ask(path);
        return widths.size() > before;
    }

    std::vector<int> widths;
};

TEST_F(Pictures, AreFetchedOnceForAllWhoStillWaitAndThenKept) {
    ImageCache::prependImagePath = "art/";
    // Only the first space becomes an underscore. The prefix belongs to the server's path, but not
    // to the name of the stored copy.
    files["art/Big_gun 2?.png"] = png(10);
    Tracked closedWindow;
    ask("Big gun 2?.png");
    ask("Big gun 2?.png", ImageCache::usual, &closedWindow);
    ask("Big gun 2?.png");
    // The owner goes before the answer comes, so its callback must not run, while the two other
    // askers share the one request.
    closedWindow.endLifetime();
    player.wait(200ms);

    EXPECT_THAT(widths, ElementsAre(10, 10));
    EXPECT_TRUE(comesAtOnce("Big gun 2?.png"));
    EXPECT_EQ(asked.size(), 1);
    EXPECT_EQ(Folders::readStored("Big_gun 2?.png"), png(10));
}

TEST_F(Pictures, ThatAreInstalledNeedNoServer) {
    ImageCache::prependImagePath = "assets/";
    ask("units/portrait_card/AA Gun_70.jpg");
    player.wait(200ms);
    EXPECT_THAT(widths, testing::SizeIs(1));
    EXPECT_THAT(asked, testing::IsEmpty());
}

TEST_F(Pictures, ThatOnlyTheServerHasComeFromItsFolderOfAssets) {
    ImageCache::prependImagePath = "assets/";
    // Both addresses now end in the folder that the prefix names too. The server must still be
    // asked for it once, not for assets/assets/units/new.png.
    GameSystemData::assetURL = EnvironmentParameter::extrObj.imgPreUrl += "assets/";
    files["assets/units/new.png"] = png(10);
    ask("units/new.png");
    player.wait(200ms);
    EXPECT_THAT(widths, ElementsAre(10));
}

TEST_F(Pictures, StayInMemoryOnlyIfSmallAndOnlyTheLatestFifty) {
    // One column decides: 256 by 256 is too large to keep in memory, 255 by 256 is not.
    files = {{"large", png(256, 256)}, {"0", png(255, 256)}};
    ask("large");
    ask("0");
    player.wait(200ms);
    EXPECT_FALSE(comesAtOnce("large"));
    for (int number = 1; number <= 50; ++number) {
        // Being used in each round does not save "0". It is still there beside 49 others, and the
        // fiftieth pushes it out, so age counts from the arrival.
        EXPECT_TRUE(comesAtOnce("0"));
        files[std::to_string(number)] = png(number);
        ask(std::to_string(number));
        player.wait(200ms);
    }
    EXPECT_FALSE(comesAtOnce("0"));
    player.wait(200ms);
    EXPECT_EQ(widths.back(), 255);
    // "large", "0" and the fifty others were each fetched once. The later requests for the first
    // two were met from storage.
    EXPECT_EQ(asked.size(), 52) << "the stored copies serve";
}

TEST_F(Pictures, AreFetchedTwentyAtATimeTheMostUrgentFirst) {
    holdsAnswers = true;
    for (int number = 0; number < 25; ++number) {
        files[std::to_string(number)] = png(8);
        // A smaller priority number is more urgent: "24" has 1 and "0" has 25. The twenty asked
        // for first are "24" down to "5", although "0" was requested first, so fetching may not
        // begin within the call.
        ask(std::to_string(number), 25 - number);
    }
    player.wait(1s);
    EXPECT_EQ(asked.size(), 20);
    // One answer frees one place, which goes to "4" with priority 21 before "3" with 22.
    heldAnswers.front()();
    player.wait(1s);
    EXPECT_THAT(asked,
                testing::AllOf(testing::SizeIs(21), testing::Contains("4"), testing::Not(testing::Contains("3"))));
}

TEST_F(Pictures, AreGivenUpAfterFiveTriesAndAskedForAnewLater) {
    // Neither an empty answer nor one that is no picture counts as success: both are tried again
    // like a missing file, and neither is stored.
    files = {{"empty", ""}, {"text", "no picture"}};
    for (const std::string path : {"missing", "empty", "text"}) {
        asked.clear();
        ask(path);
        player.wait(3s);
        EXPECT_EQ(asked.size(), 5) << path;
        EXPECT_FALSE(Folders::readStored(path));
    }
    EXPECT_THAT(widths, testing::IsEmpty());
    files["missing"] = png(12);
    ask("missing");
    player.wait(200ms);
    EXPECT_THAT(widths, ElementsAre(12));
}

TEST_F(Pictures, ReplaceAStoredCopyThatIsDamaged) {
    Folders::writeStored("tank.png", "half a fi");
    files["tank.png"] = png(9);
    ask("tank.png");
    player.wait(200ms);
    EXPECT_THAT(widths, ElementsAre(9));
    EXPECT_EQ(Folders::readStored("tank.png"), png(9));
}

TEST_F(Pictures, HavePlainRelativeNames) {
    // Paths that climb out of the folder, begin at the root or are empty are dropped before a
    // request is made.
    for (const char* path : {"../secret.png", "/etc/passwd", "a/../../b.png", ""})
        ask(path);
    player.wait(1s);
    EXPECT_THAT(asked, testing::IsEmpty());
}

TEST_F(Pictures, FillEachOfTwoContainers) {
    files["icon"] = png(10);
    for (const double width : {20, 50}) {
        auto& container = player.stage().add<Sprite>();
        container.add<Shape>().drawRect({0, 0, width, width}, {.fill = 0x000000});
        container.setY(width * 2);
        ImageCache::GetImageWithCallBack("icon", container);
    }
    player.wait(200ms);
    // The picture is only 10 pixels wide. Its colour close to the right edges, at 18 of 20 and 48
    // of 50, shows that it was fitted to each container; otherwise the black square would show.
    EXPECT_EQ(player.colorAt(18, 42), 0x336699);
    EXPECT_EQ(player.colorAt(48, 102), 0x336699);
}

TEST_F(Pictures, OfATextHaveWhiteLettersADarkRimAndFreeEdges) {
    const ImagePtr image = ImageText::Get("Upgrading", {.size = 12});
    const auto has = [&](auto test) { return std::ranges::any_of(image->pixels(), test); };
    EXPECT_TRUE(has([](Pixel pixel) { return (pixel & 0xff) > 0xe0; }));
    EXPECT_TRUE(has([](Pixel pixel) { return pixel >> 24 > 0xe0 && (pixel & 0xff) < 0x20; }));
    // The masked bits are zero only if the lowest colour byte of both pixels is below 64, so no
    // white letter touches the left or right edge.
    for (int y = 0; y < image->height(); ++y)
        EXPECT_EQ((image->pixel(0, y) | image->pixel(image->width() - 1, y)) & 0xc0, 0);
}

} // namespace
