/*
 * Pairs each thing that credits buy with its price and an effect to be run later. The `Create`
 * functions leave the base as it is; the effect runs only when `Execute` is called, as
 * `STORE::Purchase` does. Goods of the store's window share one effect, which picks what to do by
 * the good's code. Whatever an effect needs is captured when the item is made, so base state read
 * at that moment may be older than the purchase.
 */
#include "features/store/StoreItemMd.h"

#include "base/defences/MineFactory.h"
#include "base/yard/Buildings.h"
#include "base/yard/Damage.h"
#include "base/yard/Stock.h"
#include "battle/army/Academy.h"
#include "battle/drills/GOGOBAR.h"
#include "buildings/BuildingBase.h"
#include "buildings/rules/BuildingRules.h"
#include "core/sound/SOUNDS.h"
#include "core/text/Locales.h"
#include "features/store/StoreGoods.h"
#include "features/store/StorePrices.h"
#include "features/store/rules/StoreOffers.h"
#include "platform/foundation/Log.h"
#include "platform/foundation/Random.h"
#include "ui/AssistantPopup.h"

#include <ranges>

using namespace platform;

// ---- The goods of the store's window ----

namespace {

void announce(const std::string& titleKey, const std::string& textKey) {
    POPUPS::DisplayZerlbot(Locales::getStoreItem(titleKey), Locales::getStoreItem(textKey));
}

// The text key is put together from the resource and the pack's size: a metal pack of size 2 uses
// `metal_purchased_title` and `metal_purchased_des2`. A resource other than metal gets the oil
// texts.
void deliverPack(const ResourcePack& pack, std::int64_t quantity) {
    BASE::Fund(pack.resource, quantity);
    const std::string resource = pack.resource == Resource::Metal ? "metal" : "oil";
    announce(resource + "_purchased_title", resource + "_purchased_des" + std::to_string(pack.size));
    if (pack.fillsUp())
        StoreItemMd::PlayLoveSound();
}

// Each pass upgrades the walls that stand at exactly that level, so a low wall climbs through
// every level instead of jumping. With a target of 4 the passes are 1, 2 and 3: a wall of level 2
// is left alone by the first and taken by the second, and the third takes it again once `Upgraded`
// has raised it to 3. Walls at or above the target are not touched.
void raiseWallsTo(int targetLevel) {
    for (int level = 1; level < targetLevel; ++level) {
        for (const auto& wall : std::views::values(BASE::_buildingsWalls)) {
            if (wall->_lvl == level)
                wall->Upgraded();
        }
    }
    // The texts count from the first upgrade, not from the level: target 2 uses
    // `walls_upgraded_des1`.
    announce("walls_upgraded_title", "walls_upgraded_des" + std::to_string(targetLevel - 1));
}

void widenBorder() {
    constexpr int stepsWithText = 5;
    // The purchase is counted first, because the new number of steps chooses the text. From the
    // sixth step on there is no text, only the sound.
    const int step = STORE::IncrementItem(StoreCode::widerBorder);
    if (step <= stepsWithText)
        announce("borders_expanded_title", "borders_expanded_des" + std::to_string(step));
    StoreItemMd::PlayLoveSound();
}

void compressResources() {
    const int step = STORE::IncrementItem(StoreCode::compression);
    // Steps 1 to 3 have a text each, steps 4 and 5 share text 4, and all later ones use text 5.
    const int text = step <= 3 ? step : step <= 5 ? 4 : 5;
    announce("resources_compressed_title", "resources_compressed_des" + std::to_string(text));
    StoreItemMd::PlayLoveSound();
}

/// Grounds and boosts are put into effect by the server.
void deliverGood(const std::string& code, std::int64_t quantity) {
    // A null pack or a wall level of 0 means that the code is of another kind, and the search goes
    // on. A code that matches nothing here ends without effect or message.
    if (const ResourcePack* pack = packNamed(code))
        return deliverPack(*pack, quantity);
    if (const int level = wallLevelOf(code))
        return raiseWallsTo(level);
    if (code == StoreCode::widerBorder)
        return widenBorder();
    if (code == StoreCode::compression)
        return compressResources();
    if (code == StoreCode::iceGround)
        announce("shopdone_iceworld_title", "shopdone_iceworld_des");
    if (code == StoreCode::desertGround)
        announce("shopdone_desert_title", "shopdone_desert_des");
}

/// An effect on a building, which may be gone by the time of the purchase.
auto onBuilding(BuildingBase& building, std::function<void(BuildingBase&, int cost)> effect) {
    // The building is looked at when the effect runs, not when the item is made. The weak
    // reference does not keep it alive.
    return [building = Weak(&building), effect = std::move(effect)](int cost) {
        if (building)
            effect(*building, cost);
    };
}

} // namespace

