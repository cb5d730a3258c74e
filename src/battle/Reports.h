#pragma once

#include <memory>
#include <vector>

class BuildingBase;
class Unit;
enum class ReportedBuildings;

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
inline std::vector<std::shared_ptr<BuildingBase>> buildingModify;
/// These hand over what is reported now, which leaves its queue.
std::vector<std::shared_ptr<Unit>> takeArmyModify();
std::vector<std::shared_ptr<BuildingBase>> takeBuildingModify(ReportedBuildings which);
/// The server has no need to hear of them.
void forgetChanges();

} // namespace GLOBAL
