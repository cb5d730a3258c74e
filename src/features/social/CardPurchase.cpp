/*
 * Keeps the list of cards on sale and carries one purchase from order to outcome. buyCard stores
 * the callbacks and sends a first attempt; buyResult either ends the purchase or, on AskAgain,
 * keeps the server's terms and asks the player, whose consent sends them back as confirmed.
 * Success, refusal and a declined prompt all end in endPurchase, which calls the matching
 * callback.
 */
#include "features/social/CardPurchase.h"

#include "core/text/Locales.h"
#include "core/text/RefusalText.h"
#include "features/social/rules/ChatRules.h"
#include "net/PendingRequests.h"
#include "social.pb.h"
#include "ui/Dialogs.h"
#include "ui/TextTipManager.h"
#include "ui/WindowManager.h"

#include <utility>

namespace {

std::vector<CardSellConfig> cardsOnSale;

// The purchase under way. There is only one, since it covers the game until it is answered.
CardPurchase::Outcome outcome;
std::optional<wire::BuyCardInfo> toConfirm; ///< as the server last wanted it confirmed

void endPurchase(Action CardPurchase::Outcome::*how) {
    // Emptied before the call, so a callback may start another purchase without losing its
    // outcome, and a second ending finds nothing to call.
    const CardPurchase::Outcome ended = std::exchange(outcome, {});
    if (ended.*how)
        (ended.*how)();
}

enum class Attempt { First, Confirmed };

void orderCards(Attempt attempt, const std::optional<wire::BuyCardInfo>& order) {
    wire::RceBuyCard request;
    // Only the first attempt is marked as a try; the confirmed one carries the terms held in
    // toConfirm.
    request.set_trybuy(attempt == Attempt::First);
    if (order)
        *request.mutable_buycardinfo() = *order;
    PendingRequests::order<wire::RseBuyCard>(request,
                                             {.otherwise = [](auto) { endPurchase(&CardPurchase::Outcome::failed); }});
}

} // namespace

void CardSellConfig::initConfig(const wire::RseChatOpen& answer) {
    // Pointers from getCardSellConfigByItemId lead into this vector, so they must not be kept
    // beyond a new configuration.
    cardsOnSale.clear();
    for (const wire::ItemSellCfg& terms : answer.itemsellcfg())
        cardsOnSale.push_back({terms.itemid(), terms.price(), terms.buymaxcntpertime()});
}

const CardSellConfig* CardSellConfig::getCardSellConfigByItemId(int itemId) {
    const auto terms = std::ranges::find(cardsOnSale, itemId, &CardSellConfig::itemId);
    return terms == cardsOnSale.end() ? nullptr : &*terms;
}

void CardPurchase::buyCard(int itemId, int count, int totalCredits, Outcome then) {
    outcome = std::move(then);
    wire::BuyCardInfo order;
    order.set_itemid(itemId);
    order.set_itemcnt(count);
    order.set_totalcostcredit(totalCredits);
    orderCards(Attempt::First, order);
}

void CardPurchase::confirmBuyCard() {
    orderCards(Attempt::Confirmed, toConfirm);
}

void CardPurchase::buyResult(const wire::RseBuyCard& answer) {
    const auto result = static_cast<CardPurchaseResult>(answer.ret());
    if (result == CardPurchaseResult::AskAgain) {
        // The server's terms replace those ordered, so the player sees and confirms the total that
        // it now names.
        toConfirm = answer.buycardinfo();
        return GLOBAL::confirm(Locales::Get("sureBuyCardTip", positional(toConfirm->totalcostcredit())),
                               {.ok = Locales::Get("btn_ok"),
                                .cancel = Locales::Get("btn_quxiao"),
                                .action = confirmBuyCard,
                                .cancelAction = [] { endPurchase(&Outcome::failed); }});
    }
    // Success gets a tip too, from the same numbered texts as the refusals.
    TextTipManager::getInstance().addTip(refusalText("buyCardRet_", answer.ret()));
    // The window is closed before the outcome is told; after a failure it is left open.
    if (result == CardPurchaseResult::Done)
        WindowManager::getInstance().closeWindow(WindowManager::BuyCardWindow);
    endPurchase(result == CardPurchaseResult::Done ? &Outcome::succeeded : &Outcome::failed);
}
