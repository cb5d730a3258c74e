#include "features/store/NewShop.h"

#include "core/GLOBAL.h"
#include "core/GlobalFunction.h"
#include "dispatch/StoreExchanges.h"
#include "features/store/VIPManager.h"
#include "ui/TextTipManager.h"

bool NewShop::isOpen() {
    return GlobalFunction::isNewStoreOpen() || VIPManager::getInstance().VIPLevel() >= GLOBAL::_displayAlwaysVIPLv;
}

void NewShop::open() {
    if (isOpen())
        StoreExchanges::requestNewShop();
    else
        TextTipManager::getInstance().addTip(Locales::Get("arena_err4"));
}
