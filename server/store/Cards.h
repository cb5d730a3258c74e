#pragma once

#include "player.pb.h"
#include "server/players/Goods.h"

namespace server {

/// The same goods, but with cards for the metal and oil that would fill the stores beyond three quarters. Overfull ones
/// take neither a factory's output nor a campaign's loot. What is too little for a card stays as it is.
Goods inCards(const Player& player, Goods goods);

} // namespace server
