#pragma once

#include "player.pb.h"
#include "server/players/Goods.h"

namespace server {

/// The same metal and oil, most of it as cards, which the player uses when he has room for them. Overfull stores take
/// neither a factory's output nor a campaign's loot, so these goods leave a quarter of them free.
Goods inCards(const Player& player, Goods goods);

} // namespace server
