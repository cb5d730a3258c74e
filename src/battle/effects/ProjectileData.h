#pragma once

#include "battle/rules/ProjectileType.h"
#include "core/sound/SOUNDS.h"

#include <string_view>

/// What a splash does. A direct hit is the same for all.
enum class DamageType {
    DAMAGE_NORMAL,
    DAMAGE_EMP,  ///< disables vehicles, mechs, power plants and towers
    DAMAGE_TOXIC ///< hurts soldiers only
};

/// How a type of projectile flies, hits, sounds and looks. Lengths are in screen pixels, speeds in pixels a step.
struct Obj_projectileData {
    ProjectileType type;
    SOUNDS::WeaponPack soundPack;
    double acceleration;
    double maxSpeed;
    double targetRandomize; ///< the aim strays sideways by up to half of this, and up or down by a quarter
    double splashRadius;    ///< 0 for a direct hit
    /// Factors of the damage to units of the three armour classes, and to buildings.
    double armorType1, armorType2, armorType3, armorType4;
    std::string_view image; ///< in the effects atlas; flames and beams have none
    int maxHealth = 0;      ///< above 0 it can be shot down
    DamageType damageType = DamageType::DAMAGE_NORMAL;
};

const Obj_projectileData& projectileData(ProjectileType type);
