/*
 * Works out the full health of buildings and units, and keeps damage on record against it. Both
 * fullHealth methods take a base figure by level and send it through withBonuses, with the sources
 * of bonuses as callbacks that read the owner. A building stores its health only while it is
 * damaged, so an undamaged one follows its full health. A unit stores its wounds, which are taken
 * off whatever its full health is at the time.
 */
#include "server/base/Health.h"

#include "battle/rules/BonusChain.h"
#include "battle/rules/UnitCatalogue.h"
#include "buildings/rules/BuildingRules.h"
#include "platform/foundation/Numbers.h"
#include "server/Tables.h"
#include "server/army/Research.h"
#include "server/base/Buildings.h"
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

double withGems(const Player& owner, const BonusQuery& query, double value) {
    return raisedByGem(owner.casket().mounted(), table<GemBuffRow>(), query, value);
}

/// What improves units and buildings alike. The player has to outlive it.
BonusSources bonusesOf(const Player& owner) {
    // Weapons and drawings are left open here: both callers set the weapons, and only the one for
    // buildings sets drawings.
    return {.generals = [&](auto& query, double value) { return value + addOfSkills(skillsThatCount(owner), query); },
            .rankSkills = [&](auto& query, double value) { return raisedBy(rankBuffsOf(owner), query, value); },
            .marshalSkill = [&](auto& query, double value) { return withMarshalSkill(owner, query, value); },
            .gems = [&](auto& query, double value) { return withGems(owner, query, value); }};
}

} // namespace

int fullHealth(const Player& owner, const Building& building) {
    const double health = propsOf(building).hp.at(building.level());
    // A building without health gets no bonuses, and setting its health to 0 leaves it whole.
    if (health == 0)
        return 0;
    BonusSources sources = bonusesOf(owner);
    sources.weapons = [&](auto& query, double value) {
        const int position = WeaponPositions::ofSignetsFor(typeOf(building));
        const auto signets = weaponsInUse(owner, WeaponKind::Signet, position);
        // The bonus is reckoned from the whole part but added to the value with its fraction, as
        // for the drawings below.
        return value + addOfSignets(signets, query.ability, wholePartInt(value));
    };
    sources.drawings = [&](auto& query, double value) {
        return value + drawingSetOf(owner, building.id()).addTo(query.ability, wholePartInt(value));
    };
    const BonusQuery query{.ability = Ability::Health, .group = BonusQuery::GROUP_BUILDING, .type = building.type()};
    return wholePartInt(toThousandths(withBonuses(health, query, sources)));
}

int fullHealth(const Player& owner, const Soldier& unit) {
    const UnitKind& kind = *UnitCatalogue::find(unit.type());
    BonusSources sources = bonusesOf(owner);
    sources.weapons = [&](auto& query, double value) {
        const int position = WeaponPositions::getPositionByArmyGroup(kind.group);
        return withComponents(value, query.ability, weaponsInUse(owner, WeaponKind::Component, position));
    };
    // The level is what the owner has researched for the kind, so research also raises units that
    // are already in the army.
    const double health = kind[UnitStat::MaxHealth].at(researchLevel(owner, kind.id));
    const BonusQuery query{.ability = Ability::Health, .group = kind.group, .type = kind.id};
    return wholePartInt(toThousandths(withBonuses(health, query, sources)));
}

// ---- Units ----

int healthOf(const Player& owner, const Soldier& unit) {
    // Wounds can outgrow the full health when a bonus is lost: 500 wounds against a full health of
    // 480 still leave 1.
    return std::max(fullHealth(owner, unit) - unit.wounds(), 1);
}

void setHealth(const Player& owner, Soldier& unit, std::int64_t health) {
    // At a full health of 500, a health of 350 is kept as 150 wounds. If a bonus then raises the
    // full health to 600, the unit has 450.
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
    // Nothing below 0 is stored, since isInRuins looks for exactly 0.
    building.set_health(static_cast<int>(std::max<std::int64_t>(health, 0)));
}

void makeWhole(Building& building) {
    building.clear_health();
    building.clear_is_repairing();
}

bool isInRuins(const Building& building) {
    // A building with no health on record is whole, and must not pass for one with 0.
    return building.has_health() && building.health() == 0;
}

bool isSound(const Player& owner, const Building& building) {
    return !building.has_health() || BuildingRules::isSound(building.health(), fullHealth(owner, building));
}

} // namespace server
