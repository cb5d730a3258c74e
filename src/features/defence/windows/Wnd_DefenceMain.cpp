/*
 * Greets the player with yesterday's result and the state of today's event, and leads on to the
 * run, the ranking and the missed rewards. The result is read once on opening, while
 * StartCountDown can be called again to refresh the clock and the fight button together. The
 * missed rewards live in a pop-up of their own, which needs no open main window.
 */
#include "features/defence/windows/Wnd_DefenceMain.h"

#include "core/global/Formats.h"
#include "core/text/Locales.h"
#include "features/defence/DefenceClass.h"
#include "features/defence/windows/EventParts.h"
#include "platform/foundation/Numbers.h"
#include "platform/layout/Controls.h"
#include "ui/PopupQueue.h"
#include "ui/TextTipManager.h"
#include "ui/WindowManager.h"
#include "ui/controls/TipAt.h"

using namespace platform;

namespace {

std::string yesterdaysResult() {
    using Data = DefenceData;
    // The order matters: without a wave there was no run, and only then does the rank decide. Wave
    // 12 with 20 stars and rank 0 gets the text for an unranked run, which leaves the rank out.
    if (Data::lastWave <= 0)
        return Locales::Get("defence_nozuotian");
    if (Data::lastRank > 0)
        return Locales::Get("defence_challenge_result", positional(Data::lastWave, Data::lastStar, Data::lastRank));
    return Locales::Get("defence_not_rank", positional(Data::lastWave, Data::lastStar));
}

bool canEnterRun() {
    return DefenceClass::isStart && !DefenceData::CurGiftFlag;
}

void enterRun() {
    // The button can be clicked even when it looks closed. Before the start it answers with a tip;
    // after the start, with CurGiftFlag set, the click does nothing.
    if (!DefenceClass::isStart)
        TextTipManager::getInstance().addTip(Locales::Get("defence_activity_not_start"));
    else if (canEnterRun())
        DefenceClass::requestDefenceActive(DefenceProtocol::DEFENCE_START_ACTIVITY);
}

// ---- The rewards of a missed day ----

void buyDefenceGift(const DefenceFindGiftData& gift) {
    // Too few credits end the attempt here, and the pop-up stays up for another choice. The three
    // outcomes below all take it down, the two refusals included.
    if (!creditsCover(gift.cost))
        return;
    if (DefenceData::lastWave > 0)
        TextTipManager::getInstance().addTip(Locales::Get("defence_join_last"));
    else if (DefenceData::lastGiftFlag)
        TextTipManager::getInstance().addTip(Locales::Get("defence_getlast_gift"));
    else
        DefenceClass::requestDefenceActive(DefenceProtocol::DEFENCE_BUY_LAST_GIFT, {.value = gift.id});
    POPUPS::Next();
}

void showFindGift(Sprite& offer, const DefenceFindGiftData& gift) {
    offer.get<TextField>("tGift").setText(Locales::Get("defence_findgift_wave", positional(gift.wave)));
    offer.get<TextField>("tPay").setText(Locales::Get("defence_findgift_cost", positional(gift.cost)));
    // The gift is captured as a copy, so the click does not depend on DefenceData still holding
    // the entry.
    offer.get("bPay").addEventListener(MouseEvent::click, &offer, [gift] { buyDefenceGift(gift); });

    MovieClip& icon = offer.get<MovieClip>("mcIcon");
    // The gift's id doubles as the frame of its icon, so a new id needs a frame in the layout.
    icon.gotoAndStop(gift.id);
    icon.addEventListener(MouseEvent::click, &offer, [&icon, gift] {
        showTipAt(icon, Locales::Get("defence_findgift_get_tips", positional(gift.wave, gift.prestige, gift.military)));
    });
}

} // namespace

Wnd_DefenceMain::Wnd_DefenceMain() : Wnd_Base({.windowClassName = "DEFENCE_MAIN"}) {}

Wnd_DefenceMain* Wnd_DefenceMain::opened() {
    return WindowManager::getInstance().getCurrentWindowOpened<Wnd_DefenceMain>(WindowManager::DefenceMainWindow);
}

void Wnd_DefenceMain::excuteBeforeOpen() {
    field("tResult").setHtmlText(yesterdaysResult());
    StartCountDown();
    onClick("bFight", [] { enterRun(); });
    onClick("bLast", [] { showFindGiftWindow(); });
    onClick("bRank", [] { DefenceClass::requestDefenceActive(DefenceProtocol::DEFENCE_YES_RANK); });
}

void Wnd_DefenceMain::StartCountDown() {
    showAsOpen(part<PaintedButton>("bFight"), canEnterRun());
    // Being over is tested before having started, so an ended event never reads as running, even
    // if isStart is still set. The countdown is left for an event that is neither.
    if (DefenceData::isOver())
        field("tTime").setText(Locales::Get("pveEndAlready"));
    else if (DefenceClass::isStart)
        field("tTime").setText(Locales::Get("defence_activity_star"));
    else
        field("tTime").setText(GLOBAL::ToTime(wholePart(DefenceData::startTime())));
}

void Wnd_DefenceMain::showFindGiftWindow() {
    constexpr int offers = 3;
    const auto panel = Layouts::make("DEFENCE_FINDGIFT");
    for (int number = 1; number <= offers; ++number) {
        Sprite& offer = panel->get<Sprite>("item" + std::to_string(number));
        // Gifts are looked up by the numbers 1 to 3. A number without a gift gives null, and its
        // offer is hidden.
        const DefenceFindGiftData* gift = DefenceData::findGift(number);
        offer.setVisible(gift);
        if (gift)
            showFindGift(offer, *gift);
    }
    panel->get("exit_bt").addEventListener(MouseEvent::click, POPUPS::Next);
    // Pushed last, when its offers are filled and its exit works.
    POPUPS::Push(panel);
}
