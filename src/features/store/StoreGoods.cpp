/*
 * Keeps the store's catalogue and the base's purchases, and derives from them what the player sees
 * and what the game reckons with. `Data` takes both from a base load, `Variables` writes words and
 * prices into the catalogue, and `ProcessPurchases` turns the purchases into values of `GLOBAL`.
 * Prices follow the stocks, repairs and walls of the moment, so `Variables` must run again once
 * these have changed. `IncrementItem` only records a purchase, whose effects follow with the next
 * `ProcessPurchases`.
 */
#include "features/store/StoreGoods.h"

#include "base/GRID.h"
#include "base/yard/Buildings.h"
#include "buildings/BuildingBase.h"
#include "core/functions/Calendar.h"
#include "core/global/GameClock.h"
#include "core/global/Wealth.h"
#include "core/text/Locales.h"
#include "features/store/Boosts.h"
#include "features/store/StorePrices.h"
#include "features/store/rules/StoreOffers.h"
#include "platform/foundation/Strings.h"
#include "store.pb.h"

#include <ranges>

using namespace platform;

namespace {

/// Does nothing about a code that the catalogue lacks.
void rewrite(std::string_view code, const std::function<void(StoreGood&)>& write) {
    if (const auto entry = STORE::_storeItems.find(code); entry != STORE::_storeItems.end())
        write(entry->second);
}

void writePack(StoreGood& good, const ResourcePack& pack) {
    const bool isMetal = pack.resource == Resource::Metal;
    const std::int64_t cap = isMetal ? BASE::_resources.r1max : BASE::_resources.r2max;
    // The amount comes first, because both the price and the choice of text below depend on it.
    good.quantity = packAmount(pack, amountOf(BASE::_resources, pack.resource), cap);
    good.c = {packPrice(good.quantity)};

    const std::string name = Locales::Get(isMetal ? "metal_label" : "oil_label");
    const std::string noun = toLower(name);
    const std::string share = std::to_string(pack.percent) + "%";
    good.t = Locales::Get("extra_something_label", positional(share, name));
    // There are two texts for a pack that fills the store up and two for one that adds a share. In
    // both cases an amount of 0 picks the one that offers nothing.
    if (pack.fillsUp() && good.quantity > 0)
        good.d = Locales::Get("fill_capacity_to_max_label", positional(noun, cap));
    else if (pack.fillsUp())
        good.d = Locales::Get("have_resource_to_max_label", positional(noun));
    else if (good.quantity > 0)
        good.d = Locales::Get("extra_something_description_label", positional(good.quantity, noun));
    else
        good.d = Locales::Get("no_room_for_extra_something_label", positional(share, noun));
}

void writeRepairs(StoreGood& good) {
    const int freeSeconds = CreditPrices::freeSeconds({.hasToppedUp = STORE::terms().hasToppedUp});
    int repairs = 0;
    std::int64_t seconds = 0;
    for (const auto& building : std::views::values(BASE::_buildingsAll)) {
        if (!building->_repairing)
            continue;
        ++repairs;
        // A repair within the free time adds nothing to the price but still counts in the text. If
        // 300 seconds were free, repairs of 200 and 1000 seconds would show as 2 and be priced as
        // 1000 seconds.
        if (building->getRepairTime() > freeSeconds)
            seconds += building->getRepairTime();
    }
    good.c = {STORE::TimeToCredits(seconds)};
    good.t = Locales::Get("str_repairbdgs");
    good.d = Locales::Get("desc_repairbdgs", positional(repairs));
}

void writeWalls(StoreGood& good, int targetLevel, std::string_view titleKey, std::string_view textKey) {
    std::vector<int> levels;
    for (const auto& wall : std::views::values(BASE::_buildingsWalls))
        levels.push_back(wall->_lvl);
    // The offer is worked out from the level of each wall, so it changes as soon as one is built
    // or upgraded.
    const WallOffer offer = wallOffer(targetLevel, levels);
    good.c = {offer.price};
    good.t = Locales::Get(titleKey);
    good.d = Locales::Get(textKey, positional(offer.walls));
}

void writeBoost(StoreGood& good, std::string_view titleKey, std::string_view textKey) {
    // The strength is shown as a factor: 200 percent appears as 2.
    const TextValues strength = positional(good.percent / 100, startedHours(good.availableTimeLen));
    good.t = Locales::Get(titleKey, strength);
    good.d = Locales::Get(textKey, strength);
}

void writePlain(StoreGood& good, std::string_view titleKey, std::string_view textKey = {}) {
    good.t = Locales::getStoreItem(titleKey);
    // Without a text key, the good keeps the description it had in the catalogue.
    if (!textKey.empty())
        good.d = Locales::getStoreItem(textKey);
}

} // namespace

