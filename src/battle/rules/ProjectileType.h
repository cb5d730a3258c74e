#pragma once

/// What a unit or a tower fires. `battle/effects/ProjectileData.cpp` says how each flies and what it does.
enum class ProjectileType {
    BULLET_SINGLE,
    BULLET_SPRAY,
    BULLET_LARGE,
    ROCKET,
    FIRE,
    SHELL,
    ROCKET_FAST,
    BULLET_SNIPE,
    BULLET_SINGLE_SPLASH,
    LRS1,
    LRS2,
    LRS3,
    LRS4,
    LRS5,
    LRS6,
    LRS7,
    LRS8,
    LRS9,
    LRS10,
    GRENADE,
    BULLET_KESSARA,
    BULLET_PRISIMTOWER,
    // One for each super hero, in the order of their unit types.
    BULLET_Strelbox,
    BULLET_Morvanth,
    BULLET_Cindrak,
    BULLET_Grennar,
    BULLET_Voltrack,
    BULLET_Selvina,
    BULLET_Tempesca,
    BULLET_Crimhelm,
    BULLET_Shieldan,
    BULLET_Vardek1,
    BULLET_psiron,
    BUllET_ZEPPOR
};

constexpr int projectileTypeCount = int(ProjectileType::BUllET_ZEPPOR) + 1;
