/*
 * Keeps the line to the server as state of the whole file: one socket, one login, one count of
 * frames. `Connect` and `reConnect` go through `attempt`, which waits out the pause, to
 * `openSocket`; once connected, the login line is written and a timer waits for the verdict, which
 * enters through `OnAuthPass`. Received bytes go into `_frames`, and whole frames from there
 * through `deliver` to the handlers. A failure ends in `giveUp`, which reports and stays down, or
 * in a new attempt. `Init` has to come first, since `user` is null until then.
 */
#include "net/Transport.h"

#include "net/ErrorManager.h"
#include "net/PendingRequests.h"
#include "platform/foundation/Log.h"
#include "platform/network/Socket.h"
#include "platform/time/Backoff.h"

#include <algorithm>
#include <utility>

using namespace platform;

namespace {

enum class ConnectState { Idle, Connecting, Authenticated };

/// For the verdict on a login with a reconnect secret.
constexpr Duration shortestPatience = 5s, longestPatience = 60s;

/// How long an attempt may take, and what follows if no connection has come by then.
struct Patience {
    // Runs from the opening of the socket; the pause before it does not count.
    Duration forConnection;
    void (*onNoConnection)();
    Duration forVerdict;
};

PkgMap _pkgMap;
LineUser* user = nullptr;
Transport::StatusCallback _onActive;
std::string ip;
int port = 0;

std::unique_ptr<Socket> _socket;
FrameStream _frames(FrameStream::End::Client);
// Back to 0 in `Init` and `reConnect`, so that the first frame after them is expected to be number
// 1.
std::int32_t _lastIndex = 0;

ConnectState _connectState = ConnectState::Idle;
// Set by the first verdict, even a refusal, and lowered by `reConnect`.
bool isLogin = false;
bool connectHand = false; ///< until the next login line
bool awaitsLoginByHand = false;
int loginCount = 0;

Timer attemptTimer; ///< first the pause before an attempt, then the wait for its connection
Timer loginTimer;
Duration patienceForRelogin = shortestPatience; ///< grows with each login that waits in vain
Backoff pauses;
Duration earliestAttempt{};

void trace(const std::string& text) {
    Logger::log("Transport", text);
}

void report(std::string status) {
    if (_onActive)
        _onActive(status);
}

// ---- Losing the line ----

void connectAfresh() {
    trace("SocketReConnecting!");
    // Has to come first: in any other state `Connect` would close the socket and return.
    _connectState = ConnectState::Idle;
    Transport::Connect(ip);
}

void startOver(const std::string& error) {
    ErrorManager::addError(error);
    connectAfresh();
    // Comes last, with the new attempt already pending, so that a callback which calls `reConnect`
    // replaces that attempt.
    report(Transport::startedOver);
}

void giveUp(const char* status) {
    _connectState = ConnectState::Idle;
    Transport::CloseSocket();
    // By now the state is Idle and the socket gone, so the callback may connect again from inside
    // this call.
    report(status);
}

/// Who has a callback decides there what follows: after the login, a plain `Connect` would ignore its own verdict.
void onIoError() {
    ErrorManager::addError("IoError : socket断开");
    if (_onActive)
        giveUp(Transport::lineBroken);
    else
        connectAfresh();
}

void onBrokenFrame() {
    if (isLogin)
        onIoError();
    else
        startOver("A frame is shorter than its header");
}

// ---- Receiving ----

void deliver(const Frame& frame) {
    // Widened to 64 bits, so that adding 1 to the largest index cannot overflow. If the last index
    // was 7, a frame 9 is logged as "expect:8 get:9" but still handled, and 10 is expected next.
    if (const std::int64_t expected = std::int64_t{_lastIndex} + 1; frame.index != expected)
        ErrorManager::addError("消息丢失! expect:" + std::to_string(expected) + " get:" + std::to_string(frame.index));
    _lastIndex = frame.index;
    if (!_pkgMap.GetPkgByType(frame.id))
        return warn("no message has the id " + std::to_string(frame.id));
    if (const auto message = _pkgMap.messageOf(frame))
        PendingRequests::receive(*message, _pkgMap.GetPkgHandler(frame.id));
}

/// A handler that closes the socket ends the pass: the frames behind its own go with the socket. One that fails does
/// not, since they may be the last before the server hangs up.
void SocketDataHandler() {
    trace("socket开始接收数据");
    _frames.append(_socket->take());
    while (const auto frame = _frames.next())
        guarded([&] { deliver(*frame); });
    // Looked at after the loop, so that the whole frames ahead of the broken one are still
    // delivered.
    if (_frames.isBroken())
        onBrokenFrame();
}

// ---- Connecting ----

void writeLogin() {
    trace("Send LoginCounts：" + std::to_string(++loginCount));
    const std::string preamble = LoginLine::preamble(user->host(), port);
    _socket->send(preamble);
    trace("Send TGW：" + preamble);

    // The flag is lowered as it is read: only the first login line after a reconnect by hand is
    // `FirstByHand`, and a repeat after a timeout is `Usual`.
    LoginLine login =
        user->login(std::exchange(connectHand, false) ? LineUser::Attempt::FirstByHand : LineUser::Attempt::Usual);
    _socket->send(login.bytes());
    // Cleared between sending and logging, so that `text()` cannot put the secret in the log.
    login.secret.clear();
    trace("Send logininfo：" + login.text());
}

void onConnected(Duration patienceForVerdict) {
    // Otherwise the timer for the connection would still fire and drop the line that has just come
    // up.
    attemptTimer.stop();
    user->onConnected();
    trace("Connected!!!");
    writeLogin();
    loginTimer.once(patienceForVerdict, [] {
        // Runs 5, 10, 20, 40, 60 s and stays there. Only `reConnect` uses it; `Connect` keeps to
        // its 10 s, though its timeouts make this grow too.
        patienceForRelogin = std::min(2 * patienceForRelogin, longestPatience);
        startOver("connect time out! ! ! ! ! ! ! ! ");
    });
}

void openSocket(const Patience& patience) {
    earliestAttempt = Clock::now() + pauses.nextPause();
    _socket = std::make_unique<Socket>();
    _socket->addEventListener(Socket::connected, [patience] { onConnected(patience.forVerdict); });
    _socket->addEventListener(Socket::data, SocketDataHandler);
    _socket->addEventListener(Socket::closed, [] { giveUp(Transport::closedByServer); });
    _socket->addEventListener(Socket::failed, onIoError);
    _socket->connect(ip, port);
    attemptTimer.once(patience.forConnection, patience.onNoConnection);
    trace("connect socket:ip:" + ip + "port:" + std::to_string(port));
}

/// The pause counts from the start of the attempt before, so one that timed out has served it already.
void attempt(const Patience& patience) {
    // With a pause of 8 s, a socket that fails 3 s after it was opened leaves 5 s to wait; after a
    // timeout of 20 s nothing is left. `patience` is copied because the caller's temporary is gone
    // when the timer fires.
    attemptTimer.once(earliestAttempt - Clock::now(), [patience] { openSocket(patience); });
}

} // namespace

