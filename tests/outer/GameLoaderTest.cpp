/*
 * Drives the launcher from its first question to the running game, against a server in the same
 * process and a clock that the tests move. A test prepares what the server offers or what is
 * already stored, calls start() or startAndDownload(), and then judges by what shows on the stage,
 * what was requested, what lies in the storage folder and whether the module's code ever ran. The
 * fixture's members are the shared state: the server reads them at the moment of a request, so a
 * test can change an answer while the launcher is running. inEarlierRun() plays a previous start,
 * of which the stored files remain.
 */
#include "outer/GameLoader.h"

#include "harness/Matchers.h"
#include "launcher/config/ConfigDecoder.h"
#include "launcher/rules/ModuleFiles.h"
#include "outer/WithModule.h"
#include "platform/device/Device.h"
#include "platform/foundation/Signature.h"
#include "platform/foundation/Strings.h"
#include "platform/runtime/Module.h"
#include "platform/storage/Files.h"
#include "platform/storage/Folders.h"
#include "platform/storage/StoredRecord.h"

#include <dlfcn.h>
#include <thread>
#include <unistd.h>

using namespace platform;
using harness::inEarlierRun;

namespace {

// The small module is released before the test body runs, so version, key and files are filled in.
// A test that wants another module calls release() again, which replaces all three.
class Outer : public WithModule {
protected:
    Outer() { release(smallGame()); }

    // Changes only what the server hands out. It has to follow release(), which writes this entry
    // anew and would drop the edit.
    void editConfiguration(const std::string& what, const std::string& with) {
        std::string& configuration = files[ModuleFiles::configXmlUrl];
        configuration = replaceAll(configuration, what, with);
    }

    // Works only once the small game is on the stage, since it decodes the text which that game
    // was started with and put into its own field.
    std::shared_ptr<ConfigDecoder> handedOver() { return ConfigDecoder::decode(text("smallGame.configuration")); }

    // A refusal has three signs: not even the module's initialisers ran, the player is told, and
    // neither module nor signature stays behind to be tried again.
    void expectRefusal() {
        EXPECT_FALSE(wasLoaded());
        EXPECT_THAT(text("tA"), HasSubstr("altered"));
        EXPECT_THAT(storedFiles(), IsEmpty());
    }
};

} // namespace

// ---- From one start to the next ----

TEST_F(Outer, FetchesAndStartsTheRealGame) {
    release(realGame());
    start();
    player->savePicture("outer_question");
    player->tap("bAction");
    player->wait(700ms);
    player->savePicture("outer_download");
    EXPECT_THAT(text("tip"), MatchesRegex("[A-Za-z]+  [0-9]+K  /  [0-9]+K     (49|50)%"));

    player->waitFor("LOGO_BACKGROUND", 2s);
    EXPECT_FALSE(player->sees("loadingPanel"));
    player->waitFor("LOGIN_BACKGROUND", 3s);
    player->wait(100ms);
    EXPECT_THAT(requests, Contains(Field(&server::HttpServer::Request::path, HasSubstr("lang/en"))));
    // The entry point receives the configuration as text, so the game has no need to fetch one of
    // its own.
    EXPECT_THAT(requests, Not(Contains(Field(&server::HttpServer::Request::path, EndsWith("/config.xml")))));

    player->press(Key::Back);
    player->savePicture("outer_game_exit_question");
    // 640 is the middle of the window, which is 1280 wide.
    EXPECT_NEAR(player->centerOf("downLoadAlert").x, 640, 2) << "the game has its own question by now";
    EXPECT_FALSE(Device::exitCode());
}

TEST_F(Outer, AsksBeforeItDownloadsAndLeavesAtANo) {
    start();
    player->wait(5s);
    EXPECT_THAT(text("tA"), ContainsRegex("[0-9] MB"));
    // Rejects a saying that was not properly picked: an empty field, a leftover separator or the
    // bare word randomTalk.
    EXPECT_THAT(text("saying"), Not(AnyOf(IsEmpty(), HasSubstr("[,]"), Eq("randomTalk"))));
    player->tap("bCancel");
    EXPECT_EQ(Device::exitCode(), 0);
    EXPECT_THAT(downloads(), IsEmpty());
}

