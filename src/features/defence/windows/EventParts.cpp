/*
 * Holds the pieces that the windows of the event share: a check of credits, bonus texts and icons,
 * the icon of an item, and the ranking list. The number behind a bonus kind ties its parts
 * together, as it picks the frame of the icon, the key of the tip and the name of the total. The
 * ranking builds its rows through a callback that fills one row at a time from its entry.
 */
#include "features/defence/windows/EventParts.h"

#include "core/global/Wealth.h"
#include "core/text/Locales.h"
#include "features/social/Velmar.h"
#include "features/store/ItemNames.h"
#include "platform/display/InputEvents.h"
#include "platform/layout/Controls.h"
#include "ui/TextTipManager.h"
#include "ui/controls/ItemIcon.h"
#include "ui/controls/Medal.h"
#include "ui/controls/ScrollSet.h"
#include "ui/controls/TipAt.h"

using namespace platform;

namespace {

void fillDefenceRankRow(MovieClip& row, const wire::DefenseActiveRank& entry) {
    // Medal and gift are optional: they are looked up with find and skipped if the row's symbol
    // lacks them. The other fields are fetched with get and used unchecked, so a symbol for rows
    // needs them.
    if (auto* medal = row.find<MovieClip>("medal"))
        showMedal(*medal, entry.rank());
    row.get<TextField>("t1").setText(std::to_string(entry.rank()));
    row.get<TextField>("t2").setText(entry.name());
    row.get<TextField>("t3").setText(Locales::Get("defence_performance_des", positional(entry.star(), entry.wave())));
    Velmar::getInstance().setVelmarIcon(row.get<MovieClip>("velmarIcon"), entry.drelksglv());

    auto* giftField = row.find<TextField>("t4");
    // A rank without a gift leaves the field with the text it already had.
    if (const DefenceRankGiftData* gift = DefenceData::rankGift(entry.rank()); gift && giftField)
        giftField->setHtmlText(Locales::Get("defence_gift_des2", positional(gift->prestige, gift->military)));
}

} // namespace

bool creditsCover(int price) {
    // This compares and takes nothing off. Credits equal to the price are enough: 10 cover a price
    // of 10.
    if (BASE::_credits < price)
        TextTipManager::getInstance().addTip(Locales::Get("qv_txt_cash_not_enough"));
    return BASE::_credits >= price;
}

std::string bonusAmountText(defence::BonusKind kind, int amount) {
    return Locales::Get(defence::isPercentage(kind) ? "defence_add_percent" : "defence_add_point", positional(amount));
}

void showBonusKind(MovieClip& icon, defence::BonusKind kind) {
    // Kind 2 shows frame 2 and explains itself with "defence_buff_tips2", so renumbering the kinds
    // would mix up pictures and texts.
    const int number = static_cast<int>(kind);
    icon.gotoAndStop(number);
    // Each call adds a listener, which is why an icon should be filled just once.
    icon.addEventListener(MouseEvent::click, &icon, [&icon, number] {
        showTipAt(icon, Locales::Get("defence_buff_tips" + std::to_string(number)));
    });
}

void showBonusTotals(Sprite& layout) {
    for (const defence::BonusKind kind : defence::bonusKinds) {
        Sprite& total = layout.get<Sprite>("total" + std::to_string(static_cast<int>(kind)));
        showBonusKind(total.get<MovieClip>("icon"), kind);
        // The totals are read at this moment; a bonus gained later does not change the text by
        // itself.
        total.get<TextField>("amount").setText(bonusAmountText(kind, DefenceData::addBuffObj[kind]));
    }
}

void showAsOpen(PaintedButton& button, bool isOpen) {
    button.setTone(isOpen ? "green" : "dark");
}

void showGotItem(Sprite& icon, const GotItem& item) {
    ItemIcon{.picture = GlobalFunction::getCardPathByID(item.itemId), .count = item.itemCount}.showIn(icon);
}

void showRanking(ScrollSet& list, const std::string& rowSymbol, const DefenceData::Ranking& ranking) {
    // The callback keeps its own copy of the ranking, so rows can still be filled after this
    // function has returned and the caller's ranking is gone.
    list.setCards({.symbol = rowSymbol,
                   .count = int(ranking.size()),
                   .gap = {0, 4},
                   .fill = [ranking](MovieClip& row, int index) {
                       // The index steps through the ranking in its own order, starting at 0,
                       // while the place shown is the rank stored in the entry.
                       fillDefenceRankRow(row, std::next(ranking.begin(), index)->second);
                   }});
}
