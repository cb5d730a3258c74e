/*
 * Sends the requests of the defence event and keeps its state on the client: whether the event has
 * started, whether the run was entered, and whether a wave is being defended. The requests made
 * with a DefenceProtocol pass through send, which pairs each with a record that handles its answer
 * or its failure. A one-second clock, started by startTick, follows the start and end times and
 * refreshes the open windows. When the event ends outside a battle, the clock resets the state,
 * closes the progress and discount windows and stops itself.
 */
#include "features/defence/DefenceClass.h"

#include "battle/Reports.h"
#include "core/text/Locales.h"
#include "features/defence/DefenceData.h"
#include "features/defence/DefenceManager.h"
#include "features/defence/windows/DefenceBattleResultWindow.h"
#include "features/defence/windows/Wnd_DefenceDiscount.h"
#include "features/defence/windows/Wnd_DefenceMain.h"
#include "features/defence/windows/Wnd_DefenceProgress.h"
#include "net/PendingRequests.h"
#include "platform/foundation/Numbers.h"
#include "platform/foundation/Random.h"
#include "platform/time/Clock.h"
#include "ui/TextTipManager.h"
#include "ui/WindowManager.h"
#include "ui/dialogs/PLEASEWAIT.h"

using namespace platform;
using enum DefenceProtocol;

namespace {

Timer eventClock;
std::vector<defence::BonusKind> _selectBuffArr2; ///< on offer for yesterday's stars

/// Where one of these fails, no result follows whose closing would end the state of defence.
bool isWaveReport(DefenceProtocol operation) {
    return operation == DEFENCE_SUCCESS_PASS || operation == DEFENCE_DEFEATE_PASS;
}

bool isQuestion(DefenceProtocol operation) {
    return operation == DEFENCE_OPEN_WINDOW || operation == DEFENCE_YES_RANK || operation == DEFENCE_ENTER_DISCOUNT;
}

} // namespace

// ---- Requests ----

void DefenceClass::enterFromHub() {
    // A run already entered is resumed directly; otherwise the event's data is asked for first,
    // and onOpened picks the window.
    send(isEntered && isStart ? DEFENCE_START_ACTIVITY : DEFENCE_OPEN_WINDOW, {}, PLEASEWAIT::panel);
}

void DefenceClass::requestDefenceActive(DefenceProtocol operation, DefenceArguments arguments) {
    send(operation, arguments, PLEASEWAIT::spinner);
}

void DefenceClass::requestRecoveDefenceArmy(Cure cure) {
    // The server brings back only those of whose fall it has heard.
    GLOBAL::forcePeopleCheck();
    // Set ahead of the answer and taken back in rseRecoverDefence if the cure is not done.
    curArmyDelay = cure == Cure::Revive;
    wire::RceRecoverDefenseArmy request;
    request.set_type(static_cast<int>(cure));
    PendingRequests::order<wire::RseRecoverDefenseArmy>(request);
}

void DefenceClass::reportWave() {
    DefenceManager& battle = DefenceManager::getInstance();
    // The exchange clears bGetPass as it reads it, so a wave is reported once even if both the
    // cure's answer and leaveHospital come here.
    if (std::exchange(battle.bGetPass, false))
        requestDefenceActive(battle.bResult ? DEFENCE_SUCCESS_PASS : DEFENCE_DEFEATE_PASS);
}

