#pragma once

#include "battle/rules/UnitTypes.h"

#include <vector>

struct ArmyRecord;

/// The army's records: from them to the map, and back.
namespace Units {

/// Makes the defenders of a loaded base.
void Data(const std::vector<ArmyRecord>& army);
/// At home they are written where they stand, elsewhere at their posts.
std::vector<ArmyRecord> Export(Side side);
/// Makes the own army whole, with those in bunkers, and tells the server.
void HealArmy();
/// Once a second: on every fourth, reports changes of health in the own base.
void healTick();

inline bool isStartHeal = false; ///< some health has changed since the last report

} // namespace Units
