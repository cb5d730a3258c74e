/*
 * Runs real sockets over the loopback address, with client and server in one process. The
 * fixture's listener hands each incoming socket to `accepted`, and both ends write their events to
 * `heard`, so a test can compare the whole course of a connection. Nothing is reported until the
 * network is polled, settled or reached by a turn of the clock; tests call, then settle, then
 * look.
 */
#include "platform/foundation/Log.h"
#include "platform/network/Listener.h"
#include "platform/network/Network.h"
#include "platform/time/Clock.h"

#include <gmock/gmock.h>
#include <netinet/in.h>
#include <sys/wait.h>
#include <unistd.h>

using namespace platform;
using testing::ElementsAre;

namespace {

struct SocketTest : testing::Test {
    // The record is declared first and the listener last, so on destruction the listener goes
    // first and what its callback uses outlives it.
    std::vector<std::string> heard;
    std::vector<std::unique_ptr<Socket>> accepted;
    std::unique_ptr<Socket> client = std::make_unique<Socket>();
    std::optional<Listener> listener;

    SocketTest() {
        note(*client, "client");
        listener.emplace(Listener::anyFreePort, [this](std::unique_ptr<Socket> socket) {
            // Listening begins before the socket is stored, so none of its events is missed.
            note(*socket, "server");
            accepted.push_back(std::move(socket));
        });
    }

    void note(Socket& socket, const std::string& who) {
        const auto write = [this, who](Event& event) { heard.push_back(who + " " + std::string(event.type())); };
        for (const auto type : {Socket::connected, Socket::data, Socket::closed})
            socket.addEventListener(type, write);
        socket.addEventListener(Socket::failed, write);
    }

