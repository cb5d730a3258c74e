#pragma once

/// The switches of split tests. No test is running: every player gets the same answers.
struct ABTest {
    /// Of what an attack takes from a building.
    static constexpr double LootMultiplier() { return 1; }
    /// Whether units join a deployment only while there is capacity for them.
    static constexpr bool ShowStanceDeploy() { return true; }
    static constexpr bool HalveProductionTime() { return false; }
};
