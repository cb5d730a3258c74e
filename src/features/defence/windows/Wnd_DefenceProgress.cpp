/*
 * Shows today's run between waves: its progress and stars, the boxes or the ranking on the left,
 * and one panel with the next choice. On opening, the window derives the due panel from
 * DefenceData; SwitchPanel can replace it later, and the window owns just the current one. Clicks
 * on boxes and on the discount become event requests. The public update methods each redraw one
 * region from DefenceData, so the data must be current before they are called.
 */
#include "features/defence/windows/Wnd_DefenceProgress.h"

#include "core/functions/Enabling.h"
#include "core/global/Formats.h"
#include "core/text/Locales.h"
#include "features/defence/DefenceClass.h"
#include "features/defence/windows/EventParts.h"
#include "features/defence/windows/ProgressPanels.h"
#include "launcher/GlobalConfig.h"
#include "platform/foundation/Numbers.h"
#include "platform/foundation/Strings.h"
#include "platform/layout/Controls.h"
#include "ui/WindowManager.h"
#include "ui/controls/RemotePicture.h"
#include "ui/controls/TipAt.h"

using namespace platform;

namespace {

Wnd_DefenceProgress::Panel panelThatIsDue() {
    using enum Wnd_DefenceProgress::Panel;
    // A checkpoint comes before the other choices. If none of its offers can be bought it is not
    // due, and the choice falls through to the panels below.
    if (CheckpointPanel::isDue())
        return Checkpoint;
    const bool hasBonusDue =
        defence::earnsStartingBonus(DefenceData::lastStar, DefenceData::lastRank, DefenceData::nowWave);
    // A bonus that is earned shows only while buffFlag is unset; after that the player goes
    // straight to the difficulty.
    return hasBonusDue && !DefenceData::buffFlag ? StartingBonus : Difficulty;
}

std::unique_ptr<BasePanel> makeModePanel(Wnd_DefenceProgress::Panel panel) {
    using enum Wnd_DefenceProgress::Panel;
    if (panel == StartingBonus)
        return BasePanel::make<StartingBonusPanel>();
    if (panel == Checkpoint)
        return BasePanel::make<CheckpointPanel>();
    // Difficulty is the fallback, so a new Panel value would end up here unless it gets its own
    // branch.
    return BasePanel::make<DifficultyPanel>();
}

void setBoxShow(MovieClip& row, const wire::DefenseActiveBoxInfo& box) {
    // A box has three states. With gate 10, wave 8 shows the lock and a disabled button; wave 10
    // removes the lock and enables the button; once taken, the box has neither lock nor working
    // button, and its whole row is disabled.
    const bool isReached = DefenceData::nowWave >= box.gate();
    row.get("lock").setVisible(!box.gotbox() && !isReached);
    row.get<Button>("bGetGift").setEnabled(!box.gotbox() && isReached);
    row.get<TextField>("bGetGift.tf").setText(Locales::Get(box.gotbox() ? "btn_getres_2" : "defence_open_box"));
    row.get<TextField>("tGetGift").setText(Locales::Get("completedDefenceReward", positional(box.gate())));
    RemotePicture::show(row.get<Holder>("imgContainer"),
                        "defenceBoxIcons/boxImg_" + std::to_string(box.boxid()) + ".png");
    if (box.gotbox())
        GlobalFunction::disableClip(&row);
}

std::string contentsOfBox(const wire::DefenseActiveBoxInfo& box) {
    std::string text = Locales::Get("box_couldAchieveCard", positional(itemLinesOf(box.iteminfo())));
    // The extra line is added only if there are extra items, so its heading never stands alone.
    if (box.extraiteminfo().itemid_size() > 0)
        text += Locales::Get("box_couldAchieveCardExtra", positional(itemLinesOf(box.extraiteminfo())));
    return trim(text);
}

} // namespace

Wnd_DefenceProgress::Wnd_DefenceProgress() : Wnd_Base({.windowClassName = "DEFENCE_PROGRESS"}) {}

Wnd_DefenceProgress* Wnd_DefenceProgress::opened() {
    return WindowManager::getInstance().getCurrentWindowOpened<Wnd_DefenceProgress>(
        WindowManager::DefenceProgressWindow);
}

