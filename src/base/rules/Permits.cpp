/*
 * Answers whether a building may be placed or upgraded and whether the stock covers its price,
 * working only on the values passed in. Each check returns nothing when there is no objection, or
 * else the first refusal it meets, so the order of the tests decides what the player is told.
 * Permission and payment are separate calls, and neither looks at the other.
 */
#include "base/rules/Permits.h"

#include "buildings/rules/BuildingRules.h"

#include <ranges>

namespace {

using Reason = BuildingRefusal::Reason;

bool isMet(const BuildingRequirement& requirement, Yard yard) {
    return countIn(yard, requirement.type, requirement.level) >= requirement.count;
}

/// A type of which none is allowed yet has no limit: only its requirements hold it back.
std::optional<BuildingRefusal> whyNotOneMore(const BuildingProps& props, Yard yard, int extraLimit) {
    // Buildings still under construction count too, since no lowest level is given.
    const int count = countIn(yard, props.id);
    const int limitNow = BuildingRules::quantityLimit(props, commandCentreLevel(yard), extraLimit);
    if (limitNow == 0 || count < limitNow)
        return std::nullopt;
    // The limit at the highest centre level tells the two reasons apart. With 2 standing, 2
    // allowed now and 4 at the top, a higher centre is needed; with 4 standing, the limit is
    // final.
    const int limitTop = BuildingRules::quantityLimit(props, static_cast<int>(props.quantity.size()) - 1, extraLimit);
    return BuildingRefusal{.reason = count < limitTop ? Reason::NeedsHigherCentre : Reason::LimitReached,
                           .limit = limitTop};
}

} // namespace

std::optional<BuildingRefusal> whyNotBuild(const BuildingProps& props, Yard yard, int extraLimit) {
    const BuildingCost* cost = props.costFrom(0);
    if (!cost)
        return BuildingRefusal{Reason::LimitReached};
    if (const auto refusal = whyNotOneMore(props, yard, extraLimit))
        return refusal;
    // Two passes, so that a requirement with no matching building at all is reported before one
    // that is merely short in number, wherever they stand in the list.
    for (const BuildingRequirement& requirement : cost->re) {
        if (countIn(yard, requirement.type, requirement.level) == 0)
            return BuildingRefusal{Reason::NeedsBuilding, requirement};
    }
    for (const BuildingRequirement& requirement : cost->re) {
        if (!isMet(requirement, yard))
            return BuildingRefusal{Reason::TooFewBuildings, requirement};
    }
    return std::nullopt;
}

std::optional<BuildingRefusal> whyNotUpgrade(const StandingBuilding& building, Yard yard, Research research) {
    if (countIn(yard, BuildingType::CommandCentre) + countIn(yard, BuildingType::OutpostCentre) == 0)
        return BuildingRefusal{Reason::NoCommandCentre};
    // The cost is looked up by the present level, so level 3 asks for the step to 4; no cost means
    // there is no such step.
    const BuildingCost* cost = BuildingCatalogue::of(building.type).costFrom(building.level);
    if (!cost)
        return BuildingRefusal{Reason::FullyUpgraded};
    if (building.isBeingBuilt)
        return BuildingRefusal{Reason::StillBuilding};
    if (building.isBeingUpgraded)
        return BuildingRefusal{Reason::AlreadyUpgrading};
    if (research == Research::Running)
        return BuildingRefusal{Reason::Researching};
    // Walked backwards, so of several unmet requirements the last in the list is named.
    for (const BuildingRequirement& requirement : cost->re | std::views::reverse) {
        if (!isMet(requirement, yard))
            return BuildingRefusal{Reason::UpgradeLocked, requirement};
    }
    return std::nullopt;
}

std::optional<Shortfall> shortfallOf(const BuildingCost& cost, MetalAndOil stock, std::int64_t credits,
                                     std::int64_t exploit) {
    // The array's order is the order of precedence: if both oil and metal are short, only the oil
    // is returned.
    const Shortfall gaps[] = {{Resource::Exploit, cost.exploit - exploit},
                              {Resource::Credits, cost.r5 > 0 ? cost.r5 - credits : 0},
                              {Resource::Oil, cost.r2 - stock.r2},
                              {Resource::Metal, cost.r1 - stock.r1}};
    for (const Shortfall& gap : gaps) {
        if (gap.amount > 0)
            return gap;
    }
    return std::nullopt;
}

std::optional<MetalAndOil> missingFor(const BuildingCost& cost, MetalAndOil stock, MetalAndOil caps) {
    MetalAndOil missing;
    for (const Resource resource : {Resource::Metal, Resource::Oil}) {
        const std::int64_t price = amountOf(cost, resource);
        if (price <= 0 || price <= amountOf(stock, resource))
            continue;
        // A price above the cap voids the whole answer, even if the other resource could be topped
        // up. Callers must tell this from a result of zeros, which means that nothing is missing.
        if (price > amountOf(caps, resource))
            return std::nullopt;
        amountOf(missing, resource) = price - amountOf(stock, resource);
    }
    return missing;
}
