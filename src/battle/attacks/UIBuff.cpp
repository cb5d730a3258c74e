/*
 * Shows the bonus bought for a world-boss fight and offers the next step of it. The number of
 * purchases is shared by all bars, and the percentage is looked up from it in the table of buffs
 * whenever it is shown. Agreeing to the offer only sends a request: the count changes when
 * setBuffNums() is called, and the text when setTipsTx() is.
 */
#include "battle/attacks/UIBuff.h"

#include "base/BuyBuffData.h"
#include "battle/attacks/AttackKind.h"
#include "battle/attacks/BattleExchanges.h"
#include "core/ViewControl.h"
#include "core/global/Modes.h"
#include "core/rules/Values.h"
#include "core/text/Locales.h"
#include "features/world/WorldBoss.h"
#include "platform/text/TextField.h"
#include "platform/time/Clock.h"
#include "ui/AssistantPopup.h"
#include "ui/PopupQueue.h"
#include "ui/TextTipManager.h"
#include "ui/ToolTips.h"
#include "ui/controls/OnTap.h"
#include "ui/effects/ButtonEffect.h"

using namespace platform;

namespace {

std::string asPercent(int percent) {
    return std::to_string(percent) + "%";
}

void offerNextBuff() {
    // The row of the purchase that would come next. If there is none, the last step has been
    // reached, and a tip says so instead of the offer.
    const BuyBuffRow* next = BuyBuffData::getItemByBuysNum(UIBuff::buffNums() + 1);
    if (!next)
        return TextTipManager::getInstance().addTip(Locales::Get("wBossBuffsMaxTips"));
    // The rows hold totals, not steps: with 10 percent now and 25 in the next row, the offer names
    // a gain of 15.
    const int gain = next->BuyAttackBUFFLiftNum - UIBuff::bonusAfter(UIBuff::buffNums());
    const auto buy = [] {
        CommunicateWatcher::requestBuyBuff(WorldBoss::current().id());
        POPUPS::Next();
    };
    POPUPS::DisplayZerlbot(Locales::Get("wBossBuyBuffTitle"),
                           Locales::Get("wBossBuyBuffContent", positional(next->price, asPercent(gain))),
                           {.button = Locales::Get("btn_ok"), .action = buy});
}

} // namespace

void UIBuff::setBuffNums(int bought) {
    _buffNums = soundCount(bought);
    // Being static, this has no bar to write to, so it only tells of the change.
    ViewControl::tell(ViewControl::STANDINGCHANGE);
}

int UIBuff::bonusAfter(int purchases) {
    // A number without a row counts as no bonus, so the first step is offered at its full figure.
    const BuyBuffRow* row = BuyBuffData::getItemByBuysNum(purchases);
    return row ? row->BuyAttackBUFFLiftNum : 0;
}

UIBuff::UIBuff(Sprite& bar) : _bar(bar) {
    ButtonEffect::registEffect(_bar.get("buffTipsIcon"));
    onTap(_bar.get("buffTipsIcon"), [this] { explain(); });
    onTap(_bar.get("buyBuffBtn"), offerNextBuff);
}

void UIBuff::setVisible(bool visible) {
    // A wish to show it is granted only at a world boss and away from home. The text is brought up
    // to date only if the bar does show.
    _bar.setVisible(visible && GLOBAL::worldBossState() && !isHome());
    if (_bar.visible())
        setTipsTx();
}

void UIBuff::setTipsTx() {
    _bar.get<TextField>("buffTipsTx").setText(asPercent(bonusAfter(_buffNums)));
}

void UIBuff::explain() {
    GLOBAL::ShowToolTips(&_bar.get("buffTipsIcon"),
                         Locales::Get("wBossBuffTipsInfo", positional(asPercent(bonusAfter(_buffNums)))));
    Clock::after(2s, &_bar, [] { GLOBAL::RemoveToolTips(Fade::No); });
}
