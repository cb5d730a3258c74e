#pragma once

#include "core/Action.h"

#include <cstdint>

/// What stands in the way of building.
namespace POPUPS {

struct Amounts {
    std::int64_t metal = 0;
    std::int64_t oil = 0;
};
/// Offers what is missing for credits; `buy` pays and goes on.
void DisplayGetResources(std::int64_t credits, Amounts missing, Action buy);
/// Says which storage is too small for these costs.
void DisplayOverCapacity(Amounts costs);
/// Offers to finish what the worker is busy with.
void DisplayDozerBusy();
/// Offers to repair all damage at once, be its repair running or not.
void DisplayRepairAll();
/// Pays for that, unless all is whole.
void sendRepairAll();

} // namespace POPUPS
