// The login record is a guest's only way to his base. What can happen to it between two starts.

#include "launcher/account/LoginRecord.h"
#include "core/global/LoggedIn.h"
#include "launcher/OnTheRoad.h"
#include "platform/storage/Files.h"
#include "platform/storage/Folders.h"

using namespace platform;

namespace {

namespace fs = std::filesystem;

// The id that a guest's first start on empty storage is expected to yield. Tests compare against
// it to tell the old base from a new one.
constexpr std::int64_t firstPlayer = 10000000001;

// The extension brings its own dot: ".json" is the record, ".copy" its copy, and ".json.damaged"
// what is set aside of it.
fs::path recordFile(const std::string& extension) {
    return Folders::storage() / "records" / ("tavelk_loginInfomation" + extension);
}

// Serves as preparation and as check. On empty storage it creates the guest and his base; after
// that it passes only if the stored login leads back to the same id.
void playAsFirst() {
    Game game;
    game.startSession();
    EXPECT_EQ(LOGIN::_playerID, firstPlayer);
}

struct Damage {
    const char* name;
    void (*doTo)(const fs::path& file);
};

// Each name becomes the last part of a test's name, so it must be unique and consist of letters,
// digits or underscores.
const Damage damages[] = {
    {"Cut", [](const fs::path& file) { fs::resize_file(file, fs::file_size(file) / 2); }},
    {"Emptied", [](const fs::path& file) { fs::resize_file(file, 0); }},
    {"Garbage", [](const fs::path& file) { Files::write(file, "\x1f\x8b garbage"); }},
    {"Zeros", [](const fs::path& file) { Files::write(file, std::string(fs::file_size(file), '\0')); }},
    {"Unreadable", // not even the machine's owner can read a folder as a file
     [](const fs::path& file) {
         fs::remove(file);
         fs::create_directory(file);
     }},
    {"Gone", [](const fs::path& file) { fs::remove(file); }},
};

class DamagedLogin : public testing::TestWithParam<Damage> {};

// The harm is done twice with a start in between, so one rescue is not enough. The middle start
// must also write the record back: resize_file, file_size and the like throw if the file is
// missing when the second blow falls.
TEST_P(DamagedLogin, LeadsTheGuestToHisBaseByItsCopy) {
    harness::inEarlierRun(playAsFirst);
    GetParam().doTo(recordFile(".json"));
    harness::inEarlierRun(playAsFirst);
    GetParam().doTo(recordFile(".json"));
    playAsFirst();
}

INSTANTIATE_TEST_SUITE_P(, DamagedLogin, testing::ValuesIn(damages), [](const auto& kind) { return kind.param.name; });

class LostLogin : public testing::Test {
protected:
    /// The question that comes before the quick start.
    static void expectQuestion(Game& game, const std::string& key) {
        game.launch();
        game.player.waitFor("simpleInfo");
        EXPECT_EQ(game.player.textOf("simpleInfo"), Locales::Get(key, positional(recordFile(".json").string())));
        // The quick start must not be on offer yet, or a tap on it could make a new base before
        // the player has answered.
        EXPECT_FALSE(game.player.sees("Quicklylogin"));
        game.player.wait(1s);
        game.player.savePicture(key);
    }

    // The right button agrees to the loss. The differing id at the end proves that a new base was
    // made and not the old one found.
    static void goOnToANewBase(Game& game) {
        game.player.tap("rightBtn");
        game.enterAsGuest();
        game.enterServer();
        game.waitForSession();
        EXPECT_NE(LOGIN::_playerID, firstPlayer);
    }
};

TEST_F(LostLogin, GivesWayToANewOneOnlyOnceThePlayerAgrees) {
    harness::inEarlierRun(playAsFirst);
    // Kept so that the login can be put back after the player has refused.
    const std::string good = Files::read(recordFile(".json")).value();
    // Both files have to go, since the copy alone would still lead to the base. The two texts
    // differ so that each can be recognised later under its new name.
    const auto damageBoth = [] {
        Files::write(recordFile(".json"), "damaged");
        Files::write(recordFile(".copy"), "damaged too");
    };
    damageBoth();
    harness::inEarlierRun([] {
        Game game;
        expectQuestion(game, "login_lost");
        // Refusing ends the program in good order, with exit code 0 and without a new guest.
        game.player.tap("leftBtn");
        EXPECT_EQ(Device::exitCode(), 0);
    });
    // A refusal leaves the damaged file as it was. With the good record back in its place, the
    // next start must reach the first base again.
    EXPECT_EQ(Files::read(recordFile(".json")), "damaged");
    Files::write(recordFile(".json"), good);
    harness::inEarlierRun(playAsFirst);

    damageBoth();
    Game game;
    expectQuestion(game, "login_lost");
    goOnToANewBase(game);
    // Agreeing does not destroy the evidence: both files live on beside the new record, with
    // ".damaged" added to their names.
    EXPECT_EQ(Files::read(recordFile(".json.damaged")), "damaged");
    EXPECT_EQ(Files::read(recordFile(".copy.damaged")), "damaged too");
}

TEST_F(LostLogin, IsMissedWhereTheDeviceHasPlayed) {
    harness::inEarlierRun(playAsFirst);
    // Record and copy vanish together, which looks like a first start. Only what remains elsewhere
    // in the storage can show that this device has played before.
    fs::remove_all(Folders::storage() / "records");
    Game game;
    expectQuestion(game, "login_lost");
    goOnToANewBase(game);
}

TEST_F(LostLogin, IsToldOfAtOnceWhereNoneCanBeKept) {
    // A file with the folder's name keeps the folder from being created. No earlier run is needed:
    // even a brand-new guest must be told before he starts a base he could not return to.
    Files::write(Folders::storage() / "records", "in the way");
    Game game;
    expectQuestion(game, "login_not_kept");
    game.player.tap("rightBtn");
    game.enterAsGuest();
}

TEST_F(LostLogin, ABaseThatTheServerDoesNotKnowIsNotReplacedWithoutAWord) {
    harness::inEarlierRun(playAsFirst);
    // The server starts without its players while the login record stays whole, so the id in the
    // record is good but unknown to the server.
    fs::rename(Folders::storage() / "server", Folders::storage() / "elsewhere");
    Game game;
    expectQuestion(game, "login_base_unknown");
    game.player.tap("rightBtn");
    game.enterAsGuest();
}

TEST_F(LostLogin, NorIsThatOfARegisteredPlayerWhoGoesOnAsAGuest) {
    harness::inEarlierRun([] {
        playAsFirst();
        // Added after the session, so the record holds the guest's login and an account at once.
        // The emptied server knows neither: first the account window comes up, and going on as a
        // guest from there must still raise the question about the guest's base.
        LoginRecord::keepAccount("monty", "hush-hush");
    });
    fs::rename(Folders::storage() / "server", Folders::storage() / "elsewhere");
    Game game;
    game.launch();
    game.player.waitFor("NewLogin");
    game.player.tap("zhuce");
    game.enterAsGuest();
    game.player.waitFor("simpleInfo");
    EXPECT_EQ(game.player.textOf("simpleInfo"), Locales::Get("login_base_unknown"));
    game.player.tap("rightBtn");
    game.enterServer();
    game.waitForSession();
}

} // namespace
