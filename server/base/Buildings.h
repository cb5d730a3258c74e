#pragma once

// Questions about a player's buildings, and the few changes that several features make to them.

#include "buildings.pb.h"
#include "player.pb.h"
#include "server/players/Goods.h"

namespace server {

/// Null if there is none. The pointer is good until a building is removed.
Building* findBuilding(Player& player, int id);

/// The building as the client gets it.
wire::BuildingData describe(const Player& owner, const Building& building);

/// How much metal and oil the storages hold.
Goods storageCaps(const Player& player);
/// The goods with their metal and oil cut to the room that is left.
Goods whatFits(const Player& player, Goods goods);

} // namespace server
