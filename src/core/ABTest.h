#pragma once

#include <string_view>

/// The questions that players were once to get different answers to. All now get the same.
class ABTest {
public:
    /// Factor of what a building gives up, and of what its owner is told that he has lost.
    static constexpr double LootMultiplier(std::string_view /*userId*/ = {}) { return 1; }
    /// Whether troops are chosen only as far as there is room for them in the attack.
    static constexpr bool ShowStanceDeploy() { return true; }
    static constexpr bool HalveProductionTime() { return false; }
};
