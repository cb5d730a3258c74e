/*
 * Starts game servers in processes of their own and checks how they start, serve, end and fail.
 * The test talks to a server over a socket, and the server's handlers leave files in a folder both
 * can see, which is how the test learns what happened on the other side. Those files are removed
 * between rounds, or an old one would be taken for a new answer.
 */
#include "program/ServerProcess.h"
#include "program/OwnServer.h"

#include "launcher/rules/Deployment.h"
#include "platform/device/Device.h"
#include "platform/foundation/Numbers.h"
#include "platform/storage/Files.h"
#include "platform/storage/Folders.h"
#include "server/records/OpenRecords.h"

#include <csignal>
#include <gmock/gmock.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

using namespace platform;

namespace {

const std::filesystem::path& folder() {
    return Folders::storage();
}

/// It writes a file once it is asked to.
std::unique_ptr<server::Server> startServer() {
    auto server = std::make_unique<server::Server>(server::Server::Options{.folder = folder()});
    server->endpoints().set("/mark", [](server::Server&, const server::HttpServer::Request&) {
        // The process id shows who handled the request, and gives a later test the process to
        // kill.
        Files::write(folder() / "mark", std::to_string(getpid()));
        return server::HttpServer::Answer{};
    });
    server->endpoints().set("/hang", [](server::Server&, const server::HttpServer::Request&) {
        Files::write(folder() / "hung", "yes");
        // Never returns, so the server cannot end in an orderly way after this request.
        while (true)
            pause();
        return server::HttpServer::Answer{};
    });
    Deployment::replace(server->settingsForClient());
    return server;
}

/// Says one thing to the operator, and does not wait for the answer. The line stays open: of somebody who has hung up
/// before he is let in, nobody knows whose program he was.
void ask(const std::string& path) {
    const std::string address = Deployment::setting(Deployment::operatorAddress);
    // Takes the port from between the last colon and the last slash, as 8080 from
    // "host:8080/path".
    const auto port = parseInteger(address.substr(address.rfind(':') + 1, address.rfind('/') - address.rfind(':') - 1));
    sockaddr_in server{.sin_family = AF_INET, .sin_port = htons(port.value()), .sin_addr = {htonl(INADDR_LOOPBACK)}};
    const int line = socket(AF_INET, SOCK_STREAM, 0);
    ASSERT_EQ(connect(line, reinterpret_cast<const sockaddr*>(&server), sizeof server), 0);
    EXPECT_TRUE(Files::writeAll(line, "GET " + path + " HTTP/1.1\r\nHost: localhost\r\n\r\n"));
}

TEST(ServerProcess, CarriesOutWhatItWasSentBeforeItsGameEnds) {
    for (int start = 0; start < 3; ++start) { // each finds the records free
        std::optional<ServerProcess> server(std::in_place, startServer);
        EXPECT_FALSE(server->hasBrokenDown());
        ask("/mark");
        // Ends the server right after the request was sent, with no wait for an answer. The mark
        // must be there once this returns.
        server.reset();
        const auto mark = Files::read(folder() / "mark");
        ASSERT_TRUE(mark) << "the request was lost";
        EXPECT_NE(*mark, std::to_string(getpid()));
        std::filesystem::remove(folder() / "mark");
    }
}

TEST(ServerProcess, IsFoundWhereItWasInTheRunBefore) {
    // Starts a server, notes its ports and ends it on return, so that each call is a run of its
    // own and the ports are free again.
    const auto ports = [] {
        Device::setLaunchParameters({});
        const auto server = startOwnServer();
        return std::pair(server->webPort(), server->gamePort());
    };
    const auto first = ports();
    EXPECT_EQ(ports(), first);
    // Occupies the game port of the earlier runs. The next server has to move to another one,
    // while its web port stays the same.
    const Listener other(first.second, [](auto) {});
    EXPECT_EQ(ports().first, first.first);
    EXPECT_NE(ports().second, first.second);
}

TEST(ServerProcess, OneThatHasHungDoesNotKeepTheGameAlive) {
    for (int start = 0; start < 2; ++start) {
        const ServerProcess server(startServer, 200ms);
        ask("/hang");
        // Without this wait the server could be ended before the handler hangs, and the test would
        // show nothing. The destructor at the end of the round then has to return although the
        // handler never does.
        while (!Files::hasContent(folder() / "hung"))
            usleep(1000);
        std::filesystem::remove(folder() / "hung");
    }
}

TEST(ServerProcess, SaysWhyItCannotStartAndThatItHasBrokenDown) {
    const auto refuse = []() -> std::unique_ptr<server::Server> {
        // The reason has to get from the server's process to this one with all its parts. The
        // message holds a byte that is not valid UTF-8, which must not hinder that.
        throw server::RecordsUnavailable("damaged \xff", "start_records_damaged", "records.db", "records.note");
    };
    try {
        const ServerProcess server(refuse);
        ADD_FAILURE() << "it has started";
    } catch (const server::RecordsUnavailable& reason) {
        EXPECT_EQ(reason.textKey, "start_records_damaged");
        EXPECT_EQ(reason.detail, "records.db");
        EXPECT_EQ(reason.note, "records.note");
    }
    // The function runs in the other process, or the signal would kill the test itself. No reason
    // can be sent then, so a general error is thrown.
    EXPECT_THROW(ServerProcess([]() -> std::unique_ptr<server::Server> { std::raise(SIGKILL); return {}; }),
                 std::runtime_error);

    const ServerProcess server(startServer);
    ask("/mark");
    while (!Files::hasContent(folder() / "mark"))
        usleep(1000);
    // Kills the server by the id it wrote itself. It can report nothing any more, so
    // hasBrokenDown() has to notice on its own, and the loop waits until it does.
    kill(pid_t(parseInteger(*Files::read(folder() / "mark")).value()), SIGKILL);
    while (!server.hasBrokenDown())
        usleep(1000);
}

} // namespace
