#include "features/defence/windows/Wnd_DefenceCure.h"

#include "base/yard/Stock.h"
#include "core/global/Formats.h"
#include "core/global/Reports.h"
#include "core/text/Locales.h"
#include "features/defence/DefenceClass.h"
#include "features/defence/DefenceManager.h"
#include "features/defence/windows/DefenceBattleResultWindow.h"
#include "features/defence/windows/EventParts.h"
#include "platform/display/Button.h"
#include "ui/AssistantPopup.h"
#include "ui/PopupQueue.h"
#include "ui/TextTipManager.h"

using namespace platform;

namespace {

/// 0 if nobody needs it.
int priceOfCure(Cure cure) {
    return DefenceManager::getInstance().hasUseFor(cure) ? defence::priceOf(cure, DefenceData::nowWave) : 0;
}

bool isEventOver() {
    return DefenceData::endTime <= 0;
}

} // namespace

Wnd_DefenceCure::Wnd_DefenceCure() : Wnd_Base({.windowClassName = "DEFENCE_CURE", .isNeedBlock = true}) {}

void Wnd_DefenceCure::excuteBeforeOpen() {
    if (priceOfCure(Cure::Heal) == 0 && priceOfCure(Cure::Revive) == 0)
        return exitToResult();
    showOffer(part<Sprite>("mSpeedCure1"), Cure::Heal);
    showOffer(part<Sprite>("mSpeedCure2"), Cure::Revive);
    field("num3").setText(GLOBAL::FormatNumber(BASE::_credits));
    onClick("bGoOn", &Wnd_DefenceCure::exitToResult);
}

void Wnd_DefenceCure::closeByPlayer() {
    exitToResult();
}

void Wnd_DefenceCure::showOffer(Sprite& offer, Cure cure) {
    const int price = priceOfCure(cure);
    offer.get<TextField>("tNum").setText(std::to_string(price));
    offer.get<Button>("bSpeed").setEnabled(price > 0);
    addTargetEvent(offer.get("bSpeed"), MouseEvent::click, [this, cure] { buy(cure); });
}

void Wnd_DefenceCure::buy(Cure cure) {
    if (isEventOver())
        return exitToResult();
    const int price = defence::priceOf(cure, DefenceData::nowWave);
    if (!creditsCover(price))
        return;

    const auto confirm = [window = Weak(this), cure] {
        POPUPS::Next();
        if (!window)
            return;
        if (isEventOver())
            return window->exitToResult();
        DefenceClass::curArmyDelay = cure == Cure::Revive;
        DefenceClass::requestRecoveDefenceArmy(cure);
    };
    POPUPS::DisplayZerlbot(Locales::Get("qv_notice_title"), Locales::Get("qv_credit_use_notice", positional(price)),
                           {.button = Locales::Get("btn_ok"), .action = confirm});
}

void Wnd_DefenceCure::exitToResult() {
    closeWindow();
    DefenceManager& battle = DefenceManager::getInstance();
    if (!isEventOver()) {
        DefenceClass::reportWave();
        if (battle.bResult)
            GLOBAL::forcePeopleCheck();
        return;
    }
    battle.bGetPass = false;
    TextTipManager::getInstance().addTip(Locales::Get("defence_over"));
    DefenceBattleResultWindow::showDefenceStatusWindow(battle.bResult ? WaveOutcome::WonTooLate : WaveOutcome::Lost);
}
