#pragma once

#include "battle/rules/UnitCatalogue.h"

#include <algorithm>

/// Who may man a bunker, and what its fall does to them.
namespace garrison {

inline bool admits(const UnitKind& kind) {
    return kind.group == UnitTypes::GROUP_FOOT && kind.id != UnitTypes::UNIT_FOOT_TECH && kind.id != UnitTypes::UNIT_FOOT_MECH;
}

/// Nobody dies of it.
constexpr int healthAfterFall(int health) {
    constexpr double DESTROY_DAMAGE = 0.75;
    return std::max(static_cast<int>(health * DESTROY_DAMAGE), 1);
}

} // namespace garrison
