#pragma once

#include "core/NotBuiltYet.h"

#include <map>

/// Research on units.
class Academy {
public:
    static void Tick() { notBuiltYet("Academy::Tick"); }
    /// 0 while the unit type is locked.
    static int levelOf(int unitType) {
        const auto entry = _upgrades.find(unitType);
        return entry == _upgrades.end() ? 0 : entry->second.level;
    }

    struct Research {
        int level = 0;
        int time = 0; ///< seconds left of the next level's research; 0 while none runs
    };
    static inline std::map<int, Research> _upgrades; ///< of the base on the map, by unit type
};
