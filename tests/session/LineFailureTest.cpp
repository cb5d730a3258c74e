// What the player is told when the login or the line fails.

#include "base/yard/Loading.h"
#include "core/global/LineState.h"
#include "core/global/Modes.h"
#include "core/global/Player.h"
#include "core/text/Locales.h"
#include "harness/Player.h"
#include "net/PendingRequests.h"
#include "net/Transport.h"
#include "platform/device/Device.h"
#include "session.pb.h"
#include "support/AtTheControls.h"
#include "support/BareLine.h"
#include "support/Messages.h"
#include "support/WithServer.h"
#include "ui/GameExitPlatform.h"
#include "ui/TextTipManager.h"
#include "ui/dialogs/PLEASEWAIT.h"
#include "ui/samples/Samples.h"

using namespace platform;

namespace {

// Logs in when the test says so, not in the constructor, so that a failure can be arranged
// beforehand.
class LineFailure : public WithServer {
protected:
    LineFailure() { Samples::setStage(); }

    // Counts texts that match exactly, so a test can demand one box and also notice a second one
    // on top of it.
    int boxesSaying(const std::string& text) { return int(std::ranges::count(eyes.texts(), text)); }
    // The box that stops the game is recognised by its text, error_popup.
    int haltingBoxes() { return boxesSaying(Locales::getMsg("error_popup")); }

    // Sends a request that the server will leave without an answer, with the spinner shown while
    // it waits.
    void askInVain() {
        server.mischief.ignored = {wire::RceRecord::descriptor()};
        PendingRequests::send<wire::RseRecord>(wire::RceRecord(), {.wait = &PLEASEWAIT::spinner});
    }

    // Reads the screen. The inherited player is the server's record of the account and cannot see
    // anything.
    harness::Player eyes;
};

// One way for a login to fail. The name becomes part of the test's name, so it must be unique and
// consist of letters, digits or underscores.
struct EarlyFailure {
    const char* name;
    void (*arrange)(server::Server&);
};

class BeforeTheInitAnswer : public LineFailure, public testing::WithParamInterface<EarlyFailure> {};

// The failures come at successive stages: no connection, no reply to the login, a refused login,
// and a break when the first request after it arrives.
const EarlyFailure earlyFailures[] = {
    {"NoServer", [](server::Server& server) { server.closeGamePort(); }},
    {"NoVerdict", [](server::Server& server) { server.mischief.ignoresLogins = true; }},
    {"WrongSecret", [](server::Server&) { BASE::_secret = "0000000000000"; }},
    {"HangsUp", [](server::Server& server) { server.mischief.dropsLineAt = {wire::RceInit::descriptor()}; }},
};

class HangingUp : public LineFailure, public testing::WithParamInterface<std::pair<Mode, Duration>> {};

} // namespace

TEST_P(BeforeTheInitAnswer, AFailureHaltsWithOneBox) {
    GLOBAL::_mode = Mode::None;
    GetParam().arrange(server);
    logIn();
    wait(35s);
    EXPECT_EQ(haltingBoxes(), 1);
    // No exit code yet: the game waits behind the box until the player has dealt with it.
    EXPECT_FALSE(Device::exitCode());
}

INSTANTIATE_TEST_SUITE_P(, BeforeTheInitAnswer, testing::ValuesIn(earlyFailures),
                         [](const auto& failure) { return failure.param.name; });

TEST_P(HangingUp, EndsTheGameOnlyOnceThePlayerHasReadWhy) {
    const auto& [mode, timePlayed] = GetParam();
    logIn();
    // Set after logIn, which itself ends in Mode::Build and would overwrite it.
    GLOBAL::_mode = mode;
    wait(timePlayed);
    server.dropLines();
    wait(1min);
    EXPECT_EQ(haltingBoxes(), 1);
    EXPECT_FALSE(Device::exitCode());
}

// Either condition is enough by itself: at home ten seconds after the login, or a full minute
// after it but in an attack. At home on a line that has held for long enough, the client
// reconnects instead.
INSTANTIATE_TEST_SUITE_P(SoonAfterTheLoginOrAwayFromHome, HangingUp,
                         testing::Values(std::pair(Mode::Build, 10s), std::pair(Mode::Attack, 60s)));

