/*
 * Offers the feasts as cards and sends a request for the one the player joins. Opening fills a
 * card for each feast that has a data row; holdFeast then checks the feasts left and the stock
 * before it sends anything. The lines for the count and the waiting time are worked out from the
 * player's record at each call, so they have to be updated again after a feast.
 */
#include "features/ranks/windows/Wnd_MilitaryFeast.h"

#include "core/global/Formats.h"
#include "core/global/GameClock.h"
#include "core/rules/Values.h"
#include "core/text/Locales.h"
#include "features/ranks/MilitaryRankData.h"
#include "features/ranks/RankExchanges.h"
#include "features/ranks/RankRecords.h"
#include "features/ranks/RankReplies.h"
#include "features/ranks/windows/RankParts.h"
#include "features/store/VIPManager.h"
#include "features/store/VipFunctions.h"
#include "ranks.pb.h"
#include "ui/controls/Price.h"

using namespace platform;

namespace {

// The number serves both as the feast's id and in the card's name: id 1 goes to feast1. A new
// feast needs a card in the layout as well as a data row.
constexpr int feastsOnShow = 3;

constexpr struct FeastCurrency {
    FeastRow::Cost cost;
    const char* labelKey;
    const char* lackKey;
    // A function rather than an amount, so that the stock is read when the player tries to join.
    std::int64_t (*stock)();
} feastCurrencies[] = {
    {FeastRow::Cost::Metal, "metal_label", "metal_not_enough", Price::metal},
    {FeastRow::Cost::Oil, "oil_label", "oil_not_enough", Price::oil},
    {FeastRow::Cost::Credits, "credits_label", "credits_not_enough", Price::credits},
};

/// Null for a kind of price that only the server knows.
const FeastCurrency* currencyOf(const FeastRow& feast) {
    // Searching an array gives a pointer, which is the array's end if nothing matches. That end
    // must not be read, so it becomes null here.
    const FeastCurrency* currency = std::ranges::find(feastCurrencies, feast.costType, &FeastCurrency::cost);
    return currency == std::end(feastCurrencies) ? nullptr : currency;
}

int feastsAllowed() {
    return feastsPerPeriod(VIPManager::getInstance().privileges());
}

// Falls below zero if more feasts are counted than the privileges allow: 2 allowed and 3 held give
// -1. Callers therefore test for zero or less.
int feastsLeft() {
    return feastsAllowed() - soundCount(MilitaryRankManager::getUserMilitaryData().feasttimes());
}

void showFeast(Sprite& card, const FeastRow& feast) {
    const FeastCurrency* currency = currencyOf(feast);
    card.get<TextField>("name").setText(Locales::Get("military_feast_name_" + std::to_string(feast.id)));
    card.get<TextField>("about").setText(Locales::Get("military_feast_desc_" + std::to_string(feast.id)));
    card.get<TextField>("reward").setText(Locales::Get("military_rank_txt10", positional(feast.reputation)));
    const std::string label = currency ? Locales::Get(currency->labelKey) : "";
    card.get<TextField>("price").setText(Locales::Get("military_rank_txt13", positional(feast.costCount, label)));
}

void holdFeast(const FeastRow& feast) {
    // The count is checked first, so a player who lacks both feasts and stock is told about the
    // feasts.
    if (feastsLeft() <= 0)
        return tellInBox("military_rank_feast", Locales::Get("military_rank_txt14"));
    // For a kind of price without a table entry the stock check is skipped and the request goes
    // out, leaving the decision to the server.
    if (const FeastCurrency* currency = currencyOf(feast); currency && currency->stock() < feast.costCount)
        return tellInBox("military_rank_feast", Locales::Get(currency->lackKey));
    CommunicateWatcher::requestFeast(feast.id);
}

} // namespace

void Wnd_MilitaryFeast::excuteBeforeOpen() {
    MilitaryRankManager::feastWidnow = this;
    for (int kind = 1; kind <= feastsOnShow; ++kind) {
        Sprite& card = part<Sprite>("feast" + std::to_string(kind));
        // The click handler keeps this pointer, so the row has to outlive the window's listeners.
        const FeastRow* feast = MilitaryFeastData::getDataByID(kind);
        card.setVisible(feast != nullptr);
        if (!feast)
            continue;
        showFeast(card, *feast);
        addTargetEvent(card.get("joinBtn"), MouseEvent::click, [feast] { holdFeast(*feast); });
    }
    updateCountStr();
    updateTimeStr();
}

void Wnd_MilitaryFeast::updateCountStr() {
    const TextValues values = positional(VIPManager::getInstance().VIPLevel(), feastsLeft(), feastsAllowed());
    field("countLine").setHtmlText(GlobalReference::isVipFuncOn ? Locales::Get("military_rank_txt31", values) : "");
}

void Wnd_MilitaryFeast::updateTimeStr() {
    // The wait runs from the recorded feast time: if that was 600 seconds ago, the period less 600
    // is left. The line shows only if no feast is left and the wait is not over; otherwise it is
    // emptied. It does not count down by itself.
    const std::int64_t left =
        MilitaryRankManager::getUserMilitaryData().feasttime() + feastPeriod - GLOBAL::Timestamp();
    const TextValues values = positional(GLOBAL::ToTime(left, {.brief = true}));
    field("timeLine").setHtmlText(left > 0 && feastsLeft() <= 0 ? Locales::Get("military_rank_txt12", values) : "");
}
