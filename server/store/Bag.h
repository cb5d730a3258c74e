#pragma once

// A player's items. Other features give and take them through `grant` and `charge`, which also tell the client.

#include "features/store/rules/BagRules.h"
#include "player.pb.h"
#include "server/players/Goods.h"

namespace server {

/// Of those in the bag; what waits in the temporary bag does not count.
int itemCount(const Player& player, int itemId);
/// How many more of the item the bag would take.
int roomFor(const Player& player, int itemId);
/// The item that sends one such unit to the base; 0 if there is none.
int itemThatSends(int unitType);

/// Puts them into the bag as far as there is room, and the rest into the temporary bag. What even that cannot hold is
/// lost. The log tells all three.
void stow(Player& player, const Counted& items);
/// Whether or not there is room, and without a line in the log.
void putIntoBag(Player& player, const Counted& items);
/// Of a record that has so many. One that is used up is removed.
void takeOut(google::protobuf::RepeatedPtrField<wire::BagItem>& records, int recordId, int count);
/// Takes what the bag is known to hold, and logs it as spent.
void spend(Player& player, const Counted& items);

wire::BagItemLog& logEvent(Player& player, BagEvent event, const Counted& items);

/// The client never asks for the lists. They go ahead of any answer after which it would read them.
void pushBag(Server& server, const Player& player);

} // namespace server
