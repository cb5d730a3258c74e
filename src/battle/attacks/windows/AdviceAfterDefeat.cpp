/*
 * Picks one piece of advice for a player who has lost, by going through possible causes in a fixed
 * order and returning at the first that fits. The causes are measured in housing, not in heads, so
 * one big unit weighs as much as several small ones. One sum over the landings serves for all of
 * them: each question passes its own function that says what share of a landing counts.
 */
#include "battle/attacks/windows/AdviceAfterDefeat.h"

#include "base/rules/Area.h"
#include "base/yard/Buildings.h"
#include "base/yard/PlayerLevel.h"
#include "battle/attacks/AttackDeployment.h"
#include "battle/attacks/AttackKind.h"
#include "battle/attacks/SidesOfBase.h"
#include "battle/rules/Compass.h"
#include "battle/rules/UnitCatalogue.h"
#include "battle/units/UnitsSearch.h"
#include "core/global/Armies.h"
#include "core/global/LoggedIn.h"
#include "core/text/Locales.h"
#include "platform/foundation/Numbers.h"

#include <algorithm>
#include <functional>

using namespace platform;

namespace {

using Share = std::function<double(const ATTACK::Landing&)>;

/// Of all who landed, or of that share of them.
int housingLanded(const Share& counted = [](const auto&) { return 1; }) {
    // Summed as a fraction and cut to a whole number only at the end, or small shares of many
    // landings would be lost.
    double housing = 0;
    for (const ATTACK::Landing& landing : ATTACK::landings())
        housing += UnitCatalogue::find(landing.type)->storage * landing.count * counted(landing);
    return wholePartInt(housing);
}

Point sideOfLanding() {
    return std::ranges::max(ATTACK::sidesOfBase(), {}, [](Point side) {
        // Comparing the points exactly works because both come out of sidesOfBase(), which
        // computes them the same way each time.
        return housingLanded([&](const auto& landing) { return ATTACK::sideNearest(fromIso(landing.place)) == side; });
    });
}

bool hardlyHarmsBuildings(const ATTACK::Landing& landing) {
    constexpr double weak = 0.3;
    const UnitKind& kind = *UnitCatalogue::find(landing.type);
    // Healers count here whatever their strength.
    return kind.heal || kind.strength(TargetKind::Building) <= weak;
}

double healthLost(const ATTACK::Landing& landing) {
    // The fitness is that of the whole landing: 10 units with 7.5 between them have lost a
    // quarter, so with 4 housing each they add 10 to the sum.
    return 1 - landing.fitness / landing.count;
}

} // namespace

/// What decides most battles is asked first: even weak or wounded troops win most bases that they take from the open
/// side, nearest works first, and hardly any army wins one whose guns it runs up to.
std::string adviceAfterDefeat() {
    constexpr double half = 0.5, quarter = 0.25;
    const int landed = housingLanded(), room = GLOBAL::_attackerMaxCapacity;
    // With room for 200, fewer than 100 landed means that too few were sent, and nothing else is
    // looked at.
    if (landed < half * room)
        return Locales::Get("attackend_advice_few", positional(landed, room));

    // Without towers no side is better covered than another, so the orders and the side of landing
    // are not questioned.
    if (!BASE::_buildingsTowers.empty()) {
        const Point open = ATTACK::openSideOfBase();
        const std::string side = Locales::Get(compassPointKeys[compassPointOf(toIso(open))]);
        if (Units::CurAIType() != Units::AI_TYPE_NEAR_FIRST)
            return Locales::Get("attackend_advice_orders", positional(side));
        // Reached only if the orders were right. The side that took the most housing is compared,
        // so a few units dropped elsewhere do not matter.
        if (sideOfLanding() != open)
            return Locales::Get("attackend_advice_guns", positional(side));
    }
    if (housingLanded(hardlyHarmsBuildings) > half * landed)
        return Locales::Get("attackend_advice_arms");
    // Of 120 housing landed, more than 30 must have been missing through wounds.
    if (housingLanded(healthLost) > quarter * landed)
        return Locales::Get("attackend_advice_wounded") + ' ' + Locales::Get("wounds_heal");
    if (ATTACK::terms().goal == ATTACK::Goal::CommandCentre)
        return Locales::Get("attackend_advice_target");
    if (const int level = BASE::levelNow().level; level > LOGIN::_loginLevel)
        return Locales::Get("attackend_advice_level", positional(level, LOGIN::_loginLevel));
    // The last resort, when none of the causes above fits.
    return Locales::Get("attackend_advice_fresh");
}
