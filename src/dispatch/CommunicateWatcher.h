#pragma once

#include "core/NotBuiltYet.h"

#include <memory>
#include <vector>

class BuildingBase;
class Unit;

/// Where messages meet game code.
class CommunicateWatcher {
public:
    static void sendRecordData(int /*value*/) { notBuiltYet("CommunicateWatcher::sendRecordData"); }
    /// Empties the list of units.
    static void requestBaseBattleModify(std::vector<std::shared_ptr<Unit>>& /*units*/,
                                        const std::vector<std::shared_ptr<BuildingBase>>& /*buildings*/) {
        notBuiltYet("CommunicateWatcher::requestBaseBattleModify");
    }
};
