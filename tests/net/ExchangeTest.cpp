/*
 * Sends each registered message in both directions over a real login, with a relay between client
 * and server that cuts the bytes into random pieces. The client is pointed at the relay's port,
 * and the relay at the server's. What the server received collects in requests, what the client
 * received in arrived, and both must equal the one list that was sent, in order.
 */
#include "core/global/Launch.h"
#include "net/Transport.h"
#include "session.pb.h"
#include "support/RandomMessage.h"
#include "support/WithServer.h"

#include <google/protobuf/util/message_differencer.h>

using namespace platform;
using google::protobuf::util::MessageDifferencer;

namespace {

/// Stands between client and server, and passes the bytes on in pieces of random sizes.
class Shredder {
public:
    explicit Shredder(int serverPort) {
        _toServer.connect(server::Server::host, serverPort);
        _beat.every(1ms, [this] {
            if (!_toClient)
                return;
            passPiece(*_toClient, _toServer);
            passPiece(_toServer, *_toClient);
        });
    }

    int port() const { return _door.port(); }
    // Needs a client that has connected, for it reads _toClient without a check.
    bool holdsBytes() const { return !_toClient->received().empty() || !_toServer.received().empty(); }

    std::string passed;

private:
    void passPiece(Socket& from, Socket& to) {
        // The exponent is drawn first, so short pieces are frequent: an exponent of 3 gives at
        // most 8 bytes, the highest, 8, at most 256.
        const std::string piece = from.take(1 + _random.below(1 << _random.below(9)));
        passed += piece;
        to.send(piece);
    }

    Random _random{7};
    Socket _toServer;
    std::unique_ptr<Socket> _toClient;
    Listener _door{Listener::anyFreePort, [this](std::unique_ptr<Socket> client) { _toClient = std::move(client); }};
    // Declared last and so destroyed first, before the sockets that its callback uses.
    Timer _beat;
};

using Messages = std::vector<std::unique_ptr<wire::Message>>;

void expectSame(const Messages& sent, const Messages& arrived) {
    EXPECT_EQ(arrived.size(), sent.size());
    for (std::size_t i = 0; i < std::min(sent.size(), arrived.size()); ++i) {
        // Stops here on a mismatch, because the comparison of fields needs two messages of one
        // type.
        ASSERT_EQ(arrived[i]->GetTypeName(), sent[i]->GetTypeName());
        EXPECT_TRUE(MessageDifferencer::Equals(*arrived[i], *sent[i])) << sent[i]->GetTypeName();
    }
}

using Exchange = WithServer;

} // namespace

TEST_F(Exchange, EveryMessageCrossesTheEncipheredLineBothWaysInRandomPieces) {
    Shredder shredder(server.gamePort());
    GLOBAL::_port = shredder.port();
    Transport::RegisterHandlers(
        +[](const wire::RseAuthState& verdict) { Transport::OnAuthPass(verdict.pass()); },
        +[](const wire::RseDummy& cipher) { Transport::setInitEncryptData(cipher.enable(), cipher.some()); });
    Transport::Connect(GLOBAL::_ip);
    wait(3s); // the server's first pushes go by
    ASSERT_TRUE(Transport::isLive());

    Messages sent, arrived;
    Random random(3);
    for (const int id : server.registry().ids()) {
        const wire::Message& prototype = *server.registry().GetPkgByType(id);
        server.mischief.ignored.insert(prototype.GetDescriptor());
        // Must wait until the login is over, since this also takes the place of the handlers for
        // the verdict and the cipher switch.
        Transport::RegisterHandler(*prototype.GetDescriptor(), [&](const wire::Message& message) {
            arrived.emplace_back(message.New())->CopyFrom(message);
        });
        for (int copies = 0; copies < 3; ++copies)
            sent.push_back(randomMessage(prototype, random));
    }
    ASSERT_FALSE(sent.empty());
    auto telltale = std::make_unique<wire::RceRecord>();
    telltale->set_value2("attack at dawn");
    sent.push_back(std::move(telltale));

    server.mischief.sendsUnknownIds = true;
    for (const auto& message : sent) {
        ASSERT_TRUE(Transport::Send(*message));
        ASSERT_TRUE(session().send(*message));
    }
    // Waits before it asks: right after sending, the relay may not have received anything yet and
    // would look empty.
    do
        wait(100ms);
    while (shredder.holdsBytes());

    expectSame(sent, requests);
    expectSame(sent, arrived);
    EXPECT_EQ(shredder.passed.find("dawn"), std::string::npos);
}
