#include "game/session/SessionExchanges.h"

#include "base/yard/LostAnswers.h"
#include "core/global/Modes.h"
#include "core/tables/DataManager.h"
#include "core/text/Locales.h"
#include "game/session/InitAnswer.h"
#include "launcher/EnvironmentParameter.h"
#include "launcher/GMainLoader.h"
#include "net/PendingRequests.h"
#include "net/Transport.h"
#include "net/Verdict.h"
#include "platform/time/Backoff.h"
#include "session.pb.h"
#include "ui/Dialogs.h"
#include "ui/dialogs/PLEASEWAIT.h"

using namespace platform;

namespace {

using CommunicateWatcher::_isverifypass;
using CommunicateWatcher::hasServerEnded;
using CommunicateWatcher::isGivenUp;

constexpr int protocolVersion = 20131119;
constexpr Duration heartbeatPeriod = 18s;
/// A line that ends so soon after its login may well do so again. If the server hangs up, it is not taken up at all.
constexpr Duration _reconnectTotal = 10s;

Timer heartbeatTimer;
std::optional<Duration> _reconnectTime; ///< when the login was accepted; none while the line is being taken up again
Backoff earlyBreaks;                    ///< before a line that broke so soon is taken up

} // namespace

void CommunicateWatcher::requestInit() {
    wire::RceInit request;
    request.set_version(EnvironmentParameter::getPlatVerision());
    request.set_version2(protocolVersion);
    Transport::Send(request);
}

void CommunicateWatcher::heartbeat() {
    Transport::Send(wire::RceHeartbeat());
}

void CommunicateWatcher::startBeat() {
    if (!heartbeatTimer.isRunning())
        heartbeatTimer.every(heartbeatPeriod, heartbeat);
}

void CommunicateWatcher::stopBeat() {
    heartbeatTimer.stop();
}

// ---- The state of the line ----

namespace {

void onLoggedIn() {
    if (isGivenUp)
        return; // the line is good for the save of the halting box, but no game starts behind it
    if (Transport::isReconnectingByHand())
        GLOBAL::underReload = false;
    DataManager::getInstance().initData();
    CommunicateWatcher::requestInit();
    _reconnectTime = Clock::now();
    if (!GLOBAL::underReload)
        GLOBAL::WaitHide();
}

/// The silent reconnect: the running game keeps all its state, unless it was about to load the base anew.
void resumeUnder() {
    GLOBAL::underReload = true;
    _reconnectTime.reset();
    Transport::reConnect(Transport::isReconnectingByHand() ? Transport::Reconnect::ByHand
                                                           : Transport::Reconnect::Silent);
}

void onLineFailed(const std::string& status) {
    if (!_isverifypass || hasServerEnded())
        return;
    const bool isAtHome = isHome();
    const bool isAttempt = !_reconnectTime || status == Transport::startedOver;
    const bool hasHeld = !isAttempt && Clock::now() - *_reconnectTime > _reconnectTotal;
    if (hasHeld)
        earlyBreaks.reset();
    if (isAtHome && (hasHeld || (isAttempt && status != Transport::loginRefused)))
        return resumeUnder();
    if (isAtHome && status == Transport::lineBroken)
        return earlyBreaks.retry(resumeUnder);

    GLOBAL::underReload = false;
    if (std::exchange(isGivenUp, true))
        return; // the transport tries on behind the box, and one box is enough
    GLOBAL::ErrorMessage(status == Transport::loginRefused ? Locales::Get("error_net4") : Locales::Get("error_net2"));
}

void tellOfUnansweredRequest(PendingRequests::Failure failure) {
    if (isGivenUp)
        return;
    using enum PendingRequests::Failure;
    const char* textKey = failure == NotSent    ? "error_not_sent"
                          : failure == LineLost ? "error_line_lost"
                                                : "error_no_answer";
    // The loading screen covers all layers of the game.
    GMainLoader* launcher = GLOBAL::_mainLoader.get();
    GLOBAL::Message(Locales::Get(textKey), {.layer = launcher && launcher->preloader ? launcher : nullptr});
}

} // namespace

void CommunicateWatcher::connectStaus(const std::string& status) {
    const std::array failures{Transport::closedByServer, Transport::lineBroken, Transport::startedOver,
                              Transport::loginRefused};
    if (std::ranges::count(failures, status) > 0)
        onLineFailed(status);
    else
        onLoggedIn();
}

// ---- Handlers ----

namespace {

enum BanReason { Suspended = 1, MustWait = 2 };

std::optional<std::string> textOfBan(const wire::RseAuthState& ban) {
    if (ban.banloginreason() == Suspended)
        return Locales::Get("rceAuthor_ account _suspended");
    if (ban.banloginreason() == MustWait && ban.leftmin() != 0)
        return Locales::Get("rceAuthor_verify_error_min", positional(ban.leftmin()));
    if (ban.banloginreason() == MustWait && ban.leftsecond() != 0)
        return Locales::Get("rceAuthor_verify_error_sec", positional(ban.leftsecond()));
    return std::nullopt;
}

std::optional<std::string> textOfRefusal(const wire::RseAuthState& verdict) {
    switch (static_cast<Verdict>(verdict.type())) {
    case Verdict::WrongPassword:
        return Locales::Get("rceAuthor_password_error");
    case Verdict::Banned:
        return textOfBan(verdict);
    case Verdict::UnderAttack:
        return Locales::Get("rceAuthor_attack");
    case Verdict::VerificationFailed:
        return Locales::Get("rceAuthor_verify_error_third");
    case Verdict::RecordNotKept:
        return Locales::Get("rceAuthor_record_not_kept");
    case Verdict::LoggedInElsewhere:
        return Locales::Get("rceAuthor_elsewhere");
    default:
        return std::nullopt;
    }
}

/// A later login, or a last save, would throw the other one out.
void leaveToOtherWindow() {
    isGivenUp = true;
    _isverifypass = false;
    Transport::CloseSocket();
}

void rseAuthState_hd(const wire::RseAuthState& verdict) {
    const auto kind = static_cast<Verdict>(verdict.type());
    if (kind == Verdict::OnLogin) {
        Transport::OnAuthPass(verdict.pass());
        return CommunicateWatcher::startBeat();
    }
    if (kind == Verdict::Banned)
        _isverifypass = false;
    if (const auto text = textOfRefusal(verdict))
        GLOBAL::ErrorMessage(*text, ErrorKind::OrangeBox);
    Transport::loginComplete();
    if (kind == Verdict::LoggedInElsewhere)
        leaveToOtherWindow();
}

void rseDummy_hd(const wire::RseDummy& cipher) {
    Transport::setInitEncryptData(cipher.enable(), cipher.some());
}

void rseDownLoadFileNew_hd(const wire::RseDownLoadFileNew& files) {
    DataManager::getInstance().setData(files);
}

void rseInit_hd(const wire::RseInit& answer) {
    if (!std::exchange(GLOBAL::underReload, false))
        applyInitAnswer(answer);
}

/// Nobody waits for the answer to a heartbeat.
void rseHeartbeat_hd(const wire::RseHeartbeat&) {}

} // namespace

void CommunicateWatcher::bindSessionHandlers() {
    PendingRequests::setReporter(tellOfUnansweredRequest);
    PendingRequests::setUpOrders(PLEASEWAIT::spinner, loadAfreshOnceLineIsBack);
    Transport::RegisterHandlers(rseAuthState_hd, rseDummy_hd, rseDownLoadFileNew_hd, rseInit_hd, rseHeartbeat_hd);
}
