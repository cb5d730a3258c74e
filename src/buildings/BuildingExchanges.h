#pragma once

#include "net/Afterwards.h"
#include "net/CommunicateTypeList.h"
#include "platform/foundation/Geometry.h"

#include <cstdint>
#include <vector>

namespace wire {
class Loot;
class Monsterbaiter;
} // namespace wire

class BuildingBase;

/// What a building request says beside its code and its building. Each code sends only the fields that it needs.
struct BuildingOrder {
    int armyType = 0;          ///< the unit type to queue or to research
    std::vector<int> armyList; ///< unit ids: a bunker's garrison, or what is scrapped
    platform::Point point;     ///< on the grid; a rally point on the map
    int time = 0;              ///< seconds left, or until a factory is full
    std::int64_t credit = 0;   ///< the price that the player was shown
    const wire::Monsterbaiter* drill = nullptr;
    const wire::Loot* loot = nullptr; ///< a scrap heap that is to lie on the map
};

/// Actions on buildings, and the server's word that timed work has ended.
/// After a request that was never answered the own base is loaded afresh, since nobody knows what the server did.
namespace CommunicateWatcher {

/// The answer completes the operation on this very building, which is null only for the codes that concern none.
/// A placement that fails is withdrawn, and a move put back.
void requestBuildingModify(CommunicateTypeList::BuildingModify code, BuildingBase* building,
                           const BuildingOrder& order = {}, Afterwards afterwards = {});

/// Its rows of the handler table.
void bindBuildingHandlers();

} // namespace CommunicateWatcher
