/*
 * Stateless arithmetic on damage, in which shares are fractions of 1. Only the blast and
 * per-second results are cut to whole numbers.
 */
#include "battle/rules/Damage.h"

#include "platform/foundation/Numbers.h"

#include <cmath>

namespace damage {

double ofShot(const Shot& shot) {
    constexpr double criticalFactor = 1.5;
    // A base of 100 with a signet share of 0.2 leaves 80, and a critical hit makes that 120. The
    // generals' shares are summed before they multiply, so +0.3 and -0.1 give 144.
    double amount = shot.base - shot.base * shot.signetDefence;
    if (shot.critical)
        amount *= criticalFactor;

    // Only defenders hit harder for their generals' health.
    const Generals &attackers = shot.attackers, &defenders = shot.defenders;
    if (shot.side == Side::Attacker)
        return amount * (1 + attackers.attack - defenders.defence - defenders.health);
    return amount * (1 + defenders.attack + defenders.health - attackers.defence - attackers.health);
}

double throughBossShield(double amount, int fallenTowers) {
    constexpr int shielding = 5;
    // With 2 towers fallen, 100 becomes 100 - 100 * 3 / 5 = 40.
    return fallenTowers >= shielding ? amount : amount - amount * (shielding - fallenTowers) / shielding;
}

int ofBlast(int amount, double distance, double radius) {
    const double full = amount;
    // Halfway out, 100 still does 70, the root of 100 * 50. Beyond the radius the root would be of
    // a negative number.
    return amount <= 0 ? 0 : platform::wholePartInt(std::sqrt(full * (full - full / radius * distance)));
}

bool countsPerSecond(const UnitKind& kind) {
    return !kind.suicide && kind.air != AirKind::FlyBy;
}

int perSecond(double perShot, const Rhythm& rhythm) {
    constexpr int stepsPerSecond = 40;
    const double stepsPerClip = rhythm.fireRate * rhythm.clipSize + rhythm.reloadTime;
    return stepsPerClip == 0 ? 0 : platform::wholePartInt(perShot * rhythm.clipSize * stepsPerSecond / stepsPerClip);
}

} // namespace damage
