#pragma once

#include "base/BASE.h"
#include "core/NotBuiltYet.h"

#include <memory>
#include <vector>

namespace wire {
class Army;
}

class BuildingBase;
class Unit;

enum class AttackRequest { Start = 1, Flattened = 2, Withdrawn = 3, TimeUp = 4 };
enum class BaseReport { Usual = 0, AfterRaid = 1 };
enum class ReportedBuildings { All, MinesOnly };

/// Attacks, what changes in them, and their reports.
class BattleExchanges {
public:
    static void requestAttack(AttackRequest, BASE::StormCard = BASE::StormCard::No) {
        notBuiltYet("CommunicateWatcher::requestAttack");
    }
    /// Asks where in the campaign reinforcements were last granted.
    static void rceGetZengyuan() { notBuiltYet("CommunicateWatcher::rceGetZengyuan"); }

    /// Tells the server of changed units and buildings of the own base. Empties the list of units once it has gone out.
    static void requestBaseBattleModify(std::vector<std::shared_ptr<Unit>>& units,
                                        const std::vector<std::shared_ptr<BuildingBase>>& buildings,
                                        BaseReport type = BaseReport::Usual,
                                        ReportedBuildings which = ReportedBuildings::All);
    static wire::Army armyPacker(const Unit& unit);
};
