#pragma once

#include "core/NotBuiltYet.h"

#include <memory>
#include <vector>

class BuildingBase;
class Unit;

/// Attacks, what changes in them, and their reports.
class BattleExchanges {
public:
    /// Empties the list of units.
    static void requestBaseBattleModify(std::vector<std::shared_ptr<Unit>>& /*units*/,
                                        const std::vector<std::shared_ptr<BuildingBase>>& /*buildings*/) {
        notBuiltYet("CommunicateWatcher::requestBaseBattleModify");
    }
};
