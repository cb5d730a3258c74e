#pragma once

#include "buildings/rules/BuildingType.h"
#include "net/Afterwards.h"

#include <cstdint>
#include <string>

/// Purchases with credits. With too few of them nothing is sent, and the player is offered more.
namespace CommunicateWatcher {

/// A good of the store.
void requestPurchase(const std::string& code, std::int64_t metal, std::int64_t oil, std::int64_t price,
                     Afterwards afterwards = {});
/// The metal and oil that a building of this type lacks to leave `level`; 0 is its construction.
void sendTopoffResource(BuildingType type, int level, std::int64_t price, Afterwards afterwards = {});

} // namespace CommunicateWatcher
