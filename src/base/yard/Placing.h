#pragma once

#include "base/rules/Area.h"
#include "base/rules/Resource.h"
#include "buildings/rules/BuildingType.h"
#include "platform/foundation/Lifetime.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

class BuildingBase;
namespace platform {
struct MouseEvent;
}

/// Whether a building may be placed or upgraded.
struct Permission {
    bool error = false;
    std::string errorMessage;
    std::optional<Resource> needResource; ///< only if all that stands in the way is a price
};

/// Placing a new building.
namespace BASE {

Permission CanBuild(BuildingType type);
Permission CanUpgrade(const BuildingBase& building);
enum class Placing { IfPermitted, Forced };
/// Puts a new building under the pointer, as `GLOBAL::_newBuilding`. Null, and the player is told why, if refused.
BuildingBase* addBuildingB(BuildingType type, Placing placing = Placing::IfPermitted);
/// The same for a button that is named "b" and the type's number.
BuildingBase* addBuilding(const platform::MouseEvent& press);
/// A building that is not yet on the map; null for a type that cannot stand there.
std::shared_ptr<BuildingBase> addBuildingC(BuildingType type);
/// Whether something is in the way where the building stands. Decorations always count.
bool BuildBlockers(const BuildingBase& building, GroundTest test = {});

} // namespace BASE

namespace GLOBAL {

inline platform::Weak<BuildingBase> _newBuilding; ///< being placed
inline std::int64_t _creditCost = 0;
inline bool buildInstance = false; ///< it is bought outright
inline std::optional<platform::Point> firstBuildPlace, secondBuildPlace;

} // namespace GLOBAL
