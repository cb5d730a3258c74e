/*
 * Notices when a fight stands still and gets the attackers moving again. Standstill boils the
 * field down to one number and counts the calls without a real change, while urgeOnStragglers
 * orders attackers towards defenders that can strike them. Neither calls the other, so the caller
 * decides how long to wait.
 */
#include "features/defence/Stragglers.h"

#include "base/yard/Buildings.h"
#include "battle/units/Units.h"
#include "buildings/kinds/BuildingTower.h"
#include "platform/foundation/Random.h"

#include <algorithm>
#include <cmath>

using platform::Point;

namespace {

/// The units, and what is left of the buildings.
double countStanding() {
    double standing = std::ranges::count_if(Units::_units, &Unit::isAlive);
    // A building at 50 of 200 adds 0.25. The lower bound of 1 prevents a division by zero.
    for (const auto& [id, building] : BASE::_buildingsAll)
        standing += double(building->_hp) / std::max(building->_hpMax, 1);
    return standing;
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

int Standstill::tick() {
    constexpr double worthWaitingFor = 0.5; // of a building
    const double standing = countStanding();
    if (std::abs(standing - _standing) < worthWaitingFor)
        return ++_seconds;
    // Renewed only on a real change, so slow damage adds up: at 0.2 a second, the third call sees
    // 0.6 and starts again from 0.
    _standing = standing;
    return _seconds = 0;
}

void urgeOnStragglers() {
    for (const auto& unit : Units::_units) {
        if (!unit->_attacker || !unit->isAlive())
            continue;
        // An attacker that nothing can strike keeps its present order.
        if (const std::vector<Point> threats = threatsTo(*unit); !threats.empty())
            unit->Order(threats[platform::Random::shared().below(int(threats.size()))]);
    }
}
