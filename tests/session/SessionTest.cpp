/*
 * Checks how a client's connection lives through time: the login sequence, the heartbeat and the
 * web ping, and what a broken line does to game state, pending saves and further attempts. The
 * tests move a simulated clock forward, break the line from the server or the client side, and
 * then count the messages and logins the server received. Most bodies go through playFor, which
 * must come before dropLine, since there is no line to drop until the login.
 */
#include "base/yard/Saving.h"
#include "battle/units/Stance.h"
#include "core/global/Launch.h"
#include "core/global/Modes.h"
#include "core/global/Player.h"
#include "core/rules/EmbeddedTables.h"
#include "core/tables/DataManager.h"
#include "game/session/SessionExchanges.h"
#include "net/Transport.h"
#include "platform/device/Device.h"
#include "platform/storage/Files.h"
#include "session.pb.h"
#include "support/Messages.h"
#include "support/WithServer.h"

using namespace platform;

namespace {

class Session : public WithServer {
protected:
    // The time is counted from after the login, which lets the tests name exact instants such as
    // 17999 ms.
    void playFor(Duration time, Mode mode = Mode::Build) {
        logIn();
        GLOBAL::_mode = mode;
        wait(time);
    }

    void dropLine() {
        server.dropLines();
        wait();
    }
};

} // namespace

TEST_F(Session, AsksForTheTablesThenForInit) {
    logIn();
    ASSERT_GE(requests.size(), 2u);
    EXPECT_EQ(requests[0]->GetTypeName(), "wire.RceDownloadFile");
    EXPECT_EQ(requests[1]->ShortDebugString(), "version: 20151230 version2: 20131119");
    for (const auto& table : std::filesystem::directory_iterator(server.options().tables)) {
        const std::string name = table.path().stem();
        // README lies among the tables but is none itself, so the client must hold nothing under
        // its name; the other files must match their text on disk.
        const auto text = name == "README" ? std::nullopt : Files::read(table);
        EXPECT_EQ(DataManager::getInstance().getData(EmbeddedTables::serverNameOf(name)), text) << name;
    }
}

TEST_F(Session, AUserIdThatBeginsWithZeroLogsInToo) {
    BASE::_loginID = "0" + BASE::_loginID;
    logIn();
    EXPECT_EQ(received<wire::RceInit>().size(), 1u);
}

TEST_F(Session, BeatsEveryEighteenSecondsAndKeepsItsRhythmAcrossAReconnect) {
    playFor(17999ms);
    EXPECT_EQ(received<wire::RceHeartbeat>().size(), 0u);
    wait(1ms);
    EXPECT_EQ(received<wire::RceHeartbeat>().size(), 1u);
    // The line breaks halfway through the second interval. A timer restarted by the reconnect
    // would stand at only about 9 s after the last wait, and the count would still be 1.
    wait(9s);
    dropLine();
    wait(9s);
    EXPECT_EQ(received<wire::RceHeartbeat>().size(), 2u);
}

TEST_F(Session, PingsOverHttpEveryTwentyMinutes) {
    std::vector<Json> pings;
    server.endpoints().set("/ru.war", [&](server::Server&, const server::HttpServer::Request& request) {
        pings.push_back(request.fields);
        return server::HttpServer::Answer{};
    });
    GLOBAL::_coinServer = server.webAddress();
    // Sent unescaped, this value would end at the ampersand and bring a second pf field along;
    // both checks below depend on the escaping.
    GLOBAL::_openid = "a&pf=b";
    GLOBAL::_pf = "linux";
    Clock::setFrameRate(1);
    playFor(20min - 1ms);
    EXPECT_TRUE(pings.empty());
    wait(1ms);
    ASSERT_EQ(pings.size(), 1u);
    EXPECT_EQ(pings[0]["openid"], "a&pf=b");
    EXPECT_EQ(pings[0]["pf"], "linux");
}

