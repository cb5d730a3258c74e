#pragma once

#include "core/text/Locales.h"
#include "features/world/rules/WorldBosses.h"

#include <string>

/// The two bosses whom all players fight.
class WorldBoss {
public:
    /// Asks for the boss's state, which opens its window, or tells the player why not. On the own base only.
    static void open(const BossKind& boss);
    /// The one whose window was open last.
    static const BossKind& current();

    /// "Gold Bars ×3, Jerrycans ×5". An item that the table lacks has no name.
    static std::string listOfItems(const auto& items) {
        std::string list;
        for (const auto& item : items)
            list += (list.empty() ? "" : Locales::joint("、")) + itemWithCount(item.itemid(), item.itemcouont());
        return list;
    }

    static inline bool inWorldBossState = false; ///< the window comes back whenever the own base is loaded

private:
    static std::string itemWithCount(int itemId, int count);
};

namespace GLOBAL {

inline int worldBossDamageNums1 = 0, worldBossDamageNums2 = 0; ///< reductions, in parts of 10000
inline int worldBossNeedLevel = 0;

} // namespace GLOBAL
