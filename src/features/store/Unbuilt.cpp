/*
 * Gives functions of the store, the bag and the VIP classes bodies with little or no effect: some
 * report through `notBuiltYet`, others quietly return an empty value or do nothing.
 * `STORE::Purchase` still executes the item and calls back, so a flow that hangs on its callback
 * continues.
 */
#include "core/NotBuiltYet.h"
#include "features/store/BagCardItemConfig.h"
#include "features/store/BagInfo.h"
#include "features/store/NewShop.h"
#include "features/store/STORE.h"
#include "features/store/StoreItemMd.h"
#include "features/store/VIPManager.h"

void STORE::Variables() {
    notBuiltYet("STORE::Variables");
}
// Counts nothing and gives 0 steps, whatever the code.
int STORE::IncrementItem(const std::string&) {
    return 0;
}
// Returns an action that can be called and does nothing, not an empty one.
Action STORE::Show(Tab) {
    return [] {};
}
void STORE::ShowB(Tab) {}
// Price and check are ignored, so the callback runs for every item, whatever it costs.
void STORE::Purchase(const StoreItemMd& item, const Action& callback, Check) {
    item.Execute();
    if (callback)
        callback();
}
// The callback is dropped without being called, so nothing that waits for it will run.
void STORE::sendShopBuy(const std::string&, std::int64_t, std::int64_t, int, Action) {}
void STORE::completeShopBuy(const wire::RsePurchase&, int, std::int64_t, const Action&) {}
void STORE::BuyCompleted() {}
void STORE::QuickSpeedup(BuildingBase&) {}
// The item has no code, a price of 0 and an empty effect, as do those of the functions below.
// Calling an empty `std::function` throws, so `Execute` must not call the effect while items are
// made this way.
StoreItemMd StoreItemMd::CreateStorefrontItem(const std::string&, int, std::int64_t) {
    return {{}, 0, {}};
}
StoreItemMd StoreItemMd::CreateSpeedupBuild(BuildingBase&) {
    return {{}, 0, {}};
}
StoreItemMd StoreItemMd::CreateSpeedupRepair(BuildingBase&) {
    return {{}, 0, {}};
}
StoreItemMd StoreItemMd::CreateSpeedupUpgrade(BuildingBase&) {
    return {{}, 0, {}};
}
StoreItemMd StoreItemMd::CreateRepairAll() {
    return {{}, 0, {}};
}
StoreItemMd StoreItemMd::CreateBuildBuildingInstant(BuildingType) {
    return {{}, 0, {}};
}
StoreItemMd StoreItemMd::CreateUpgradeBuildingInstant(BuildingBase&) {
    return {{}, 0, {}};
}
StoreItemMd StoreItemMd::CreateResTopup(BuildingType, int) {
    return {{}, 0, {}};
}
StoreItemMd StoreItemMd::CreateProduceUnitInstant(BuildingProducer&) {
    return {{}, 0, {}};
}
StoreItemMd StoreItemMd::CreateUpgradeUnitInstant(int) {
    return {{}, 0, {}};
}
StoreItemMd StoreItemMd::CreateUpgradeUnitFinish(int) {
    return {{}, 0, {}};
}
StoreItemMd StoreItemMd::CreateGoGoBarFill() {
    return {{}, 0, {}};
}
StoreItemMd StoreItemMd::CreateMineFactoryUpgrade() {
    return {{}, 0, {}};
}
StoreItemMd StoreItemMd::CreateMineFactoryFinishProduce() {
    return {{}, 0, {}};
}
void StoreItemMd::Execute() const {
    notBuiltYet("StoreItemMd::Execute");
}
VIPManager& VIPManager::getInstance() {
    static VIPManager manager;
    return manager;
}
// Stores the level without looking at the VIP switch and tells nobody of the change.
void VIPManager::setVIPLevel(int level) {
    _level = level;
}
VipLevel VIPManager::privileges() const {
    notBuiltYet("VIPManager::privileges");
    return {};
}
void BagCardItemConfig::setConfigData(const std::string&) {
    notBuiltYet("BagCardItemConfig::setConfigData");
}
// Null for every id, so callers have to cope with a missing row.
const Item* BagCardItemConfig::getCardConfigByItemId(int) {
    return nullptr;
}
BagInfo& BagInfo::getInstance() {
    static BagInfo bag;
    return bag;
}
void BagInfo::requestBagData() {
    notBuiltYet("BagInfo::requestBagData");
}
int BagInfo::countOf(int) const {
    return 0;
}
int BagInfo::getStormAttackCardNum() const {
    return 0;
}
std::string BagInfo::getStormAttackCardName() {
    return {};
}
// Says closed each time, so a caller that asks first goes no further.
bool NewShop::isOpen() {
    notBuiltYet("NewShop::isOpen");
    return false;
}
void NewShop::open() {}
