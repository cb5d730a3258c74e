#pragma once

#include "net/LineUser.h"
#include "net/PkgMap.h"

/// The one line to the game server: connects, logs in, sends messages and hands those that arrive to their handlers.
/// A request that expects an answer is sent through `PendingRequests`.
class Transport {
public:
    /// Hears the user id after an accepted login, or one of the four failures.
    using StatusCallback = std::function<void(const std::string& status)>;
    static constexpr const char* closedByServer = "-1";
    /// No connection, an I/O error, or bytes that are no frame after the login.
    static constexpr const char* lineBroken = "-2";
    /// No verdict in time, or bytes that are no frame in its place. The next attempt is under way already.
    static constexpr const char* startedOver = "-3";
    static constexpr const char* loginRefused = "-4";

    enum class Reconnect { Silent, ByHand };

    static void Init(PkgMap map, LineUser& user);
    static void SetOnActive(StatusCallback callback);

    /// Replaces an earlier handler of the class. Refuses a class without an id. A handler that keeps its message
    /// copies it.
    template <class M>
    static bool RegisterHandler(std::function<void(const M&)> handler) {
        return RegisterHandler(*M::descriptor(), [handler = std::move(handler)](const wire::Message& message) {
            handler(static_cast<const M&>(message));
        });
    }
    static bool RegisterHandler(const wire::MessageClass& type, PkgMap::Handler handler);
    /// Binds each function to the class that it takes.
    template <class... M>
    static void RegisterHandlers(void (*... handlers)(const M&)) {
        (RegisterHandler<M>(handlers), ...);
    }

    /// The class's blank instance. Null for a class without an id.
    static const wire::Message* GetPkg(const wire::MessageClass& type);
    /// A fresh instance of the message's class.
    static std::unique_ptr<wire::Message> ClonePkg(const wire::Message& message) {
        return std::unique_ptr<wire::Message>(message.New());
    }

    /// Opens a connection to the user's port of the host. While one is being made or is in use, it only closes that.
    /// At most one attempt is pending, and attempts that fail follow one another at a growing distance.
    static void Connect(std::string host);
    /// Logs in anew at the same address, with a reconnect secret.
    static void reConnect(Reconnect kind = Reconnect::Silent);
    /// From a reconnect by hand until its login has been accepted and reported.
    static bool isReconnectingByHand();
    static void CloseSocket();

    static void setInitEncryptData(bool enable, const std::string& some);
    /// Only the first verdict counts, until the next `reConnect`.
    static void OnAuthPass(bool pass);
    /// The server has answered the login line, one way or the other.
    static void loginComplete();

    /// Whether the login was accepted and the line is still open.
    static bool isLive();
    /// Nothing is queued: false if the message was dropped because the line is not live or it fits no frame.
    static bool Send(const wire::Message& message);
};
