#pragma once

#include "buildings/rules/BuildingType.h"
#include "net/CommunicateTypeList.h"
#include "platform/foundation/Geometry.h"
#include "platform/foundation/Lifetime.h"

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

namespace wire {
class Monsterbaiter;
} // namespace wire

class BuildingBase;
struct WaitIndicator;

/// What a building request says beside its code and its building. Each code sends only the fields that it needs.
struct BuildingOrder {
    int armyType = 0;          ///< the unit type to queue or to research
    std::vector<int> armyList; ///< unit ids: a bunker's garrison, or what is scrapped
    platform::Point point;     ///< on the grid; a rally point on the map
    int time = 0;              ///< seconds left, or until a factory is full
    std::int64_t credit = 0;   ///< the price that the player was shown
    const wire::Monsterbaiter* drill = nullptr;
};

/// What the sender of a request wants done when it ends. All parts are optional.
struct Afterwards {
    /// Once it is gone, the two calls are left out; what the server accepted is applied all the same.
    platform::Owner owner = platform::Owner::none();
    /// Shown until the request ends, however it ends.
    const WaitIndicator* wait = nullptr;
    /// After the operation has been completed and the server's totals have been taken.
    std::function<void()> accepted;
    /// Refused or never answered: the place to take back what was done ahead of the answer.
    std::function<void()> failed;

    void tellAccepted() const;
    void tellFailed() const;
};

/// Actions on buildings, the server's word that timed work has ended, and purchases with credits.
/// After a request that was never answered the own base is loaded afresh, since nobody knows what the server did.
namespace CommunicateWatcher {

/// The answer completes the operation on this very building, which is null only for the codes that concern none.
/// A placement that fails is withdrawn, and a move put back.
void requestBuildingModify(CommunicateTypeList::BuildingModify code, BuildingBase* building,
                           const BuildingOrder& order = {}, Afterwards afterwards = {});

/// A good of the store. With too few credits nothing is sent, and the player is offered more.
void requestPurchase(const std::string& code, std::int64_t metal, std::int64_t oil, std::int64_t price,
                     Afterwards afterwards = {});
/// The same for the metal and oil that a building of this type lacks to leave `level`; 0 is its construction.
void requestTopUp(BuildingType type, int level, std::int64_t price, Afterwards afterwards = {});

/// Its rows of the handler table.
void bindBuildingHandlers();

} // namespace CommunicateWatcher