TEST_F(Outer, TheSecondStartNeitherAsksNorDownloads) {
    inEarlierRun([&] { startAndDownload(); });
    EXPECT_THAT(storedFiles(), ElementsAre("main.so", "main.so.sig"));
    start();
    player->waitFor("smallGame", 1s);
    EXPECT_THAT(downloads(), IsEmpty());
    EXPECT_EQ(StoredRecord::named(handedOver()->name).values(), Json({{"version", version}, {"oldversions", version}}));
}

TEST_F(Outer, ANewVersionReplacesTheOld) {
    inEarlierRun([&] { startAndDownload(); });
    // Taken before release(), which overwrites version with that of the new module.
    const auto oldFolder = Folders::storage() / ModuleFiles::folder(version);
    // A part of a version that was never finished must be cleared away too, or it would turn up in
    // the last expectation.
    Folders::writeStored(ModuleFiles::part(ModuleFiles::module("broken-off"), 0), "never finished");
    // The appended text makes it a different module with a version of its own. With no parts it is
    // fetched as one file, hence main.so without a number in the downloads.
    release(smallGame() + "more", /*parts=*/0);
    startAndDownload();
    EXPECT_EQ(handedOver()->version, version);
    EXPECT_THAT(downloads(), ElementsAre("main.so.sig", "main.so"));
    EXPECT_FALSE(std::filesystem::exists(oldFolder));
    EXPECT_THAT(storedFiles(), ElementsAre("main.so", "main.so.sig"));
}

TEST_F(Outer, GoesOnWhereAnEarlierStartWasBrokenOff) {
    inEarlierRun([&] {
        // Set inside the earlier run, this does not carry over: in the second start part 4 is
        // answered.
        silentPaths = {partPath(4)};
        startAndDownload();
    });
    // An empty part counts as missing. Parts 0, 2 and 3 and the signature are kept from the
    // earlier run, so only 1, 4 and 5 are asked for.
    Folders::writeStored(partPath(1), "");
    startAndDownload();
    EXPECT_THAT(downloads(), ElementsAre("main.so.part1", "main.so.part4", "main.so.part5"));
    EXPECT_TRUE(player->sees("smallGame"));
    EXPECT_THAT(storedFiles(), ElementsAre("main.so", "main.so.sig"));
}

TEST_F(Outer, ThePackagedModuleNeedsNoDownloadAndNamesItsOwnVersion) {
    const auto installed = Folders::storage() / "installed";
    Files::write(installed / ModuleFiles::module(GameLoader::FirstVersion), smallGame());
    // The signature belongs to the bytes and not to the path, so the one made for the released
    // version also fits this copy under another version.
    Files::write(installed / ModuleFiles::signature(GameLoader::FirstVersion), files[ModuleFiles::signature(version)]);
    // The link must be made before setApplication(), while application() still names the folder
    // with the real assets. The server reads installed files from there as well.
    std::filesystem::create_directory_symlink(Folders::application() / "assets", installed / "assets");
    Folders::setApplication(installed);
    editConfiguration(version, GameLoader::FirstVersion);
    // The server claims 9.9, but the packaged module's own version has to win.
    editConfiguration("</language>", R"(<ln name="appVersion" value="9.9"/></language>)");

    start();
    player->waitFor("smallGame", 1s);
    EXPECT_EQ(handedOver()->getLanguage("appVersion"), "7.1.0");
    EXPECT_THAT(downloads(), IsEmpty());
    // Nothing was downloaded, so these two can only have come from the packaged copy.
    EXPECT_THAT(storedFiles(), ElementsAre("main.so", "main.so.sig"));
}

TEST_F(Outer, AGameThatIsPartOfTheProgramStartsAtOnce) {
    Folders::writeStored("linked.so", smallGame());
    // RTLD_GLOBAL puts the module's symbols into the scope of the whole process, as if it had been
    // linked in, so its entry point can be found without a download.
    ASSERT_TRUE(dlopen((Folders::storage() / "linked.so").c_str(), RTLD_NOW | RTLD_GLOBAL));
    start();
    EXPECT_TRUE(player->sees("smallGame"));
    EXPECT_THAT(downloads(), IsEmpty());
}

// ---- Only what was signed ----

TEST_F(Outer, RefusesAModuleAlteredOnItsWayAndCanFetchItAgain) {
    // Flips one bit of the last byte. The length stays the same, so only the signature can tell.
    // The same operation further down restores the byte.
    files[partPath(5)].back() ^= 1;
    startAndDownload();
    player->savePicture("outer_refusal");
    expectRefusal();

    files[partPath(5)].back() ^= 1;
    player->tap("bAction");
    player->waitFor("smallGame", 2s);
    EXPECT_TRUE(wasLoaded());
}

