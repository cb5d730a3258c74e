/*
 * Shows a tower's present remake level beside the next one and passes attempts at it, paid with
 * exploit or credits, to AigoChangeManager. Opening binds the buttons and fills the window through
 * updateInfo, which reads everything anew from the building and the manager's level table. An
 * outcome comes back through showSuccess or showFail; both redraw, show a tip and start a timer
 * that asks the manager for the next automatic step. The building is held weakly, so updateInfo
 * and attempt test it before use.
 */
#include "base/defences/windows/Wnd_AigoChange.h"

#include "base/defences/AigoChangeManager.h"
#include "base/defences/windows/DefenceParts.h"
#include "buildings/kinds/Mortar.h"
#include "core/global/Formats.h"
#include "core/global/Switches.h"
#include "core/text/Locales.h"
#include "platform/layout/Controls.h"
#include "ui/TextTipManager.h"
#include "ui/WindowManager.h"
#include "ui/controls/RemotePicture.h"

#include <utility>

using namespace platform;

void Wnd_AigoChange::excuteBeforeOpen() {
    _building = arguments<Weak<Building20>>();
    if (!_building)
        return closeWindow();

    // Only positions and two texts change, so the paths bound below are the same in either layout.
    if (GLOBAL::_drelkWenhuashu)
        putExploitFirst();
    onClick("exploit.button", [this] { attempt(remake::Currency::Exploit); });
    onClick("credit.button", [this] { attempt(remake::Currency::Credits); });
    onClick("repeat.button", &Wnd_AigoChange::toggleRepeat);
    updateInfo();
}

void Wnd_AigoChange::excuteBeforeClose() {
    // Cuts off the waiting step and clears the repeat, so that an automatic run does not outlast
    // the window that shows its results.
    _nextStep.stop();
    AigoChangeManager::getInstance().clearAutoChange();
}

/// Where credits may not be spent automatically, the two ways to pay with exploit stand together.
void Wnd_AigoChange::putExploitFirst() {
    // Kept aside because the next line overwrites it, and the swap still needs it.
    const Point placeOfCredits = part("credit").position();
    part("credit").setPosition(part("repeat").position());
    part("repeat").setPosition(placeOfCredits);
    field("intro_tf").setText(Locales::Get("changeNew_txt_1"));
    field("note_tf").setText(Locales::Get("xunzhanggaizhaoDes"));
}

// ---- What it shows ----

void Wnd_AigoChange::updateInfo() {
    if (!_building)
        return;
    const std::string picture = buildingPicture(numberOf(BuildingType::Mortar), 1, _building->getPrefixAssetsName());
    // The new address is stored and the old one compared in a single step. updateInfo runs after
    // every attempt, and the picture is requested again only when its address differs.
    if (std::exchange(_imageURL, picture) != picture)
        RemotePicture::show(part<Holder>("picture"), picture);
    part<Stars>("marks").setValue(_building->changeLevel());
    showEffect("now", _building->changeLevel());

    const AigoChangeData* next = AigoChangeManager::nextDataOf(*_building);
    part("next").setVisible(next != nullptr);
    if (next) {
        showEffect("next", next->level);
        field("next.chance_tf").setText(Locales::Get("change_succ_desc_" + std::to_string(next->succId)));
    }
    const std::string reason = reasonAgainst();
    field("reason_tf").setText(reason);
    // Any reason passes null and so disables all three offers, even when a next level exists and
    // its figures are still shown.
    showOffers(reason.empty() ? next : nullptr);
    updateAutoChangeState();
}

void Wnd_AigoChange::showEffect(const std::string& row, int remakeLevel) {
    const int figure = airFigureAt(remakeLevel);
    // Both rows are measured against the figure of the top level, so the bars for "now" and "next"
    // can be compared by length.
    const AigoChangeData* top = remake::getMaxLevelChangeData(AigoChangeManager::levels());
    field(row + ".figure_tf").setText(GLOBAL::FormatNumber(figure));
    showShare(part<Bar>(row + ".bar"), figure, top ? airFigureAt(top->level) : 0);
}

/// Without a row to try for, all three are refused.
void Wnd_AigoChange::showOffers(const AigoChangeData* next) {
    for (const std::string offer : {"exploit", "credit", "repeat"}) {
        part<Button>(offer + ".button").setEnabled(next != nullptr);
        field(offer + ".price_tf").setText("");
    }
    if (!next)
        return;
    // Under the switch the price is the row's own rebuildCost text, not the formatted costCredit.
    const std::string credits = GLOBAL::_drelkWenhuashu ? next->rebuildCost : GLOBAL::FormatNumber(next->costCredit);
    field("exploit.price_tf").setText(Locales::Get("change_desc_exploit", positional(next->costJunGong)));
    field("credit.price_tf").setText(Locales::Get("change_desc_credit", positional(credits)));
    field("repeat.price_tf").setText(Locales::Get("change_desc_auto"));
}

void Wnd_AigoChange::updateAutoChangeState() {
    const char* start = GLOBAL::_drelkWenhuashu ? "change_txt_auto_jungong" : "change_txt_auto";
    field("repeat.caption_tf")
        .setText(Locales::Get(AigoChangeManager::getInstance().isRepeating() ? "change_txt_auto_cancel" : start));
}

int Wnd_AigoChange::airFigureAt(int remakeLevel) const {
    const int damage = remake::getAirDamageByLevel(AigoChangeManager::levels(), remakeLevel);
    // The figure falls as _rate grows: twice the rate gives half the figure. A rate of zero or
    // less gives 0 and never reaches the division.
    return _building->_rate > 0 ? damage * BuildingTower::comparedSteps / _building->_rate : 0;
}

std::string Wnd_AigoChange::reasonAgainst() const {
    // A refusal without a case here gives an empty text, which updateInfo takes as leave to offer
    // the attempt.
    switch (AigoChangeManager::whyNotChange(*_building)) {
    case remake::Refusal::AtTopLevel:
        return Locales::Get("change_txt_7");
    case remake::Refusal::TowerTooLow:
        return Locales::Get("aigo_change_err_8");
    case remake::Refusal::RankTooLow:
        // The row is dereferenced untested, so RankTooLow may be reported only while a next level
        // exists.
        return AigoChangeManager::rankTooLowText(*AigoChangeManager::nextDataOf(*_building));
    default:
        return {};
    }
}

// ---- Attempts ----

void Wnd_AigoChange::attempt(remake::Currency currency) {
    if (_building)
        AigoChangeManager::getInstance().change(*_building, currency);
}

void Wnd_AigoChange::toggleRepeat() {
    // One button both starts and stops: during a run it only clears it, otherwise it opens the
    // window where target and currency are chosen.
    if (AigoChangeManager& manager = AigoChangeManager::getInstance(); manager.isRepeating())
        return manager.clearAutoChange();
    WindowManager::getInstance().openWindow(WindowManager::AigoChangeAutoUpgradeWindow, _building);
}

void Wnd_AigoChange::showSuccess() {
    showResult(Locales::Get("change_success"));
}

void Wnd_AigoChange::showFail() {
    showResult(Locales::Get("change_faile"));
}

void Wnd_AigoChange::showResult(const std::string& tip) {
    updateInfo();
    TextTipManager::getInstance().addTip(tip);
    // Set after manual attempts too, since nothing here tells them from automatic ones.
    _nextStep.once(1s, [] { AigoChangeManager::getInstance().autoChange(); });
}
