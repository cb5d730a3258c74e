#pragma once

#include "server/Server.h"
#include "support/HeldLine.h"

#include <gmock/gmock.h>

/// A test with a server of its own, which knows one player. The client has been told address, id and secret, as after
/// a login on the web, and has not connected yet.
class WithServer : public testing::Test {
protected:
    WithServer();

    /// Starts the dispatcher and lets the session run until it rests. There is no map, so no base is loaded.
    void logIn();
    /// Turns the clock; all that is under way arrives.
    static void wait(platform::Duration time = {}) { platform::Clock::advance(time); }

    /// The player's line at the server. Throws if there is none.
    server::Session& session();
    /// The server sends a message unasked, and the client handles it.
    void push(const wire::Message& message);

    /// What the server has received of one class, oldest first.
    template <class M>
    std::vector<M> received() const {
        std::vector<M> found;
        for (const auto& request : requests) {
            if (request->GetDescriptor() == M::descriptor())
                found.push_back(static_cast<const M&>(*request));
        }
        return found;
    }

    server::Server server;
    server::Player& player;
    std::vector<LoginLine> logins;
    std::vector<std::unique_ptr<wire::Message>> requests;
};
