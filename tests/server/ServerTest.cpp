/*
 * Checks a running server from outside: whom it admits, which lines it hangs up on, what survives
 * a failing hook, and what its web side serves. The tests speak through the game's own Transport,
 * through a BareLine for further players, or through plain sockets where the bytes themselves
 * matter. They then look at the recorded requests, the sessions and the player's data. What is
 * sent needs a wait before its effect can be seen, and tests that count requests after a login
 * clear the record first.
 */
#include "core/global/Player.h"
#include "net/Transport.h"
#include "platform/foundation/Log.h"
#include "platform/network/Http.h"
#include "platform/storage/Files.h"
#include "platform/storage/Folders.h"
#include "session.pb.h"
#include "support/BareLine.h"
#include "support/Messages.h"
#include "support/WithServer.h"

#include <gtest/gtest-spi.h>
#include <list>
#include <netinet/in.h>
#include <unistd.h>

using namespace platform;
using testing::Pair;
using testing::UnorderedElementsAreArray;

namespace {

/// The client knows these requests and has no use for them.
const std::vector<std::string> neverSent{"RceAddArmy",       "RceAdmiralRank",       "RceBanLogin",
                                         "RceBannersGift",   "RceCalSorvinGift",     "RceClientOnceFlag",
                                         "RceCredit",        "RceDefenseActivity",   "RceFriendList",
                                         "RceGiftList",      "RceGiftOpt",           "RceGiftWindow",
                                         "RceRecoverArmy",   "RceScienceLevelUp",    "RceSorvinDayGift",
                                         "RceSorvinNewGift", "RceStrategicArmyInfo", "RceStrategicArmyOpt"};

class ServerTest : public WithServer {
protected:
    // The callback fills a local result, so the answer has to arrive within this one wait. An
    // answer that is delayed for longer needs a request of its own, as in the test of the late
    // web.
    Http::Result fetch(const std::string& path) {
        Http::Result result;
        Http::get(server.webAddress() + path, &server, [&](const Http::Result& arrived) { result = arrived; });
        wait();
        return result;
    }
};

} // namespace

TEST_F(ServerTest, SharedSecretsOnlyBringBackWhoHasShownTheOwnInThisRun) {
    // Logins of earlier runs must not count: the shared secret is refused below until the player
    // has shown his own to this server.
    player.set_logins(7); // in earlier runs
    const std::string id = std::to_string(player.id());
    const std::string stranger = std::to_string(server.players().create("Erwin").id());
    const ReconnectSecrets shared;
    EXPECT_FALSE(server.admit({id, shared.usual}).player);
    EXPECT_FALSE(server.admit({stranger, BASE::_secret}).player);
    EXPECT_FALSE(server.admit({stranger, ""}).player);
    EXPECT_FALSE(server.admit({"../" + id, BASE::_secret}).player);
    EXPECT_FALSE(server.admit({id, ""}).player);

    // The order matters. The first case is the login that opens the way for the others; after it
    // even the player's own secret, refused to nobody and shown again, counts as a reconnect.
    const struct {
        std::string secret;
        bool isReconnect;
    } cases[] = {
        {BASE::_secret, false},
        {shared.usual, true},
        {shared.byHand, true},
        {BASE::_secret, true}, // of a client that has not been told the shared ones
    };
    for (const auto& [secret, isReconnect] : cases) {
        const auto admission = server.admit({id, secret});
        EXPECT_THAT(std::pair(admission.player, admission.isReconnect), Pair(&player, isReconnect));
    }
    // A newly issued secret begins a login afresh, even for a player who could already reconnect.
    EXPECT_FALSE(server.admit({id, server.issueSecret(player)}).isReconnect);
    EXPECT_FALSE(server.admit({stranger, shared.usual}).player);

    // Another server with a folder of its own draws other shared secrets, so those of one run are
    // of no use in the next.
    const server::Server later({.folder = server.options().folder / "later"});
    EXPECT_NE(later.settingsForClient().at(ReconnectSecrets::usualSetting), shared.usual);
}

