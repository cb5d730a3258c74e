/*
 * Lets the player into the new shop, or shows a tip, depending on two checks of which either one
 * suffices: the opening hours and the VIP level.
 */
#include "features/store/NewShop.h"

#include "core/functions/Calendar.h"
#include "core/text/Locales.h"
#include "features/store/StoreExchanges.h"
#include "features/store/VIPManager.h"
#include "ui/TextTipManager.h"

bool NewShop::isOpen() {
    return GlobalFunction::isNewStoreOpen() || VIPManager::getInstance().VIPLevel() >= GLOBAL::_displayAlwaysVIPLv;
}

void NewShop::showNewShopWindow() {
    if (isOpen())
        CommunicateWatcher::requestNewShop();
    else
        TextTipManager::getInstance().addTip(Locales::Get("arena_err4"));
}

bool GlobalFunction::isNewStoreOpen() {
    const std::int64_t now = getCurrentSecond();
    if (now < GLOBAL::_noonBeginTime)
        return false;
    // Both ends of each period count as open.
    return now <= GLOBAL::_noonEndTime || (now >= GLOBAL::_nightBeginTime && now <= GLOBAL::_nightEndTime);
}
