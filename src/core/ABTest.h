#pragma once

#include <string_view>

/// What may differ from player to player, to learn which they like better. At present it is the same for all.
class ABTest {
public:
    /// Factor of what a building gives up, and of what its owner is told that he has lost.
    static constexpr double LootMultiplier(std::string_view /*userId*/ = {}) { return 1; }
    /// Whether troops are chosen only as far as there is room for them in the attack.
    static constexpr bool ShowStanceDeploy() { return true; }
    static constexpr bool HalveProductionTime() { return false; }
};
