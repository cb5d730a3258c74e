/*
 * Holds the fixed flight, damage, sound and picture values of the projectile types as compile-time
 * constants, one row to a type. `projectileData` takes the type's number as the index and does not
 * look at the row's own `type`, so the rows have to stand in the order of the enumerators. The
 * static_assert stops the build when a row's type is lower than that of the row before it. A row
 * that gives no health keeps the default 0, which `Projectiles::targetable` passes over, while
 * ROCKET with its 10 can be listed there.
 */
#include "battle/effects/ProjectileData.h"

#include <algorithm>

namespace {

using enum ProjectileType;
using enum SOUNDS::WeaponPack;
using enum DamageType;

// clang-format off
constexpr Obj_projectileData projectileTable[projectileTypeCount] = {
  // type                  sounds             gain  speed stray splash class 1, 2, 3    bldg.  picture   health
    {BULLET_SINGLE,        PACK_BULLETSINGLE, 20,   20,   0,    0,     1,    0.2,  0.1, 0.2,   "bullet"},
    {BULLET_SPRAY,         PACK_BULLETMULTI,  20,   20,   16,   0,     1,    0.3,  0.2, 0.1,   "bullet"},
    {BULLET_LARGE,         PACK_BULLETMULTI,  20,   20,   10,   0,     0.8,  1,    0.3, 0.2,   "largebullet"},
    {ROCKET,               PACK_MISSILESLOW,  0.2,  7,    20,   30,    0.2,  1,    0.5, 0.5,   "bullet", 10},
    {FIRE,                 PACK_FLAME,        0.4,  5,    20,   50,    1,    0.25, 0.2, 0.25,  ""},
    {SHELL,                PACK_SHELLSMALL,   20,   20,   0,    40,    0.4,  1,    1,   1,     "bullet"},
    {ROCKET_FAST,          PACK_MISSILEFAST,  5,    15,   20,   80,    0.1,  0.8,  1,   1,     "bullet", 10},
    {BULLET_SNIPE,         PACK_SNIPER,       50,   50,   0,    0,     1,    0.2,  0.1, 0.05,  "largebullet"},
    {BULLET_SINGLE_SPLASH, PACK_BULLETSINGLE, 30,   30,   0,    50,    1,    0.5,  0.3, 0.3,   "bullet"},
    {LRS1,                 PACK_MISSILESLOW,  20,   20,   20,   0,     1,    1,    1,   1,     "bullet", 5000},
    {LRS2,                 PACK_MISSILESLOW,  20,   20,   20,   0,     1,    1,    1,   1,     "bullet", 5500},
    {LRS3,                 PACK_MISSILESLOW,  20,   20,   20,   0,     1,    1,    1,   1,     "bullet", 6050,  DAMAGE_EMP},
    {LRS4,                 PACK_MISSILESLOW,  20,   20,   20,   0,     1,    1,    1,   1,     "bullet", 6655},
    {LRS5,                 PACK_MISSILESLOW,  20,   20,   20,   0,     1,    1,    1,   1,     "bullet", 7321,  DAMAGE_TOXIC},
    {LRS6,                 PACK_MISSILESLOW,  20,   20,   20,   0,     1,    1,    1,   1,     "bullet", 8053},
    {LRS7,                 PACK_MISSILESLOW,  20,   20,   20,   0,     1,    1,    1,   1,     "bullet", 8858,  DAMAGE_EMP},
    {LRS8,                 PACK_MISSILESLOW,  20,   20,   20,   0,     1,    1,    1,   1,     "bullet", 9744},
    {LRS9,                 PACK_MISSILESLOW,  20,   20,   20,   0,     1,    1,    1,   1,     "bullet", 10718, DAMAGE_TOXIC},
    {LRS10,                PACK_MISSILESLOW,  20,   20,   20,   0,     1,    1,    1,   1,     "bullet", 11790},
    {GRENADE,              PACK_GRENADE,      5,    5,    20,   70,    0.2,  1,    0.9, 1,     "bullet", 10},
    {BULLET_KESSARA,       PACK_BULLETSINGLE, 20,   20,   0,    0,     1,    0.2,  0.1, 4,     "bullet_kessara"},
    {BULLET_PRISIMTOWER,   PACK_BULLETSINGLE, 10,   10,   0,    0,     1,    1,    1,   1,     ""},
    {BULLET_Strelbox,      PACK_BULLETSINGLE, 1,    10,   0,    0,     1,    0.2,  0.1, 4,     "bullet_Strelbox"},
    {BULLET_Morvanth,      PACK_BULLETSINGLE, 1,    10,   0,    0,     1,    0.2,  0.1, 4,     "bullet_Morvanth"},
    {BULLET_Cindrak,       PACK_BULLETSINGLE, 1,    10,   0,    0,     1,    0.2,  0.1, 4,     "bullet_Cindrak"},
    {BULLET_Grennar,       PACK_BULLETSINGLE, 1,    10,   0,    0,     1,    0.2,  0.1, 4,     "bullet_Grennar"},
    {BULLET_Voltrack,      PACK_BULLETSINGLE, 1,    10,   0,    0,     1,    0.2,  0.1, 4,     "bullet_Voltrack"},
    {BULLET_Selvina,       PACK_BULLETSINGLE, 1,    10,   0,    0,     1,    0.2,  0.1, 4,     "bullet_Selvina"},
    {BULLET_Tempesca,      PACK_BULLETSINGLE, 1,    10,   0,    0,     1,    0.2,  0.1, 4,     "bullet_Tempesca"},
    {BULLET_Crimhelm,      PACK_BULLETSINGLE, 1,    10,   0,    0,     1,    0.2,  0.1, 4,     "bullet_Crimhelm"},
    {BULLET_Shieldan,      PACK_BULLETSINGLE, 1,    10,   0,    0,     1,    0.2,  0.1, 4,     "bullet_Shieldan"},
    {BULLET_Vardek1,       PACK_BULLETSINGLE, 1,    10,   0,    0,     1,    0.2,  0.1, 4,     "bullet_Vardek1"},
    {BULLET_psiron,        PACK_BULLETSINGLE, 1,    10,   0,    0,     1,    0.2,  0.1, 4,     "bullet_psiron"},
    {BUllET_ZEPPOR,        PACK_BULLETSINGLE, 1,    10,   0,    0,     1,    0.2,  0.1, 4,     "bullet_zeppor"},
};
// clang-format on

static_assert(std::ranges::is_sorted(projectileTable, {}, &Obj_projectileData::type));

} // namespace

// The row lives as long as the program and is constant, so a `Projectile` can keep the reference
// for its whole flight, and shots of one type share one row. If `projectileTypeCount` grows
// without a new row, the end of the array is filled with zeroes, and a type of 0 behind a higher
// one fails the sort check at build time.
const Obj_projectileData& projectileData(ProjectileType type) {
    // Nothing checks the range here: the type has to be an enumerator below `projectileTypeCount`,
    // as a larger number would read past the table. A type with the number 3, for example, gives
    // the fourth row, ROCKET.
    return projectileTable[int(type)];
}
