#include "server/attacks/RaidCourse.h"

#include "base/rules/Area.h"
#include "battle/rules/Compass.h"
#include "battle/rules/UnitCatalogue.h"
#include "platform/foundation/Numbers.h"
#include "platform/foundation/Random.h"
#include "server/base/Buildings.h"
#include "server/base/Ground.h"

using namespace platform;

namespace server {
namespace {

constexpr int firstShot = 12; ///< in seconds of the battle, as all times here

/// Also one that is soon lost takes a while.
int lastShotAt(int damage) {
    constexpr int shortestBattle = 45, secondsForEachPercent = 3;
    return shortestBattle + damage * secondsForEachPercent;
}

/// An equal share of the battle for each; `number` counts from 1.
int secondOf(double number, double count, int damage) {
    return firstShot + wholePartInt((lastShotAt(damage) - firstShot) * number / count);
}

void sortByNearness(auto& things, int side, auto placeOf) {
    std::ranges::stable_sort(things, std::greater(),
                             [&](const auto* thing) { return distanceTowards(side, placeOf(*thing)); });
}

// ---- The defender's losses ----

bool countsAsDamage(const Building& building) {
    const BuildingKind kind = propsOf(building).type;
    return kind != BuildingKind::Wall && kind != BuildingKind::Trap;
}

std::vector<const Building*> buildingsFrom(int side, const Player& owner) {
    std::vector<const Building*> standing;
    for (const Building& building : owner.base().buildings()) {
        const bool isThere = !isBeingBuilt(building) && !isInRuins(building) && !building.is_spent();
        if (isThere && propsOf(building).type != BuildingKind::Loot)
            standing.push_back(&building);
    }
    sortByNearness(standing, side, [](const Building& building) { return toIso(placeOf(building)); });
    return standing;
}

/// The last building that the raiders reach is only damaged. On their way they break walls and set off mines.
void wreckBuildings(int side, const Player& owner, int damage, wire::BattleAlter& losses) {
    const std::vector<const Building*> standing = buildingsFrom(side, owner);
    double whole = 0, destroyed = 0;
    for (const Building* building : standing)
        whole += countsAsDamage(*building) ? healthOf(owner, *building) : 0;
    const double goal = whole * damage / 100;
    for (const Building* building : standing) {
        if (destroyed >= goal)
            return;
        const int health = healthOf(owner, *building);
        const int lost = countsAsDamage(*building) ? std::min(health, wholePartInt(goal - destroyed) + 1) : health;
        destroyed += countsAsDamage(*building) ? lost : 0;
        wire::BuildingData& told = *losses.add_build();
        told.set_id(building->id());
        told.set_t(building->type());
        told.set_destroytime(secondOf(destroyed, goal, damage));
        if (propsOf(*building).type == BuildingKind::Trap)
            told.set_f(true);
        else
            told.set_hp(health - lost);
    }
}

void loseUnit(const Soldier& unit, int second, wire::Army& told) {
    told.set_id(unit.id());
    told.set_health(0);
    told.set_deadtime(second);
}

/// Half as many of the troops fall as of the buildings. Those in bunkers are safe as long as these stand, and who can't
/// be trained anew is not risked.
void loseDefenders(int side, const Player& owner, int damage, wire::BattleAlter& losses) {
    std::vector<const Soldier*> atRisk;
    for (const Soldier& unit : owner.army().units()) {
        const UnitKind* kind = UnitCatalogue::find(unit.type());
        if (kind && kind->availability == Availability::Trained && !unit.has_bunker())
            atRisk.push_back(&unit);
    }
    sortByNearness(atRisk, side, [](const Soldier& unit) { return Point{double(unit.x()), double(unit.y())}; });
    const int count = static_cast<int>(std::ssize(atRisk)) * damage / 200;
    for (int n = 0; n < count; ++n)
        loseUnit(*atRisk[n], secondOf(n + 1, count, damage), *losses.add_army());
}

// ---- The raiders' ----

/// Whoever takes half of a base brings a quarter of his troops home; whoever is beaten off, nobody.
void loseRaiders(const Player& raider, int damage, wire::BattleAlter& losses) {
    const int count = raider.army().units_size() * std::min(125 - damage, 100) / 100;
    for (int n = 0; n < count; ++n)
        loseUnit(raider.army().units(n), secondOf(n + 1, count, damage), *losses.add_outarmy());
}

} // namespace

RaidCourse RaidCourse::imagine(const Player& raider, const Player& defender, int damage) {
    constexpr int deployment = 1;
    const int side = Random::shared().below(compassPoints);
    RaidCourse course;
    course.landing.set_type(deployment);
    course.landing.set_armydirect(northInMessages + side);
    for (const Soldier& unit : raider.army().units())
        course.landing.mutable_selfprc()->add_outarmy()->set_id(unit.id());

    course.battle.set_damage(damage);
    wreckBuildings(side, defender, damage, *course.battle.mutable_enemyprc());
    loseDefenders(side, defender, damage, *course.battle.mutable_enemyprc());
    loseRaiders(raider, damage, *course.battle.mutable_selfprc());
    return course;
}

} // namespace server
