#pragma once

#include "base/defences/rules/LightPower.h"
#include "base/defences/rules/Remake.h"
#include "platform/foundation/Geometry.h"

#include <optional>

class Building20;
class Building46;
class BuildingBase;
class BuildingTrap;
struct WaitIndicator;

/// Mines, a prism tower's light power and a mortar's remake. Each answer is applied to the building of its own request.
/// A bunker's garrison is a building operation: see `buildings/BuildingExchanges.h`.
namespace CommunicateWatcher {

/// Tells where a mine now lies. If that fails, a new one is withdrawn, and a moved one goes back to `movedFrom`.
void requestMinePlace(BuildingBase& mine, std::optional<platform::Point> movedFrom = {});
void requestMineProduce(BuildingTrap& mine);
void requestMineClear(BuildingTrap& mine);
void requestMineUpgrade();
/// These two are paid with credits, at the price of this moment.
void requestMinesAtOnce();
void requestMineUpgradeAtOnce();

void requestLightPower(Building46& tower, LightPowerOp operation);

void requestRemake(Building20& tower, remake::Currency currency, const WaitIndicator* wait);
bool awaitsRemake();

/// Its rows of the handler table.
void bindMineHandlers();

} // namespace CommunicateWatcher