TEST_F(LineFailure, OfAServerThatHasBrokenDownTheProgramAloneTells) {
    logIn();
    GLOBAL::_mode = Mode::Attack;
    wait(1min);
    // Everything else is as in the attack case of HangingUp, which ends with one box. Only this
    // reply makes the difference.
    CommunicateWatcher::hasServerEnded = [] { return true; };
    server.dropLines();
    wait(1min);
    EXPECT_EQ(haltingBoxes(), 0);
}

TEST_F(LineFailure, ARefusalGivesItsReasonAndNothingIsTriedAgain) {
    // The very first login is refused as well, with a type that has no text, so that the cases
    // start without a box.
    server.mischief.verdict = make<wire::RseAuthState>("type: 7");
    logIn();
    // For a timed ban the minutes win over the seconds: 5 and 9 give the text for 5 minutes, while
    // 30 seconds alone give the one for seconds. With neither there is no text, and nothing may
    // appear.
    const std::pair<const char*, std::string> cases[] = {
        {"type: 1", Locales::Get("rceAuthor_password_error")},
        {"type: 3", Locales::Get("rceAuthor_attack")},
        {"type: 4", Locales::Get("rceAuthor_verify_error_third")},
        {"type: 2 banLoginReason: 1", Locales::Get("rceAuthor_ account _suspended")},
        {"type: 2 banLoginReason: 2 leftMin: 5 leftSecond: 9",
         Locales::Get("rceAuthor_verify_error_min", positional(5))},
        {"type: 2 banLoginReason: 2 leftSecond: 30", Locales::Get("rceAuthor_verify_error_sec", positional(30))},
        {"type: 2 banLoginReason: 2", ""},
        {"type: 7", ""},
    };
    // Boxes of earlier cases may still be on the stage. That does no harm, since each reason has
    // its own text and the silent cases compare the number of children before and after.
    for (const auto& [verdict, reason] : cases) {
        const std::size_t shownBefore = eyes.stage().children().size();
        const std::size_t loginsBefore = logins.size();
        server.mischief.verdict = make<wire::RseAuthState>(verdict);
        Transport::reConnect();
        wait(1min);

        // One login for the one call of reConnect. A minute is left for a further attempt, which
        // must not come.
        EXPECT_EQ(logins.size(), loginsBefore + 1) << verdict;
        if (reason.empty())
            EXPECT_EQ(eyes.stage().children().size(), shownBefore) << verdict;
        else
            EXPECT_EQ(boxesSaying(reason), 1) << verdict;
    }
    EXPECT_TRUE(requests.empty());
}

TEST_F(LineFailure, WhoeverGoesOnInAnotherWindowIsToldSoInTheFirstAndStaysInTheOther) {
    logIn();
    GLOBAL::_mode = Mode::Build;
    wait(untilLineHolds);
    // Logs the same player in a second time, which makes the server turn the first line away.
    BareLine other(server, player);
    wait(1min);
    EXPECT_EQ(boxesSaying(Locales::Get("rceAuthor_elsewhere")), 1);
    EXPECT_EQ(haltingBoxes(), 0);

    server.dropLines();
    wait(1min);
    // The two are the client's own login and that of the other line. A third would mean that the
    // first window had reconnected and pushed the other out.
    EXPECT_EQ(logins.size(), 2) << "it has come back";
    GameExitPlatform::exitGame();
    EXPECT_TRUE(Device::exitCode()) << "there is nothing to save any more";
}

TEST_F(LineFailure, ANewServerThatRefusesTheLineIsNotTriedForEver) {
    logIn();
    GLOBAL::_mode = Mode::Build;
    wait(untilLineHolds);
    // The verdict changes only after the first login has passed, so it is the reconnect that is
    // refused.
    server.mischief.verdict = make<wire::RseAuthState>("pass: false");
    server.dropLines();
    wait(1min);
    EXPECT_EQ(haltingBoxes(), 1);
}

