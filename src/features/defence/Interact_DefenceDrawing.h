#pragma once

#include "features/defence/rules/DrawingRules.h"

namespace wire {
class AllBuildingDefDrawingInfo;
}

struct DrawingOrder {
    DrawingOperation operation{};
    int buildingId = 0;
    int drawingId = 0; ///< a record of the bag, or a drawing that is fitted
    int position = 0;
};

struct DrawingPrice {
    std::vector<int> cards; ///< records of the bag
    DrawingPayment payment{};
    int amount = 0;
};

/// The messages about defence drawings. An answer only tells of a refusal: what has changed comes as a push.
class Interact_DefenceDrawing {
public:
    static void registerProtocol();
    /// With every base, ahead of its buildings.
    static void loadBuildingDefInfo(const wire::AllBuildingDefDrawingInfo& records);
    static void SendDefenceDrawingOpt(const DrawingOrder& order, const DrawingPrice& price = {});
};
