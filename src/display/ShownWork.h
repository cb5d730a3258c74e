#pragma once

#include <optional>

class BuildingBase;

/// The work that a building's overlay tells of.
struct ShownWork {
    enum Label { Repairing, Building, Upgrading, Producing, Boosted, Researching, labelCount };
    static constexpr int lastStep = 49;

    Label label;
    int step = 0; ///< how far it is, up to `lastStep`

    /// Of several, the one that matters most.
    static std::optional<ShownWork> of(const BuildingBase& building);
};
