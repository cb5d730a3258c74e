#pragma once

#include "battle/units/Unit.h"

#include <memory>
#include <optional>
#include <vector>

struct SpawnOptions {
    Side side = Side::Defender;
    std::optional<platform::Point> orderPoint; ///< where it walks at once
    bool fadeIn = false;                       ///< without an order point it also drives in from outside
    Unit::Flag flag = Unit::FLAG_NORMAL;
};

/// All units on the map.
namespace Units {

using Point = platform::Point;
using List = std::vector<std::shared_ptr<Unit>>;

/// Null for an unknown type.
Unit* Spawn(Point at, int type, int id, const SpawnOptions& options = {});
void Tick();
/// Takes the units with this army id off the map at once; 0 names none.
void DellectUnit(int id);
void deleteUnit(Unit& unit);
void Clear();

/// Aircraft at home do not count.
bool HasAttackers(Side side);
int AttackerCount(Side side);
enum class Presence { None, Present, FlyingAway };
Presence HasAttackerTypeRetreating(Side side, int type);
inline bool isWing(const Unit& unit) {
    return unit._unitData.air == AirKind::FlyBy;
}

/// A drill or the defence event.
bool isFightAtHome();

inline List _units;            ///< all but the worker, oldest first
inline bool _activity = false; ///< some unit fights or looks for a way
inline int _enemyCount = 0;    ///< of the side that is not the player's, as of the last step
inline int _frame = 0;         ///< steps so far

} // namespace Units
