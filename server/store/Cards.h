#pragma once

#include "player.pb.h"
#include "server/players/Goods.h"

namespace server {

/// The same goods, with most of the metal and oil as cards. Overfull stores take neither a factory's output nor a
/// campaign's loot, so these goods leave a quarter of them free.
Goods inCards(const Player& player, Goods goods);

} // namespace server
