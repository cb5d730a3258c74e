/*
 * Raises the change level of a tower through requests to the server, singly or repeated up to a
 * target level. An attempt is first checked here for a next level, balance, tower level and rank;
 * then the request goes out, and the handler takes over the level from the answer. The repeat
 * lives in _repeat. Each call of autoChange makes at most one attempt, so it has to be called
 * again after every answer.
 */
#include "base/defences/AigoChangeManager.h"

#include "base/defences/MineAndTowerExchanges.h"
#include "base/defences/windows/Wnd_AigoChange.h"
#include "buildings.pb.h"
#include "buildings/kinds/Mortar.h"
#include "core/global/Wealth.h"
#include "core/tables/AssetManager.h"
#include "core/text/Locales.h"
#include "core/text/RefusalText.h"
#include "features/ranks/MilitaryRankData.h"
#include "features/ranks/RankRecords.h"
#include "net/PendingRequests.h"
#include "ui/AssistantPopup.h"
#include "ui/PopupQueue.h"
#include "ui/TextTipManager.h"
#include "ui/WindowManager.h"

using remake::Currency;

namespace {

// The result is tested before use, as answers and repeats go on without the window.
Wnd_AigoChange* aigoChangeWindow() {
    return WindowManager::getInstance().getCurrentWindowOpened<Wnd_AigoChange>(WindowManager::AIGO_CHANGE_WINDOW);
}

} // namespace

AigoChangeManager& AigoChangeManager::getInstance() {
    static AigoChangeManager instance;
    return instance;
}

// ---- What may be done ----

const remake::Levels& AigoChangeManager::levels() {
    return AssetManager::table<AigoChangeData>();
}

// The sum is made in 64 bits, so that even the highest int cannot overflow. Without a next level
// the result is null, which attempt reports as the top being reached.
const AigoChangeData* AigoChangeManager::nextDataOf(const Building20& tower) {
    return remake::getSkillDataByLevel(levels(), std::int64_t{tower.changeLevel()} + 1);
}

// The balance is not part of this check; attempt compares it on its own.
remake::Refusal AigoChangeManager::whyNotChange(const Building20& tower) {
    return remake::whyNot(nextDataOf(tower), tower._lvl, MilitaryRankManager::ownRank());
}

std::string AigoChangeManager::rankTooLowText(const AigoChangeData& next) {
    const auto* rank = MilitaryRankData::getRankDataByLevel(next.reqJunXianLv);
    // If the rank table has no entry for the level, the number stands in for the name.
    return Locales::Get("aigo_change_err_rankLow", positional(rank ? rank->name : std::to_string(next.reqJunXianLv)));
}

std::int64_t AigoChangeManager::balanceOf(Currency currency) {
    return currency == Currency::Exploit ? MilitaryRankManager::exploit : BASE::_credits;
}

// ---- One attempt ----

void AigoChangeManager::change(Building20& tower, Currency currency) {
    // A single attempt is ignored while the repeat runs, as it would come between the repeat's own
    // steps.
    if (!isRepeating())
        attempt(tower, currency);
}

void AigoChangeManager::attempt(Building20& tower, Currency currency) {
    // This comes first because the price and the requirements below are read from the next level's
    // data.
    const AigoChangeData* next = nextDataOf(tower);
    if (!next)
        return stopWith(Locales::Get("change_top"));
    // A balance equal to the price is enough. Too little gives a passing tip instead of a pop-up,
    // but ends the repeat like the other refusals.
    if (balanceOf(currency) < remake::priceOf(*next, currency)) {
        TextTipManager::getInstance().addTip(
            Locales::Get(currency == Currency::Exploit ? "exploit_not_enough" : "credits_not_enough"));
        return clearAutoChange();
    }
    const remake::Refusal refusal = whyNotChange(tower);
    if (refusal == remake::Refusal::TowerTooLow)
        return stopWith(Locales::Get("building_level_need", positional(next->reqBuildLevel)));
    if (refusal == remake::Refusal::RankTooLow)
        return stopWith(rankTooLowText(*next));
    // The repeat can be stopped at any time.
    CommunicateWatcher::requestRemake(tower, currency, isRepeating() ? &WaitIndicator::none : nullptr);
}

void AigoChangeManager::rseRseBuildRemakeHanler(Building20& tower, const wire::RseBuildRemake& answer) {
    // An error ends the repeat too, whereas an attempt that merely fails leaves it running.
    if (answer.err() != 0)
        return stopWith(refusalText("aigo_change_err_", answer.err()));
    // Compared before the new level is stored, as both would be equal afterwards. From level 3, an
    // answer of 4 is a success and an answer of 3 a failure.
    const bool hasSucceeded = answer.superlv() > tower.changeLevel();
    tower.setChangeLevel(answer.superlv());
    if (Wnd_AigoChange* window = aigoChangeWindow())
        hasSucceeded ? window->showSuccess() : window->showFail();
}

// ---- The repeat ----

void AigoChangeManager::startAutoChange(Building20& tower, int targetLevel, Currency currency) {
    // A repeat that is already running is replaced. The window is updated before the first step,
    // because that step may end the repeat at once and update the window again.
    _repeat = Repeat{&tower, targetLevel, currency};
    if (Wnd_AigoChange* window = aigoChangeWindow())
        window->updateAutoChangeState();
    autoChange();
}

void AigoChangeManager::autoChange() {
    // With two attempts under way, it could pay for one beyond its target. The answer brings the next step.
    if (!_repeat || CommunicateWatcher::awaitsRemake())
        return;
    // A repeat whose tower is null ends without a message.
    if (!_repeat->tower)
        return clearAutoChange();
    // A target that is already reached ends the repeat before anything is paid: at level 5 with
    // target 5, no request is sent.
    if (_repeat->tower->changeLevel() >= _repeat->targetLevel)
        return stopWith(Locales::Get("change_get_to_point"));
    // The attempt may clear the repeat while it runs. It works on the tower itself and a copy of
    // the currency, so it does not need the repeat any more.
    attempt(*_repeat->tower, _repeat->currency);
}

void AigoChangeManager::clearAutoChange() {
    // Cleared before the window is told, so that the window finds the repeat stopped.
    _repeat.reset();
    if (Wnd_AigoChange* window = aigoChangeWindow())
        window->updateAutoChangeState();
}

// Also serves single attempts: without a repeat, the clearing only refreshes the window.
void AigoChangeManager::stopWith(const std::string& message) {
    POPUPS::DisplayZerlbot(Locales::Get("aigo_change_title"), message,
                           {.button = Locales::Get("btn_ok"), .action = POPUPS::Next});
    clearAutoChange();
}
