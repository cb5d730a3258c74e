/*
 * Sends purchases with credits to the server and applies them once it has agreed. Both public
 * requests pack the code, the amounts, the price and a delivery step into an `AskedPurchase`.
 * `sendPurchase` checks the credits and sends it, and `rsePurchase_hd` takes the answer that fits.
 * The goods are delivered only after an answer without an error.
 */
#include "features/store/PurchaseExchanges.h"

#include "base/rules/Permits.h"
#include "base/yard/Balances.h"
#include "core/global/Wealth.h"
#include "core/text/Locales.h"
#include "features/store/BUY.h"
#include "features/store/StoreItemMd.h"
#include "features/store/StorePurchases.h"
#include "features/store/rules/StoreOffers.h"
#include "net/PendingRequests.h"
#include "store.pb.h"
#include "ui/AssistantPopup.h"
#include "ui/PopupQueue.h"

namespace {

struct AskedPurchase {
    std::string code;
    MetalAndOil amounts;
    std::int64_t price = 0;
    std::function<void(const wire::RsePurchase&)> deliver;
    Afterwards afterwards;
};

// Two errors have a text of their own, whose key ends in the error's number; for the others the
// player sees the bare number.
void tellOfRefusedPurchase(int error) {
    const std::string number = std::to_string(error);
    const bool hasText = error == int(PurchaseError::StillRunning) || error == int(PurchaseError::VipLevelTooLow);
    POPUPS::DisplayZerlbot(Locales::Get("error_label"), hasText ? Locales::Get("qv_purchase_error" + number) : number,
                           {.button = Locales::Get("btn_ok"), .action = [] { POPUPS::Next(); }});
}

void rsePurchase_hd(const AskedPurchase& asked, const wire::RsePurchase& answer) {
    if (answer.error() != 0) {
        tellOfRefusedPurchase(answer.error());
        return asked.afterwards.tellFailed();
    }
    asked.deliver(answer);
    // The totals are taken after the delivery, so the server's figures have the last word. The
    // caller is told last and finds both in place.
    takeTotals(answer.resources(), answer.credit());
    asked.afterwards.tellAccepted();
}

void sendPurchase(const AskedPurchase& asked) {
    if (!BUY::checkCredits(asked.price))
        return asked.afterwards.tellFailed();

    wire::RcePurchase request;
    request.set_type(asked.code);
    request.set_r1(static_cast<std::int32_t>(asked.amounts.r1));
    request.set_r2(static_cast<std::int32_t>(asked.amounts.r2));
    request.set_credit(std::to_string(asked.price));
    const auto fits = [code = asked.code](const wire::RsePurchase& answer) {
        // A refusal may come without a type, so there is no code to compare; the waiting purchase
        // then takes it as its own.
        const bool refusesTheOldest = answer.error() != 0 && !answer.has_type();
        return answer.type() == code || refusesTheOldest;
    };
    const auto giveUp = [afterwards = asked.afterwards](PendingRequests::Failure) { afterwards.tellFailed(); };
    PendingRequests::order<wire::RsePurchase>(request, {.wait = asked.afterwards.wait,
                                                        .fits = fits,
                                                        .then = std::bind_front(rsePurchase_hd, asked),
                                                        .otherwise = giveUp});
}

} // namespace

void CommunicateWatcher::requestPurchase(const std::string& code, std::int64_t metal, std::int64_t oil,
                                         std::int64_t price, Afterwards afterwards) {
    const auto deliver = [=](const wire::RsePurchase& answer) {
        STORE::completeShopBuy(answer, static_cast<int>(price), metal + oil);
    };
    sendPurchase({code, {metal, oil}, price, deliver, std::move(afterwards)});
}

void CommunicateWatcher::sendTopoffResource(BuildingType type, int level, std::int64_t price, Afterwards afterwards) {
    const Resources& stock = BASE::_resources;
    const BuildingCost* cost = BuildingCatalogue::of(type).costFrom(level);
    // Without a cost for this level, or without a result from `missingFor`, the request fails
    // before anything is sent.
    const auto missing = cost ? missingFor(*cost, {stock.r1, stock.r2}, {stock.r1max, stock.r2max}) : std::nullopt;
    if (!missing)
        return afterwards.tellFailed();
    const auto deliver = [=](const wire::RsePurchase&) {
        // The server has sold the top-up by now, so checking the credits again could only refuse
        // what is already paid.
        STORE::Purchase(StoreItemMd::CreateResTopup(type, level, price), {}, STORE::Check::No);
    };
    sendPurchase({StoreCode::missingResources, *missing, price, deliver, std::move(afterwards)});
}