TEST_F(LineFailure, BytesThatAreNoFrameAreALostLine) {
    // Eight zero bytes, which the client does not accept as the start of a message.
    const std::string noFrame(8, '\0');
    logIn();
    GLOBAL::_mode = Mode::Build;
    wait(untilLineHolds);
    session().sendBytes(noFrame);
    wait();
    EXPECT_TRUE(Transport::isLive());
    EXPECT_EQ(haltingBoxes(), 0);

    // The shared secret of that reconnect would also open the account of the player who is being visited.
    GLOBAL::_mode = Mode::View;
    // On a visit _userID names the owner of the base on show, while _loginID remains the player's
    // own. The same bytes that led to a quiet reconnect at home now end in the box, and no login
    // may have carried the visited id.
    BASE::_userID = "10000000077";
    session().sendBytes(noFrame);
    wait(1min);
    EXPECT_EQ(haltingBoxes(), 1);
    EXPECT_THAT(logins, testing::Each(testing::Field(&LoginLine::userId, BASE::_loginID)));
}

TEST_F(LineFailure, ABreakSoonAfterALoginEndsNothingWhateverTheNextAttemptMeets) {
    // What the first attempt to reconnect runs into. Each entry plays out while the server ignores
    // logins, and the last one opens its port again so that a later attempt can succeed.
    const std::pair<const char*, std::function<void()>> attempts[] = {
        {"silence", [] { wait(8s); }},
        {"a server that hangs up",
         [this] {
             wait(3s);
             server.dropLines();
             wait(1s);
         }},
        {"no server",
         [this] {
             server.closeGamePort();
             wait(8s);
             server.openGamePort();
         }},
    };
    logIn();
    GLOBAL::_mode = Mode::Build;
    for (const auto& [name, meetIt] : attempts) {
        wait(4s);
        server.mischief.ignoresLogins = true;
        // Breaks the line from the client's side, only a few seconds after the login.
        session().sendBytes(std::string(8, '\0'));
        meetIt();
        server.mischief.ignoresLogins = false;
        wait(40s);
        EXPECT_TRUE(Transport::isLive()) << name;
        EXPECT_EQ(haltingBoxes(), 0) << name;
        server.dropLines(); // so that the next break comes soon after a login, too
        wait(1s);
    }
}

TEST_F(LineFailure, ASlowLineIsSilentlyGivenMoreTimeWithEachAttempt) {
    logIn();
    GLOBAL::_mode = Mode::Build;
    wait(untilLineHolds);
    server.mischief.delay = 8s;
    server.dropLines();
    // Looks for a tip after 6 and again after 14 seconds, during the attempts and once the line is
    // back.
    for (const std::chrono::seconds span : {6s, 8s}) {
        wait(span);
        EXPECT_EQ(TextTipManager::getInstance().tipLayer().numChildren(), 0);
    }
    EXPECT_TRUE(Transport::isLive());
    // The original login, one attempt given up before its answer came, and one that was given long
    // enough for the delay of eight seconds.
    EXPECT_EQ(logins.size(), 3u);
}

TEST_F(LineFailure, AnUnansweredRequestEndsItsWaitWithAMessage) {
    logIn();
    askInVain();
    // The limit lies at about 20 seconds: at 19 the spinner still turns, at 21 the message has
    // replaced it.
    wait(19s);
    EXPECT_TRUE(eyes.sees("WAITING_MOVIE"));
    wait(2s);
    EXPECT_EQ(boxesSaying(Locales::Get("error_no_answer")), 1);
    EXPECT_FALSE(eyes.sees("WAITING_MOVIE"));
}

TEST_F(AtTheControls, AnAnswerThatIsNoLongerWaitedForOpensNoWindow) {
    startAsVeteran();
    player.wait(untilLineHolds);
    // Longer than the wait for an answer, which ends at about 20 seconds. The message is there at
    // 21, the answer comes at about 25, and at 31 the bag must still be closed.
    server.mischief.delay = 25s;
    openFromMenu("bag");
    player.wait(21s);
    EXPECT_TRUE(reads(Locales::Get("error_no_answer")));
    player.wait(10s);
    EXPECT_FALSE(isOpen(WindowManager::BagWindow));
}

TEST_F(LineFailure, ASilentReconnectSpeaksOnlyOfRequestsThatItCost) {
    logIn();
    GLOBAL::_mode = Mode::Build;
    wait(untilLineHolds);
    // The request is still open when the line drops. That is why this reconnect, quiet otherwise,
    // has something to report.
    askInVain();
    server.dropLines();
    wait(1s);
    EXPECT_TRUE(Transport::isLive());
    EXPECT_EQ(boxesSaying(Locales::Get("error_line_lost")), 1);
    EXPECT_EQ(haltingBoxes(), 0);
}
