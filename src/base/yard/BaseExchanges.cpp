/*
 * Carries the exchanges with the server for loading and saving a base, its periodic refresh and
 * mission rewards. The answer to a load sets the moment from which the clock correction is
 * measured, starts the refresh timer and is passed on as an event. Saves and refreshes send the
 * game clock along, and their answers reach BASE through the handlers that bindBaseHandlers
 * registers. A mission's answer serves two receivers: the registered handler updates stock and
 * points, and the callback of requestQuest informs the caller.
 */
#include "base/yard/BaseExchanges.h"

#include "base/QUESTS.h"
#include "base/yard/Balances.h"
#include "base/yard/CatchUp.h"
#include "base/yard/EnterMode.h"
#include "base/yard/Loading.h"
#include "base/yard/PlayerLevel.h"
#include "base/yard/RecordConverters.h"
#include "base/yard/Saving.h"
#include "base/yard/Stock.h"
#include "base/yard/Switching.h"
#include "core/GameEvent.h"
#include "core/GameNews.h"
#include "core/ViewControl.h"
#include "core/global/GameClock.h"
#include "core/global/LineState.h"
#include "core/global/Player.h"
#include "core/global/TutorialProgress.h"
#include "core/rules/Values.h"
#include "core/text/Locales.h"
#include "net/PendingRequests.h"
#include "net/Transport.h"
#include "platform/foundation/Numbers.h"
#include "platform/foundation/Random.h"
#include "ui/AssistantPopup.h"
#include "ui/Dialogs.h"
#include "ui/PopupQueue.h"

using namespace platform;

// ---- Loading ----

namespace {

constexpr Duration updateSavePeriod = 20s;

Tracked latestLoad;    ///< an earlier one is neither applied nor missed
Duration delayStart{}; ///< when the last load was answered
Timer updateSaveTimer;

void rseLoad_hd(const wire::RseLoad& answer) {
    delayStart = Clock::now();
    // The timer survives later loads. Starting it again each time would push the next refresh
    // back.
    if (!updateSaveTimer.isRunning())
        updateSaveTimer.every(updateSavePeriod, CommunicateWatcher::sendUpdateSave);
    // The event carries a pointer to an answer that this function merely borrows, so listeners
    // must copy what they want to keep.
    GlobalReference::dispatcher.dispatchEvent(GameEvent::EVENT_BASE_ARRIVED, ValueEvent(&answer));
}

void onLoadUnanswered(PendingRequests::Failure) {
    // Once the game has given up on the connection, a second dialog about the load would add
    // nothing.
    if (!CommunicateWatcher::hasGivenUp())
        CommunicateWatcher::abandonLoad(Locales::Get("base_load_failed_title"), Locales::Get("base_load_unanswered"));
}

wire::RceLoad loadRequest(const std::string& baseId, Mode mode) {
    wire::RceLoad request;
    request.set_type(std::string(nameOf(mode)));
    request.set_baseid(baseId);
    request.set_hn("undefined");
    request.set_h("undefined");
    // The own base is always entered with 0, whatever type the last visit left in the global.
    request.set_entertype(baseId == BASE::home ? 0 : GLOBAL::EnterBaseType_);
    return request;
}

} // namespace

void CommunicateWatcher::requestLoad(const std::string& baseId, Mode mode) {
    // A base that comes too late must not be taken for the next one, least of all for the own.
    const auto isThatBase = [baseId](const wire::RseLoad& answer) {
        // For the own base any id that counts as own will do, so the answer may name it
        // differently from the request. Other bases must match exactly.
        return BASE::isOwnId(baseId) ? BASE::isOwnId(answer.baseid()) : answer.baseid() == baseId;
    };
    // This has to come before the sending, because the new request has the same owner and would
    // otherwise lose its callbacks too.
    latestLoad.endLifetime();
    PendingRequests::send<wire::RseLoad>(loadRequest(baseId, mode), {.owner = &latestLoad,
                                                                     .fits = isThatBase,
                                                                     .then = rseLoad_hd,
                                                                     .otherwise = onLoadUnanswered,
                                                                     .ofFailure = PendingRequests::Tell::Nobody});
}

bool CommunicateWatcher::awaitsLoad() {
    return PendingRequests::awaits<wire::RseLoad>();
}