    Socket& connect() {
        client->connect("127.0.0.1", listener->port());
        Network::settle();
        // The accepted socket exists only after settling. The reference stays good while
        // `accepted` grows, since the vector moves pointers, not sockets.
        return *accepted.back();
    }
};

TEST_F(SocketTest, TellsOfConnectionDataAndCloseApartAndNeverFromInsideACall) {
    client->connect("localhost", listener->port());
    // Sent before the connection stands, these bytes are held back and delivered later.
    client->send("early ");
    EXPECT_TRUE(heard.empty());
    Network::settle();
    client->send("bird");
    client->close();
    Network::settle();

    // An accepted socket is connected from the start and says nothing of it, nor does a client
    // that closes by itself hear of that.
    EXPECT_THAT(heard, ElementsAre("client connected", "server data", "server data", "server closed"));
    EXPECT_EQ(accepted[0]->take(6), "early ");
    EXPECT_EQ(accepted[0]->received(), "bird");
    EXPECT_FALSE(accepted[0]->isConnected());
}

TEST_F(SocketTest, AWholeConversationFitsBeforeTheClockTurns) {
    Socket& server = connect();
    int rallies = 0;
    server.addEventListener(Socket::data, [&] { server.send(server.take()); });
    // The 500th answer is empty, which sends nothing and ends the rally.
    client->addEventListener(Socket::data, [&] { client->send(++rallies < 500 ? client->take() : ""); });
    client->send("ball");
    // The network settles before the clock runs its callbacks, so the full count is already there.
    Clock::soon(Owner::none(), [&] { EXPECT_EQ(rallies, 500); });
    Clock::advance(0s);
    EXPECT_EQ(rallies, 500);
}

TEST_F(SocketTest, AnEndlessConversationHoldsUpNeitherAFrameNorATest) {
    for (Socket* end : {&connect(), client.get()})
        end->addEventListener(Socket::data, [end] { end->send(end->take()); });
    client->send("ball");
    // One poll must return even though the talk goes on; settle gives up with an exception.
    Network::poll();
    EXPECT_THROW(Network::settle(), std::logic_error);
}

TEST_F(SocketTest, MegabytesArriveInOrderAfterTheirSenderIsGone) {
    Socket& server = connect();
    std::string bytes;
    // Counting numbers, each ended by a zero byte, make lost or swapped pieces show.
    for (int number = 0; bytes.size() < 4'000'000; ++number)
        bytes += std::to_string(number) + '\0';
    // Closing a TCP socket with unread input can reset the connection and cost the peer its data.
    // The large message must arrive all the same.
    server.send("never read");
    client->send(bytes);
    client.reset();
    Network::settle();
    // Comparing inside EXPECT_TRUE keeps megabytes out of a failure message.
    EXPECT_TRUE(server.received() == bytes);
    EXPECT_EQ(heard.back(), "server closed");
}

TEST_F(SocketTest, AHandlerMayConnectAnewOrDestroyItsSocket) {
    Socket& first = connect();
    client->addEventListener(Socket::closed, [&] { client->connect("127.0.0.1", listener->port()); });
    first.send("stale");
    first.close();
    Network::settle();
    EXPECT_TRUE(client->isConnected());
    // Connecting anew drops what was left from the old connection.
    EXPECT_EQ(client->received(), "");

    // The handler destroys the very socket that is calling it.
    client->addEventListener(Socket::data, [&] { client.reset(); });
    accepted.at(1)->send("bye");
    Network::settle();
    EXPECT_EQ(heard.back(), "server closed");
}

TEST_F(SocketTest, FailsOnceWhereNobodyListensAndIsSilentOnceClosed) {
    const int formerPort = listener->port();
    client->connect("127.0.0.1", formerPort);
    client->close();
    listener.reset();
    // The exchange empties the record for each port. In the first round it also shows that the
    // attempt closed above left no event behind.
    for (const int port : {formerPort, 0, 70000}) {
        client->connect("127.0.0.1", port);
        Network::settle();
        EXPECT_THAT(std::exchange(heard, {}), ElementsAre("client failed")) << port;
    }
}

TEST_F(SocketTest, ServesNoProgramOfAnotherUser) {
    if (getuid() != 0)
        GTEST_SKIP() << "only root can be somebody else";
    bool isTold = true; // by the kernel, whose programs call
    watchWarnings([&](const std::string&) { isTold = false; });
    const sockaddr_in door{
        .sin_family = AF_INET, .sin_port = htons(listener->port()), .sin_addr = {htonl(INADDR_LOOPBACK)}};
    for (const uid_t user : {0, 65534}) {
        const pid_t caller = fork();
        // The child keeps to system calls and _exit, so it runs none of the parent's cleanup. It
        // ends with 1 if it got a byte, 0 if not, and 2 if it could not connect.
        if (caller == 0) {
            const bool isThatUser = setuid(user) == 0; // before he makes a socket, which is his for good
            const int line = socket(AF_INET, SOCK_STREAM, 0);
            char byte = 0;
            if (!isThatUser || ::connect(line, reinterpret_cast<const sockaddr*>(&door), sizeof door) != 0)
                _exit(2);
            _exit(read(line, &byte, 1) == 1);
        }
        int status = 0;
        // The child blocks until it is served, so waiting without WNOHANG would hang both.
        while (waitpid(caller, &status, WNOHANG) == 0) {
            Network::poll();
            for (const auto& socket : accepted)
                socket->send("!");
        }
        // If a warning says the kernel does not tell who calls, the other user is served too.
        EXPECT_EQ(WEXITSTATUS(status), user == 0 || !isTold ? 1 : 0) << "bytes to user " << user;
        accepted.clear();
    }
}

TEST_F(SocketTest, SpeaksRealTcpByWayOfTheResolver) {
    client->connect("127.1", listener->port()); // the same address, in a spelling that takes no short cut
    client->send("over the wire");
    while (accepted.empty() || accepted[0]->received() != "over the wire") {
        ASSERT_THAT(heard, testing::Not(testing::Contains("client failed")));
        Network::poll();
    }
    // The port is still taken by the fixture's listener.
    EXPECT_THROW(Listener(listener->port(), {}), std::runtime_error);
}

} // namespace