void Wnd_DefenceProgress::excuteBeforeOpen() {
    const int wave = DefenceData::nowWave;
    UpdateProgresDes(DefenceData::nowCostStar);
    // The bar covers the stretch since the last checkpoint. If PASSNUM is 5, wave 13 gives 3 / 5 =
    // 0.6 and wave 10 starts again at 0. Without the cast, whole-number division would give 0 for
    // every wave.
    part<Bar>("mcProgress").setValue(double(wave % defence::PASSNUM) / defence::PASSNUM);
    field("tCur").setText(std::to_string(wave));
    field("tNext").setText(std::to_string(defence::getNextPassNum(wave)));
    onClick("baoxiangMc.discount.bFight",
            [] { DefenceClass::requestDefenceActive(DefenceProtocol::DEFENCE_ENTER_DISCOUNT); });

    showLeftMc();
    SwitchPanel(panelThatIsDue());
    EndCountDown();
}

void Wnd_DefenceProgress::SwitchPanel(Panel panel) {
    // The old panel leaves the display before the assignment below destroys it; otherwise its
    // container could stay on screen under the new one.
    if (_panel)
        _panel->panelContainer()->removeFromParent();
    _panel = makeModePanel(panel);
    part<Sprite>("mcModeContainer").addChild(_panel->panelContainer());
    // The clock is hidden at a checkpoint and comes back with either of the other panels.
    part("mcTime").setVisible(panel != Panel::Checkpoint);
}

// The stars to spend come from the caller, while the wave and the total are read from DefenceData.
void Wnd_DefenceProgress::UpdateProgresDes(int starsToSpend) {
    field("tResult").setHtmlText(Locales::Get("defence_challenge_resule2",
                                              positional(DefenceData::nowWave, DefenceData::nowAllStar, starsToSpend)));
}

void Wnd_DefenceProgress::EndCountDown() {
    field("mcTime.tTime")
        .setHtmlText(Locales::Get("defence_end_time_des", positional(GLOBAL::ToTime(DefenceData::endTime()))));
    // The discount's clock is refreshed along with the run's, so one call keeps both in step.
    updateDiscountShow();
}

// ---- The left side ----

void Wnd_DefenceProgress::showLeftMc() {
    part("baoxiangMc").setVisible(GlobalConfig::DefenceChangeOn);
    part("rankMc").setVisible(!GlobalConfig::DefenceChangeOn);
    // Without the boxes, the ranking takes the left side and no box rows are built.
    if (!GlobalConfig::DefenceChangeOn)
        return showRanking(_ranking, "DEFENCE_INFO2", DefenceData::rankList);

    // Rows are filled and connected from this shared copy, so a list replaced in DefenceData
    // cannot pull the boxes from under them.
    const auto boxes = std::make_shared<std::vector<wire::DefenseActiveBoxInfo>>(DefenceData::boxInfoList);
    // Both lists get the same rows although one of them is hidden. When the discount opens or
    // closes, updateDiscountShow only has to swap their visibility.
    for (ScrollSet* list : {&_boxesBelowDiscount, &_boxesAlone})
        list->setCards({.symbol = "BAOXIANGITEM",
                        .count = int(boxes->size()),
                        .gap = {0, 6},
                        .fill = [boxes](MovieClip& row, int index) { setBoxShow(row, boxes->at(index)); },
                        .connect = [this, boxes](MovieClip& row, int index) { connectBox(row, boxes->at(index)); }});
    updateDiscountShow();
}

void Wnd_DefenceProgress::connectBox(MovieClip& row, const wire::DefenseActiveBoxInfo& box) {
    DisplayObject& picture = row.get("imgContainer");
    // The tip's text is put together at the click, from a copy of the box.
    addTargetEvent(picture, MouseEvent::click, [&picture, box] { showTipAt(picture, contentsOfBox(box)); });
    // A box is claimed by its gate, not by its boxid, which here only picks the picture.
    addTargetEvent(row.get("bGetGift"), MouseEvent::click, [gate = box.gate()] {
        DefenceClass::requestDefenceActive(DefenceProtocol::DEFENCE_GET_BOX, {.gate = gate});
    });
}

void Wnd_DefenceProgress::updateDiscountShow() {
    part("baoxiangMc.discount").setVisible(DefenceData::isDiscountOpen);
    part("baoxiangMc.alone").setVisible(!DefenceData::isDiscountOpen);
    field("baoxiangMc.discount.tLeft")
        .setText(Locales::Get("defenceDiscountTimeLeft",
                              positional(GLOBAL::ToTime(wholePart(DefenceData::discountEndTime())))));
}