void CommunicateWatcher::abandonLoad(const std::string& title, const std::string& text) {
    // Waiting loads are dropped before the player is told, so that a late answer does not bring up
    // a base behind the dialog.
    PendingRequests::dismiss<wire::RseLoad>();
    GLOBAL::WaitHide();
    ViewControl::tell(ViewControl::LOADFAILED);
    // The button and the closing of the dialog both lead home, so the player is not left without a
    // base.
    POPUPS::DisplayZerlbot(title, text, {.button = Locales::Get("btn_ok"), .action = goHome, .closeAction = goHome});
}

void CommunicateWatcher::goHome() {
    POPUPS::Next();
    GLOBAL::Setup(Mode::Build);
    BASE::Load();
}

// ---- Saving ----

namespace {

/// A save that is refused once is simply tried again.
constexpr int refusalsUntilTold = 3;

// Zero also means that no correction has been made yet.
std::int64_t clockCorrection = 0;
int refusalsInARow = 0;

/// Once in a run, a save moves the game clock on by the seconds since the load's answer, which puts it that far ahead
/// of the server's until the next load.
void correctClockOnce() {
    if (clockCorrection != 0)
        return;
    // A load answered 25.7 seconds ago moves both clocks on by 25. Less than a second gives 0,
    // which the test above takes for not yet done, so a later save measures again.
    clockCorrection = wholePart(toSeconds(Clock::now() - delayStart));
    GLOBAL::t += clockCorrection;
    GLOBAL::shijian += clockCorrection;
}

/// The server expects the game clock as the sum of five random shares.
void addClockShares(auto& request) {
    // Each share is drawn from what is left, and the last field takes the remainder, so rounding
    // cannot spoil the sum. A clock of 1000 with draws of 0.5, 0.2, 0.5 and 0.1 gives 500, 100,
    // 200 and 20, and leaves 180 for h7.
    std::int64_t rest = GLOBAL::shijian;
    for (std::string* field :
         {request.mutable_h3(), request.mutable_h4(), request.mutable_h5(), request.mutable_h6()}) {
        const std::int64_t share = wholePart(double(rest) * Random::shared().next());
        *field = std::to_string(share);
        rest -= share;
    }
    request.set_h7(std::to_string(rest));
}

wire::RceSave transRceSave(const SaveRecord& record) {
    wire::RceSave request;
    if (record.isCampaignAttack)
        request.set_type("wm");
    // The mutable accessors create the part they return, so they are called just for parts that
    // the record has. The others stay unset in the request.
    if (record.quests)
        *request.mutable_quests() = quests_JsonToProto(*record.quests);
    if (record.selfInfo)
        *request.mutable_selfinfo() = saveBases_JsonToProto(*record.selfInfo);
    request.set_clienttime(toText(Random::shared().between(-1000, 1000)));
    // Together the two fields give the game clock: at 1030 with a current time of 1000 they are
    // 1000 and 30.
    request.set_h1(std::to_string(BASE::_currentTime));
    request.set_h2(std::to_string(GLOBAL::shijian - BASE::_currentTime));
    addClockShares(request);
    return request;
}

SaveAnswer newsIn(const auto& answer) {
    // Shared by the answers to saves and to refreshes, which carry these same fields. For the two
    // flags any text at all counts as a yes.
    return {.credits = balanceIn(answer.credits()),
            .protectedUntil = integerIn(answer.protected_()),
            .fan = !answer.fan().empty(),
            .bookmarked = !answer.bookmarked().empty(),
            .updates = updates_ProtoToJson(answer.updates())};
}

void rseSave_hd(const wire::RseSave& answer) {
    // Both an absent error and the text "0" mean success, which also ends a run of refusals.
    if (answer.error().empty() || answer.error() == "0") {
        refusalsInARow = 0;
        return BASE::saveProcess(newsIn(answer));
    }
    BASE::saveFailed();
    // The comparison is for equality, so the player is told at the third refusal in a row and not
    // again at the fourth or fifth. A success starts the count anew.
    if (++refusalsInARow == refusalsUntilTold)
        GLOBAL::Message(Locales::Get("base_save_refused"));
}

void rseUpdateSave_hd(const wire::RseUpdateSave& answer) {
    UpdateSaveAnswer update{newsIn(answer)};
    update.flags = flags_ProtoToJson();
    // Position 0 is metal and position 1 oil, the same order that takeTotals reads.
    update.r1 = balanceAt(answer.rescur(), 0);
    update.r2 = balanceAt(answer.rescur(), 1);
    update.unreadmessages = soundCount(integerIn(answer.unreadmessages()));
    update.giftsentcount = balanceIn(answer.giftsentcount());
    BASE::updateSaveProcess(update);
}

void rseProtectedTimeChanged_hd(const wire::RseProtectedTimeChanged& push) {
    BASE::_isProtected = push.protectendtime();
    ViewControl::tell(ViewControl::STANDINGCHANGE);
}

} // namespace

