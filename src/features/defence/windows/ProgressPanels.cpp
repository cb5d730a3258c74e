/*
 * Fills the three choice panels of the progress window from DefenceData and DefenceClass, and
 * turns clicks into event requests. The starting bonus takes two steps, choosing an icon and then
 * taking it, so that panel remembers the choice in between. A difficulty or a checkpoint offer is
 * sent with a single click. The checkpoint's test for being due and its display use the same
 * helpers for kind and price, so they agree on what can be bought.
 */
#include "features/defence/windows/ProgressPanels.h"

#include "battle/Reports.h"
#include "core/text/Locales.h"
#include "features/defence/DefenceClass.h"
#include "features/defence/windows/EventParts.h"
#include "platform/layout/Controls.h"
#include "ui/TextTipManager.h"
#include "ui/WindowManager.h"

using namespace platform;
using defence::BonusKind;

namespace {

void SelectAttackMode(int difficulty) {
    // A limit of 0 or less means no limit. With a limit of 40, wave 39 still goes on, while at
    // wave 40 the player gets a tip and the window stays open.
    if (DefenceClass::maxdefence > 0 && DefenceData::nowWave >= DefenceClass::maxdefence)
        return TextTipManager::getInstance().addTip(Locales::Get("defence_err_code15"));
    WindowManager::getInstance().closeWindow(WindowManager::DefenceProgressWindow);
    DefenceClass::requestDefenceActive(DefenceProtocol::DEFENCE_SELECT_MODE, {.value = difficulty});
    GLOBAL::forcePeopleCheck();
}

/// Nothing for an offer that the server has left out, or that is of no known kind.
std::optional<BonusKind> kindOfOffer(std::size_t slot) {
    const std::vector<BonusKind>& kinds = DefenceClass::_selectBuffArr;
    // The size is tested before the index: with two kinds from the server, slot 2 gives nothing
    // instead of reading past the end.
    return slot < kinds.size() && defence::isBonusKind(static_cast<int>(kinds[slot])) ? std::optional(kinds[slot])
                                                                                      : std::nullopt;
}

bool starsCover(int amount) {
    // An exact match is enough: 10 stars cover a price of 10.
    return DefenceData::nowCostStar >= defence::starsFor(amount);
}

} // namespace

// ---- Yesterday's bonus ----

void StartingBonusPanel::setShow() {
    field("t1").setHtmlText(Locales::Get("defence_yesterday_record", positional(DefenceData::lastStar)));
    // Half a percent for each star, rounded up: 7 stars give 4%, and so do 8. take() sends the
    // value of defence::startingBonusOf instead, so a change to one formula concerns the other.
    field("t2").setText(std::to_string((DefenceData::lastStar + 1) / 2) + "%");
    // The button looks closed until an icon is chosen, yet its click is connected from the start;
    // take() answers an early click with a tip.
    showAsOpen(part<PaintedButton>("bTake"), false);
    onClick("bTake", [this] { take(); });

    int number = 0;
    for (const BonusKind kind : DefenceClass::startingOffers()) {
        // Counting goes up before use, so the first offer lands in mcIcon1. The layout needs an
        // icon for each offer.
        MovieClip& icon = part<MovieClip>("mcIcon" + std::to_string(++number));
        showBonusKind(icon, kind);
        addTargetEvent(icon, MouseEvent::click, [this, &icon, kind] { choose(icon, kind); });
    }
}

void StartingBonusPanel::choose(DisplayObject& icon, BonusKind kind) {
    // The old glow goes before the new one comes. In the other order, a second click on the same
    // icon would wipe its own glow.
    if (_chosenIcon)
        _chosenIcon->setFilters({});
    icon.setFilters({GlowFilter{.color = 0x00ff00, .blurX = 6, .blurY = 6, .strength = 2.5}});
    _chosenIcon = &icon;
    _sBuff = kind;
    showAsOpen(part<PaintedButton>("bTake"), true);
}

void StartingBonusPanel::take() const {
    if (!_sBuff)
        return TextTipManager::getInstance().addTip(Locales::Get("defence_select_buff_tips"));
    DefenceClass::requestDefenceActive(
        DefenceProtocol::DEFENCE_NOT_RANK,
        {.value = static_cast<int>(*_sBuff), .value2 = defence::startingBonusOf(DefenceData::lastStar)});
}

// ---- The difficulty ----

void DifficultyPanel::setShow() {
    for (int difficulty = 1; difficulty <= defence::difficulties; ++difficulty) {
        const std::string number = std::to_string(difficulty);
        field("t" + number).setHtmlText(Locales::Get("defence_can_get", positional(difficulty)));
        // The number is captured by value, since the loop variable changes and then ends before a
        // click.
        onClick("bAttack" + number, [difficulty] { SelectAttackMode(difficulty); });
    }
}

// ---- A checkpoint ----

bool CheckpointPanel::isDue() {
    // Outside a checkpoint wave, or with everyBFlag set, the offers are not looked at.
    if (!defence::isCheckpoint(DefenceData::nowWave) || DefenceData::everyBFlag)
        return false;
    // One known and affordable offer is enough. A slot joins the server's kind with the amount at
    // the same position in bonusAmounts.
    for (std::size_t slot = 0; slot < defence::bonusAmounts.size(); ++slot) {
        if (kindOfOffer(slot) && starsCover(defence::bonusAmounts[slot]))
            return true;
    }
    return false;
}

void CheckpointPanel::setShow() {
    field("tReached").setHtmlText(Locales::Get("defence_suc_add_buff", positional(DefenceData::nowWave)));
    UpdateItem3Buff();
    for (std::size_t slot = 0; slot < defence::bonusAmounts.size(); ++slot) {
        // Slots count from 0, the layout's offers from 1.
        Sprite& offer = part<Sprite>("offer" + std::to_string(slot + 1));
        const std::optional<BonusKind> kind = kindOfOffer(slot);
        offer.setVisible(kind.has_value());
        if (kind)
            showOffer(offer, *kind, defence::bonusAmounts[slot]);
    }
}

void CheckpointPanel::UpdateItem3Buff() {
    showBonusTotals(material());
}

void CheckpointPanel::showOffer(Sprite& offer, BonusKind kind, int amount) {
    showBonusKind(offer.get<MovieClip>("icon"), kind);
    offer.get<TextField>("amount").setText(bonusAmountText(kind, amount));
    offer.get<TextField>("cost").setText(Locales::Get("defence_consum", positional(defence::starsFor(amount))));
    // Another offer may be affordable when this one is not, so each button is judged by its own
    // price.
    offer.get<Button>("bBuy").setEnabled(starsCover(amount));
    addTargetEvent(offer.get("bBuy"), MouseEvent::click, [kind, amount] {
        DefenceClass::requestDefenceActive(DefenceProtocol::DEFENCE_SELECT_BUFF,
                                           {.value = static_cast<int>(kind), .value2 = amount});
    });
}
