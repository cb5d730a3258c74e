#include "battle/attacks/windows/AdviceAfterDefeat.h"

#include "base/rules/Area.h"
#include "base/yard/Buildings.h"
#include "base/yard/PlayerLevel.h"
#include "battle/attacks/AttackDeployment.h"
#include "battle/attacks/SidesOfBase.h"
#include "battle/rules/Compass.h"
#include "battle/rules/UnitCatalogue.h"
#include "core/global/Armies.h"
#include "core/global/LoggedIn.h"
#include "core/text/Locales.h"

#include <algorithm>
#include <functional>

using namespace platform;

namespace {

using Condition = std::function<bool(const ATTACK::Landing&)>;

/// Of all who landed under that condition.
int housingLanded(const Condition& counts = [](const auto&) { return true; }) {
    int housing = 0;
    for (const ATTACK::Landing& landing : ATTACK::landings())
        housing += counts(landing) ? UnitCatalogue::find(landing.type)->storage * landing.count : 0;
    return housing;
}

Point sideOfLanding() {
    return std::ranges::max(ATTACK::sidesOfBase(), {}, [](Point side) {
        return housingLanded([&](const auto& landing) { return ATTACK::sideNearest(fromIso(landing.place)) == side; });
    });
}

bool hardlyHarmsBuildings(const ATTACK::Landing& landing) {
    constexpr double weak = 0.2;
    const UnitKind& kind = *UnitCatalogue::find(landing.type);
    return kind.heal || kind.strength(TargetKind::Building) <= weak;
}

} // namespace

std::string adviceAfterDefeat() {
    constexpr double half = 0.5;
    const int landed = housingLanded(), room = GLOBAL::_attackerMaxCapacity;
    if (landed < half * room)
        return Locales::Get("attackend_advice_few", positional(landed, room));

    const Point open = ATTACK::openSideOfBase();
    if (!BASE::_buildingsTowers.empty() && sideOfLanding() != open)
        return Locales::Get("attackend_advice_guns",
                            positional(Locales::Get(compassPointKeys[compassPointOf(toIso(open))])));
    if (housingLanded(hardlyHarmsBuildings) > half * landed)
        return Locales::Get("attackend_advice_arms");
    if (const int level = BASE::levelNow().level; level > LOGIN::_loginLevel)
        return Locales::Get("attackend_advice_level", positional(level, LOGIN::_loginLevel));
    return Locales::Get("attackend_advice_fresh");
}