void CommunicateWatcher::requestSave(const SaveRecord& record) {
    // The correction must precede the conversion of the record, which writes the game clock into
    // the request.
    correctClockOnce();
    // Only a missing answer is dealt with here. One that arrives, refusals included, goes to
    // rseSave_hd, and a missing one does not count as a refusal.
    PendingRequests::send<wire::RseSave>(transRceSave(record),
                                         {.otherwise = [](PendingRequests::Failure) { BASE::saveFailed(); },
                                          .ofFailure = PendingRequests::Tell::Nobody});
}

void CommunicateWatcher::sendUpdateSave() {
    wire::RceUpdateSave request;
    request.set_h1("0");
    request.set_h2("0");
    addClockShares(request);
    PendingRequests::send<wire::RseUpdateSave>(request, {.ofFailure = PendingRequests::Tell::Nobody});
}

void CommunicateWatcher::requestElectricPct(int percent) {
    wire::RceElectricPct report;
    report.set_percent(percent);
    // The report is sent without registering a pending request, so nothing here notices if it is
    // lost.
    Transport::Send(report);
}

// ---- Missions ----

namespace {

enum MissionVerdict { Granted = 0, CollectedBefore = 1 };

void grantMission(const wire::RseQuest& answer) {
    // The amounts are new totals that replace the stock, not rewards to be added. One that is left
    // out keeps the stock as it is.
    if (const auto metal = balanceIn(answer.r1()))
        BASE::setStock(Resource::Metal, *metal);
    if (const auto oil = balanceIn(answer.r2()))
        BASE::setStock(Resource::Oil, *oil);
    // A mission that is no longer in the completed state is not collected a second time.
    if (QUESTS::stateOf(answer.type()) == MissionState::Completed)
        QUESTS::CollectB(answer.type());
    if (!TUTORIAL::_completed) { // the points are counted here
        // Overwrites the points that noteStanding took from this answer, so that a later
        // takePoints keeps the client's own count.
        BASE::_tmpBasePoint = BASE::_basePoints;
        return;
    }
    ViewControl::tell(ViewControl::STANDINGCHANGE);
    BASE::_basePoints = BASE::_tmpBasePoint = balanceIn(answer.basepoints()).value_or(BASE::_basePoints);
}

void rseQuest_hd(const wire::RseQuest& answer) {
    // The standing is noted whatever the verdict, and before grantMission, which may replace the
    // noted points.
    noteStanding(answer);
    if (answer.error() == Granted)
        return grantMission(answer);
    if (answer.error() != CollectedBefore)
        return;
    // The reward was paid out earlier, so the mission is just marked as collected and the stock is
    // left alone.
    QUESTS::_completed[answer.type()] = MissionState::Collected;
    QUESTS::Check();
    ViewControl::tell(ViewControl::STANDINGCHANGE);
}

} // namespace

void CommunicateWatcher::requestQuest(const std::string& key, std::function<void()> onGranted) {
    // This tells the caller alone. Stock and points are the business of rseQuest_hd, so the
    // callback need not touch them.
    const auto judge = [onGranted = std::move(onGranted)](const wire::RseQuest& answer) {
        if (answer.error() == Granted)
            onGranted();
    };

    wire::RceQuest request;
    request.set_type(key);
    // Answers are matched by mission key, so that one for another mission does not set off this
    // callback.
    PendingRequests::order<wire::RseQuest>(
        request, {.wait = &WaitIndicator::none,
                  .fits = [key](const wire::RseQuest& answer) { return answer.type() == key; },
                  .then = judge});
}

void CommunicateWatcher::bindBaseHandlers() {
    // This must run before the first exchange: saves and refreshes name no receiver of their own,
    // and their answers would otherwise go unheard.
    Transport::RegisterHandlers(rseSave_hd, rseUpdateSave_hd, rseProtectedTimeChanged_hd, rseQuest_hd);
}
