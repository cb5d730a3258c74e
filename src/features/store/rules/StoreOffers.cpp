/*
 * Works out what the goods of the store's window yield and what they cost. Packs and walls turn
 * the state of the base into an amount of resources first, and `packPrice` turns that amount into
 * credits; other goods take their price from the catalogue by the steps owned. Nothing is stored
 * or sent.
 */
#include "features/store/rules/StoreOffers.h"

#include "buildings/rules/BuildingCatalogue.h"
#include "features/store/rules/CreditPrices.h"

const ResourcePack* packNamed(std::string_view code) {
    const auto pack = std::ranges::find(resourcePacks, code, &ResourcePack::code);
    return pack == std::end(resourcePacks) ? nullptr : pack;
}

std::int64_t packAmount(const ResourcePack& pack, std::int64_t held, std::int64_t cap) {
    if (pack.fillsUp())
        return std::max<std::int64_t>(cap - held, 0);
    // The pack must leave the stores short of full. With a cap of 1000, the 10 percent pack gives
    // 100 at 899 held, but 0 at 900.
    const bool staysBelowCap = held * 100 + cap * pack.percent < cap * 100;
    return staysBelowCap ? cap * pack.percent / 100 : 0;
}

int packPrice(std::int64_t amount) {
    return amount > 0 ? CreditPrices::ofResources(amount) : 0;
}

int wallLevelOf(std::string_view code) {
    return code == StoreCode::wallsToLevel2 ? 2 : code == StoreCode::wallsToLevel3 ? 3 : 0;
}

WallOffer wallOffer(int targetLevel, std::span<const int> wallLevels) {
    const BuildingProps& wall = BuildingCatalogue::of(BuildingType::Wall);
    WallOffer offer;
    std::int64_t resources = 0;
    for (const int level : wallLevels) {
        if (level < 1 || level >= targetLevel)
            continue;
        ++offer.walls;
        // `costs.at(from)` is the step from that level to the next: a wall of level 1 raised to 3
        // pays entries 1 and 2.
        for (int from = level; from < targetLevel; ++from)
            resources += wall.costs.at(from).r1 + wall.costs.at(from).r2;
    }
    offer.price = packPrice(resources);
    return offer;
}

bool isGround(std::string_view code) {
    return code == StoreCode::iceGround || code == StoreCode::desertGround;
}

std::optional<int> priceOf(const StoreGood& good, int owned) {
    // The bounds come first, so an empty price list returns before `front` is touched.
    if (owned < 0 || owned >= std::ssize(good.c) || good.c.front() == 0)
        return std::nullopt;
    return good.c[owned];
}

int memberPriceOf(int price, int share) {
    // Multiplied in 64 bits, then cut: 99 at a share of 8500 gives 84.
    return static_cast<int>(std::int64_t{price} * share / 10'000);
}
