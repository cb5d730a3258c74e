#pragma once

#include "net/FrameStream.h"
#include "net/Message.h"
#include "net/Verdict.h"
#include "platform/network/Socket.h"
#include "platform/time/Clock.h"

#include <deque>
#include <set>

struct LoginLine;

namespace server {

class Player;
class Server;

/// One client on the game line, from its login line to the end of the connection.
///
/// Each request is carried out whole or not at all: what its answer sends is held back until the record is on the disk.
class Session : public platform::Tracked {
public:
    Session(Server& server, std::unique_ptr<platform::Socket> socket);

    bool isOpen() const { return _isOpen; }
    bool isLoggedIn() const { return _isOpen && _player; }
    /// The client has lost its line, and meanwhile others had to do with the player's base.
    bool hasMissedNews() const { return _hasMissedNews; }

    Server& server() const { return _server; }
    /// Only of a session that is logged in, as are all that answers get.
    Player& player() const { return *_player; }

    /// The record of another player, or of a prepared commander, for an answer that changes it: brought up to this
    /// moment, and kept or taken back together with the own. Null if there is nobody whom the own player can meet.
    Player* otherPlayer(std::int64_t id);

    /// The player whose base the client loaded last.
    std::int64_t hostId() const { return _hostId; }
    /// Null if that player's record has gone.
    const Player* host() const;
    /// For an answer that changes it. What it does to a computer's base lasts until the next load.
    Player& hostToChange();
    bool isAtHome() const;
    bool isAtComputerBase() const { return _computerHost != nullptr; }
    /// Makes the owner of this base the host, a player or the computer, as he is by now. Null if there is no such base.
    const Player* goTo(std::int64_t baseId);

    /// Changes the player as an answer does, whole or not at all, for what comes another way than the game line.
    bool change(const std::function<void()>& work);

    /// False, with a warning, if the message fits no frame.
    bool send(const wire::Message& message);
    /// Whatever the bytes are, in their order among the frames.
    void sendBytes(std::string bytes);
    /// Starts the cipher afresh under a new session id.
    void switchCipher(const std::string& loginId);
    void close();

private:
    friend class Server;

    struct Parcel {
        platform::Duration due;
        std::string bytes;
    };

    struct HeldFrame {
        platform::Weak<Session> to;
        Frame frame;
    };

    void read();
    void takeTurn();
    void finish();
    bool carryOutNext(int frames);
    std::optional<Frame> nextFrame();
    void readLogin();
    void judge(const LoginLine& login);
    void letIn(std::int64_t playerId);
    void handOver();
    void leave();
    void turnAway(Verdict reason);
    std::shared_ptr<Player> makeComputerHost(std::int64_t baseId) const;
    void carryOut(const wire::Message& request);
    bool refuse(const wire::Message& request, int code);
    void passSecond();
    bool holdBack(const std::function<void()>& work);
    enum class OwnRecord { Changed, OnlyOlder };
    void keepAndConfirm(OwnRecord own);
    void takeBack();
    void sendFrame(Frame frame);
    void flush();

    Server& _server;
    std::unique_ptr<platform::Socket> _socket;
    FrameStream _line{FrameStream::End::Server};
    bool _isOpen = true;
    bool _hasLoginLine = false;
    bool _awaitsTurn = false;
    bool _isReconnect = false;
    bool _hasMissedNews = false;
    Player* _player = nullptr;
    std::int64_t _hostId = 0;
    std::shared_ptr<Player> _computerHost;
    platform::Timer _patience; ///< runs until the login line has come
    platform::Timer _nextSecond;

    std::vector<HeldFrame> _heldBack;
    std::set<Player*> _othersChanged;
    std::set<Player*> _othersOlder; ///< for whom only time has passed: taken back with the rest, but not written
    std::int32_t _framesSent = 0;
    std::deque<Parcel> _outbox;
    platform::Timer _nextParcel;
};

} // namespace server
