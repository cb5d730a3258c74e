#pragma once

#include "net/LoginLine.h"

/// What the transport must know of the game that uses the line, and what it tells that game on the way to a login.
class LineUser {
public:
    enum class Attempt { Usual, FirstByHand };

    virtual ~LineUser() = default;

    /// The game server, as a gateway in front of it knows it.
    virtual std::string host() const = 0;
    virtual int port() const = 0;
    virtual LoginLine login(Attempt attempt) const = 0;
    /// Who logs in; the id goes into the cipher's key too.
    virtual std::string loginId() const = 0;

    /// From now on `login` gives a reconnect secret.
    virtual void onReconnect() = 0;
    virtual void onConnected() = 0;
    /// The server has answered the login line, one way or the other.
    virtual void onVerdict() = 0;
};
