// The core in the whole game, with a live session behind it.

#include "base/yard/Saving.h"
#include "core/global/GameClock.h"
#include "launcher/GMainLoader.h"
#include "launcher/cache/StoredCopies.h"
#include "launcher/config/ConfigDecoder.h"
#include "platform/device/Device.h"
#include "platform/foundation/Log.h"
#include "platform/storage/Files.h"
#include "platform/storage/Folders.h"
#include "support/WithGame.h"
#include "ui/Dialogs.h"

using namespace platform;

namespace {

struct RunningGame : WithGame {
    // A warning logged after the first line fails the test. Waiting until the base is saved keeps
    // an unfinished save from mixing with those counted later.
    RunningGame() {
        watchWarnings([](const std::string& warning) { ADD_FAILURE() << warning; });
        enterBase();
        EXPECT_TRUE(player.waitUntil(BASE::isSaved));
    }

    /// Returns how many saves that has asked for.
    int leaveByTheHaltingError() {
        GLOBAL::ErrorMessage("a broken answer");
        player.wait(1s);
        const int before = BASE::_saveCounterA;
        // The server's answers are now held back for longer than the exit is willing to wait, and
        // the second tap must not ask for another save.
        server.mischief.delay = 10s;
        player.tap("btn");
        player.tap("btn");
        return BASE::_saveCounterA - before;
    }
};

TEST_F(RunningGame, TheHaltingErrorAsksForOneSaveAndWaitsBriefly) {
    EXPECT_EQ(leaveByTheHaltingError(), 1);
    // The exit comes between 4 and 5.1 seconds after the taps, although answers are delayed by 10.
    player.wait(4s);
    EXPECT_FALSE(Device::exitCode());
    player.wait(1100ms);
    EXPECT_EQ(Device::exitCode(), 0);
}

TEST_F(RunningGame, OfALineThatIsGoneTheSaveHasOneMoreTry) {
    leaveByTheHaltingError();
    session().close();
    // Even with the session closed the exit is not immediate: it is still open after 100 ms and
    // done 5 seconds later.
    player.wait(100ms);
    EXPECT_FALSE(Device::exitCode());
    player.wait(5s);
    EXPECT_EQ(Device::exitCode(), 0);
}

TEST_F(RunningGame, TheClockCountsTheSecondsOfASession) {
    const std::int64_t start = GLOBAL::Timestamp();
    player.wait(10s);
    EXPECT_EQ(GLOBAL::Timestamp(), start + 10);
}

TEST_F(RunningGame, LocalCopiesComeFromTheStorageFolderOnly) {
    Files::write(Folders::storage() / "tank.png", "pixels");
    Files::write(Folders::storage() / "empty.png", "");
    EXPECT_EQ(GlobalFunction::getLocal("tank.png"), "pixels");

    // Both paths lead to the very file just read, one by going up a folder and down again, so it
    // is the form of the name that is refused.
    const std::string roundabout = ".." / Folders::storage().filename() / "tank.png";
    const std::string absolute = Folders::storage() / "tank.png";
    for (const std::string& name : std::vector<std::string>{"", "empty.png", "missing.png", roundabout, absolute})
        EXPECT_EQ(GlobalFunction::getLocal(name), std::nullopt) << name;

    // The file is still there; the change of platform alone turns the answer into nothing.
    GLOBAL::_mainLoader->cfg->platform = "ios";
    EXPECT_EQ(GlobalFunction::getLocal("tank.png"), std::nullopt);
}

} // namespace
