#pragma once

#include "base/rules/Yard.h"
#include "buildings/rules/BuildingCatalogue.h"

#include <optional>

// Whether a building may be placed or upgraded, and whether it can be paid. The two are asked apart, since credits or a
// building from storage can stand in for the price, but never for the rest.

struct BuildingRefusal {
    enum class Reason {
        // Of placing
        NeedsBuilding,     ///< none of the type in `unmet` has its level
        NeedsHigherCentre, ///< a higher command centre allows more of them
        LimitReached,      ///< no base has more than `limit`
        TooFewBuildings,   ///< fewer than `unmet` asks for
        // Of upgrading
        NoCommandCentre,
        FullyUpgraded,
        StillBuilding,
        AlreadyUpgrading,
        Researching,
        UpgradeLocked ///< by `unmet`
    };

    Reason reason;
    BuildingRequirement unmet{};
    int limit = 0;
};

/// `extraLimit` is what the server grants this player beyond the catalogue's count.
std::optional<BuildingRefusal> whyNotBuild(const BuildingProps& props, Yard yard, int extraLimit = 0);

enum class Research { Idle, Running };
std::optional<BuildingRefusal> whyNotUpgrade(const StandingBuilding& building, Yard yard,
                                             Research research = Research::Idle);

struct Shortfall {
    Resource resource;
    std::int64_t amount;
};

/// Of metal, oil, credits and exploit, the last that does not suffice.
std::optional<Shortfall> shortfallOf(const BuildingCost& cost, MetalAndOil stock, std::int64_t credits,
                                     std::int64_t exploit = 0);
/// What a top-up has to add. None if it would not fit under the caps.
std::optional<MetalAndOil> missingFor(const BuildingCost& cost, MetalAndOil stock, MetalAndOil caps);
