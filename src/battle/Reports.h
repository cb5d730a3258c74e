#pragma once

#include "platform/foundation/Lifetime.h"

#include <memory>
#include <vector>

class BuildingBase;
class Unit;

/// What has changed on the map and is still to be reported to the server. Only Reports.cpp writes the two queues.
namespace GLOBAL {

void addBuildingModify(BuildingBase& building);
void addArmyModify(Unit& unit);
/// A unit of the other side may have the same id, and stays.
void delArmyModify(const Unit& unit);
/// Reports the changed units and the housing that the army takes.
void totalPeopleCheck();
/// The same, but only on the own base.
void forcePeopleCheck();

/// A unit that fell stays here until it is reported.
inline std::vector<std::shared_ptr<Unit>> armyModify;
/// At home a damaged building stays until the next load: so the server hears of its repair even if the report of the
/// damage was lost.
inline std::vector<platform::Weak<BuildingBase>> buildingModify;
/// These hand a queue over to be reported, and empty it.
std::vector<std::shared_ptr<Unit>> takeArmyModify();
std::vector<platform::Weak<BuildingBase>> takeBuildingModify();
/// The server has no need to hear of them.
void forgetChanges();

} // namespace GLOBAL
