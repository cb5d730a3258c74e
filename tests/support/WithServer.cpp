/*
 * Connects the client's network layer to a server with one player, without the game around it. The
 * constructor fills the globals that the login reads and hooks into the server to record logins
 * and requests; logIn() must follow before session() or push() can work.
 */
#include "support/WithServer.h"
#include "base.pb.h"
#include "core/global/Launch.h"
#include "core/global/Player.h"
#include "game/session/CommunicateWatcher.h"
#include "game/session/PlayerOnLine.h"
#include "launcher/rules/Deployment.h"
#include "net/PendingRequests.h"
#include "net/Transport.h"
#include "platform/storage/Folders.h"

WithServer::WithServer()
    : server({.folder = platform::Folders::storage() / "server"}), player(server.players().create("Monty")) {
    server.onLogin = [this](const LoginLine& login) { logins.push_back(login); };
    server.onRequest = [this](const wire::Message& request) {
        // The request is only lent for the call, so a copy of the same class is kept.
        requests.emplace_back(request.New())->CopyFrom(request);
    };

    Deployment::replace(server.settingsForClient());
    GLOBAL::_ip = server::Server::host;
    GLOBAL::_port = server.gamePort();
    BASE::_loginID = std::to_string(player.id());
    BASE::_secret = server.issueSecret(player);
    Transport::Init(ProtocolMgr().GetPkgMap(), PlayerOnLine::getInstance());
}

void WithServer::logIn() {
    // The server leaves the request for the base unanswered, and the client would go on waiting
    // for RseLoad; hence the dismissal below.
    server.mischief.ignored.insert(wire::RceLoad::descriptor());
    CommunicateWatcher::InitCommunication();
    wait();
    PendingRequests::dismiss<wire::RseLoad>();
}

server::Session& WithServer::session() {
    server::Session* session = server.sessionOf(player.id());
    if (!session)
        throw std::logic_error("the player is not logged in");
    return *session;
}

void WithServer::push(const wire::Message& message) {
    session().send(message);
    wait();
}
