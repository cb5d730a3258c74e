#pragma once

#include "base/defences/rules/LightPower.h"
#include "base/defences/rules/Remake.h"
#include "platform/foundation/Geometry.h"

#include <optional>

class Building20;
class Building46;
class BuildingBase;
class BuildingTrap;

/// Mines, a prism tower's light power and a mortar's remake. Each answer is applied to the building of its own request.
/// A bunker's garrison is a building operation: see `BuildingExchanges`.
class DefenceExchanges {
public:
    /// Tells where a mine now lies. If that fails, a new one is withdrawn, and a moved one goes back to `movedFrom`.
    static void requestMinePlace(BuildingBase& mine, std::optional<platform::Point> movedFrom = {});
    static void requestMineProduce(BuildingTrap& mine);
    static void requestMineClear(BuildingTrap& mine);
    static void requestMineUpgrade();
    /// These two are paid with credits, at the price of this moment.
    static void requestMinesAtOnce();
    static void requestMineUpgradeAtOnce();

    static void requestLightPower(Building46& tower, LightPowerOp operation);

    static void requestRemake(Building20& tower, remake::Currency currency);
    static bool awaitsRemake();
};
