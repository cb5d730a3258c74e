#pragma once

#include "base/rules/Area.h"
#include "buildings/rules/BuildingType.h"

#include <functional>

namespace server {

class Building;
class Player;

/// Where on a player's base something can be put.
class Ground {
public:
    /// All buildings are in the way but those that are left out: the one that is being moved, say.
    explicit Ground(const Player& player, const std::function<bool(const Building&)>& isLeftOut = nullptr);

    platform::Size area() const { return _area; }
    /// Mines may lie beyond the border too.
    bool hasRoomFor(BuildingType type, platform::Point place) const;

private:
    Occupancy _tiles;
    platform::Size _area;
};

platform::Point placeOf(const Building& building);

} // namespace server
