/*
 * Picks the one piece of work to show for a building and turns its countdown into a step from 0 to
 * `lastStep`. `ShownWork::of` tests the building's state in order of precedence and has the
 * helpers find the full duration and the time left, which `countingDown` converts. No value means
 * that there is nothing to show.
 */
#include "display/ShownWork.h"

#include "battle/army/Academy.h"
#include "battle/units/UnitsStats.h"
#include "buildings/kinds/BuildingProducer.h"
#include "buildings/kinds/BuildingResource.h"
#include "core/functions/Calendar.h"
#include "platform/foundation/Numbers.h"

#include <algorithm>

using namespace platform;

namespace {

// With 200 seconds in total and 50 left, 49 * 150 / 200 is 36.75, which gives step 36. A total of
// zero gives step 0 instead of a division by zero. The clamp covers a time left that is negative
// or larger than the total.
ShownWork countingDown(ShownWork::Label label, double total, double left) {
    const int step = total > 0 ? wholePartInt(ShownWork::lastStep * (total - left) / total) : 0;
    return {label, std::clamp(step, 0, ShownWork::lastStep)};
}

int secondsToLeave(const BuildingBase& building, int level) {
    const BuildingCost* cost = building._buildingProps.costFrom(level);
    return cost ? cost->time : 0;
}

/// A prefab goes through all its levels in one construction.
int constructionSeconds(const BuildingBase& building) {
    if (building._prefab <= 0)
        return secondsToLeave(building, building._lvl);
    int seconds = 0;
    // A prefab of 3 adds up the times of levels 0, 1 and 2.
    for (int level = 0; level < building._prefab; ++level)
        seconds += secondsToLeave(building, level);
    return seconds;
}

std::optional<ShownWork> productionIn(const BuildingProducer& producer) {
    if (producer._inProduction == 0)
        return std::nullopt;
    return countingDown(ShownWork::Producing, producer.productionSeconds(producer._inProduction),
                        producer._countdownProduce);
}

std::optional<ShownWork> boostOf(const BuildingResource& works) {
    using Works = BuildingResource;
    const auto [factor, begin, end] = works.resource() == Resource::Metal
                                          ? std::tuple(Works::s_metalacc, Works::s_metalbegin, Works::s_metalend)
                                          : std::tuple(Works::s_oilacc, Works::s_oilbegin, Works::s_oilend);
    if (factor == 1 || !works._producing)
        return std::nullopt;
    // Past the end the time left is negative, and the step stays at the last one.
    return countingDown(ShownWork::Boosted, double(end - begin), double(end - GlobalFunction::getServerSecond()));
}

std::optional<ShownWork> researchOn(std::initializer_list<UnitTypes::Group> groups) {
    // The first group with a unit under research decides, so the order of the list is the
    // precedence.
    for (const UnitTypes::Group group : groups) {
        const int unit = Academy::GetUpgradingUnit(group);
        if (unit == 0)
            continue;
        const Academy::Research& research = Academy::_upgrades.at(unit);
        // The duration is that of the level being researched, one above the present one.
        const double total = Units::GetProperty(unit, UnitStat::UpgradeTime, {.level = research.level + 1});
        return countingDown(ShownWork::Researching, total, research.time);
    }
    return std::nullopt;
}

} // namespace

std::optional<ShownWork> ShownWork::of(const BuildingBase& building) {
    // This comes before the test for destruction, so a destroyed building under repair still shows
    // its repair. The step stays 0.
    if (building._repairing)
        return ShownWork{Repairing};
    if (building._destroyed)
        return std::nullopt;
    if (building._countdownBuild > 0)
        return countingDown(Building, constructionSeconds(building), building._countdownBuild);
    if (building._countdownUpgrade > 0)
        return countingDown(Upgrading, secondsToLeave(building, building._lvl), building._countdownUpgrade);
    if (const auto* producer = building.as<BuildingProducer>())
        return productionIn(*producer);
    if (const auto* works = building.as<BuildingResource>())
        return boostOf(*works);
    if (building._type == BuildingType::Academy)
        return researchOn({UnitTypes::GROUP_FOOT});
    if (building._type == BuildingType::TechCentre)
        return researchOn({UnitTypes::GROUP_VEHICLE, UnitTypes::GROUP_AIR});
    return std::nullopt;
}
