/*
 * Builds a list of named samples for the store, bag and top-up windows. A sample pairs a name with
 * a function that opens a window; the helpers add a variant to the name and, where a state needs
 * clicks, send them through thenTap shortly after the opening. Samples run on the veteran unless
 * they are made with plain Sample::window.
 */
#include "base/yard/Buildings.h"
#include "buildings/BuildingBase.h"
#include "features/social/CardPurchase.h"
#include "features/store/BagInfo.h"
#include "features/store/NewShop.h"
#include "features/store/QuickSpeedup.h"
#include "features/store/StorePurchases.h"
#include "features/store/rules/ShopRules.h"
#include "features/store/windows/BagDialogs.h"
#include "features/store/windows/Wnd_FirstChongzhi.h"
#include "platform/time/Clock.h"
#include "store.pb.h"
#include "ui/WindowManager.h"
#include "ui/samples/Samples.h"

using namespace platform;

namespace {

/// What opens with a request is there a moment later.
void thenTap(WindowManager::Name name, std::vector<std::string> paths) {
    // The window is looked up when the timer fires and not before, because a request may not have
    // opened it yet. The clicks go out in the order of `paths`, so a tap can rely on what the
    // earlier ones did.
    Clock::after(100ms, Owner::none(), [=] {
        Sprite& artwork = WindowManager::getInstance().getCurrentWindowOpened(name)->material();
        for (const std::string& path : paths)
            artwork.get(path).dispatchEvent(MouseEvent::click);
    });
}

Sample bagSample(const std::string& variant, std::vector<std::string> taps = {}) {
    return Sample::onVeteran(std::string(WindowManager::BagWindow) + variant, [taps] {
        BagInfo::getInstance().requestBagData();
        thenTap(WindowManager::BagWindow, taps);
    });
}

Sample shopSample(const std::string& variant, STORE::Tab tab, std::vector<std::string> taps = {}) {
    return Sample::onVeteran(std::string(WindowManager::ShopWindow) + variant, [tab, taps] {
        STORE::ShowB(tab);
        thenTap(WindowManager::ShopWindow, taps);
    });
}

Sample veteransWindow(WindowManager::Name name, std::any arguments = {}) {
    return Sample::onVeteran(std::string(name), Sample::window(name, std::move(arguments)).open);
}

void openVipStoreSample() {
    // The store is reached through the club's own button, so the club opens first although the
    // sample bears the store's name.
    WindowManager::getInstance().openWindow(WindowManager::QVVipClub);
    thenTap(WindowManager::QVVipClub, {"storeBtn"});
}

/// The veteran has topped up long ago.
void openInvitationSample() {
    auto* window = WindowManager::getInstance().openWindow(WindowManager::ShouchongWindow);
    // Wnd_FirstChongzhi asks for the real state while it opens. This default message, whose status
    // is 0, is set a little later and selects the invitation.
    Clock::after(100ms, window, [window] { static_cast<Wnd_FirstChongzhi*>(window)->setShow(wire::RseFirstPay()); });
}

void openSpeedUpSample() {
    // The yard must have at least one GunTurret for `front` to return. Its countdown is set by
    // hand before the speed-up opens on it.
    BuildingBase& tower = *BASE::getBuildingsByType(BuildingType::GunTurret).front();
    tower._countdownUpgrade = 8'040;
    STORE::QuickSpeedup(tower);
}

// The order of taps matters: ".temporary" chooses tab6 first, so that the slot tapped next belongs
// to the temporary bag.
const Samples storeSamples{
    shopSample("", STORE::Tab::Metal),
    shopSample(".base", STORE::Tab::Base),
    shopSample(".buy", STORE::Tab::Base, {"goods.card0"}),
    Sample::onVeteran("store.speedUp", openSpeedUpSample),
    veteransWindow(WindowManager::BuyCardWindow, CardSellConfig{.itemId = 10001, .price = 10, .buyMaxCntPerTime = 20}),

    Sample::onVeteran(std::string(WindowManager::ShopNewWindow), NewShop::showNewShopWindow),
    veteransWindow(WindowManager::ShopNewBuyWindow,
                   ShopItemData{._itemId = 30114, ._priceValue = 20, ._discount = 8, ._buyNumMax = 5}),

    bagSample(""),
    bagSample(".tip", {"gridPage.slots.card2.cell1"}),
    bagSample(".temporary", {"tab6", "gridPage.slots.card0.cell2"}),
    bagSample(".log", {"logBtn"}),
    veteransWindow(WindowManager::UseCardWindow, UseCardArguments{.max = 64, .itemId = 30107}),
    Sample::window(WindowManager::ExpendBagWindow, ExpendBagArguments{.gridNum = 10, .cost = 50}),
    Sample::window(WindowManager::ThrowCardWindow),
    Sample::window(WindowManager::ModifyNameWindow),

    veteransWindow(WindowManager::Chongzhi_new),
    veteransWindow(WindowManager::ShouchongWindow),
    Sample::onVeteran("ShouchongWindow.invitation", openInvitationSample),
    veteransWindow(WindowManager::QVVipClub),
    Sample::onVeteran(std::string(WindowManager::QVVipStore), openVipStoreSample),
};

} // namespace
