#pragma once

#include "base/rules/Yard.h"
#include "platform/foundation/Geometry.h"
#include "platform/foundation/Lifetime.h"

#include <map>
#include <memory>
#include <vector>

class BuildingBase;
class Unit;

/// The buildings on the map, and those that wait to be placed.
namespace BASE {

/// By building id. A building enters the maps itself when it is placed.
using BuildingMap = std::map<int, std::shared_ptr<BuildingBase>>;

/// Null if there is none.
BuildingBase* getBuilding(int id);
std::vector<BuildingBase*> getBuildingsByType(BuildingType type);
/// All of them, as the rules see them.
std::vector<StandingBuilding> yard();
StandingBuilding standingOf(const BuildingBase& building);
/// Gives each its turn, in which it may take itself or others out of the map.
void tickEach(const BuildingMap& buildings, void (BuildingBase::*tick)());
bool IsProducerType(BuildingType type);
bool IsAcademyType(BuildingType type);
/// Counts the finished buildings of a type up or down, and tells the missions.
void TallyBuilding(BuildingType type, int step = 1);
/// Whether the line between two screen points crosses a building that stands at neither.
bool WallIntersects(platform::Point from, platform::Point to);
/// Whether a building may stand there. No base has a circle around it yet, so any point will do.
constexpr bool InsideCircle(platform::Point /*point*/, double /*radius*/) {
    return true;
}

/// Buildings that the player owns and has not placed.
void BuildingStorageAdd(BuildingType type);
bool BuildingStorageRemove(BuildingType type);
int BuildingStorageCount(BuildingType type);

inline BuildingMap _buildingsAll;  ///< all but scrap heaps
inline BuildingMap _buildingsMain; ///< nor walls, traps and decorations
inline BuildingMap _buildingsWalls;
inline BuildingMap _buildingsTowers; ///< and traps
inline BuildingMap _buildingsStorage;
inline BuildingMap _buildingsCatchup;                ///< those with timed work left
inline BuildingMap _buildingsFast;                   ///< those that move in every frame
inline std::map<BuildingType, int> _buildingsStored; ///< how many of each
inline std::map<BuildingType, int> _buildingCounts;  ///< of those that are finished
inline platform::Weak<Unit> _worker;

} // namespace BASE

namespace GLOBAL {

inline std::map<int, platform::Point> _buildingsAllOnInit; ///< where each stood when it was loaded, by id

} // namespace GLOBAL
