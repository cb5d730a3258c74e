// The road when the server is dead, slow or talks nonsense: the player can always go on.

#include "core/global/LoggedIn.h"
#include "harness/Matchers.h"
#include "launcher/GMainLoader.h"
#include "launcher/OnTheRoad.h"
#include "launcher/account/LoginRecord.h"
#include "launcher/operator/FacebookExtrPlat.h"
#include "net/PendingRequests.h"
#include "ui/WindowManager.h"

using namespace platform;

namespace {

using BadRoad = OnTheRoad;

// ---- The web side ----

struct DeadStep {
    // Ends up in the name of the test through the lambda at the instantiation, so it has to be
    // unique and made of letters, digits or underscores.
    std::string name;
    // Serves twice: as the key that makes the server go dead and as the key by which the tries are
    // counted.
    std::string path;
};

// Runs the same walk once for each web request on the road, with that one request dead from the
// start.
class DroppedRequest : public OnTheRoad, public testing::WithParamInterface<DeadStep> {
protected:
    /// Taps whatever leads on.
    bool walkUntil(const std::function<bool()>& isThere) {
        // Polls until the goal is reached and taps whichever button the road shows at the moment.
        // The test therefore needs no knowledge of how far a given dead path lets the player come.
        return player.waitUntil([&] {
            for (const char* button : {"Quicklylogin", "jinru_bt"}) {
                // Nothing is tapped while the waiting indicator or the alert is up; the alert has
                // to stay for the test to read and answer.
                if (player.sees(button) && !player.sees("WAITING_MOVIE") && !player.sees("sharebtn"))
                    player.tap(button);
            }
            return isThere();
        });
    }
};

TEST_P(DroppedRequest, EndsInAnAlertWhoseButtonLeadsOn) {
    // Set before launch(), so that even the very first request for the path fails.
    server.mischief.deadPaths = {GetParam().path};
    launch();
    ASSERT_TRUE(walkUntil([&] { return player.sees("sharebtn"); }));
    EXPECT_THAT(textOf("info"), StartsWith("We cannot reach headquarters"));
    EXPECT_EQ(textOf("shareTf"), "Reconnect");
    EXPECT_FALSE(player.sees("WAITING_MOVIE"));
    // Bounds the tries made up to the alert. A loop that asked again in every frame would go far
    // beyond six.
    EXPECT_LE(requestsFor(GetParam().path).size(), 6) << "tries must keep their distance";

    // The path has to live again before the tap, or reconnecting would run into the same alert. A
    // player ID other than 0 then shows that the login went through.
    server.mischief.deadPaths.clear();
    player.tap("sharebtn");
    EXPECT_TRUE(walkUntil([] { return LOGIN::_playerID != 0; }));
    EXPECT_FALSE(player.sees("sharebtn"));
}

INSTANTIATE_TEST_SUITE_P(AtEveryStep, DroppedRequest,
                         testing::Values(DeadStep{"Configuration", "/assets/config.xml"},
                                         DeadStep{"AddressSet", "/urlConf.php"},
                                         DeadStep{"ServerList", "/login_server.php"}),
                         [](const auto& step) { return step.param.name; });

// Nobody taps the alert here. The launcher has to keep asking behind it and take it down once an
// answer arrives.
TEST_F(BadRoad, AlertGoesByItselfWhenTheConfigurationComes) {
    server.mischief.deadPaths = {"/assets/config.xml"};
    launch();
    player.waitFor("sharebtn");
    server.mischief.deadPaths.clear();
    player.waitFor("Quicklylogin", 1min);
    EXPECT_FALSE(player.sees("sharebtn"));
}

// These two steps raise no alert even after a minute of failures; the indicator just stays. The
// helper revives the path as its last act, so each dead path must be set anew before the helper is
// called.
TEST_F(BadRoad, LanguagePackAndFilesAreOnlyWaitedFor) {
    const auto expectOnlyToWait = [this] {
        player.wait(1min);
        EXPECT_TRUE(player.sees("WAITING_MOVIE"));
        EXPECT_FALSE(player.sees("sharebtn"));
        server.mischief.deadPaths.clear();
    };
    server.mischief.deadPaths = {"/assets/lang/en.json"};
    launch();
    expectOnlyToWait();
    enterAsGuest();
    player.waitFor("jinru_bt");
    // Set only when the server window is open, so that the failure falls on the file index and not
    // on a step before it.
    server.mischief.deadPaths = {cacheFolder + "cacheConfig.xml"};
    enterServer();
    expectOnlyToWait();
    waitForSession();
}

TEST_F(BadRoad, WebPageIsNotTakenForTheConfiguration) {
    // Copied before the web page is put in place, because assigning the copy back is what restores
    // the real configuration.
    const server::Endpoints sound = server.endpoints();
    answer("/assets/config.xml", "<html><body>Please accept our terms.</body></html>");
    launch();
    // The page arrives as a successful answer, as from a hotspot's sign-in page, so the content
    // has to be judged and not only the status.
    player.waitFor("sharebtn");

    server.endpoints() = sound;
    player.tap("sharebtn");
    player.waitFor("Quicklylogin");
}

TEST_F(BadRoad, ServerCannotBeEnteredAgainWhileTheFilesAreOnTheirWay) {
    launch();
    enterAsGuest();
    player.waitFor("jinru_bt");
    // Remembered while the button is visible, because the later tap goes to a place on the screen
    // and must not depend on the button still being found.
    const Point enter = player.centerOf("jinru_bt");
    // With two seconds for each web answer, the tap after three seconds comes when the first
    // answer is in and a request that followed it is still open.
    server.mischief.webDelay = 2s;
    webRequests.clear();

    enterServer();
    player.wait(3s);
    player.tapAt(enter);

    waitForSession();
    // A second login request would mean that the late tap had started entering all over again.
    EXPECT_THAT(requestsFor(loginScript), SizeIs(1));
}

TEST_F(BadRoad, AddressSetIsTriedThreeTimesWhateverIsWrongWithIt) {
    // Four kinds of wrong answer: an error code beside a usable address, an object without the
    // game address, text that is no JSON, and JSON that is no object. They must all be treated
    // alike.
    const char* replies[] = {R"({"code":7,"game":"http://x/"})", R"({"headpic":"http://x/"})", "<html>", "[1]"};
    for (std::size_t round = 1; const char* reply : replies) {
        answer("/urlConf.php", reply);
        // Only the first round launches. Later rounds go on from the alert that the round before
        // has left open, now with the next reply in place.
        round == 1 ? launch() : player.tap("sharebtn");
        expectAlert("connect_serve");
        // The requests are not cleared between rounds, so the totals expected are 3, 6, 9 and 12.
        EXPECT_EQ(requestsFor("/urlConf.php").size(), 3 * round++) << reply;
    }
}

// The session starts although the file is missing, the tries stop at five within the ten seconds,
// and a switch nobody has heard of reads as off.
TEST_F(BadRoad, SwitchFileIsTriedFiveTimesAndHoldsNobodyUp) {
    const std::string path = "/assets/operator/switchConfig.xml";
    answer(path, "", 404);
    startSession();
    player.wait(10s);
    EXPECT_EQ(requestsFor(path).size(), 5);
    EXPECT_FALSE(GLOBAL::_mainLoader->isSwitchOn("EvaluateFuncSwitch"));
}

TEST_F(BadRoad, SwitchFileThatComesLateCounts) {
    const std::string path = "/assets/operator/switchConfig.xml";
    answer(path, "", 500);
    startSession();
    // Replaced after the session has begun, so only a later try in the background can bring it.
    // The value "1" switches on and "0" switches off.
    answer(path, R"(<s><switchConfig key="a" isOn="1"/><switchConfig key="b" isOn="0"/></s>)");
    player.wait(2s);
    EXPECT_TRUE(GLOBAL::_mainLoader->isSwitchOn("a"));
    EXPECT_FALSE(GLOBAL::_mainLoader->isSwitchOn("b"));
}

TEST_F(BadRoad, SlowServerOnlyMakesThePlayerWait) {
    server.mischief.webDelay = 10s;
    server.mischief.delay = 3s;
    launch();
    player.wait(30s);
    EXPECT_TRUE(player.sees("WAITING_MOVIE"));
    enterAsGuest();
    enterServer();
    waitForSession();
    // A slow answer is no failed one: asking again after a few seconds would show up here as a
    // second request.
    EXPECT_EQ(requestsFor("/assets/config.xml").size(), 1);
}

TEST_F(BadRoad, ReconnectingKeepsWhatIsOnItsWay) {
    // Longer than the launcher waits before it shows the alert, so the first request is still open
    // when the player taps.
    server.mischief.webDelay = 16s;
    launch();
    player.waitFor("sharebtn");
    player.tap("sharebtn");
    // Two seconds are too short for a fresh request, which would need sixteen. The configuration
    // can only come from the request that was already open.
    player.wait(2s);
    EXPECT_TRUE(GLOBAL::_mainLoader->cfg);
}

TEST_F(BadRoad, LoginServerThatNeverAnswersTimesOut) {
    launch();
    player.waitFor("Quicklylogin");
    // Raised only after the quick-start window has appeared, so that the login is the first
    // request to hang.
    server.mischief.webDelay = 10min;
    enterAsGuest();
    // One second short of a minute the player still sees the indicator; the alert may come only
    // after that.
    player.wait(59s);
    EXPECT_TRUE(player.sees("WAITING_MOVIE"));
    expectAlert("connect_serve");
}

TEST_F(BadRoad, SocketAddressIsTriedAgainOnceAndThenShowsInTheServerWindow) {
    launch();
    enterAsGuest();
    player.waitFor("jinru_bt");
    server.mischief.deadPaths = {loginScript};
    // The first failing tap costs two requests, the next tap only one. The message appears inside
    // the server window, which stays open for another tap.
    for (const std::size_t tries : {2, 1}) {
        webRequests.clear();
        player.tap("jinru_bt");
        EXPECT_EQ(requestsFor(loginScript).size(), tries);
        EXPECT_EQ(textOf("info_tf"), Locales::Get("connect_serve"));
    }
    server.mischief.deadPaths.clear();
    player.tap("jinru_bt");
    waitForSession();
}

TEST_F(BadRoad, SocketAddressThatFailsWithoutAWindowShowsAnAlert) {
    // With its only realm under maintenance the road offers no server window that could show the
    // message, so it has to come as an alert.
    server.realms = {{0, "Closed", server::Realm::State::Maintenance}};
    launch();
    enterAsGuest();
    expectAlert("connect_serve");
    // Opened before the tap, so that reconnecting finds a realm it can enter.
    server.realms[0].state = server::Realm::State::Smooth;
    player.tap("sharebtn");
    waitForSession();
}

TEST_F(BadRoad, CancelledSocialLoginGoesOnAsAGuestForThisRun) {
    server.offersSocialNetwork = true;
    // Written before launch(), which then opens the social login instead of the quick-start
    // window.
    LoginRecord::record().set("facebook", true);
    launch();
    player.waitFor("zhanghu");
    EXPECT_THAT(requestsFor(loginScript), IsEmpty());
    player.tap("cancel");
    // A listener left behind would answer the later login as well; the single request expected
    // further down depends on this too.
    EXPECT_FALSE(FacebookExtrPlat::instance().hasEventListener(FacebookExtrPlat::loginGameOk));
    player.waitFor("Quicklylogin");
    // Cancelling does not touch the record, so the next start will offer the social login again.
    EXPECT_TRUE(LoginRecord::facebook());

    webRequests.clear();
    player.tap("fb_btn");
    player.type("77");
    player.tap("mima");
    // The ampersand separates fields in a form. Sent unescaped, it would cut the token down to
    // "a".
    player.type("a&b");
    player.tap("sure");
    player.waitFrames();
    ASSERT_THAT(requestsFor(loginScript), SizeIs(1));
    EXPECT_EQ(
        requestsFor(loginScript)[0].fields,
        (Json{{"openid", "77"}, {"source", "facebook"}, {"token", "a&b"}, {"version", "20151230"}, {"json", "true"}}));
}

// ---- The game line ----

TEST_F(BadRoad, UnansweredRequestIsToldAboveTheLoadingScreen) {
    startSession();
    // Set after the session has started, so that only the request sent next goes unanswered.
    server.mischief.ignored = {wire::RceRecord::descriptor()};
    PendingRequests::send<wire::RseRecord>(wire::RceRecord(), {});
    player.waitFor("simpleInfo");
    WindowManager::getInstance().closeWindow(WindowManager::GiftWindow); // it waits under the loading screen
    player.wait(1s);
    player.tap("close_btn");
}

struct LineFault {
    std::string name;
    // A plain function pointer is enough because the lambdas below capture nothing; they get the
    // server as an argument.
    void (*cause)(server::Server&);
};

class DroppedLine : public OnTheRoad, public testing::WithParamInterface<LineFault> {};

// Whatever breaks the line, the player gets the box before any login is complete, and the game
// stays open until its button is tapped. Only then does it leave, with code 0.
TEST_P(DroppedLine, ShowsTheErrorBoxAboveTheLoadingScreen) {
    GetParam().cause(server);
    launch();
    enterAsGuest();
    enterServer();
    player.waitFor("alertWindow");
    player.wait(1s);
    EXPECT_EQ(LOGIN::_playerID, 0);
    EXPECT_FALSE(Device::exitCode());
    player.tap("alertWindow.btn");
    EXPECT_EQ(Device::exitCode(), 0);
}

INSTANTIATE_TEST_SUITE_P(
    AtEveryStep, DroppedLine,
    testing::Values(
        LineFault{"Connecting", [](server::Server& server) { server.closeGamePort(); }},
        LineFault{"Login", [](server::Server& server) { server.mischief.ignoresLogins = true; }},
        LineFault{"DataFiles",
                  [](server::Server& server) { server.mischief.dropsLineAt = {wire::RceDownloadFile::descriptor()}; }},
        LineFault{"Init", [](server::Server& server) { server.mischief.dropsLineAt = {wire::RceInit::descriptor()}; }}),
    [](const auto& fault) { return fault.param.name; });

} // namespace
