/*
 * Lets the player choose how many of one good to buy and shows the total in the good's currency.
 * The stepper reports each count to showTotal, and the buy button sends the good with the count
 * that is set at that moment.
 */
#include "features/store/windows/Wnd_newShopBuyWindow.h"

#include "core/GlobalConsts.h"
#include "core/global/Formats.h"
#include "features/ranks/RankRecords.h"
#include "features/store/StoreExchanges.h"
#include "features/store/windows/StoreParts.h"
#include "platform/display/Button.h"
#include "ui/WindowManager.h"

using namespace platform;

namespace {

std::int64_t balanceIn(ShopCurrency currency) {
    switch (currency) {
    case ShopCurrency::Credits:
        return Price::credits();
    case ShopCurrency::Exploit:
        return MilitaryRankManager::exploit;
    case ShopCurrency::Metal:
        return Price::metal();
    case ShopCurrency::Oil:
        return Price::oil();
    }
    // Reached only by a value outside the enum, since each named currency returns above.
    return 0;
}

} // namespace

Wnd_newShopBuyWindow::Wnd_newShopBuyWindow()
    : Wnd_Base({.windowClassName = "newShopBuyWindow", .silences = WindowManager::ShopNewWindow}) {}

void Wnd_newShopBuyWindow::excuteBeforeOpen() {
    // This comes first: the sheet, the currency, the stepper's limit and showTotal all read _good.
    _good = arguments<ShopItemData>();
    showShopGoodSheet(material(), _good);
    showCurrency(material(), "totalCurrency", _good._priceType);

    _count.start({.max = _good.mostAtOnce(), .repeatsAfter = 90});
    // If none can be bought, the window still opens, but its button is disabled.
    part<Button>("buyBtn").setEnabled(_good.mostAtOnce() > 0);
    onClick("buyBtn", [this] { CommunicateWatcher::requestNewShopBuy(_good, _count.count()); });
    onClick("cancelBtn", &Wnd_newShopBuyWindow::closeWindow);
}

// The colour compares the total with the balance of the good's own currency, as it stands at this
// call.
void Wnd_newShopBuyWindow::showTotal(int count) {
    const int total = _good.priceOf(count);
    field("total").setText(GLOBAL::FormatNumber(total));
    field("total").setTextColor(total < balanceIn(_good._priceType) ? GlobalConsts::COLOR_WHITE
                                                                    : GlobalConsts::COLOR_RED);
}