TEST_F(Outer, RefusesAStoredModuleThatWasAlteredSinceTheLastStart) {
    inEarlierRun([&] {
        startAndDownload();
        // Shows that the mark does appear when the module runs; without this, its absence in
        // expectRefusal() would prove little.
        EXPECT_TRUE(wasLoaded());
    });
    Folders::writeStored(modulePath(), smallGame() + "x");
    start();
    player->wait(1s);
    expectRefusal();
}

TEST_F(Outer, RefusesAModuleThatSomeoneElseHasSigned) {
    // The same bytes signed with another key. The version is the same too, or at() would throw, so
    // the key is the only thing that differs.
    files[ModuleFiles::signature(version)] =
        server::ModuleRelease(Folders::storage() / "stranger", smallGame()).files().at(ModuleFiles::signature(version));
    startAndDownload();
    expectRefusal();
}

TEST_F(Outer, WithoutAKeyItSaysSoAndNeitherFetchesNorRunsNorDeletes) {
    inEarlierRun([&] { startAndDownload(); });
    // start() passes the key on, so clearing it here affects only the second start. Without a key
    // the stored files cannot be judged, and unlike after a refusal they stay where they are.
    publicKey.clear();
    start();
    player->wait(2s);
    player->savePicture("outer_no_key");
    EXPECT_THAT(text("tip"), HasSubstr("no key"));
    EXPECT_FALSE(wasLoaded());
    EXPECT_THAT(downloads(), IsEmpty());
    EXPECT_THAT(storedFiles(), ElementsAre("main.so", "main.so.sig"));
}

TEST_F(Outer, WhatRunsIsWhatWasCheckedNotTheFileOnTheDisk) {
    inEarlierRun([&] { startAndDownload(); });
    start();
    // At 100% the module has been read but not yet started. The swap has to fall into this gap, so
    // the test stops here if the moment is missed.
    ASSERT_TRUE(player->waitUntil([&] { return text("tip").ends_with("100%"); }));
    Folders::writeStored(modulePath(), "swapped after it was read");
    player->waitFor("smallGame", 1s);
}

/// The thread stands for another process of the user, which reaches the copy in memory through /proc.
TEST_F(Outer, WhatRunsIsWhatWasCheckedEvenIfTheCopyInMemoryIsWrittenTo) {
    // The 16 MiB of padding lengthen the reading and checking, which gives the thread more chances
    // to write in between.
    const std::string module = smallGame() + std::string(16 << 20, ' ');
    const std::string key = Signature::newPrivateKey();
    const std::string signature = Signature::sign(module, key), trusted = Signature::publicKeyOf(key);
    // POSIX hands out the lowest free descriptor, so the number just closed is the one that the
    // next file opened will get.
    const int nextFile = dup(0);
    close(nextFile);

    // Until the descriptor exists the writes fail and are ignored; after that they aim at the last
    // byte. The jthread is declared after everything it uses, so it is stopped and joined before
    // those are destroyed.
    std::jthread intruder([&](std::stop_token stop) {
        while (!stop.stop_requested())
            std::ignore = pwrite(nextFile, "!", 1, std::ssize(module) - 1);
    });
    // Either outcome is right, depending on who is faster: the copy is loaded and still equals the
    // module, or the change is noticed and nothing has run.
    try {
        Module::load(module, signature, trusted);
        EXPECT_TRUE(Files::read("/proc/self/fd/" + std::to_string(nextFile)) == module);
    } catch (const Module::NotGenuine&) {
        EXPECT_FALSE(wasLoaded());
    }
}

TEST_F(Outer, PartsThatAddUpToTooMuchAreThrownAway) {
    for (const int number : {0, 1, 2})
        Folders::writeStored(partPath(number), "four");
    PlimskLoad load;
    int errors = 0;
    load.addEventListener(PlimskProgressEvent::NETERROR, [&] { ++errors; });
    // Three parts of 4 bytes make 12, one more than allowed. There must be a single error within
    // the minute, and the parts must go, or the next start would fail on them again.
    load.setInitdata({.path = modulePath(), .parts = 3, .mostBytes = 11});
    load.startLoad();
    Clock::advance(1min);
    EXPECT_EQ(errors, 1);
    EXPECT_FALSE(load.complete());
    EXPECT_THAT(storedFiles(), IsEmpty());
}

