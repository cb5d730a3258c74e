#pragma once

// Gems and the pieces of heroes. Prices and rewards name them as items, but they take no room in the bag.

#include "features/ranks/rules/Gems.h"
#include "server/players/Goods.h"

namespace server {

constexpr int pieceItemOf(int hero) {
    return 71'000 + hero;
}
bool belongsInCasket(int itemId);

/// Mounted gems do not count.
int countInCasket(const Player& player, int itemId);
/// Adds them, or with a negative count takes what the casket is known to hold. For `grant` and `charge`.
void changeCasket(Player& player, const Counted& items);

/// Level 0 empties the socket. What it held is gone.
void setSocket(Player& player, const GemSlot& slot, GemType type, int level);

/// A number of the table "GemUtilCfg"; 0 if it has none of that name.
int gemSetting(const std::string& key);

} // namespace server