TEST_F(ServerTest, CarriesOutNothingWithoutALoginAndHangsUpOnNonsense) {
    const std::string preamble = LoginLine::preamble("127.0.0.1", 1);
    const std::string heartbeat = fromHex("00 06 04 0d 00 00 00 00");
    // All cases but the run of 2000 letters end in a heartbeat, which would appear among the
    // requests if it were carried out. A wrong secret alone leaves the line open; the others break
    // the form of the exchange, the last one after a proper login.
    const struct {
        std::string bytes;
        bool staysOpen;
    } cases[] = {
        {preamble + LoginLine{BASE::_loginID, "wrong"}.bytes() + heartbeat, true},
        {preamble + fromHex("00 02") + "hi" + heartbeat, false},
        {preamble + std::string(2000, 'x'), false},
        {"POST / HTTP/1.1\r\nHost: 127.0.0.1\r\n\r\n" + LoginLine{BASE::_loginID, BASE::_secret}.bytes() + heartbeat,
         false},
        {preamble + LoginLine{BASE::_loginID, BASE::_secret}.bytes() + std::string(8, '\0') + heartbeat, false},
    };
    for (const auto& [bytes, staysOpen] : cases) {
        Socket client;
        client.connect(server::Server::host, server.gamePort());
        client.send(bytes);
        wait();
        EXPECT_EQ(client.isConnected(), staysOpen) << bytes;
    }
    EXPECT_TRUE(requests.empty());
}

TEST_F(ServerTest, LinesWithoutALoginEndSoonAndKeepNoPlayerOut) {
    std::list<Socket> idle(300);
    for (Socket& line : idle)
        line.connect(server::Server::host, server.gamePort());
    wait();
    // The player has to get in while the three hundred silent lines are still held open.
    logIn();
    EXPECT_TRUE(server.sessionOf(player.id()));

    wait(30s);
    EXPECT_EQ(std::ranges::count_if(idle, &Socket::isConnected), 0);
    EXPECT_TRUE(server.sessionOf(player.id()));
}

TEST_F(ServerTest, ALineThatSendsMuchHoldsUpNoOther) {
    logIn();
    BareLine flood(server, "Rommy");
    // Cleared once both players are in, so that exactly 1000 heartbeats and one record are counted
    // at the end.
    requests.clear();
    flood.pour(wire::RceHeartbeat(), 1000);
    Transport::Send(wire::RceRecord());
    wait();
    // The place of the player's own request in the order of handling. Served strictly in order of
    // sending it would come at 1000, but it must be among the first hundred.
    const auto own = std::ranges::find(requests, wire::RceRecord::descriptor(), &wire::Message::GetDescriptor);
    EXPECT_LT(own - requests.begin(), 100);
    EXPECT_EQ(requests.size(), 1001);
}

