/*
 * Looks up, counts and visits the buildings that stand on the map, and answers questions of
 * geometry about them. The lookups read `_buildingsAll`, whose entries share ownership, so the raw
 * pointers handed out are borrowed and should not be kept beyond the building's life. Two tallies
 * by type stand beside that map: finished buildings, which the missions hear about, and owned ones
 * that wait to be placed.
 */
#include "base/yard/Buildings.h"

#include "base/QUESTS.h"
#include "buildings/BuildingBase.h"

using namespace platform;

namespace {

/// Whether the line enters the circle, leaves it, or lies in it. One that only touches it does not.
bool crossesCircle(Point from, Point to, Point centre, double radius) {
    const auto dot = [](Point one, Point other) { return one.x * other.x + one.y * other.y; };
    const Point along = to - from, outside = from - centre;
    const double a = dot(along, along), b = 2 * dot(along, outside), c = dot(outside, outside) - radius * radius;
    const double discriminant = b * b - 4 * a * c;
    // A line of no length has a, b and the discriminant at 0, so it leaves here before the
    // division by a.
    if (discriminant <= 0)
        return false;
    // Both are fractions of the way along the line. From (0,0) to (10,0) with centre (5,0) and
    // radius 3, a is 100, b is -100 and c is 16, so the root is 60, entry 0.2 and exit 0.8.
    const double entry = (-b - std::sqrt(discriminant)) / (2 * a), exit = (-b + std::sqrt(discriminant)) / (2 * a);
    // A line wholly inside has its entry below 0 and its exit above 1, and passes too.
    return entry <= 1 && exit >= 0;
}

} // namespace

BuildingBase* BASE::getBuilding(int id) {
    const auto found = _buildingsAll.find(id);
    return found == _buildingsAll.end() ? nullptr : found->second.get();
}

std::vector<BuildingBase*> BASE::getBuildingsByType(BuildingType type) {
    std::vector<BuildingBase*> found;
    for (const auto& [id, building] : _buildingsAll) {
        if (building->_type == type)
            found.push_back(building.get());
    }
    return found;
}

std::vector<StandingBuilding> BASE::yard() {
    std::vector<StandingBuilding> standing;
    standing.reserve(_buildingsAll.size());
    for (const auto& [id, building] : _buildingsAll)
        standing.push_back(standingOf(*building));
    return standing;
}

StandingBuilding BASE::standingOf(const BuildingBase& building) {
    return {building._type, building._lvl, building._countdownBuild > 0, building.isUpgrading()};
}

void BASE::tickEach(const BuildingMap& buildings, void (BuildingBase::*tick)()) {
    for (auto next = buildings.begin(); next != buildings.end();) {
        // The pair is copied, which keeps the building alive through its own turn even if that
        // turn takes it out of the map.
        const auto [id, building] = *next;
        std::invoke(tick, building);
        // The next one is sought by id, since the turn may have erased this entry or its neighbour
        // and left an iterator dangling. A building added meanwhile gets a turn in this pass only
        // if its id is higher.
        next = buildings.upper_bound(id);
    }
}

bool BASE::IsProducerType(BuildingType type) {
    return type == BuildingType::Barracks || type == BuildingType::WarFactory || type == BuildingType::Airfield;
}

bool BASE::IsAcademyType(BuildingType type) {
    return type == BuildingType::Academy || type == BuildingType::TechCentre;
}

void BASE::TallyBuilding(BuildingType type, int step) {
    QUESTS::Check("b" + std::to_string(numberOf(type)) + "count", _buildingCounts[type] += step);
}

bool BASE::WallIntersects(Point from, Point to) {
    constexpr double margin = 8;
    return std::ranges::any_of(_buildingsAll, [&](const auto& entry) {
        const BuildingBase& building = *entry.second;
        const Point centre = building.position();
        // The ends are matched exactly, so callers must pass the very positions of the buildings
        // to be left out.
        return centre != from && centre != to &&
               crossesCircle(from, to, centre, building.footprint().width / 2 + margin);
    });
}

void BASE::BuildingStorageAdd(BuildingType type) {
    ++_buildingsStored[type];
}

bool BASE::BuildingStorageRemove(BuildingType type) {
    if (BuildingStorageCount(type) == 0)
        return false;
    --_buildingsStored[type];
    return true;
}

int BASE::BuildingStorageCount(BuildingType type) {
    // Looks without `[]`, so that asking adds no empty entry.
    const auto found = _buildingsStored.find(type);
    return found == _buildingsStored.end() ? 0 : found->second;
}
