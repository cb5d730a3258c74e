#pragma once

/// What the server says of an attack on a player's base: `attackpermitted` of a listed base.
enum class AttackPermission {
    Allowed = 1,
    AllowedWithWarning = 2, ///< the owner is much stronger
    LevelOutOfRange = 3,
    Vengeance = 4,
    DamageProtection = 5,
    StarterProtection = 6,
    UnderAttack = 7,
    Truce = 9,
    Destroyed = 10,
};