TEST_F(Session, ALostLineIsTakenUpSilentlyAndTheGameKeepsItsState) {
    player.set_stance(2);
    playFor(10001ms);
    // The record says 2 and the client now says 1, so the value tells later whether an init answer
    // was applied.
    GLOBAL::unitStance = 1;
    dropLine();

    EXPECT_TRUE(Transport::isLive());
    EXPECT_FALSE(Device::exitCode());
    EXPECT_EQ(received<wire::RceInit>().size(), 2u);
    EXPECT_EQ(received<wire::RceDownloadFile>().size(), 1u);
    EXPECT_EQ(GLOBAL::unitStance, 1) << "the init answer of a silent reconnect is ignored";

    Transport::reConnect(Transport::Reconnect::ByHand);
    wait();
    EXPECT_EQ(GLOBAL::unitStance, 2) << "the next one is not";
}

TEST_F(Session, KeepsTryingThroughEveryKindOfOutage) {
    playFor(untilLineHolds);
    // First nobody answers at the port, then the port accepts lines but logins go unanswered. The
    // bound of fewer than six logins, the first included, shows that the attempts are spaced out.
    server.closeGamePort();
    dropLine();
    wait(1min);
    server.openGamePort();
    server.mischief.ignoresLogins = true;
    wait(1min);
    EXPECT_FALSE(Transport::isLive());
    EXPECT_LT(logins.size(), 6u);

    server.mischief = {};
    wait(35s);
    EXPECT_TRUE(Transport::isLive());
    EXPECT_FALSE(GLOBAL::underReload);
    EXPECT_FALSE(Device::exitCode());
}

TEST_F(Session, AReconnectAsksAgainForASaveThatWasDueOrUnanswered) {
    logIn();
    const struct {
        // A save is due when more were asked for than taken, as with 4 and 3, or when one is out
        // without an answer, even with equal counters. Reconnecting folds either case into
        // counters of 1 and 0; with nothing due both are 0.
        int asked, taken;
        bool isOut, isDueAfterwards;
    } cases[] = {{3, 3, false, false}, {4, 3, false, true}, {3, 3, true, true}};
    for (const auto& [asked, taken, isOut, isDueAfterwards] : cases) {
        BASE::_saveCounterA = asked;
        BASE::_saveCounterB = taken;
        BASE::_saving = isOut;
        GLOBAL::underReload = true;
        Transport::reConnect();
        wait();
        EXPECT_EQ(BASE::_saveCounterA, isDueAfterwards ? 1 : 0);
        EXPECT_EQ(BASE::_saveCounterB, 0);
        EXPECT_FALSE(BASE::_saving);
    }
}

TEST_F(Session, ALineThatBreaksSoonAfterItsLoginIsTakenUpEverLater) {
    playFor(5s);
    std::vector<double> pauses;
    for (int breaks = 0; breaks < 4; ++breaks) {
        const Duration start = Clock::now();
        session().sendBytes(std::string(8, '\0')); // no frame
        wait();
        // The minute's limit lets a client that never returns fail the checks below instead of
        // hanging the test.
        while (!Transport::isLive() && Clock::now() < start + 1min)
            wait(50ms);
        pauses.push_back(toSeconds(Clock::now() - start));
    }
    // The pauses double from about 1 s to 8 s. The upper bounds leave 0.1 s for the 50 ms polling,
    // and the lower ones, at roughly seven tenths, allow a pause to be somewhat shorter.
    EXPECT_THAT(pauses, testing::ElementsAre(testing::Lt(1.1), testing::Lt(2.1), testing::Lt(4.1), testing::Lt(8.1)));
    EXPECT_THAT(pauses, testing::ElementsAre(testing::Gt(0.7), testing::Gt(1.4), testing::Gt(2.9), testing::Gt(5.9)));
    EXPECT_FALSE(CommunicateWatcher::hasGivenUp());
}

TEST_F(Session, AfterABanNoFailureCounts) {
    playFor(1min);
    push(make<wire::RseAuthState>("type: 2"));
    dropLine();
    wait(1min);
    // Only the first login is there: after the ban message the client makes no attempt to come
    // back, and it does not exit either.
    EXPECT_EQ(logins.size(), 1u);
    EXPECT_FALSE(Device::exitCode());
}
