#pragma once

#include "core/NotBuiltYet.h"

#include <cstdint>
#include <map>

class BuildingBase;

/// Research on units.
class Academy {
public:
    struct Research {
        int level = 0;
        int time = 0; ///< seconds left of the next level's research; 0 while none runs
    };

    /// Takes the research of a loaded base.
    static void Data(const std::map<int, Research>& research) {
        notBuiltYet("Academy::Data");
        _upgrades = research;
    }
    /// The server has started the research of the next level.
    static void StartUpgrade(int /*unitType*/) { notBuiltYet("Academy::StartUpgrade"); }
    /// The server has cancelled it.
    static void CancelUpgrade(int /*unitType*/) { notBuiltYet("Academy::CancelUpgrade"); }
    /// Completes it, if it still runs.
    static void FinishUpgradeB(int /*unitType*/) { notBuiltYet("Academy::FinishUpgradeB"); }
    static void Tick(std::int64_t /*seconds*/ = 1) { notBuiltYet("Academy::Tick"); }
    /// 0 while the unit type is locked.
    static int levelOf(int unitType) {
        const auto entry = _upgrades.find(unitType);
        return entry == _upgrades.end() ? 0 : entry->second.level;
    }
    /// The type of that group which is being researched; 0 if none is.
    static int GetUpgradingUnit(int /*group*/) {
        notBuiltYet("Academy::GetUpgradingUnit");
        return 0;
    }
    /// Marks the academy or the tech centre as busy where a research runs.
    static void Setup() { notBuiltYet("Academy::Setup"); }
    static void Show(BuildingBase&) { notBuiltYet("Academy::Show"); }

    static inline std::map<int, Research> _upgrades; ///< of the base on the map, by unit type
};