StoreItemMd StoreItemMd::CreateStorefrontItem(const std::string& code, int cost, std::int64_t quantity) {
    // Code and quantity are captured by value, since the item can outlive the string that `code`
    // refers to.
    return {code, cost, [code, quantity](int) { deliverGood(code, quantity); }};
}

// ---- At the price that was sent ----

StoreItemMd StoreItemMd::CreateSpeedupBuild(BuildingBase& building, std::int64_t price) {
    // `Constructed` is called with the price as its argument.
    return {StoreCode::speedUp, price, onBuilding(building, &BuildingBase::Constructed)};
}

StoreItemMd StoreItemMd::CreateSpeedupRepair(BuildingBase& building, std::int64_t price) {
    // `Repaired` is called without the price, so the lambda drops it.
    return {StoreCode::speedUp, price, onBuilding(building, [](BuildingBase& damaged, int) { damaged.Repaired(); })};
}

StoreItemMd StoreItemMd::CreateSpeedupUpgrade(BuildingBase& building, std::int64_t price) {
    return {StoreCode::speedUp, price, onBuilding(building, &BuildingBase::Upgraded)};
}

StoreItemMd StoreItemMd::CreateRepairAll(std::int64_t price) {
    return {StoreCode::repairAll, price, [](int) { BASE::CompleteRepairs(); }};
}

StoreItemMd StoreItemMd::CreateUpgradeBuildingInstant(BuildingBase& building, std::int64_t price) {
    return {StoreCode::instant, price, onBuilding(building, &BuildingBase::InstantUpgradeB)};
}

StoreItemMd StoreItemMd::CreateResTopup(BuildingType type, int level, std::int64_t price) {
    return {StoreCode::missingResources, price, [type, level](int) { BASE::TopupResources(type, level); }};
}

StoreItemMd StoreItemMd::CreateProduceUnitInstant(std::int64_t price) {
    // The effect must be an empty lambda and not an empty function, because `Execute` calls it and
    // an empty `std::function` throws.
    return {StoreCode::instant, price, [](int) {}};
}

StoreItemMd StoreItemMd::CreateUpgradeUnitInstant(int unitType, std::int64_t price) {
    // The target level is fixed when the item is made: at level 3 the effect finishes level 4,
    // even if the unit's level has changed by then.
    return {StoreCode::instant, price,
            [unitType, level = Academy::levelOf(unitType) + 1](int) { Academy::InstantUpgradeB(unitType, level); }};
}

// ---- At the price of this moment ----

StoreItemMd StoreItemMd::CreateBuildBuildingInstant(BuildingType type) {
    return {StoreCode::instant, BuildingRules::instantPrice(BuildingCatalogue::of(type).costs.at(0), STORE::terms()),
            [type](int) {
                if (BASE::BuildingStorageCount(type) == 0) // one that was not placed is still there
                    BASE::BuildingStorageAdd(type);
            }};
}

StoreItemMd StoreItemMd::CreateGoGoBarFill() {
    return {StoreCode::drillEnergy, GOGOBAR::GetFillCost(), [](int) { GOGOBAR::Fill(); }};
}

StoreItemMd StoreItemMd::CreateMineFactoryUpgrade() {
    return {StoreCode::mines, MineFactory::GetUpgradeCost(),
            [level = MineFactory::_mineLevel + 1](int) { MineFactory::FinishUpgrade(level); }};
}

StoreItemMd StoreItemMd::CreateMineFactoryFinishProduce() {
    // Short times are free by default, so a small `_totalTime` gives a price of 0, and
    // `STORE::Purchase` then skips its checks.
    return {StoreCode::mines, STORE::TimeToCredits(MineFactory::_totalTime), [](int) { MineFactory::FinishNowB(); }};
}

// ---- Applying ----

/// Whatever goes wrong here, the server's balances are still to be taken.
void StoreItemMd::Execute() const {
    guarded([this] { _effect(_cost); });
}

void StoreItemMd::PlayLoveSound() {
    SOUNDS::Play(Random::shared().below(5) == 1 ? "ui_voice_iloveyou" : "ui_open");
}
