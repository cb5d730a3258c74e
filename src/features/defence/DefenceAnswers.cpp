// What the client does with the answers of the defence event.
#include "features/defence/DefenceClass.h"

#include "battle/Reports.h"
#include "core/global/Modes.h"
#include "core/rules/Values.h"
#include "core/text/Locales.h"
#include "core/text/RefusalText.h"
#include "features/defence/DefenceData.h"
#include "features/defence/DefenceManager.h"
#include "features/defence/windows/DefenceBattleResultWindow.h"
#include "features/defence/windows/Wnd_DefenceDiscount.h"
#include "features/defence/windows/Wnd_DefenceProgress.h"
#include "launcher/operator/TalkingDataManager.h"
#include "net/Transport.h"
#include "platform/time/Clock.h"
#include "session.pb.h"
#include "ui/Notices.h"
#include "ui/TextTipManager.h"
#include "ui/WindowManager.h"

using namespace platform;
using enum DefenceProtocol;

namespace {

using DefenceAnswer = wire::RseDefenseActive;

void tellOfEvent(const std::string& text) {
    TextTipManager::getInstance().addTip(text);
}

// ---- The run ----

void onRunEntered(const DefenceAnswer& answer) {
    // All the data of the run is stored before the progress window is refreshed or opened further
    // down.
    DefenceData::defenceActiveBaseInfo(answer.baseinfo().curinfo());
    DefenceData::defenceActiveRankList(answer.baseinfo().rank());
    DefenceData::updateBoxInfoList(answer);
    DefenceData::setTimeLimitDiscountBaseInfo(answer.timelimitdiscpackbaseinfo());
    // The list is sized first because transform writes over existing elements and does not append.
    // Three bonuses give three entries, and an answer without any leaves the list empty, with no
    // offers of an earlier wave left behind.
    DefenceClass::_selectBuffArr.assign(answer.buffs_size(), {});
    std::ranges::transform(answer.buffs(), DefenceClass::_selectBuffArr.begin(),
                           [](int kind) { return defence::BonusKind{kind}; });
    // From now on enterFromHub goes straight back into the run, as long as the event has started.
    DefenceClass::isEntered = true;

    WindowManager::getInstance().closeWindowByName(WindowManager::DefenceMainWindow);
    if (auto* progress = Wnd_DefenceProgress::opened())
        progress->showLeftMc();
    else
        WindowManager::getInstance().openWindow(WindowManager::DefenceProgressWindow);
}

void onBonusBought(const DefenceAnswer& answer) {
    DefenceData::gainBonus(answer.value(), answer.value2());
    if (auto* progress = Wnd_DefenceProgress::opened()) {
        progress->SwitchPanel(Wnd_DefenceProgress::Panel::Difficulty);
        // Shows nowCostStar less the price of the bonus just bought: 20 stars and a price of 6
        // show 14.
        progress->UpdateProgresDes(DefenceData::nowCostStar - defence::starsFor(answer.value2()));
    }
}

// Only the panel changes here. The bonus itself is booked in DefenceClass::send, from the
// arguments of the request.
void onStartingBonusTaken() {
    if (auto* progress = Wnd_DefenceProgress::opened())
        progress->SwitchPanel(Wnd_DefenceProgress::Panel::Difficulty);
}

// ---- A wave ----

void onWaveGranted(const DefenceAnswer& answer) {
    DefenceManager& battle = DefenceManager::getInstance();
    // A grant that arrives while a battle runs is ignored, so it cannot start a second wave over
    // the first.
    if (battle.isStart)
        return;
    DefenceData::selectDif = soundCount(answer.value());
    // nowWave is one behind the wave to be fought: at 4, wave 5 is looked up. If the tables lack
    // it, the player is told and the function ends before the state of defence is set or the
    // progress window closed.
    const WaveNode* wave = DefenceData::tables().waves.wave(DefenceData::nowWave + 1);
    if (!wave)
        return tellOfEvent(Locales::Get("defence_wave_missing"));

    DefenceClass::isInDenfece = true;
    GLOBAL::forgetChanges(); // those of the army were reported as the wave was asked for
    WindowManager::getInstance().closeWindow(WindowManager::DefenceProgressWindow);
    battle.beginDefence(*wave);
    // The offers belonged to the choice before this wave. Resetting curArmyDelay as well keeps a
    // revival from before the wave from holding back its result.
    DefenceClass::_selectBuffArr.clear();
    DefenceClass::curArmyDelay = false;
}

// Shows the result at once, or two seconds later if the army is being revived. curArmyDelay is set
// by requestRecoveDefenceArmy and dropped again if the cure is not done.
void showWaveResult(WaveOutcome outcome) {
    constexpr Duration marchOfTheRevived = 2s;
    if (!DefenceClass::curArmyDelay)
        return DefenceBattleResultWindow::showDefenceStatusWindow(outcome);
    Clock::after(marchOfTheRevived, Owner::none(), [outcome] {
        if (DefenceClass::isInDenfece) // else another base has been loaded meanwhile
            DefenceBattleResultWindow::showDefenceStatusWindow(outcome);
    });
}

// ---- Gifts, boxes and packages ----

void tellOfHonours(std::string_view key, const auto* gift) {
    // A gift that was not found passes without a message.
    if (gift)
        tellOfEvent(Locales::Get(key, positional(gift->prestige, gift->military)));
}

void onYesterdayBought(int offer) {
    constexpr std::pair<std::string_view, int> purchases[] = {
        {"找回10关奖励", 300}, {"找回20关奖励", 800}, {"找回30关奖励", 2000}};
    tellOfHonours("defence_getlast_succ", DefenceData::findGift(offer));
    // Offers count from 1 and the table from 0, so offer 2 is recorded with the second entry, at
    // 800. An offer outside 1 to 3 is not recorded, though its gift is still told if one is found.
    if (offer >= 1 && offer <= std::ssize(purchases))
        TalkingDataManager::getInstance().setPay(purchases[offer - 1].first, 1, purchases[offer - 1].second);
}

// The leading line break puts the list of items below the sentence that introduces it.
std::string gainsIn(std::string_view key, const wire::GotItemInfo& items) {
    return Locales::Get(key, positional("\n" + itemLinesOf(items)));
}

void showGotBoxResult(const wire::DefenseActiveGotBoxInfo& box) {
    const std::string extra =
        box.has_extraitem() ? gainsIn("box_extraGotDesc", box.extraitem()) : Locales::Get("box_noEtra");
    GlobalFunction::openLongTextInfoWindow(Locales::Get("box_gotTitle"), gainsIn("box_gotDesc", box.item()) + extra,
                                           LongTextArguments::Kind::Html);
}

void showBuyDiscountResource(const wire::GotItemInfo& items) {
    GlobalFunction::openLongTextInfoWindow(Locales::Get("buyLimitDiscountTitle"), gainsIn("box_gotDesc", items),
                                           LongTextArguments::Kind::Html);
}

void onBoxOpened(const DefenceAnswer& answer) {
    // The boxes are updated first, so that showLeftMc draws them in their new state.
    DefenceData::updateBoxInfoList(answer);
    if (auto* progress = Wnd_DefenceProgress::opened())
        progress->showLeftMc();
    showGotBoxResult(answer.gotboxinfo());
}

void takePackages(const DefenceAnswer& answer) {
    DefenceData::setTimeLimitDiscountDetail(answer);
    if (auto* discount = Wnd_DefenceDiscount::opened())
        discount->updateGoodsItem();
}

void onPackageBought(const DefenceAnswer& answer) {
    // What was bought is shown first, if the answer names it; the packages are refreshed in either
    // case.
    if (answer.has_gottimelimitdiscpack())
        showBuyDiscountResource(answer.gottimelimitdiscpack());
    takePackages(answer);
}

} // namespace

