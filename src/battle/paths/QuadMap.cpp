/*
 * Keeps weak references in lists by place, and `_nodeCount` in step with the length of those
 * lists. The two helpers return how far a list grew or shrank, and their callers book it. A
 * removal looks in one node only, so it needs a place in the cell where the thing was filed.
 */
#include "battle/paths/QuadMap.h"

#include "battle/units/Unit.h"
#include "buildings/BuildingBase.h"

#include <algorithm>

namespace {

// Both give the number by which the list has changed.

template <class Thing>
int fileOnce(std::vector<platform::Weak<Thing>>& filed, Thing& thing) {
    if (std::ranges::any_of(filed, [&](const auto& entry) { return entry == &thing; }))
        return 0;
    filed.emplace_back(&thing);
    return 1;
}

/// What is gone by now leaves as well.
template <class Thing>
int unfile(std::vector<platform::Weak<Thing>>& filed, const Thing& thing) {
    // With one vanished entry beside the thing this gives 2, and the count must fall by both.
    return int(std::erase_if(filed, [&](const auto& entry) { return !entry || entry == &thing; }));
}

} // namespace

void QuadMap::Setup(platform::Size ground) {
    // A ground of 4096 by 2560 makes 16 by 10 cells: columns -9 to 10, rows -7 to 6.
    MAP_LEFT = -(cellOf(ground.width) >> 1) - 1;
    MAP_RIGHT = -MAP_LEFT + 1;
    MAP_TOP = (cellOf(ground.height) >> 1) + 1;
    MAP_BOTTOM = -MAP_TOP - 1;
}

void QuadMap::addNode(Unit& unit, Point place) {
    _nodeCount += fileOnce(nodeAt(place).units, unit);
}

void QuadMap::addNode(BuildingBase& building, Point place) {
    _nodeCount += fileOnce(nodeAt(place).buildings, building);
}

void QuadMap::delNode(const Unit& unit, Point place) {
    _nodeCount -= unfile(nodeAt(place).units, unit);
}

void QuadMap::delNode(const BuildingBase& building, Point place) {
    _nodeCount -= unfile(nodeAt(place).buildings, building);
}

void QuadMap::updateNode(Unit& unit, Point to, Point from) {
    auto& left = nodeAt(from).units;
    auto& entered = nodeAt(to).units;
    // Appending to the very list that `entry` points into could invalidate it, so a move within
    // one node ends here.
    if (&left == &entered)
        return;
    const auto entry = std::ranges::find_if(left, [&](const auto& filed) { return filed == &unit; });
    if (entry == left.end())
        return;
    entered.push_back(std::move(*entry));
    left.erase(entry);
}

void QuadMap::clearBuilding() {
    for (QuadNode& node : _nodes) {
        _nodeCount -= int(node.buildings.size());
        node.buildings.clear();
    }
}

void QuadMap::clear() {
    std::ranges::fill(_nodes, QuadNode{});
    _nodeCount = 0;
}
