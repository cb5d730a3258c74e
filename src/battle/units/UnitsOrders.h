#pragma once

#include "battle/units/Units.h"

#include <cstdint>
#include <optional>
#include <string_view>

/// Selection and orders. An order is true if any unit got it.
namespace Units {

enum class Selection { One, WholeType };
void Select(Unit& tapped, Selection how = Selection::One);
void Deselect();
bool Order(Point goal);
bool Order(BuildingBase& target);
bool Order(Unit& target);
/// Sends the selected soldiers to the door of a bunker. The caller knows whether there is room in it.
bool OrderBunker(const BuildingBase& bunker, const Unit::OnArrival& enter);

/// Of the selected units that the junkyard takes: their number, and what they cost to produce.
struct ScrapSummary {
    int count = 0;
    std::int64_t r1 = 0, r2 = 0;
};
ScrapSummary UnitsScrapable();
bool OrderJunkyard(const BuildingBase& junkyard, const Unit::OnArrival& scrap);

void listenForTaps();
inline bool _selected = false; ///< the tap of this frame has selected, so it orders nothing

/// The latest press on the map met a unit, and so means no building under it.
inline bool hasTakenPress = false;

// The tutorial's hold on the player and the enemy.
struct Circle {
    Point centre;
    double width = 0;
};
/// Sets "blockorders", "blockselect", "blockattackingbuildings" or "nurfenemy". Any other key does nothing.
void Flag(std::string_view key, bool on);
/// Sets "ordercircle".
void Flag(std::string_view key, const std::optional<Circle>& circle);
inline bool _blockOrders = false, _blockSelect = false, _blockAttackingBuildings = false;
inline bool _nurfEnemy = false;            ///< attackers are made weak, and keep near
inline std::optional<Circle> _orderCircle; ///< no move is ordered beyond it

} // namespace Units
