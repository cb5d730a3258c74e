#pragma once

#include "battle/rules/ProjectileType.h"
#include "platform/foundation/Geometry.h"
#include "platform/foundation/Lifetime.h"

#include <memory>
#include <vector>

class BuildingBase;
class Projectile;
class Unit;

/// What a gun fires. It names one target, unless its type has a splash.
struct Shot {
    ProjectileType type = ProjectileType::BULLET_SINGLE;
    platform::Point start; ///< the muzzle
    platform::Point aim;
    platform::Weak<BuildingBase> targetBuilding;
    platform::Weak<Unit> targetUnit;
    platform::Weak<Projectile> targetProjectile;
    platform::Weak<BuildingBase> sourceBuilding;
    platform::Weak<Unit> sourceUnit;
    int damage = 0; ///< before armour and the fall-off of a splash
    bool attacker = false;
    bool canTargetAir = false; ///< its splash hurts aircraft
};

/// All that flies from a gun to its target.
class Projectiles {
public:
    using enum ProjectileType;

    /// Asks for the pictures.
    static void Setup();
    static void Spawn(Shot shot);
    /// One step of each, in the order in which they were fired.
    static void Tick();
    static void Clear();

    static int count();
    /// Those of one side that can be shot down: rockets and grenades.
    static std::vector<Projectile*> targetable(bool attacker);
    struct Found {
        Projectile* p;
        double distance;
    };
    /// The same, as far as they are whole and within `range`.
    static std::vector<Found> FindTargets(platform::Point from, double range, bool attacker);

    static inline bool _activity = false; ///< something was in the air after the last step
};
