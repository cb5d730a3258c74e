/*
 * Joins a store code with its picture and answers for it from the catalogue, the owned goods, the
 * VIP level and the membership. An offer keeps no price or time of its own: each question is
 * answered from the current shared state, so answers may change between two calls. `under` builds
 * the offers of a tab, and the other methods rely on the code being in the catalogue.
 */
#include "features/store/windows/ShopOffer.h"

#include "core/functions/Calendar.h"
#include "core/text/Locales.h"
#include "features/social/Velmar.h"
#include "features/store/StoreGoods.h"
#include "features/store/StorePurchases.h"
#include "features/store/VIPManager.h"
#include "features/store/rules/StoreOffers.h"
#include "platform/display/InputEvents.h"
#include "platform/display/Sprite.h"

using namespace platform;

namespace {

// The order of the rows within a tab is the order in which `under` returns the offers.
constexpr struct {
    STORE::Tab tab;
    const char* code;
    const char* picture;
} _grouping[] = {
    {STORE::Tab::Metal, StoreCode::metalBoost, "shop_accmetal1.png"},
    {STORE::Tab::Metal, StoreCode::metalTenth, "shop_metal1.png"},
    {STORE::Tab::Metal, StoreCode::metalHalf, "shop_metal2.png"},
    {STORE::Tab::Metal, StoreCode::metalFill, "shop_metal3.png"},
    {STORE::Tab::Oil, StoreCode::oilBoost, "shop_accoil1.png"},
    {STORE::Tab::Oil, StoreCode::oilTenth, "shop_oil1.png"},
    {STORE::Tab::Oil, StoreCode::oilHalf, "shop_oil2.png"},
    {STORE::Tab::Oil, StoreCode::oilFill, "shop_oil3.png"},
    {STORE::Tab::Base, StoreCode::iceGround, "shop_iceworld.png"},
    {STORE::Tab::Base, StoreCode::desertGround, "shop_desert.png"},
    {STORE::Tab::Base, StoreCode::compression, "shop_sp1.png"},
    {STORE::Tab::Base, StoreCode::widerBorder, "shop_sp2.png"},
    {STORE::Tab::Base, StoreCode::wallsToLevel2, "shop_sp3.png"},
    {STORE::Tab::Base, StoreCode::wallsToLevel3, "shop_sp4.png"},
};

void openMembershipPage() {
    Velmar::getInstance().showVelmarOpenLink();
}

} // namespace

std::vector<ShopOffer> ShopOffer::under(STORE::Tab tab) {
    std::vector<ShopOffer> offers;
    for (const auto& row : _grouping) {
        // Goods that the server did not list are left out, which also keeps `good` from throwing
        // for these offers.
        if (row.tab == tab && STORE::_storeItems.contains(row.code))
            offers.push_back({row.code, std::string("shopIcon/") + row.picture});
    }
    return offers;
}

/// The catalogue is replaced only by a base load, which closes the window first.
const StoreGood& ShopOffer::good() const {
    return STORE::_storeItems.at(_code);
}

std::optional<int> ShopOffer::listPrice() const {
    // The steps owned pick the entry of the price list, so the price can change with each
    // purchase.
    return priceOf(good(), ownedGood(STORE::_storeData, _code).q);
}

std::optional<int> ShopOffer::memberPrice() const {
    const auto price = listPrice();
    // A good that is sold out has no member price either. The discount applies here whether or not
    // `isDiscountOn`, and with a `velmarDiscount` of 8000 a price of 200 becomes 160.
    return price ? std::optional(memberPriceOf(*price, Velmar::getInstance().velmarDiscount)) : std::nullopt;
}

bool ShopOffer::isGround() const {
    // The `::` is needed because the member hides the free function of the same name.
    return ::isGround(_code);
}

bool ShopOffer::needsHigherVip() const {
    // A VIP level set for any other good is ignored.
    return isGround() && good().viplv > VIPManager::getInstance().VIPLevel();
}

std::int64_t ShopOffer::secondsToWait() const {
    // Both grounds wait for the same end, so neither can be bought while one is running.
    const std::int64_t nextBuyTime = isGround() ? STORE::runningGround().e : good().nextCouldBuyTime;
    // A moment that has passed gives 0, not a negative wait.
    return std::max<std::int64_t>(nextBuyTime - GlobalFunction::getServerSecond(), 0);
}

std::string ShopOffer::waitText() const {
    if (secondsToWait() == 0)
        return {};
    const TextValues time = positional(GlobalFunction::getHMSBySecond(secondsToWait()));
    return isGround() ? Locales::Get("deadline_des", time) : Locales::Get("qv_accleft", time);
}

bool ShopOffer::isDiscountOn() {
    return Velmar::velmarlock && Velmar::getInstance().ifDiscount;
}

bool ShopOffer::isMember() {
    return isDiscountOn() && Velmar::getInstance().velmarLevel > 0;
}

void ShopOffer::showMemberNotice(Sprite& notice) {
    notice.get("member").setVisible(isMember());
    // At most one of the two parts shows, and neither while the discount is off.
    notice.get("stranger").setVisible(isDiscountOn() && !isMember());
    notice.get("stranger.link").addEventListener(MouseEvent::click, openMembershipPage);
}
