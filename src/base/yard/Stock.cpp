// At home the stock stands twice, here and in `GLOBAL`, where it stays when other bases come onto the map.
#include "base/yard/Stock.h"

#include "base/BaseRecord.h"
#include "base/rules/Permits.h"
#include "base/yard/BaseExchanges.h"
#include "base/yard/Buildings.h"
#include "base/yard/Saving.h"
#include "buildings/kinds/BuildingResource.h"
#include "core/ViewControl.h"
#include "core/global/Formats.h"
#include "core/global/Modes.h"
#include "core/global/Outposts.h"
#include "core/global/Wealth.h"
#include "features/store/Boosts.h"

using namespace platform;

namespace {

// What the player pays from. Away from home, `BASE::_resources` is the stock of the base on the
// map, not the player's.
Resources& playersStock() {
    return isHome() ? BASE::_resources : GLOBAL::_resources;
}

// Takes a signed change, negative for a loss. Even a change of 0 marks the delta as dirty.
void note(ResourceDelta& delta, Resource resource, std::int64_t change) {
    amountOf(delta, resource) += change;
    delta.dirty = true;
}

// None comes only from `missingFor`. A cost index that the catalogue lacks counts as nothing
// missing.
std::optional<MetalAndOil> lackingFor(BuildingType type, int costIndex) {
    const Resources& stock = BASE::_resources;
    const BuildingCost* cost = BuildingCatalogue::of(type).costFrom(costIndex);
    return cost ? missingFor(*cost, {stock.r1, stock.r2}, {stock.r1max, stock.r2max}) : MetalAndOil{};
}

// ---- What follows from the buildings ----

std::int64_t hourlyRate(BuildingType harvester) {
    std::int64_t rate = 0;
    for (const BuildingBase* building : BASE::getBuildingsByType(harvester)) {
        // Level 0 yields nothing. The overdrive factor is applied once to the sum, not to each
        // building.
        if (building->_lvl > 0)
            rate += BuildingRules::hourlyProduction(building->_buildingProps, building->_lvl, 1);
    }
    return rate * BuildingResource::overdriveFactor();
}

int powerFrom(const BuildingBase& building) {
    if (building.isUnderWork() || building._hp <= 0 || building._repairing)
        return 0;
    if (building._countdownDisable <= 0)
        return building.PowerProduced();
    // While disabled, a building loses `_disableAmount` of its power, and all of it if that is 0.
    // Of 100 produced, an amount of 30 leaves 70, while 120 or 0 leaves none.
    return building._disableAmount > 0 ? std::max(building.PowerProduced() - building._disableAmount, 0) : 0;
}

void calcPower() {
    BASE::_powerUsage = BASE::_powerProduction = 0;
    // Usage is added for each main building, whether or not `powerFrom` lets it produce.
    for (const auto& [id, building] : BASE::_buildingsMain) {
        BASE::_powerUsage += building->PowerUsage();
        BASE::_powerProduction += powerFrom(*building);
    }
    const int productivity = CalcProductivity(BASE::_powerUsage, BASE::_powerProduction);
    // `exchange` stores the new value and yields the old one, so the server hears of it only when
    // it has changed.
    if (std::exchange(BASE::_powerProductivity, productivity) != productivity && isHome())
        CommunicateWatcher::requestElectricPct(productivity);
}

void setCaps(Resources& stock, MetalAndOil caps) {
    stock.r1max = caps.r1;
    stock.r2max = caps.r2;
}

void calcCaps() {
    MetalAndOil caps = storageCaps(BASE::yard(), GLOBAL::_upgradePacking);
    if (isHome()) {
        // Outposts count only on the advanced map. Three of them at a capacity of 1000 raise both
        // caps by 3000.
        const std::int64_t outposts = GLOBAL::_advancedMap != 0 ? std::ssize(GLOBAL::_mapOutpost) : 0;
        caps.r1 += outposts * GLOBAL::_outpostCapacity;
        caps.r2 += outposts * GLOBAL::_outpostCapacity;
        // Away from home this is skipped, or the player's own caps would be overwritten with those
        // of the base on the map.
        setCaps(GLOBAL::_resources, caps);
    }
    setCaps(BASE::_resources, caps);
}

} // namespace

// ---- Taking and giving ----

std::int64_t BASE::Charge(Resource resource, std::int64_t amount, Charging charging) {
    // All or nothing: with 100 in stock, a charge of 150 takes nothing and returns 0, while 100
    // takes it all. A charge of 0 also returns 0, so callers cannot tell it from a refusal. Unlike
    // `Fund`, this asks for no save.
    const std::int64_t stock = amountOf(playersStock(), resource);
    if (amount > stock)
        return 0;
    if (charging == Charging::TestOnly)
        return amount;
    setStock(resource, stock - amount);
    // At home the loss belongs to the base's delta, elsewhere to the attacker's, and the two are
    // saved separately.
    note(isHome() ? _deltaResources : GLOBAL::_attackersDeltaResources, resource, -amount);
    CalcResources();
    return amount;
}

bool BASE::ChargeEach(std::int64_t metal, std::int64_t oil, Charging charging) {
    const auto holds = [](Resource resource, std::int64_t amount) {
        // An amount of 0 has to be let through here, since `Charge` would answer it with 0 as if
        // it were refused.
        return amount == 0 || Charge(resource, amount, Charging::TestOnly) != 0;
    };
    // Both are tested before either is taken, so a price is never half paid.
    const bool isHeld = holds(Resource::Metal, metal) && holds(Resource::Oil, oil);
    if (isHeld && charging == Charging::Real) {
        Charge(Resource::Metal, metal);
        Charge(Resource::Oil, oil);
    }
    return isHeld;
}