TEST_F(Outer, SaysSoWhenAGenuineModuleCannotRunAndTakesTheNextRelease) {
    // The signature is valid here, so the failure comes only when the system tries to load the
    // text as a library.
    release("signed, but no library");
    startAndDownload();
    EXPECT_THAT(text("tA"), HasSubstr("cannot be started"));

    // The running launcher was given its key by start(), so this release has to fit the same key.
    // Its version is new, so the tap must lead to a fresh look at the configuration.
    release(smallGame());
    player->tap("bAction");
    player->waitFor("smallGame", 2s);
}

// ---- A bad line ----

TEST_F(Outer, AsksForAStalledPartEveryTwentySecondsAndGivesUpAfterHalfAnHour) {
    silentPaths = {partPath(2)};
    startAndDownload();
    const std::string errorTip = ConfigDecoder::decode(files[ModuleFiles::configXmlUrl])->errorTip;
    const auto tries = [&] { return std::ranges::count(downloads(), "main.so.part2"); };
    // startAndDownload() has already waited 2 s, so this makes 20 s with one try; the second
    // follows within the next second.
    player->wait(18s);
    EXPECT_EQ(tries(), 1);
    player->wait(1s);
    EXPECT_EQ(tries(), 2);
    EXPECT_EQ(text("tip"), errorTip);
    player->savePicture("outer_stalled");

    // One frame in 10 s lets the hour pass in 360 frames instead of 216,000.
    Clock::setFrameRate(0.1);
    player->wait(1h);
    // 90 tries at 20 s each are 1800 s, half an hour. The rest of the hour adds none.
    EXPECT_EQ(tries(), 90);
    EXPECT_EQ(text("tip"), errorTip);
}

TEST_F(Outer, APartThatWasMissingIsTakenWhenItComes) {
    // Unlike a silent path, a missing one is answered with 404. The node keeps path and content
    // together until it is put back, and 21 s are enough to reach the next try.
    auto part = files.extract(partPath(3));
    startAndDownload();
    files.insert(std::move(part));
    player->waitFor("smallGame", 21s);
}

TEST_F(Outer, AConfigurationThatIsNoUseEndsInAWayToTryAgain) {
    const std::string good = files[ModuleFiles::configXmlUrl];
    // A version that would lead out of the modules folder must be treated like a configuration
    // that cannot be read.
    editConfiguration(version, "../../elsewhere");
    start();
    player->waitFor("tA", 16s);
    player->savePicture("outer_unreachable");
    files[ModuleFiles::configXmlUrl] = "<config";
    player->tap("bAction");
    player->waitFor("tA", 16s);
    EXPECT_THAT(text("tA"), HasSubstr("cannot reach"));
    // Counts the requests of both attempts together, so it also shows that nothing but the
    // configuration was asked for.
    EXPECT_THAT(requests, SizeIs(AllOf(Ge(4), Le(7)))) << "with growing pauses";

    files[ModuleFiles::configXmlUrl] = good;
    // No tap comes before this: the launcher has to keep trying behind its message and replace it
    // with the question about the download.
    ASSERT_TRUE(player->waitUntil([&] { return contains(text("tA"), "MB"); })) << "the message goes by itself";
    player->tap("bAction");
    EXPECT_FALSE(player->sees("downLoadAlert"));
}

// ---- The back key ----

TEST_F(Outer, BackLeavesAtOnceBeforeTheConfiguration) {
    silentPaths = {ModuleFiles::configXmlUrl};
    start();
    player->press(Key::Back);
    EXPECT_EQ(Device::exitCode(), 0);
}

TEST_F(Outer, BackAsksOnceAfterTheConfiguration) {
    // Holds the launcher in the download, so that the game cannot take over the back key.
    silentPaths = {partPath(0)};
    startAndDownload();
    player->press(Key::Back);
    player->press(Key::Back);
    // One tap clears the question although the key was pressed twice, so there was only one.
    player->tap("bCancel");
    EXPECT_FALSE(player->sees("downLoadAlert"));
    EXPECT_FALSE(Device::exitCode());

    player->press(Key::Back);
    player->tap("bAction");
    EXPECT_EQ(Device::exitCode(), 0);
}