void DefenceClass::Setup() {
    Transport::RegisterHandlers(rseDefenceActive, rseRecoverDefence);
}

void DefenceClass::takeInitAnswer(const wire::RseInit& answer) {
    maxdefence = answer.maxdefence();
    // The flags are numbered differently in the two answers. Here flag1 is lastGiftFlag and flag2
    // is CurGiftFlag, while in rseDefenceActive flag1 is everyBFlag and flag2 is lastGiftFlag.
    DefenceData::lastGiftFlag = answer.flag1() > 0;
    DefenceData::CurGiftFlag = answer.flag2() > 0;
}

void DefenceClass::rseDefenceActive(const DefenceAnswer& answer) {
    // Away from home the answer is dropped whole, errors included.
    if (!isHome())
        return;
    if (answer.err() != 0) {
        // If the event is over, the state of the run is reset as well; the refusal is told either
        // way.
        if (DefenceError{answer.err()} == DefenceError::Over)
            initDefenceData();
        return tellOfEvent(refusalText("defence_err_code", answer.err()));
    }
    // Tested after the error, so a refusal that names no operation is still told. Without an error
    // there is nothing to carry out, and the flags stay as they were.
    if (answer.opid() == 0)
        return;
    // Ahead of the windows that read them as they open.
    DefenceData::everyBFlag = answer.flag1() > 0;
    DefenceData::lastGiftFlag = answer.flag2() > 0;
    carryOut(answer);
}

