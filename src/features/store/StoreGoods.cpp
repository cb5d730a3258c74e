#include "core/GLOBAL.h"
#include "core/GlobalFunction.h"
#include "features/store/STORE.h"

void STORE::Data(StoreCatalogue items, OwnedGoods owned) {
    _storeItems = std::move(items);
    _storeData = std::move(owned);
    Variables();
    ProcessPurchases();
}

void STORE::setExpendNum(int steps) {
    _storeData[StoreCode::widerBorder].q = steps;
}

void STORE::ProcessPurchases() {
    dropExpired(_storeData, GLOBAL::Timestamp());
    const StoreEffects effects = effectsOf(_storeData, GLOBAL::Timestamp());
    GLOBAL::_mapWidth = effects.mapWidth;
    GLOBAL::_mapHeight = effects.mapHeight;
    GLOBAL::_hatcheryOverdrive = effects.productionSecondsLeft;
    GLOBAL::_hatcheryOverdrivePower = effects.productionPower;
    GLOBAL::_harvesterOverdrive = effects.harvestEnd;
    GLOBAL::_harvesterOverdrivePower = effects.harvestPower;
    GLOBAL::_lockerOverdrive = effects.researchSecondsLeft;
    GLOBAL::_buildTime = effects.buildTimeFactor;
    GLOBAL::_upgradePacking = effects.storageFactor;
}

BoughtGround STORE::runningGround() {
    const std::int64_t now = GlobalFunction::getServerSecond();
    return _baseStoredata.e > now ? _baseStoredata : groundOf(_storeData, now);
}
