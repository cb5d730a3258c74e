#pragma once

#include "battle/rules/UnitTypes.h"

#include <cmath>

/// What generals, components, ranks and gems can improve, in units and buildings alike.
enum class Ability {
    None,
    Health,
    Range,
    Damage,
    Speed,
    Turning,
    ProjectileSpeed,
    // In the order of `TargetKind`.
    StrengthFoot,
    StrengthVehicle,
    StrengthAir,
    StrengthBuilding
};

constexpr Ability strengthAgainst(TargetKind kind) {
    return static_cast<Ability>(static_cast<int>(Ability::StrengthFoot) + static_cast<int>(kind));
}

/// What every source of bonuses is asked. Whose bonuses count, the source tells from the side and the mode.
struct BonusQuery {
    static constexpr int GROUP_BUILDING = 4;

    Ability ability = Ability::None;
    int group = 0; ///< a unit's group, or `GROUP_BUILDING`
    int type = 0;  ///< of the unit or building
    Side side = Side::Defender;
};

/// A stat counts to three decimals, once all its bonuses are in.
inline double toThousandths(double stat) {
    return std::round(stat * 1000) / 1000;
}
