#include "server/base/Health.h"

#include "battle/rules/UnitCatalogue.h"
#include "buildings/rules/BuildingRules.h"
#include "platform/foundation/Numbers.h"
#include "server/Tables.h"
#include "server/base/Buildings.h"
#include "server/base/Research.h"
#include "server/defence/Drawings.h"
#include "server/generals/Staff.h"
#include "server/ranks/Career.h"
#include "server/ranks/Casket.h"
#include "server/weapons/Arsenal.h"

using platform::wholePartInt;

namespace server {
namespace {

/// Those in the bag have no effect.
std::vector<WeaponItemEntry> weaponsInUse(const Player& owner, WeaponKind kind, int position) {
    return position == WeaponPositions::POSITION_BAG ? std::vector<WeaponItemEntry>()
                                                     : weaponsAt(owner, kind, position);
}

/// What units and buildings have in common, behind the weapons.
double withRankAndGems(const Player& owner, const BonusQuery& query, double health) {
    health = raisedBy(rankBuffsOf(owner), query, health);
    health = withMarshalSkill(owner, query, health);
    return raisedByGem(owner.casket().mounted(), table<GemBuffRow>(), query, health);
}

} // namespace

// The sources act in the same order as on the client, since each works on what the one before has left.

int fullHealth(const Player& owner, const Building& building) {
    const BonusQuery query{.ability = Ability::Health, .group = BonusQuery::GROUP_BUILDING, .type = building.type()};
    double health = propsOf(building).hp.at(building.level());
    if (health == 0)
        return 0;
    const int position = WeaponPositions::ofSignetsFor(typeOf(building));
    health += addOfSkills(skillsThatCount(owner), query);
    health += addOfSignets(weaponsInUse(owner, WeaponKind::Signet, position), query.ability, wholePartInt(health));
    health = withRankAndGems(owner, query, health);
    health += drawingSetOf(owner, building.id()).addTo(query.ability, wholePartInt(health));
    return wholePartInt(toThousandths(health));
}

int fullHealth(const Player& owner, const Soldier& unit) {
    const UnitKind& kind = *UnitCatalogue::find(unit.type());
    const BonusQuery query{.ability = Ability::Health, .group = kind.group, .type = kind.id};
    const int position = WeaponPositions::ofComponentsFor(kind.group);
    double health = kind[UnitStat::MaxHealth].at(researchLevel(owner, kind.id));
    health += addOfSkills(skillsThatCount(owner), query);
    health = withComponents(health, query.ability, weaponsInUse(owner, WeaponKind::Component, position));
    return wholePartInt(toThousandths(withRankAndGems(owner, query, health)));
}

// ---- Units ----

int healthOf(const Player& owner, const Soldier& unit) {
    return std::max(fullHealth(owner, unit) - unit.wounds(), 1);
}

void setHealth(const Player& owner, Soldier& unit, std::int64_t health) {
    const std::int64_t wounds = fullHealth(owner, unit) - health;
    if (wounds > 0)
        unit.set_wounds(static_cast<int>(wounds));
    else
        unit.clear_wounds();
}

// ---- Buildings ----

int healthOf(const Player& owner, const Building& building) {
    return building.has_health() ? building.health() : fullHealth(owner, building);
}

void setHealth(const Player& owner, Building& building, std::int64_t health) {
    if (health >= fullHealth(owner, building))
        return makeWhole(building);
    building.set_health(static_cast<int>(std::max<std::int64_t>(health, 0)));
}

void makeWhole(Building& building) {
    building.clear_health();
    building.clear_is_repairing();
}

bool isInRuins(const Building& building) {
    return building.has_health() && building.health() == 0;
}

bool isSound(const Player& owner, const Building& building) {
    return !building.has_health() || BuildingRules::isSound(building.health(), fullHealth(owner, building));
}

} // namespace server