void DefenceClass::send(DefenceProtocol operation, DefenceArguments arguments, const WaitIndicator& wait) {
    const int opid = static_cast<int>(operation);
    const bool namesGate = operation == DEFENCE_GET_BOX || operation == DEFENCE_BUY_DISCOUNT;
    wire::RceDefenseActive request;
    request.set_opid(opid);
    // A box or a package belongs to a gate the caller names; every other operation is sent with
    // the current wave.
    request.set_gate(namesGate ? arguments.gate : DefenceData::nowWave);
    // Zero counts as not given, and the field is left out of the request.
    if (arguments.value != 0)
        request.set_value(arguments.value);
    if (arguments.value2 != 0)
        request.set_value2(arguments.value2);

    const auto onFailure = [operation] {
        if (isWaveReport(operation))
            isInDenfece = false;
    };
    PendingRequests::Record<wire::RseDefenseActive> record{
        .wait = &wait,
        .fits = [opid](const wire::RseDefenseActive& answer) { return answer.opid() == opid || answer.opid() == 0; },
        .then =
            [onFailure, operation, arguments](const wire::RseDefenseActive& answer) {
                // A refused request books nothing, so the starting offers stay as they were drawn.
                if (answer.err() != 0)
                    return onFailure();
                if (operation == DEFENCE_NOT_RANK) { // its answer does not name the bonus
                    DefenceData::gainBonus(arguments.value, arguments.value2);
                    _selectBuffArr2.clear();
                }
            },
        .otherwise = [onFailure](PendingRequests::Failure) { onFailure(); }};
    if (isQuestion(operation))
        PendingRequests::send(request, std::move(record));
    else
        PendingRequests::order(request, std::move(record));
}

// ---- What the player has done ----

void DefenceClass::leaveHospital() {
    DefenceManager& battle = DefenceManager::getInstance();
    // In time, the wave is reported and its answer brings the result window. Once the event is
    // over, bGetPass is dropped without a report and the window is shown from here, a win counting
    // as WonTooLate.
    if (!DefenceData::isOver()) {
        reportWave();
        if (battle.bResult)
            GLOBAL::forcePeopleCheck();
        return;
    }
    battle.bGetPass = false;
    DefenceBattleResultWindow::showDefenceStatusWindow(battle.bResult ? WaveOutcome::WonTooLate : WaveOutcome::Lost);
}

const std::vector<defence::BonusKind>& DefenceClass::startingOffers() {
    // Drawn once and kept until one is taken, so asking again returns the same offers. The
    // reference is to the shared list, which send empties when the choice is confirmed.
    if (_selectBuffArr2.empty())
        _selectBuffArr2 = defence::drawBonusKinds(Random::shared());
    return _selectBuffArr2;
}

// ---- The clock ----

void DefenceClass::startTick() {
    // Sets isStart at once instead of a second later, at the first tick. A clock already running
    // is left alone, so opening the window again does not restart it.
    startDefenceActivity(DefenceData::startTime());
    if (!eventClock.isRunning())
        eventClock.every(1s, DefenceTick);
}

void DefenceClass::stopTick() {
    eventClock.stop();
}

void DefenceClass::DefenceTick() {
    startDefenceActivity(DefenceData::startTime());
    // Comes before the windows are refreshed, as it may close them.
    endDefenceActivity(DefenceData::endTime());

    if (auto* progress = Wnd_DefenceProgress::opened())
        progress->EndCountDown();
    else if (auto* main = Wnd_DefenceMain::opened())
        main->StartCountDown();
    if (auto* discount = Wnd_DefenceDiscount::opened())
        discount->setTimeLeftShow();
}

void DefenceClass::startDefenceActivity(double seconds) {
    // Part of a second does not count: with 0.4 seconds to go the whole part is 0, and the event
    // has started.
    isStart = wholePart(seconds) <= 0;
}

/// Not in the middle of a battle.
void DefenceClass::endDefenceActivity(int seconds) {
    // During a battle the end is only put off. The clock runs on, so each later tick tries again
    // until the battle is over.
    if (seconds > 0 || DefenceManager::getInstance().isStart)
        return;
    initDefenceData();
    TextTipManager::getInstance().addTip(Locales::Get("defence_over"));
    WindowManager::getInstance().closeWindow(WindowManager::DefenceProgressWindow);
    WindowManager::getInstance().closeWindow(WindowManager::DefenceDiscountWindow);
    stopTick();
}

void DefenceClass::initDefenceData() {
    // isInDenfece and curArmyDelay are not touched, so a wave result still waiting to be shown is
    // not lost.
    isStart = isEntered = false;
    DefenceData::CurGiftFlag = DefenceData::lastGiftFlag = false;
    DefenceData::selectDif = 0;
}
