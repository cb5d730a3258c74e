/*
 * Drops the line to the server in various ways and checks what the player is left with: blockers,
 * a reloaded base, a saved base or a halting box. Three of the tests enter a home base and wait
 * until the line holds before they break it, while the last never gets past its login. The
 * evidence is the list of recorded requests, which entering a base clears, along with the blocker,
 * exit and login state.
 */
#include "base/QUESTS.h"
#include "base/WithBase.h"
#include "core/global/LoggedIn.h"
#include "core/global/Modes.h"
#include "net/Transport.h"
#include "platform/device/Device.h"
#include "ui/Blockers.h"
#include "ui/Dialogs.h"

namespace {

class Reconnecting : public WithBase {};

} // namespace

TEST_F(Reconnecting, TheSilentOneLiftsNoBlockerOfAnother) {
    enterHome("");
    player.wait(untilLineHolds);
    const Blocker dialog = GLOBAL::BlockerAdd();
    server.dropLines();
    player.wait(1s);
    EXPECT_TRUE(Transport::isLive());
    EXPECT_TRUE(GLOBAL::BlockerActive());

    // The same again with the blocker that WaitShow puts up in place of one added by hand.
    GLOBAL::BlockerRemove(dialog);
    GLOBAL::WaitShow();
    player.wait(untilLineHolds);
    server.dropLines();
    player.wait(1s);
    EXPECT_TRUE(GLOBAL::BlockerActive());
    EXPECT_TRUE(sent<wire::RceLoad>().empty());
}

TEST_F(Reconnecting, OneByHandLoadsTheBaseEvenIfItsFirstAttemptFails) {
    enterHome("");
    player.wait(untilLineHolds);
    // With the port closed the first attempt must fail, yet the one load still has to go out once
    // the port is open again.
    server.closeGamePort();
    Transport::reConnect(Transport::Reconnect::ByHand);
    player.wait(3s);
    server.openGamePort();
    player.wait(30s);
    EXPECT_EQ(sent<wire::RceLoad>().size(), 1u);

    server.dropLines();
    player.wait(5s);
    EXPECT_EQ(sent<wire::RceLoad>().size(), 1u) << "the next one is silent again";
}

TEST_F(Reconnecting, TheButtonOfTheHaltingBoxSavesBeforeItQuits) {
    enterHome("");
    player.wait(untilLineHolds);
    for (int hangUps = 0; hangUps < 2; ++hangUps) {
        server.dropLines();
        player.wait(3s);
    }
    player.waitFor("alertWindow");
    QUESTS::Increment("lootpicked");
    // Forgets earlier saves, so that only one sent after the tap can satisfy the check.
    requests.clear();
    player.tap("alertWindow.btn");
    ASSERT_TRUE(player.waitUntil([] { return platform::Device::exitCode().has_value(); }, 6s));
    const auto saves = sent<wire::RceSave>();
    ASSERT_FALSE(saves.empty());
    EXPECT_THAT(saves.back().quests().DebugString(), testing::HasSubstr("lootpicked"));
}

TEST_F(Reconnecting, ALateLoginStartsNoGameBehindTheHaltingBox) {
    bases[BASE::home] = "";
    server.mischief.ignoresLogins = true;
    launch();
    enterAsGuest();
    enterServer();
    player.waitFor("alertWindow");
    server.mischief.ignoresLogins = false;
    ASSERT_TRUE(player.waitUntil(Transport::isLive));
    player.wait(5s);
    EXPECT_EQ(LOGIN::_playerID, 0);
    EXPECT_EQ(GLOBAL::_mode, Mode::None);
}
