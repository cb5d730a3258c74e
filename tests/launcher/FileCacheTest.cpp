/*
 * Follows the files named in the server's index into local storage: when they are fetched, when a
 * kept copy will do, and what happens if a fetch fails. The fixture's load() publishes an index
 * and runs ConfigCache over it; the tests then compare the server's requests, the stored copies
 * and the number of completions. These counts add up over all loads within a test. The last test
 * starts two whole games over the same storage instead.
 */
#include "harness/Matchers.h"
#include "launcher/GlobalConfig.h"
#include "launcher/OnTheRoad.h"
#include "launcher/cache/ConfigCache.h"
#include "launcher/cache/PQCacheLoadConst.h"
#include "launcher/cache/PQLoader.h"
#include "launcher/web/AddressInfo.h"
#include "platform/storage/Files.h"
#include "platform/storage/Folders.h"

using namespace platform;

namespace {

class FileCache : public OnTheRoad {
protected:
    // The road is not walked here, so the edition and the address prefix that it would have set
    // are filled in by hand.
    FileCache() {
        GlobalConfig::init();
        AddressInfo::Game_PreUrl = server.webAddress();
    }

    void load(const std::string& rows) {
        answer(cacheFolder + "cacheConfig.xml", "<list>" + rows + "</list>");
        // Set before loading begins, so that a list which is finished at once is counted too.
        ConfigCache::setLoadFunc([this] { ++completions; });
        ConfigCache::loadCacheConfig();
        player.waitFrames();
    }

    // The web address ends with a slash and the folder begins with one, so the first character is
    // dropped.
    std::string addressOf(const std::string& file) const { return server.webAddress() + cacheFolder.substr(1) + file; }
    // The name is made from address and version together, so two versions of a file never share a
    // copy.
    std::string copyName(const std::string& file, const std::string& version) const {
        return PQCacheLoadConst::createLocalFilePath(addressOf(file), version);
    }
    std::size_t fetchesOf(const std::string& file) const { return requestsFor(cacheFolder + file).size(); }

    int completions = 0;
};

TEST_F(FileCache, FileIsFetchedOnlyWithoutAWholeCopyOfItsVersion) {
    answer(cacheFolder + "a.dat", "first");
    load("<asset value='a.dat' version='1'/>");
    load("<asset value='a.dat' version='1'/>");
    EXPECT_EQ(fetchesOf("a.dat"), 1);

    // An empty and a shortened copy both have to be noticed and fetched again; the mere presence
    // of a file under the right name is not enough.
    for (const char* damaged : {"", "fir"}) {
        Folders::writeStored(copyName("a.dat", "1"), damaged);
        load("<asset value='a.dat' version='1'/>");
        EXPECT_EQ(Folders::readStored(copyName("a.dat", "1")), "first");
    }

    answer(cacheFolder + "a.dat", "second");
    load("<asset value='a.dat' version='2'/>");
    // Storing the new version also removes the copy of the old one, so versions do not pile up.
    EXPECT_EQ(Folders::readStored(copyName("a.dat", "1")), std::nullopt);
    EXPECT_EQ(Folders::readStored(copyName("a.dat", "2")), "second");
    // One completion per load: two at the start, two for the damaged copies, one for the new
    // version.
    EXPECT_EQ(completions, 5);
}

TEST_F(FileCache, OddListsCompleteOnce) {
    // Longer than the 255 bytes that common file systems allow for one name, so the copy cannot
    // simply be called after its address.
    const std::string longName(400, 'n');
    answer(cacheFolder + longName, "long");
    answer(cacheFolder + "a.dat", "a");
    load("");
    // The file is listed twice, and the later row, which has no version, decides the name of the
    // copy.
    load("<asset value='a.dat' version='1'/><other/><asset value='a.dat'/>");
    load("<asset value='" + longName + "' version='1'/>");
    EXPECT_EQ(completions, 3);
    EXPECT_EQ(Folders::readStored(copyName("a.dat", "")), "a");
    EXPECT_EQ(Folders::readStored(copyName(longName, "1")), "long");
    // Base64 of three question marks contains a slash, which would split the path; the name has a
    // tilde in its place.
    EXPECT_EQ(PQCacheLoadConst::createLocalFilePath("???", "1"), "Pz8~QGNvZGU6MQ==");
}

TEST_F(FileCache, FailingFileIsTriedInThreesWithGrowingPauses) {
    answer(cacheFolder + "good.dat", "good");
    load("<asset value='good.dat'/><asset value='late.dat'/>");
    // The first three tries follow at once. Twenty seconds later there are fifteen, which is five
    // rounds of three, and the list stays incomplete as long as one file is missing.
    EXPECT_EQ(fetchesOf("late.dat"), 3);
    player.wait(20s);
    EXPECT_EQ(fetchesOf("late.dat"), 15);
    EXPECT_EQ(completions, 0);

    answer(cacheFolder + "late.dat", "late");
    // The pauses have grown by now, so it takes a long wait to be sure that another round falls
    // into it.
    player.wait(20s);
    EXPECT_EQ(completions, 1);
    EXPECT_EQ(fetchesOf("good.dat"), 1);
}

TEST_F(FileCache, NewIndexStopsLoadersAndUnlistedFilesAreNotKept) {
    answer(cacheFolder + "a.dat", "a");
    PQLoader loader;
    std::string heard;
    loader.addEventListener(PQCacheLaoderEvent::FORCESTOP, [&] { heard += "stopped "; });
    loader.addEventListener(PQCacheLaoderEvent::COMPLETE, [&](ValueEvent<std::string>& data) { heard += data.value; });
    loader.startLoad(addressOf("a.dat"));
    // Even an empty index counts as a new one and stops the running loader. The same loader can be
    // started again afterwards, but a file that the index does not list is delivered without being
    // stored.
    PQCacheLoadConst::setHashDic({});
    player.waitFrames();
    loader.startLoad(loader.fileUrl());
    player.waitFrames();
    EXPECT_EQ(heard, "stopped a");
    EXPECT_EQ(Folders::readStored(copyName("a.dat", "")), std::nullopt);
}

TEST(FileCacheOfOurServer, SecondStartFetchesOnlyTheTableThatChanged) {
    const auto tables = Folders::storage() / "tables";
    Files::write(tables / "Item.txt", "items");
    Files::write(tables / "Bag_Expansion.txt", "bags");
    harness::inEarlierRun([&] {
        Game game({960, 640}, {.tables = tables});
        game.startSession();
        // The names of the copies include the address and with it the port. The second game must
        // serve on the same port, or it would find no copy at all.
        Folders::writeStored("port", std::to_string(game.server.webPort()));
    });

    // Only this table changes, so the copy of the other one still has the right version.
    Files::write(tables / "Item.txt", "more items");
    Game game({960, 640}, {.webPort = std::stoi(*Folders::readStored("port")), .tables = tables});
    std::vector<std::string> fetched;
    // Hooked in before the session starts, or early fetches would go unnoticed.
    game.server.onWebRequest = [&](const auto& request) {
        if (request.path.ends_with(".dat"))
            fetched.push_back(request.path);
    };
    game.startSession();
    EXPECT_THAT(fetched, ElementsAre(EndsWith("/Item.dat")));
}

} // namespace
