// The road from the start to a running session, as a player walks it when all goes well.

#include "core/global/Launch.h"
#include "core/global/LoggedIn.h"
#include "core/global/Modes.h"
#include "core/global/Player.h"
#include "core/global/Screen.h"
#include "harness/Matchers.h"
#include "launcher/OnTheRoad.h"
#include "launcher/account/LoginRecord.h"
#include "launcher/account/ServerInfo.h"
#include "launcher/operator/TalkingDataGameData.h"
#include "net/Transport.h"
#include "platform/graphics/Renderer.h"
#include "platform/storage/Files.h"
#include "platform/storage/Folders.h"
#include "ui/Layers.h"

using namespace platform;

namespace {

using Road = OnTheRoad;

// The checks fall at 950 ms (fully visible), 1.5 s (half faded) and 2.1 s (gone, with the title
// behind it).
TEST_F(Road, LogosComeInTurn) {
    launch();
    player.wait(950ms);
    EXPECT_EQ(player.get("LOGO_BACKGROUND").alpha(), 1);
    player.wait(550ms);
    EXPECT_THAT(player.get("LOGO_BACKGROUND").alpha(), AllOf(Gt(0), Lt(1)));
    // The web side is left alone while the logos are still showing.
    EXPECT_THAT(webRequests, IsEmpty());

    player.wait(600ms);
    EXPECT_FALSE(player.sees("LOGO_BACKGROUND"));
    EXPECT_TRUE(player.sees("LOGIN_BACKGROUND"));
    EXPECT_EQ(textOf("versionTxt"), "version: 1.0.0");
}

TEST_F(Road, NewGuestGetsALivingSession) {
    std::vector<std::string> onTheLine;
    // Notes the type name of each message on the game connection, which the web log does not
    // cover.
    server.onRequest = [&](const wire::Message& request) { onTheLine.push_back(request.GetDescriptor()->name()); };
    startSession();

    EXPECT_EQ(LOGIN::_playerName, record().name());
    EXPECT_EQ(BASE::_loginID, std::to_string(record().id()));
    EXPECT_EQ(ServerInfo::getServerNameByServerId(ServerInfo::getNowServerId()), "Amber Coast");
    EXPECT_EQ(GLOBAL::_mode, Mode::Build);
    EXPECT_TRUE(GLOBAL::notZhuced);
    EXPECT_TRUE(player.sees("preloader"));
    for (const char* gone : {"LOGIN_BACKGROUND", "versionTxt", "jinru_bt", "WAITING_MOVIE"})
        EXPECT_FALSE(player.sees(gone)) << gone;
    EXPECT_FALSE(TalkingDataGameData::loginData.contains("token"));

    // Long enough for a heartbeat to go out after the loading is over. The list may hold other
    // messages too, hence the superset.
    player.wait(19s);
    EXPECT_THAT(onTheLine, IsSupersetOf({"RceDownloadFile", "RceInit", "RceHeartbeat"}));
    EXPECT_TRUE(Transport::isLive());
}

// There is no enterServer() here: with a single realm the session has to come up without the
// player pressing the button for it.
TEST_F(Road, OneServerIsEnteredWithoutAChoice) {
    server.realms = {{7, "Only One"}};
    launch();
    enterAsGuest();
    waitForSession();
    // The last call of the login script is the one that names the server to enter.
    EXPECT_EQ(requestsFor(loginScript).back().field("serverid"), "7");
}

TEST_F(Road, OneServerIsEnteredThoughTheAccountNamesNone) {
    // The reply has no "lastserverid". It is also what the second call of the same script gets, so
    // no session can follow, and the test stops at the request that was sent.
    answer(loginScript, R"({"serverlist":"7:Only One:1:1"})");
    launch();
    enterAsGuest();
    player.waitFrames(2);
    EXPECT_EQ(requestsFor(loginScript).back().field("serverid"), "7");
}

TEST_F(Road, SecondTapOnEnterAsksForNoSecondSecret) {
    launch();
    enterAsGuest();
    player.waitFor("jinru_bt");
    // The delay keeps the first tap's request open while the second tap arrives. It is set only
    // now so that the server list still comes at once.
    server.mischief.webDelay = 1s;
    // The list was fetched from the same script, so only the difference counts: one more request
    // for two taps.
    const std::size_t before = requestsFor(loginScript).size();
    player.tap("jinru_bt");
    player.tapAt(player.centerOf("jinru_bt"));
    waitForSession();
    EXPECT_EQ(requestsFor(loginScript).size(), before + 1);
}

TEST_F(Road, LaunchParametersOverrideTheAccountServer) {
    // A player who belongs to no account of this device. Getting his name at the end shows that
    // uid and secret came from the parameters.
    const server::Player& other = server.players().create("Understudy");
    addLaunchParameters({{"uid", std::to_string(other.id())},
                         {"secret", server.issueSecret(other)},
                         {"port", "0"},
                         {"server", ""},
                         {"dynamicConfig", ""},
                         {"pf", "page"}});
    startSession();
    EXPECT_EQ(LOGIN::_playerName, "Understudy");
    // The parameter said 0, which is no port to connect to, so the server's real one has to stand.
    EXPECT_EQ(GLOBAL::_port, server.gamePort());
    EXPECT_EQ(GLOBAL::pf, "page");
    EXPECT_EQ(GLOBAL::_mapURL, server.webAddress());
    EXPECT_EQ(GLOBAL::_currency, "fbc");
}

TEST_F(Road, LostGpuContextChangesNothingAtAnyStep) {
    // Compares the picture just before and just after the loss; a difference of 0 means that
    // everything on screen was drawn anew from what the game still holds. The step is waited for
    // first, so that it is on screen when the context goes.
    const auto loseContext = [this](std::string_view step) {
        player.waitFor(step);
        const ImagePtr before = player.picture();
        Renderer::current().loseContext();
        EXPECT_EQ(harness::difference(*before, *player.picture()), 0) << step;
    };
    launch();
    loseContext("LOGO_BACKGROUND");
    loseContext("LOGIN_BACKGROUND");
    loseContext("Quicklylogin");
    enterAsGuest();
    loseContext("jinru_bt");
    enterServer();
    loseContext("preloader");
    waitForSession();
}

// The design of 960 x 640 fills 1280 x 720 without keeping its proportions: 4/3 across and 9/8
// down. The design's far corner therefore lands exactly on the screen's.
TEST(RoadOnAWideScreen, DesignIsStretchedOverIt) {
    Game game({1280, 720});
    game.startSession();
    EXPECT_EQ(GLOBAL::_gameSize, (Rect{0, 0, 960, 640}));
    EXPECT_EQ(GLOBAL::_gameTargetSize, (Rect{0, 0, 1280, 720}));
    EXPECT_EQ(GLOBAL::_layerTop->localToGlobal({960, 640}), (Point{1280, 720}));
}

// ---- Later starts ----

TEST(SecondStart, GuestFindsThePlayerAndTheServerOfTheFirst) {
    harness::inEarlierRun([] {
        Game game;
        game.launch();
        game.enterAsGuest();
        // The button shows that the server list has arrived. Only then is server 1 chosen, so that
        // the list's own choice does not come after it.
        game.player.waitFor("jinru_bt");
        ServerInfo::setServerId(1);
        game.enterServer();
        game.waitForSession();
        // The name is changed directly in the server's record, so the record has to be kept
        // explicitly for the next run to find it.
        game.record().set_name("Veteran");
        game.server.keep({&game.record()});
    });

    Game game;
    game.startSession();
    EXPECT_EQ(LOGIN::_playerName, "Veteran");
    EXPECT_EQ(ServerInfo::getNowServerId(), 1);
    // Still one player: the second start came back to the first one and did not create another
    // beside him.
    EXPECT_EQ(game.server.players().all().size(), 1);
    EXPECT_EQ(StoredRecord::named("tavelk_version").get("version"), "1.0.0");
}

// The account belongs to a guest of another device, so this device's own guest login cannot lead
// to it by accident.
class WithAnAccount : public OnTheRoad {
protected:
    // The members below have their initial values before this body runs, so name and password can
    // be used here.
    WithAnAccount() { server.accounts().enrol(server.accounts().ofGuest("another device"), name, password); }

