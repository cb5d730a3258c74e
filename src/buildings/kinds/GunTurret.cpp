/*
 * Starts the turret's large bullet at the barrel's tip, half of gunHeight out from the pivot
 * towards the aim point.
 */
#include "buildings/kinds/GunTurret.h"

#include <cmath>

void Building21::Fire(Unit& unit) {
    constexpr double barrelLength = gunHeight / 2;
    const Point way = aimAt(unit) - position();
    const double angle = std::atan2(way.y, way.x);
    const Point muzzle = pointAbove(gunHeight) + Point{std::cos(angle), std::sin(angle)} * barrelLength;
    fireGun(unit, ProjectileType::BULLET_LARGE, muzzle);
}
