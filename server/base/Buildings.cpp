/*
 * Reads and changes the buildings in a player's record, and sums up what the base as a whole can
 * hold, produce and power. Single buildings are described for the client, found, added, raised and
 * removed here. A finished construction or upgrade goes through raiseLevel, which ends in score,
 * where points and base value decide the player's level. The storage limits and the base value are
 * worked out from the list that yardOf draws up. Nothing is cached, so these sums follow the
 * record as it stands at each call.
 */
#include "server/base/Buildings.h"

#include "base/rules/Level.h"
#include "buildings/rules/BuildingRules.h"
#include "platform/foundation/Numbers.h"
#include "server/army/Army.h"
#include "server/army/Queues.h"
#include "server/army/Research.h"
#include "server/base/Defences.h"
#include "server/tutorial/Targets.h"

using namespace platform;

namespace server {

// ---- One building ----

bool isAvailable(const Player& owner, const Building& building) {
    return building.work_left() == 0 && isSound(owner, building);
}

// A full building stops harvesting, and with that it also stops drawing power as a working one.
// The kind is tested first, so the capacity is read for resource buildings only.
bool isHarvesting(const Player& owner, const Building& building) {
    const BuildingProps& props = propsOf(building);
    return props.type == BuildingKind::Resource && isAvailable(owner, building) &&
           building.stored() < props.capacity.at(building.level());
}

StandingBuilding standingOf(const Building& building) {
    return {typeOf(building), building.level(), isBeingBuilt(building), isBeingUpgraded(building)};
}

wire::BuildingData describe(const Player& owner, const Building& building) {
    wire::BuildingData data;
    data.set_id(building.id());
    data.set_t(building.type());
    data.set_l(building.level());
    data.set_x(building.x());
    data.set_y(building.y());

    // The remaining seconds go into one field for a construction and into another for an upgrade.
    // Fields that do not apply stay unset.
    if (isBeingBuilt(building))
        data.set_cb(building.work_left());
    if (isBeingUpgraded(building))
        data.set_cu(building.work_left());
    if (building.has_health())
        data.set_hp(building.health());
    if (building.is_repairing())
        data.set_re(1);

    if (building.has_stored())
        data.set_st(building.stored());
    if (isHarvesting(owner, building)) {
        data.set_pr(1);
        // This is the rest of the running cycle: of 60 seconds with 45 done, 15 are sent.
        data.set_cp(BuildingRules::cycleLength(propsOf(building), building.level()) - building.cycle_done());
    }
    if (building.is_overdriven())
        data.set_pod(true);
    if (BuildingRules::unitGroupOf(typeOf(building)) != 0)
        *data.mutable_prcarmy() = describeQueue(building);
    // Asking for x is enough, since setRallyPoint sets both coordinates together.
    if (building.has_rally_x()) {
        data.set_rallyx(building.rally_x());
        data.set_rallyy(building.rally_y());
    }

    if (building.is_spent())
        data.set_f(true);
    if (building.arming_left() > 0)
        data.set_cr(building.arming_left());
    if (building.remake_level() > 0)
        data.set_superlv(building.remake_level());
    if (typeOf(building) == BuildingType::PrismTower)
        data.set_lightpowerreactionslicecurrcnt(lightPowerOf(building));
    return data;
}

// ---- Finding, adding and removing ----

Building* findBuilding(Player& player, int id) {
    for (Building& building : *player.mutable_base()->mutable_buildings()) {
        if (building.id() == id)
            return &building;
    }
    return nullptr;
}

// The first match in the order of the record is returned. A building under construction is passed
// over, so null can also mean that one is on its way.
const Building* findBuilding(const Player& player, BuildingType type) {
    for (const Building& building : player.base().buildings()) {
        if (typeOf(building) == type && !isBeingBuilt(building))
            return &building;
    }
    return nullptr;
}

Building& addBuilding(Player& player, BuildingType type, Point place, int level) {
    Base& base = *player.mutable_base();
    // Ids only count up and are not given out again after a removal: if building 7 is torn down,
    // the next one is still 8. An old id in a late request therefore can't hit a newer building.
    base.set_last_building_id(base.last_building_id() + 1);
    Building& building = *base.add_buildings();
    building.set_id(base.last_building_id());
    building.set_type(numberOf(type));
    building.set_level(level);
    building.set_x(wholePartInt(place.x));
    building.set_y(wholePartInt(place.y));
    return building;
}

// The caller sees to payment and permission; this only carries out the end of the work.
void raiseLevel(Player& player, Building& building, std::int64_t creditsPaid) {
    const BuildingProps& props = propsOf(building);
    // The points must be worked out before the level and the work change, because both decide what
    // is counted here. An upgrade from level 3 earns the points of level 4.
    const std::int64_t points = isBeingBuilt(building) ? BuildingRules::constructionPoints(props)
                                                       : BuildingRules::upgradePoints(props, building.level() + 1);
    if (!isBeingBuilt(building))
        countForTargets(player, TargetType::Upgrades);
    building.set_level(building.level() + 1);
    building.clear_work_left();
    building.clear_is_overdriven();
    makeWhole(building);
    // Work bought with credits earns no points, but score is called all the same: the higher
    // building level can raise the base value, and with it the player's level.
    score(player, creditsPaid == 0 ? points : 0);
}

void removeBuilding(Player& player, int id) {
    auto& buildings = *player.mutable_base()->mutable_buildings();
    for (int n = 0; n < buildings.size(); ++n) {
        // The search ends with the deletion, which moves the later entries up. References to the
        // removed building are dead from here on, and an unknown id changes nothing.
        if (buildings[n].id() == id)
            return buildings.DeleteSubrange(n, 1);
    }
}

// ---- The whole base ----

std::vector<StandingBuilding> yardOf(const Player& player) {
    // Scrap heaps are left out, so they count neither for permits nor for storage or base value.
    // Buildings under construction are in the list, marked as such.
    std::vector<StandingBuilding> yard;
    for (const Building& building : player.base().buildings()) {
        if (typeOf(building) != BuildingType::ScrapHeap)
            yard.push_back(standingOf(building));
    }
    return yard;
}

StoreEffects storeEffects(const Player& player) {
    // Whether an effect still lasts is judged by the player's clock, which can lag behind real
    // time while his hours are being worked through.
    return effectsOf(storedata_ProtoToJson(player.base().owned_goods()), player.clock());
}

int extraLimit(const Player& player, BuildingType type) {
    for (const wire::ExtraBld& extra : player.base().extra_limits()) {
        if (extra.bid() == numberOf(type))
            return extra.num();
    }
    return 0;
}

Goods storageCaps(const Player& player) {
    // The leading colons reach the global function of the same name. Without them the call would
    // find only the one being defined here.
    const MetalAndOil caps = ::storageCaps(yardOf(player), storeEffects(player).storageFactor);
    return {.metal = caps.r1, .oil = caps.r2};
}

Goods hourlyProduction(const Player& player) {
    Goods hourly;
    for (const Building& building : player.base().buildings()) {
        const BuildingProps& props = propsOf(building);
        if (props.type != BuildingKind::Resource || isBeingBuilt(building))
            continue;
        // Whatever harvests and is no metal factory counts as oil. Damage, full stores and running
        // upgrades make no difference to this figure.
        std::int64_t& product = props.id == BuildingType::MetalFactory ? hourly.metal : hourly.oil;
        product += BuildingRules::hourlyProduction(props, building.level(), 1);
    }
    return hourly;
}

Goods raisedToProduction(const Player& player, Goods goods, int minutes) {
    const Goods hourly = hourlyProduction(player);
    // An amount of 0 stays 0, so a reward of metal alone gains no oil. With 2400 metal an hour and
    // 30 minutes, 500 metal become 1200. Multiplying comes before dividing, as 30 / 60 in whole
    // numbers would be 0.
    if (goods.metal > 0)
        goods.metal = std::max(goods.metal, hourly.metal * minutes / 60);
    if (goods.oil > 0)
        goods.oil = std::max(goods.oil, hourly.oil * minutes / 60);
    return goods;
}

Goods whatFits(const Player& player, Goods goods) {
    const Goods caps = storageCaps(player);
    // Stock can lie above the limit: 1200 metal under a limit of 1000 leaves room for -200, which
    // becomes 0. The goods must not be negative, since clamp needs its upper bound to be no less
    // than the lower.
    goods.metal = std::clamp<std::int64_t>(caps.metal - player.metal(), 0, goods.metal);
    goods.oil = std::clamp<std::int64_t>(caps.oil - player.oil(), 0, goods.oil);
    return goods;
}

namespace {

int powerDrawnBy(const Player& player, const Building& building) {
    return BuildingRules::powerUsage(propsOf(building),
                                     {.level = building.level(),
                                      .upgrading = isBeingUpgraded(building),
                                      .standing = !isInRuins(building),
                                      .working = isHarvesting(player, building) || isProducing(player, building) ||
                                                 isResearching(player, building)});
}

int powerGivenBy(const Building& building) {
    using BuildingRules::Overdrive;
    if (typeOf(building) != BuildingType::PowerPlant)
        return 0;
    // A power plant gives nothing at all while it is built, upgraded, repaired or in ruins, so
    // upgrading one can lower the productivity of the whole base.
    if (building.work_left() > 0 || isInRuins(building) || building.is_repairing())
        return 0;
    return BuildingRules::powerProduced(propsOf(building), building.level(),
                                        building.is_overdriven() ? Overdrive::On : Overdrive::Off);
}

} // namespace

int productivityOf(const Player& player) {
    int drawn = 0, given = 0;
    for (const Building& building : player.base().buildings()) {
        drawn += powerDrawnBy(player, building);
        given += powerGivenBy(building);
    }
    return CalcProductivity(drawn, given);
}

void score(Player& player, std::int64_t points) {
    player.set_points(player.points() + points);
    // The base value never falls here, so losing a building does not cost the player his level.
    player.set_base_value(std::max(player.base_value(), baseValueOf(yardOf(player))));
    const int level = levelOf(player.points() + player.base_value()).level;
    // The old level is still in the record at this point, so the comparison has to come before
    // set_level. The army is healed only when the level rises.
    if (level > player.level())
        healArmy(player);
    player.set_level(level);
}

} // namespace server
