#include "features/social/CardPurchase.h"

#include "core/text/Locales.h"
#include "core/text/RefusalText.h"
#include "features/social/rules/ChatRules.h"
#include "net/PendingRequests.h"
#include "social.pb.h"
#include "ui/Dialogs.h"
#include "ui/TextTipManager.h"
#include "ui/WindowManager.h"

namespace {

std::vector<CardSellConfig> cardsOnSale;

enum class Attempt { First, Confirmed };

void orderCards(const wire::BuyCardInfo& order, Attempt attempt) {
    wire::RceBuyCard request;
    request.set_trybuy(attempt == Attempt::First);
    *request.mutable_buycardinfo() = order;
    PendingRequests::order<wire::RseBuyCard>(request);
}

void askToConfirm(const wire::BuyCardInfo& order) {
    GLOBAL::confirm(Locales::Get("sureBuyCardTip", positional(order.totalcostcredit())),
                    {.ok = Locales::Get("btn_ok"), .cancel = Locales::Get("btn_quxiao"), .action = [order] {
                         orderCards(order, Attempt::Confirmed);
                     }});
}

} // namespace

void CardSellConfig::initConfig(const wire::RseChatOpen& answer) {
    cardsOnSale.clear();
    for (const wire::ItemSellCfg& terms : answer.itemsellcfg())
        cardsOnSale.push_back({terms.itemid(), terms.price(), terms.buymaxcntpertime()});
}

const CardSellConfig* CardSellConfig::getCardSellConfigByItemId(int itemId) {
    const auto terms = std::ranges::find(cardsOnSale, itemId, &CardSellConfig::itemId);
    return terms == cardsOnSale.end() ? nullptr : &*terms;
}

void CardPurchase::buyCard(int itemId, int count, int totalCredits) {
    wire::BuyCardInfo order;
    order.set_itemid(itemId);
    order.set_itemcnt(count);
    order.set_totalcostcredit(totalCredits);
    orderCards(order, Attempt::First);
}

void CardPurchase::buyResult(const wire::RseBuyCard& answer) {
    const auto result = static_cast<CardPurchaseResult>(answer.ret());
    if (result == CardPurchaseResult::AskAgain)
        return askToConfirm(answer.buycardinfo());
    TextTipManager::getInstance().addTip(refusalText("buyCardRet_", answer.ret()));
    if (result == CardPurchaseResult::Done)
        WindowManager::getInstance().closeWindow(WindowManager::BuyCardWindow);
}
