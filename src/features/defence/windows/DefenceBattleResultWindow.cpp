/*
 * Builds the pop-up that closes a wave, out of the outcome and the current state in DefenceData.
 * The outcome picks the frame of the body, decides whether rewards are filled in, and sets the
 * stars and the label of the button. Both buttons end in the same clean-up of the battle; the
 * larger one first asks the server to start the next activity.
 */
#include "features/defence/windows/DefenceBattleResultWindow.h"

#include "battle/effects/FX.h"
#include "core/global/Formats.h"
#include "core/text/Locales.h"
#include "display/GMainDisplay.h"
#include "features/defence/DefenceClass.h"
#include "features/defence/windows/EventParts.h"
#include "features/store/ItemNames.h"
#include "platform/display/InputEvents.h"
#include "platform/layout/Controls.h"
#include "platform/layout/Layouts.h"
#include "platform/scene/SceneNode.h"
#include "ui/PopupQueue.h"
#include "ui/controls/TipAt.h"

using namespace platform;

namespace {

void showWaveRewards(Sprite& rewards) {
    constexpr int MaxCardNum = 2;
    // nowWave counts from 0, while the gifts and the texts count from 1: a stored 4 is wave 5.
    const int wave = DefenceData::nowWave + 1;
    const DefencePassGiftData gift = passGiftOf(DefenceData::tables().giftPassList, wave);
    rewards.get<TextField>("tNextCustom")
        .setHtmlText(Locales::Get("defence_result_get_next", positional(defence::getNextPassNum(wave))));
    rewards.get<TextField>("tR1").setText(GLOBAL::FormatNumber(gift.prestige));
    rewards.get<TextField>("tR2").setText(GLOBAL::FormatNumber(gift.military));
    rewards.get<TextField>("tR3").setText(GLOBAL::FormatNumber(gift.credit));

    const std::vector<GotItem>& items = DefenceRewardInfo::getRewardItemArray();
    // There are two places for cards, so of three items the third is not shown. The size is cast
    // because std::min needs both arguments of one type.
    for (int index = 0; index < std::min(MaxCardNum, int(items.size())); ++index) {
        const GotItem item = items[index];
        Sprite& card = rewards.get<Sprite>("cardItem_" + std::to_string(index + 1));
        card.setVisible(true);
        showGotItem(card, item);
        // The name is copied into the listener, since the tap comes long after this loop has
        // ended. An item without a name gets no tip.
        if (const std::string name = GlobalFunction::getCardNameByID(item.itemId); !name.empty())
            card.addEventListener(MouseEvent::click, &card, [&card, name] { showTipAt(card, name); });
    }
}

void showWaveStars(Sprite& popup, int earned) {
    popup.get<Stars>("stars").setValue(earned);
    popup.get<TextField>("tNum1").setHtmlText(Locales::Get("defence_cumu_num1", positional(earned)));
    // The new stars are added here, so nowAllStar must not yet contain them: 12 before and 3
    // earned show as 15.
    popup.get<TextField>("tNum2").setHtmlText(
        Locales::Get("defence_cumu_num2", positional(DefenceData::nowAllStar + earned)));
}

void closeDefenceStatusWindow() {
    DefenceClass::closeResult();
    POPUPS::Next();
    FX::Clear();
    // Walks a copy of the list, because taking a node off the layer changes the layer's own
    // children and would upset a loop over them.
    for (const NodePtr& remains : std::vector(GMainDisplay::DEADBODYLAYER_->children()))
        remains->removeFromParent();
}

} // namespace

void DefenceBattleResultWindow::showDefenceStatusWindow(WaveOutcome outcome) {
    const bool isLost = outcome == WaveOutcome::Lost;
    const auto popup = Layouts::make("defenceWindow");
    MovieClip& body = popup->get<MovieClip>("mc");
    body.gotoAndStop(isLost ? "failed" : "passed");
    // Both parts are looked up after the jump to "passed", and not at all for a lost wave, whose
    // frame need not have them.
    if (!isLost) {
        body.get("rewards").setVisible(outcome == WaveOutcome::Won);
        body.get("tooLate").setVisible(outcome == WaveOutcome::WonTooLate);
    }
    if (outcome == WaveOutcome::Won)
        showWaveRewards(body.get<Sprite>("rewards"));
    // The chosen difficulty is the number of stars: a win at 3 earns 3, while a lost or late wave
    // shows 0.
    showWaveStars(*popup, outcome == WaveOutcome::Won ? DefenceData::selectDif : 0);
    popup->get<TextField>("tCustoms")
        .setHtmlText(Locales::Get("defence_result_pass", positional(DefenceData::nowWave + 1)));
    popup->get<TextField>("btn.btnTf")
        .setText(Locales::Get(outcome == WaveOutcome::Won ? "defence_get_next_pass" : "defence_get_coutinue_pass"));

    popup->get("close_btn").addEventListener(MouseEvent::click, closeDefenceStatusWindow);
    popup->get("btn").addEventListener(MouseEvent::click, [] {
        DefenceClass::requestDefenceActive(DefenceProtocol::DEFENCE_START_ACTIVITY);
        closeDefenceStatusWindow();
    });
    POPUPS::Push(popup);
}
