#include "features/defence/Stragglers.h"

#include "base/yard/Buildings.h"
#include "battle/units/Units.h"
#include "buildings/kinds/BuildingTower.h"
#include "platform/foundation/Random.h"

#include <algorithm>

using platform::Point;

namespace {

std::ptrdiff_t unitsAndBuildings = 0; ///< that stood a second ago
int quietSeconds = 0;

std::ptrdiff_t countStanding() {
    return std::ranges::count_if(Units::_units, [](const auto& unit) { return unit->isAlive(); }) +
           std::ranges::count_if(BASE::_buildingsAll, [](const auto& entry) { return entry.second->_hp > 0; });
}

/// The towers and soldiers that can strike it.
std::vector<Point> threatsTo(const Unit& enemy) {
    std::vector<Point> places;
    const auto addIf = [&](Point place, bool strikesAir, bool strikesLand) {
        if (enemy.flies() ? strikesAir : strikesLand)
            places.push_back(place);
    };
    for (const auto& [id, building] : BASE::_buildingsTowers) {
        if (const auto* tower = dynamic_cast<const BuildingTower*>(&*building); tower && tower->_hp > 0)
            addIf(tower->position(), tower->canTargetAir(), tower->canTargetLand());
    }
    for (const auto& unit : Units::_units) {
        if (!unit->_attacker && unit->isInTheField() && !unit->_unitData.heal)
            addIf(unit->position(), unit->_unitData.canTargetAir, unit->_unitData.canTargetLand);
    }
    return places;
}

} // namespace

void urgeOnStragglers() {
    constexpr int patience = 45;
    const std::ptrdiff_t before = std::exchange(unitsAndBuildings, countStanding());
    quietSeconds = before == unitsAndBuildings ? quietSeconds + 1 : 0;
    if (quietSeconds < patience)
        return;
    quietSeconds = 0;
    for (const auto& unit : Units::_units) {
        if (!unit->_attacker || !unit->isAlive())
            continue;
        if (const std::vector<Point> threats = threatsTo(*unit); !threats.empty())
            unit->Order(threats[platform::Random::shared().below(int(threats.size()))]);
    }
}