// Pays into the base on the map, even when that is not the player's. Returns what really went in.
std::int64_t BASE::Fund(Resource resource, std::int64_t amount, Funding funding) {
    if (resource != Resource::Metal && resource != Resource::Oil)
        return 0;
    std::int64_t& stock = amountOf(_resources, resource);
    // Negative if the stock already lies above its cap, as it may after a forced funding.
    const std::int64_t room = (resource == Resource::Metal ? _resources.r1max : _resources.r2max) - stock;
    std::int64_t funded = 0;
    if (funding == Funding::Forced || room > 0) {
        // With 900 in stock, a cap of 1000 and an amount of 250, usual funding adds 100 and forced
        // funding adds all 250.
        funded = funding == Funding::Forced ? amount : std::min(amount, room);
        stock += funded;
        note(_deltaResources, resource, funded);
    }
    // `stock` refers to the base's copy, which is already changed; this brings the one in `GLOBAL`
    // level with it.
    if (isHome())
        setStock(resource, stock);
    if (isHome() && funded > 0)
        Save();
    ViewControl::tell(ViewControl::STANDINGCHANGE);
    return funded;
}

void BASE::FundEach(std::int64_t metal, std::int64_t oil) {
    Fund(Resource::Metal, metal);
    Fund(Resource::Oil, oil);
}

void BASE::setStock(Resource resource, std::int64_t amount) {
    // At home this writes both copies. Elsewhere both sides name the one in `GLOBAL`, and the
    // stock of the base on the map stays as it is.
    amountOf(GLOBAL::_resources, resource) = amountOf(playersStock(), resource) = amount;
}

void BASE::setCredit(std::int64_t credits) {
    if (!isHome())
        return;
    GLOBAL::_credits = _credits = credits;
    ViewControl::tell(ViewControl::CREDITCHANGE);
    ViewControl::tell(ViewControl::STANDINGCHANGE);
}

void BASE::noteCredit(std::int64_t credits) {
    _credits = credits;
    if (!isHome())
        GLOBAL::_credits = credits;
}

// ---- What happens to them ----

void BASE::takeLoadedStock(const BaseRecord& record) {
    // What the record leaves out falls back on the player's last known stock at home, but not on
    // another base, which must not inherit it.
    const Resources before = isHome() ? GLOBAL::_resources : Resources{};
    // Negative amounts become 0. Rates and caps are not carried over, so they need `CalcResources`
    // afterwards.
    _resources = {.r1 = std::max<std::int64_t>(record.r1.value_or(before.r1), 0),
                  .r2 = std::max<std::int64_t>(record.r2.value_or(before.r2), 0)};
    _credits = record.credits.value_or(GLOBAL::_credits);
    if (isHome())
        takeStockAlong();
}

void BASE::takeStockAlong() {
    GLOBAL::_resources = _resources;
    GLOBAL::_credits = _credits;
}

// Notes no delta and heeds no cap, unlike `Fund`.
void BASE::addToStock(MetalAndOil change) {
    _resources.r1 += change.r1;
    _resources.r2 += change.r2;
}

void BASE::loseStock(Resource resource, std::int64_t amount) {
    amountOf(_resources, resource) -= amount;
    note(_deltaResources, resource, -amount);
}

// Loot goes to the player's stock in `GLOBAL`, while `loseStock` takes from the base on the map.
void BASE::gainLoot(Resource resource, std::int64_t amount) {
    amountOf(GLOBAL::_resources, resource) += amount;
}

// Sets rather than adds: the whole starting stock becomes the delta, replacing what was noted
// before.
void BASE::startWith(MetalAndOil stock) {
    _resources.r1 = _deltaResources.r1 = stock.r1;
    _resources.r2 = _deltaResources.r2 = stock.r2;
    _deltaResources.dirty = true;
}

std::int64_t BASE::GetResTopupAmount(BuildingType type, int costIndex) {
    const std::optional<MetalAndOil> lacking = lackingFor(type, costIndex);
    // Metal and oil are summed: lacking 200 and 50 gives 250. 0 means that nothing is lacking, -1
    // that `missingFor` gave no answer.
    return lacking ? lacking->r1 + lacking->r2 : -1;
}

void BASE::TopupResources(BuildingType type, int costIndex) {
    if (const BuildingCost* cost = BuildingCatalogue::of(type).costFrom(costIndex))
        FundEach(std::max<std::int64_t>(cost->r1 - _resources.r1, 0),
                 std::max<std::int64_t>(cost->r2 - _resources.r2, 0));
}

// Called as a save is made. What is folded in stays until `CleanDeltaResources` runs on the
// answer, so the changes of a failed save are still there for the next.
void BASE::SaveDeltaResources() {
    foldInto(_savedDeltaResources, _deltaResources);
}

void BASE::CleanDeltaResources() {
    _savedDeltaResources = {};
}

// ---- Working out ----

void BASE::CalcResources() {
    _resources.r1Rate = hourlyRate(BuildingType::MetalFactory);
    _resources.r2Rate = hourlyRate(BuildingType::OilPump);
    calcPower();
    calcCaps();
}

std::string BASE::CalcHourlyResource(BuildingType type) {
    double amount = 0;
    for (const BuildingBase* building : getBuildingsByType(type)) {
        // Asks each harvester for its own production, whereas `hourlyRate` goes by the rules for
        // its level.
        if (const auto* harvester = building->as<BuildingResource>())
            amount += harvester->GetHourlyProduction();
    }
    return GLOBAL::FormatNumber(amount);
}
