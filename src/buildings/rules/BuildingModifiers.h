#pragma once

#include "buildings/rules/BuildingType.h"

/// Which signets act on a building, in the order of `WeaponPositions`.
enum class BuildingSignets { None, Turrets, Mortars, Others };

/// Which battle tech changes a tower's damage, by its number in `TechSystem`.
enum class TowerTech { None = 0, GunTurret = 2, Mortar = 3 };

/// What makes a type of building stronger or weaker than its level says, beside what acts on all buildings alike.
struct BuildingModifiers {
    /// The type of tower whose drawings fit it, and the one whose gems act on it: its own, or `None`.
    BuildingType drawings = BuildingType::None, gems = BuildingType::None;
    BuildingSignets signets = BuildingSignets::Others;
    TowerTech tech = TowerTech::None;

    // In a world boss's base and in a gem trial: the `AmendmentType` of its rows in their tables, 0 for none.
    int bossAmendment = 0, trialAmendment = 0;
    int bossRange = 0; ///< in a world boss's base at any level; 0 for the range of its level
};
