/*
 * Adds up a player's strength from a table of functions, each of which counts one source from the
 * player alone. The total is not cached: fightPointsOf works it out afresh on each call. To find
 * out whether the client must hear of it, tellFightPoints compares it with the number in the
 * arsenal that was told last. Code that changes a player's strength therefore has no sum to keep
 * up to date.
 */
#include "server/weapons/FightPoints.h"

#include "battle/rules/UnitCatalogue.h"
#include "features/ranks/rules/Gems.h"
#include "server/Tables.h"
#include "server/army/Research.h"
#include "server/defence/Drawings.h"
#include "server/generals/Staff.h"
#include "server/line/Session.h"
#include "server/players/UserData.h"
#include "server/ranks/Career.h"
#include "server/weapons/Arsenal.h"

#include <numeric>

namespace server {
namespace {

constexpr int pointsForEachAddOfABook = 8, pointsForEachPromotion = 120;

/// Each type that is unlocked counts once, at its level. A hero needs no research: he counts while he serves.
int pointsOfUnits(const Player& player) {
    std::map<int, int> levels = researchLevels(player);
    for (const Soldier& unit : player.army().units()) {
        // A hero gets at least level 1, and a higher level from research stays. Several units of
        // one type share a key and so count once.
        if (isHero(unit.type()))
            levels[unit.type()] = std::max(levels[unit.type()], 1);
    }

    int points = 0;
    for (const auto& [type, level] : levels) {
        if (const UnitKind* kind = UnitCatalogue::find(type); kind && level > 0)
            points += ::fightPointsOf(*kind, level, table<CombatPowerRow>());
    }
    return points;
}

// The weapon's row must exist, since its kind is read without a test.
int pointsOfWeapon(const WeaponItemEntry& weapon) {
    const auto sumOf = [](const auto& numbers) { return std::reduce(numbers.begin(), numbers.end()); };
    if (weapon.dropItem->kind == WeaponKind::Signet)
        return weapon.signet().fightPoint;
    // The book is passed as a list of one. If its adds sum to 15, it is worth 8 * 15 = 120 points.
    if (weapon.dropItem->kind == WeaponKind::Book)
        return pointsForEachAddOfABook * sumOf(addsOfBooks({&weapon, 1}));
    return sumOf(::fightPointsOf(weapon.component(), weapon.level(), table<CombatPowerRow>()));
}

int pointsOfLineUps(const Player& player) {
    int points = 0;
    for (const Weapon& weapon : player.arsenal().weapons()) {
        // What lies in the bag gives no strength. The test of the row must come before entryOf,
        // which pointsOfWeapon relies on.
        if (weapon.position() != WeaponPositions::POSITION_BAG && weaponTables().findWeapon(weapon.row()))
            points += pointsOfWeapon(entryOf(weapon));
    }
    return points;
}

int pointsOfTechs(const Player& player) {
    int points = 0;
    for (const auto& [id, level] : player.arsenal().tech_levels()) {
        // A level stored for a tech that is in neither table adds nothing.
        if (const TechRow* tech = findTech(id))
            points += atLevel(tech->fightPoint, level);
    }
    return points;
}

/// Those who are posted, without the books, which count by themselves.
int pointsOfGenerals(const Player& player) {
    return scoreOfLineUp(player, {});
}

int pointsOfRank(const Player& player) {
    // The first rank is no promotion: rank 1 gives 0 points, rank 4 gives 360.
    return pointsForEachPromotion * (rankOf(player) - 1);
}

// A new source needs a function of this form and a row here; the order does not change the sum.
constexpr int (*sourcesOfFightPoints[])(const Player&) = {
    // clang-format off
    pointsOfUnits,
    pointsOfLineUps,
    pointsOfTechs,
    pointsOfGenerals,
    pointsOfRank,
    pointsOfDrawings,
    // clang-format on
};

} // namespace

int fightPointsOf(const Player& player) {
    int points = 0;
    for (const auto pointsOf : sourcesOfFightPoints)
        points += pointsOf(player);
    return points;
}

void tellFightPoints(Session& session) {
    if (session.isAtHome() && fightPointsOf(session.player()) != session.player().arsenal().fight_points_told())
        pushUserData(session);
}

} // namespace server