void STORE::Data(StoreCatalogue items, OwnedGoods owned) {
    _storeItems = std::move(items);
    _storeData = std::move(owned);
    // Both moves must come first: `Variables` writes into the new catalogue, and
    // `ProcessPurchases` reads the new purchases.
    Variables();
    ProcessPurchases();
}

void STORE::setExpendNum(int steps) {
    _storeData[StoreCode::widerBorder].q = steps;
}

void STORE::Variables() {
    using namespace StoreCode;
    for (const ResourcePack& pack : resourcePacks)
        rewrite(pack.code, [&](StoreGood& good) { writePack(good, pack); });
    rewrite(repairAll, writeRepairs);
    rewrite(wallsToLevel2, [](auto& good) { writeWalls(good, 2, "concrete_blocks_title", "concrete_blocks_des"); });
    rewrite(wallsToLevel3, [](auto& good) { writeWalls(good, 3, "barricades_title", "barricades_des"); });
    rewrite(widerBorder, [](auto& good) { writePlain(good, "expand_borders_title", "expand_borders_des"); });
    rewrite(compression,
            [](auto& good) { writePlain(good, "resource_compression_title", "resource_compression_des"); });
    rewrite(iceGround, [](auto& good) { writePlain(good, "iceword_title"); });
    rewrite(desertGround, [](auto& good) { writePlain(good, "desert_title"); });
    rewrite(metalBoost, [](auto& good) { writeBoost(good, "qv_accmetal", "qv_accmetaldetail"); });
    rewrite(oilBoost, [](auto& good) { writeBoost(good, "qv_accoil", "qv_accoildetail"); });
}

int STORE::IncrementItem(const std::string& code) {
    OwnedGood& owned = _storeData[code];
    // For a code that the catalogue lacks, no purchase is added, and the count returned is the one
    // from before.
    rewrite(code, [&](const StoreGood& good) { addPurchase(owned, good, GLOBAL::Timestamp()); });
    return owned.q;
}

void STORE::ProcessPurchases() {
    // What has expired is dropped first, so that it no longer adds to the effects.
    dropExpired(_storeData, GLOBAL::Timestamp());
    const StoreEffects effects = effectsOf(_storeData, GLOBAL::Timestamp());
    GLOBAL::_mapWidth = effects.mapWidth;
    GLOBAL::_mapHeight = effects.mapHeight;
    // The units differ: production and research are given as seconds left, but the harvest as the
    // time of its end.
    GLOBAL::_hatcheryOverdrive = effects.productionSecondsLeft;
    GLOBAL::_hatcheryOverdrivePower = effects.productionPower;
    GLOBAL::_harvesterOverdrive = effects.harvestEnd;
    GLOBAL::_harvesterOverdrivePower = effects.harvestPower;
    GLOBAL::_lockerOverdrive = effects.researchSecondsLeft;
    GLOBAL::_buildTime = effects.buildTimeFactor;
    GLOBAL::_upgradePacking = effects.storageFactor;
}

void STORE::baseDeadline(const wire::StoreData& ground) {
    _baseStoredata = {ground.type(), ground.e()};
}

BoughtGround STORE::runningGround() {
    const std::int64_t now = GlobalFunction::getServerSecond();
    // The ground bought last in this run goes first while its end lies ahead. From the very second
    // of its end, the stored purchases decide.
    return _baseStoredata.e > now ? _baseStoredata : groundOf(_storeData, now);
}