    /// The name stands in its field, and what is typed goes to the password.
    void logInAgain() {
        player.waitFor("NewLogin");
        EXPECT_FALSE(player.sees("WAITING_MOVIE"));
        EXPECT_EQ(textOf("zhanghaoName_tf"), name);
        player.type(password);
        player.tap("login");
        enterServer();
        waitForSession();
        EXPECT_EQ(GLOBAL::emailStr, name);
    }

    const std::string name = "monty@example.org";
    // Space, ampersand, equals sign and percent sign all have a meaning in a web form. The login
    // succeeds only if they are escaped on the way.
    const std::string password = "sand & fox=100%";
};

TEST_F(WithAnAccount, KeptNameAndPasswordSkipTheAccountWindows) {
    LoginRecord::keepAccount(name, password);
    launch();
    enterServer();
    waitForSession();
    EXPECT_EQ(GLOBAL::emailStr, name);
    // The account has exactly one player, on whichever server, and it is the one in the session.
    EXPECT_THAT(server.accounts().named(name)->players, ElementsAre(Pair(_, LOGIN::_playerID)));
}

TEST_F(WithAnAccount, PasswordInTheRecordMovesOutAndStillLogsIn) {
    // Puts the password into the record itself, where a start has to pick it up, use it and remove
    // it.
    LoginRecord::record().setAll({{"username", name}, {"password", password}});
    launch();
    enterServer();
    waitForSession();
    // Searches the entire storage, not just the record, so a copy or a set-aside file would be
    // noticed too. Folders cannot be read as files and count as empty.
    for (const auto& entry : std::filesystem::recursive_directory_iterator(Folders::storage()))
        EXPECT_THAT(Files::read(entry.path()).value_or(""), Not(HasSubstr(password))) << entry.path();
}

TEST_F(WithAnAccount, ForgottenPasswordIsAskedForUnderItsName) {
    // A name without a password must not be taken for a guest.
    LoginRecord::record().set("username", name);
    launch();
    logInAgain();
    // Every request came from the account login, so no guest login slipped in while the name was
    // waiting for its password.
    EXPECT_THAT(requestsFor(loginScript),
                Each(testing::ResultOf([](auto& post) { return post.field("source"); }, "regist")));
}

TEST_F(WithAnAccount, RefusedPasswordIsAskedForAgain) {
    LoginRecord::keepAccount(name, "guess");
    launch();
    player.waitFor("NewLogin");
    EXPECT_EQ(textOf("tipInfo1_tf"), Locales::Get("account_refused"));
    // The refused attempt must not have left a player behind on the server.
    EXPECT_THAT(server.players().all(), IsEmpty());
    logInAgain();
}

TEST_F(WithAnAccount, PlayerWhoseAccountIsGoneCanGoOnAsAGuest) {
    // This name was not enrolled, so the server refuses it although the password exists.
    LoginRecord::keepAccount("nobody", password);
    launch();
    player.waitFor("NewLogin");
    player.tap("zhuce");
    player.wait(1100ms);
    enterAsGuest();
    enterServer();
    waitForSession();
}

TEST_F(WithAnAccount, ServerInTroubleDoesNotDoubtThePassword) {
    LoginRecord::keepAccount(name, password);
    // A copy of the endpoints from before the login script is replaced, to bring the server back
    // to health later.
    const server::Endpoints sound = server.endpoints();
    // A page in place of a list is a failure of the server and not a refusal, so the alert appears
    // and not the account window.
    answer(loginScript, "<html>Back soon</html>");
    launch();
    expectAlert("connect_serve");

    server.endpoints() = sound;
    player.tap("sharebtn");
    // Entering directly after the retry shows that the kept password was used again without
    // asking.
    enterServer();
    waitForSession();
    EXPECT_EQ(GLOBAL::emailStr, name);
}

// Null, an empty text, the word "null" and the placeholder address all count as no id and are
// replaced by at least eight digits. A real one such as "29145742" must survive, since the guest's
// account hangs on it.
TEST(LocalId, IsReplacedOnlyIfItIsNone) {
    const std::pair<Json, bool> cases[] = {
        {nullptr, false}, {"", false}, {"null", false}, {"x02:00:00:00:00:00", false}, {"29145742", true}};
    for (const auto& [stored, stays] : cases) {
        LoginRecord::record().set("openid", stored);
        LoginRecord::prepare();
        // Compared as JSON because a stored null is not a string: it equals no id, so it reads as
        // replaced.
        EXPECT_EQ(Json(LoginRecord::openid()) == stored, stays) << stored;
        EXPECT_THAT(LoginRecord::openid(), MatchesRegex("[0-9]{8,}"));
    }
}

} // namespace
