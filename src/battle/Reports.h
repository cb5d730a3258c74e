#pragma once

#include <memory>
#include <vector>

class BuildingBase;
class Unit;

/// What has changed on the map and is still to be reported to the server.
namespace GLOBAL {

void addBuildingModify(BuildingBase& building);
void addArmyModify(Unit& unit);
/// A unit of the other side may have the same id, and stays.
void delArmyModify(const Unit& unit);
/// Reports the changed units and the housing that the army takes.
void totalPeopleCheck();
/// The same, but only on the own base.
void forcePeopleCheck();
/// Changed and not yet reported; a unit that fell stays here until it is. Whoever sends a queue empties it.
inline std::vector<std::shared_ptr<Unit>> armyModify;
inline std::vector<std::shared_ptr<BuildingBase>> buildingModify;

} // namespace GLOBAL