void Transport::Init(PkgMap map, LineUser& lineUser) {
    // Only the address is kept, so the user has to outlive the use of the line.
    user = &lineUser;
    // Replaces the whole registry, handlers included, so handlers have to be registered after
    // this.
    _pkgMap = std::move(map);
    _lastIndex = 0;
}

void Transport::SetOnActive(StatusCallback callback) {
    _onActive = std::move(callback);
}

bool Transport::RegisterHandler(const wire::MessageClass& type, PkgMap::Handler handler) {
    return _pkgMap.SetPkgHandler(type, std::move(handler));
}

const wire::Message* Transport::GetPkg(const wire::MessageClass& type) {
    return _pkgMap.GetPkg(type);
}

void Transport::Connect(std::string host) {
    CloseSocket();
    if (_connectState != ConnectState::Idle)
        return;
    trace("SocketConnecting!");
    ip = std::move(host);
    port = user->port();
    _connectState = ConnectState::Connecting;
    attempt({.forConnection = 20s, .onNoConnection = connectAfresh, .forVerdict = 10s});
}

void Transport::reConnect(Reconnect kind) {
    CloseSocket();
    awaitsLoginByHand = connectHand = kind == Reconnect::ByHand;
    isLogin = false;
    loginCount = 0;
    // Stays Idle throughout this attempt, so a `Connect` in the meantime takes its place instead
    // of only closing the line.
    _connectState = ConnectState::Idle;
    _lastIndex = 0;
    user->onReconnect();
    attempt({.forConnection = 60s, .onNoConnection = onIoError, .forVerdict = patienceForRelogin});
}

bool Transport::isReconnectingByHand() {
    return awaitsLoginByHand;
}

// Leaves `_connectState` as it is, which is why `isLive` looks at the socket as well.
void Transport::CloseSocket() {
    attemptTimer.stop();
    loginTimer.stop();
    _socket.reset();
    _frames.dropReceived();
    PendingRequests::lineLost();
}

void Transport::setInitEncryptData(bool enable, const std::string& some) {
    if (enable)
        _frames.startCipher(user->loginId(), some);
    else
        _frames.stopCipher();
}

void Transport::OnAuthPass(bool pass) {
    if (isLogin)
        return;
    loginComplete();
    isLogin = true;
    _connectState = pass ? ConnectState::Authenticated : ConnectState::Idle;
    // After a refusal the pauses stay as they have grown, and the next attempt still waits its
    // turn.
    if (pass) {
        pauses.reset();
        earliestAttempt = {};
        patienceForRelogin = shortestPatience;
    }
    report(pass ? user->loginId() : loginRefused);
    // Lowered after the report, so a callback that asks `isReconnectingByHand` still hears true. A
    // refusal leaves it as it was.
    awaitsLoginByHand &= !pass;
}

void Transport::loginComplete() {
    loginTimer.stop();
    user->onVerdict();
}

bool Transport::isLive() {
    return _connectState == ConnectState::Authenticated && _socket;
}

bool Transport::Send(const wire::Message& message) {
    if (!isLive()) {
        trace(_connectState == ConnectState::Authenticated ? "socket已关闭，取消发送。" : "连接状态不正确，取消发送。");
        return false;
    }
    const auto bytes = _frames.pack(_pkgMap.frameOf(message));
    if (!bytes) {
        warn(message.GetTypeName() + " is too long for a frame and was not sent");
        return false;
    }
    _socket->send(*bytes);
    return true;
}