void DefenceClass::carryOut(const DefenceAnswer& answer) {
    // There is no default, so an operation without a case here does nothing.
    switch (DefenceProtocol{answer.opid()}) {
    case DEFENCE_OPEN_WINDOW:
        return onOpened(answer);
    case DEFENCE_START_ACTIVITY:
        return onRunEntered(answer);
    case DEFENCE_SELECT_BUFF:
        return onBonusBought(answer);
    case DEFENCE_SELECT_MODE:
        return onWaveGranted(answer);
    case DEFENCE_SUCCESS_PASS:
        // Stored ahead of the result window, which may open at once.
        DefenceRewardInfo::setRewardInfo(answer);
        return showWaveResult(WaveOutcome::Won);
    case DEFENCE_DEFEATE_PASS:
        return showWaveResult(WaveOutcome::Lost);
    case DEFENCE_NOT_RANK:
        return onStartingBonusTaken();
    case DEFENCE_YES_RANK:
        DefenceData::defenceActiveYesRankList(answer.yrank());
        WindowManager::getInstance().openWindow(WindowManager::DefenceRankWindow);
        return;
    case DEFENCE_GET_YES_RANK_GIFT:
        // The gift is looked up by the rank kept in DefenceData, not by anything in the answer.
        return tellOfHonours("defence_get_gift_title", DefenceData::rankGift(DefenceData::lastRank));
    // Using a strategy and buying one end alike: the count goes up by one and the strategy acts at
    // once.
    case DEFENCE_USE_STRATEGY:
    case DEFENCE_BUY_STRATEGY:
        ++DefenceData::strategy;
        return DefenceManager::getInstance().jinnangAct();
    case DEFENCE_BUY_LAST_GIFT:
        return onYesterdayBought(answer.value());
    case DEFENCE_BUY_CUR_GIFT:
        // Set by hand, since rseDefenceActive takes only the other two flags from the answer.
        DefenceData::CurGiftFlag = true;
        return tellOfHonours("defence_getcur_succ", DefenceData::findGift(answer.value()));
    case DEFENCE_GET_BOX:
        return onBoxOpened(answer);
    case DEFENCE_ENTER_DISCOUNT:
        takePackages(answer);
        WindowManager::getInstance().openWindow(WindowManager::DefenceDiscountWindow);
        return;
    case DEFENCE_BUY_DISCOUNT:
        return onPackageBought(answer);
    }
}

void DefenceClass::onOpened(const DefenceAnswer& answer) {
    // Read before startTick, which sets isStart anew. A run that was already entered goes on in
    // the progress window, and otherwise the main window opens.
    const bool goesOn = isStart && isEntered;
    DefenceData::defenceActiveInfo(answer.info());
    startTick();
    WindowManager::getInstance().openWindow(goesOn ? WindowManager::DefenceProgressWindow
                                                   : WindowManager::DefenceMainWindow);
}

void DefenceClass::rseRecoverDefence(const wire::RseRecoverDefenseArmy& answer) {
    const CureResult result{answer.ret()};
    // The wave's report was held back until the army was cured, and goes out now. curArmyDelay is
    // left as it is, so that after a revival the result still waits for the army.
    if (result == CureResult::Done) {
        WindowManager::getInstance().closeWindow(WindowManager::DefenceCureWindow);
        return reportWave();
    }
    // No one is coming back, so the wave's result need not wait. The cure window is left open; of
    // the failures, only the lack of credits is told here.
    curArmyDelay = false;
    if (result == CureResult::TooFewCredits)
        tellOfEvent(Locales::Get("qv_txt_cash_not_enough"));
}
