#pragma once

#include "net/CommunicateTypeList.h"

#include <memory>
#include <vector>

class Unit;

/// Troops that come by other ways than production, and their stance. Nothing waits for an answer to these.
namespace CommunicateWatcher {

/// Reports units that the client has made by itself. An `RseAddArmy` gives them their ids.
void requestAddArmy(CommunicateTypeList::AddArmy code, const std::vector<std::shared_ptr<Unit>>& units);
/// Asks for a quick recovery of the army, for credits.
void requestQuickAdd(int type, int credit);
/// The server keeps the stance, or answers with the one that holds.
void sendRecordData(int stance);

/// Its rows of the handler table.
void bindArmyHandlers();

} // namespace CommunicateWatcher
