/*
 * Holds the rules for researching, producing and scrapping units, worked out from the catalogue's
 * stats per level and the player's research levels. It keeps no state, and the callers do the
 * paying and the waiting.
 */
#include "battle/rules/Training.h"

#include "platform/foundation/Numbers.h"

#include <algorithm>

namespace training {

int levelOf(int type, const ResearchLevels& levels) {
    const auto entry = levels.find(type);
    // Locked types and those being unlocked both give 0; only `contains` tells them apart.
    return entry == levels.end() ? 0 : entry->second;
}

ResearchRefusal whyNotResearch(const UnitKind& kind, const ResearchLevels& levels, int buildingLevel) {
    const int level = levelOf(kind.id, levels);
    if (kind.availability != Availability::Trained)
        return ResearchRefusal::NotOffered;
    if (level >= kind.topLevel())
        return ResearchRefusal::AtTopLevel;
    // This comes after the top level check, so `level + 1` never lies above the top level.
    if (buildingLevel < kind[UnitStat::UpgradeAcademyLevel].at(level + 1))
        return ResearchRefusal::BuildingTooLow;
    // Only the unlock asks for the prerequisite, and an entry at 0 is enough to meet it.
    if (level == 0 && kind.prerequisite != 0 && !levels.contains(kind.prerequisite))
        return ResearchRefusal::PrerequisiteLocked;
    return ResearchRefusal::None;
}

Cost researchCost(const UnitKind& kind, int level) {
    return {.r1 = platform::wholePart(kind[UnitStat::UpgradeCostR1].at(level)),
            .r2 = platform::wholePart(kind[UnitStat::UpgradeCostR2].at(level)),
            .seconds = platform::wholePartInt(kind[UnitStat::UpgradeTime].at(level))};
}

Cost productionCost(const UnitKind& kind, int level) {
    return {.r1 = platform::wholePart(kind[UnitStat::ProductionCostR1].at(level)),
            .r2 = platform::wholePart(kind[UnitStat::ProductionCostR2].at(level)),
            .seconds = platform::wholePartInt(kind[UnitStat::ProductionTime].at(level))};
}

int productionSeconds(double productionTime, int producerLevel, int secondsSaved) {
    // For 100 seconds, level 5 and 10 saved: 100 * 0.8 - 10 = 70. Large savings stop at 0.
    return std::max(0, platform::wholePartInt(productionTime * ProductionMultiplier(producerLevel) - secondsSaved));
}

bool isScrappable(const UnitKind& kind) {
    constexpr int treasured[] = {UnitTypes::UNIT_VEHICLE_GOLDMEGATANK, UnitTypes::UNIT_SUPER_VEHICLE_ENDMEGATANK,
                                 UnitTypes::UNIT_SUPER_VEHICLE_GOLDMEGATANK, UnitTypes::UNIT_VEHICLE_GOLDMAMMOTH};
    // The list only matters for vehicles, since other groups fail the first test.
    return kind.group == UnitTypes::GROUP_VEHICLE && std::ranges::count(treasured, kind.id) == 0;
}

} // namespace training