TEST_F(ServerTest, WhatAGameAskedForBeforeItsLineEndedStillCounts) {
    for (const int sent : {40, 10'000}) {
        std::optional<BareLine> line(std::in_place, server, player);
        requests.clear();
        line->pour(wire::RceHeartbeat(), sent);
        // Ends the line straight after the sending, with no wait between. Forty requests must all
        // be handled nevertheless, while of 10,000 some have to be lost.
        line.reset();
        wait();
        EXPECT_EQ(requests.size() == std::size_t(sent), sent == 40) << requests.size() << " of " << sent;
        EXPECT_FALSE(server.sessionOf(player.id()));
    }
}

TEST_F(ServerTest, WhoeverNeverReadsHisAnswersIsHungUpOn) {
    // A plain socket from which nothing here reads, so that the answers pile up on the server's
    // side.
    sockaddr_in door{.sin_family = AF_INET, .sin_port = htons(server.gamePort()), .sin_addr = {htonl(INADDR_LOOPBACK)}};
    const int line = socket(AF_INET, SOCK_STREAM, 0);
    ASSERT_EQ(connect(line, reinterpret_cast<const sockaddr*>(&door), sizeof door), 0);
    std::string bytes = LoginLine::preamble(server::Server::host, 1) + LoginLine{BASE::_loginID, BASE::_secret}.bytes();
    for (int count = 0; count < 1000; ++count)
        bytes += fromHex("00 06 04 71 00 00 00 00"); // asks for all tables
    ASSERT_TRUE(Files::writeAll(line, bytes));
    // Before the login is handled there is no session either, so the loop also waits for a first
    // request; otherwise it could end before anything had happened.
    while (requests.empty() || server.sessionOf(player.id()))
        wait();
    EXPECT_LT(requests.size(), 1000);
    close(line);
}

TEST_F(ServerTest, TimeThatPassesOnlyHalfwayIsTakenBack) {
    BareLine visitor(server, "Erwin");
    // The metal is gone before the hook throws, which leaves the passing of time half done. Metal
    // above zero afterwards shows that the change was taken back.
    server.answers().hook({.passTime = [](server::Server&, server::Player& owner, std::int64_t) {
        if (owner.name() != "Monty")
            return;
        owner.set_metal(0);
        throw std::runtime_error("jammed");
    }});
    wait(1s);
    // The failure is expected and caught here: the test passes if exactly one is reported that
    // speaks of the jam. Both another player's visit and the owner's own login must run into it.
    EXPECT_NONFATAL_FAILURE(visitor.send<wire::RceLoad>("type: 'view' hn: '' h: '' baseid: '" + BASE::_loginID + "'"),
                            "jammed");
    EXPECT_GT(player.metal(), 0);
    EXPECT_NONFATAL_FAILURE(BareLine(server, player), "jammed");
    EXPECT_GT(player.metal(), 0);
}

TEST_F(ServerTest, ALineIsHandedOverEvenIfLeavingItFails) {
    BareLine earlier(server, "Erwin");
    server.answers().hook({.leave = [](server::Session&) {
        // The flag outlives the call, so the first leave throws and later ones, such as those when
        // the test ends, go through.
        static bool hasFailed = false;
        if (!std::exchange(hasFailed, true))
            throw std::runtime_error("jammed");
    }});
    std::optional<BareLine> later;
    EXPECT_NONFATAL_FAILURE(later.emplace(server, earlier.player), "jammed");
    // Addressed to the player and not to a line, so it shows which line the server now takes for
    // his.
    server.push(earlier.player.id(), wire::RseHeartbeat());
    wait();
    EXPECT_THAT(later->heard<wire::RseHeartbeat>(), testing::SizeIs(1));
}

TEST_F(ServerTest, KnowsEveryRequestThatTheClientSends) {
    constexpr int firstRequest = 1024;
    logIn();
    std::vector<std::string> unknown;
    // Takes the last word of the warning as the request's name; a warning without a space is kept
    // whole, since the position after "not found" wraps to 0.
    watchWarnings([&](const std::string& warning) { unknown.push_back(warning.substr(warning.rfind(' ') + 1)); });
    for (const int id : server.registry().ids())
        if (id >= firstRequest)
            server.answers().answer(session(), *server.registry().GetPkgByType(id));
    // Holds in both directions: an unanswered request that is not listed fails the test, and so
    // does a listed one that has been given an answer.
    EXPECT_THAT(unknown, UnorderedElementsAreArray(neverSent));
}

TEST_F(ServerTest, AnswersLateAndByteByByteOnPurpose) {
    logIn();
    int beats = 0;
    Transport::RegisterHandler<wire::RseHeartbeat>([&](const auto&) { ++beats; });
    server.mischief.delay = 3s;
    server.mischief.pieceSize = 1;
    Transport::Send(wire::RceHeartbeat());
    // Five microseconds after the delay the answer is still on its way in single bytes, and the
    // handler is called once it is complete.
    wait(3s + 5us);
    EXPECT_EQ(beats, 0);
    wait(1ms);
    EXPECT_EQ(beats, 1);
}

TEST_F(ServerTest, AnswersTheWebLateOnPurpose) {
    server.mischief.webDelay = 3s;
    int status = 0;
    Http::get(server.webAddress() + "ru.war", &server, [&](const Http::Result& result) { status = result.status; });
    // One millisecond short of the delay; the next wait reaches exactly three seconds.
    wait(2999ms);
    EXPECT_EQ(status, 0);
    wait(1ms);
    EXPECT_EQ(status, 200);
}

TEST_F(ServerTest, ServesItsScriptsAndTheAssetsAndNothingElse) {
    EXPECT_EQ(fetch("assets/images/cursor_move.png").body, Folders::readInstalled("assets/images/cursor_move.png"));
    for (const char* path : {"CMakeLists.txt", "assets/%2e%2e/CMakeLists.txt", "assets/images", "assets/none.png",
                             "assets/deployment.json", "assets//deployment.json", "assets/operator/../deployment.json"})
        EXPECT_EQ(fetch(path).status, 404) << path;

    EXPECT_EQ(fetch("ru.war?&abc=1").status, 200);
    // A dead path is written with its leading slash, and it ends in a failure of the connection
    // instead of a status.
    server.mischief.deadPaths = {"/ru.war"};
    EXPECT_EQ(fetch("ru.war").failure, Http::Failure::InputOutput);
}
