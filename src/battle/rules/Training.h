#pragma once

#include "battle/rules/UnitCatalogue.h"

#include <cstdint>
#include <map>

/// What it takes to research, produce and scrap units.
namespace training {

/// By unit type. One at 0 is being unlocked, and one that is missing is still locked.
using ResearchLevels = std::map<int, int>;

struct Cost {
    std::int64_t r1 = 0; ///< metal
    std::int64_t r2 = 0; ///< oil
    int seconds = 0;

    bool operator==(const Cost&) const = default;
};

int levelOf(int type, const ResearchLevels& levels);

// Research

enum class ResearchRefusal { None, NotOffered, AtTopLevel, BuildingTooLow, PrerequisiteLocked };

/// Whether an academy or tech centre of that level may research the type's next level. Stock and work are not asked.
ResearchRefusal whyNotResearch(const UnitKind& kind, const ResearchLevels& levels, int buildingLevel);
/// Of the step to `level`; 1 is the unlock.
Cost researchCost(const UnitKind& kind, int level);

// Production

/// At that research level, before the producer's level and the production tech have their say.
Cost productionCost(const UnitKind& kind, int level);
/// Each level of a producer takes a twentieth off the time.
constexpr double ProductionMultiplier(int producerLevel) {
    return 1 - (producerLevel - 1) / 20.0;
}
/// What a producer needs for one unit; `secondsSaved` is the production tech's share.
int productionSeconds(double productionTime, int producerLevel, int secondsSaved = 0);

// Scrapping

/// The share of its production cost that a scrapped unit brings back.
constexpr double REFUND_PERCENT = 0.5;
/// Vehicles, but for the golden and the super tanks.
bool isScrappable(const UnitKind& kind);

} // namespace training
