#pragma once

// A player's units, for all features that give, take or count them.

#include "battle/rules/UnitCatalogue.h"
#include "platform/foundation/Geometry.h"
#include "player.pb.h"
#include "server/players/Goods.h"

namespace wire {
class Army;
}

namespace server {

/// Null if there is none. The pointer is good until a unit is removed.
Soldier* findUnit(Player& player, int id);
/// The unit as the client gets it.
wire::Army describe(const Player& owner, const Soldier& unit);

/// A new unit, whole and with the next id, at a point of the map. The client is not told.
Soldier& enlist(Player& player, int type, platform::Point place);
/// The same a few steps from that point, so that those who come together do not stand on one another.
Soldier& enlistAround(Player& player, int type, platform::Point middle);
/// A reward: they march into the base, whether or not there is housing for them. An unknown type gives nothing.
void grantTroops(Server& server, Player& player, int type, int count);
/// The client is not told.
void removeUnit(Player& player, int id);
bool hasFallen(const wire::Army& report);
/// Takes place, facing, stance and health from a client's report; a unit without health has fallen. One that the
/// player does not have is passed over.
void updateUnit(Player& player, const wire::Army& report);
/// The client is not told.
void healArmy(Player& player);

/// Of one unit, at the player's research level and with the production tech.
Goods priceOf(const Player& player, const UnitKind& kind);
/// Of the kind that such a unit takes, on the ground or in the air.
int housing(const Player& player, const UnitKind& kind);
/// Less the army, and what all queues will add to it.
int freeHousing(const Player& player, const UnitKind& kind);

} // namespace server
