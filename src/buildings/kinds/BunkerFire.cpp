// The shutters of a bunker open, and each soldier behind them fires his own weapon at a target of his own.
#include "buildings/kinds/Bunker.h"

#include "battle/effects/FX.h"
#include "battle/effects/Projectiles.h"
#include "battle/rules/UnitTypes.h"
#include "battle/units/Unit.h"
#include "battle/units/UnitsSearch.h"
#include "battle/units/UnitsStats.h"
#include "core/sound/SOUNDS.h"
#include "platform/foundation/Numbers.h"
#include "platform/foundation/Random.h"

using namespace platform;

namespace {

// A soldier looks a tenth beyond his weapon's range and the bunker a fifth beyond the longest one:
// a range of 200 gives 220 and 240.
constexpr double RANGE_MULTIPLIER = 1.1, VIEW_RANGE_MULTIPLIER = 1.2;
// Counted in calls of watchDoors: once the last target is gone, the first call leaves 1 and the
// doors stay open, the second leaves 0 and shuts them.
constexpr int CLOSE_DELAY = 2;
constexpr int doorsOpenFrame = 0, doorsShutFrame = 3, framesPerDoorStep = 5;
// Each bunker begins its step count at a random point, so that bunkers with the same troops don't
// all shoot in the same step.
constexpr int stepsOfStagger = 40;

// The defaults serve as the weapon of a type that the table lacks: a single bullet without a
// muzzle flash.
struct BunkerWeapon {
    int unitType = 0;
    ProjectileType projectile = ProjectileType::BULLET_SINGLE;
    bool flashes = false;
};

BunkerWeapon bunkerWeaponOf(int unitType) {
    constexpr BunkerWeapon weapons[] = {
        {Units::UNIT_FOOT_RIFLE, ProjectileType::BULLET_SINGLE, true},
        {Units::UNIT_FOOT_SAW, ProjectileType::BULLET_SPRAY, true},
        {Units::UNIT_FOOT_SNIPER, ProjectileType::BULLET_SNIPE, true},
        {Units::UNIT_FOOT_RPG, ProjectileType::ROCKET},
        {Units::UNIT_FOOT_FLAME, ProjectileType::FIRE},
    };
    const auto* found = std::ranges::find(weapons, unitType, &BunkerWeapon::unitType);
    return found == std::end(weapons) ? BunkerWeapon{} : *found;
}

// Soldiers refused here add nothing to the bunker's range and are given no target, so Fire passes
// them over.
bool shootsFromCover(int unitType) {
    return unitType != Units::UNIT_FOOT_MEDIC && unitType != Units::UNIT_FOOT_BOMBER;
}

int statOfTroop(int unitType, UnitStat stat) {
    return wholePartInt(Units::GetProperty(unitType, stat));
}

/// Which of its four sides looks at a point; `way` counts from the bunker's position.
ParticleProps::FlashDirection bunkerSideFacing(Point way) {
    // The line between above and below lies 46 under the bunker's position. A point exactly on a
    // dividing line counts as right or below: (0, 46) gives RightBelow.
    constexpr double middle = 46;
    const bool isAbove = wholePartInt(way.y - middle) < 0;
    if (wholePartInt(way.x) < 0)
        return isAbove ? ParticleProps::LeftAbove : ParticleProps::LeftBelow;
    return isAbove ? ParticleProps::RightAbove : ParticleProps::RightBelow;
}

/// A point of that side's slit, from the bunker's position. `along` runs from 0 to 1.
Point placeInSlit(ParticleProps::FlashDirection side, double along) {
    constexpr double roofMiddle = 23;
    const bool isLeft = side == ParticleProps::LeftAbove || side == ParticleProps::LeftBelow;
    const bool isAbove = side == ParticleProps::LeftAbove || side == ParticleProps::RightAbove;
    // At RightBelow the slit runs from (11, 45) to (38, 31); at LeftAbove it is mirrored, from
    // (-11, 1) to (-38, 15).
    return {(isLeft ? -1 : 1) * (11 + 27 * along), roofMiddle + (isAbove ? -1 : 1) * (22 - 14 * along)};
}

} // namespace

Building22::Building22() : BuildingTower(BuildingType::Bunker), _step(Random::shared().below(stepsOfStagger)) {
    _buildingDisplay._animTick = doorsShutFrame;
}

// Must follow a change of troops, since the range comes from those now inside. With nobody who
// shoots, the longest range is 0.
void Building22::Props() {
    int longest = 0;
    for (const auto& troop : _troops)
        if (troop && shootsFromCover(troop->type))
            longest = std::max(longest, statOfTroop(troop->type, UnitStat::AttackRange));
    setRange(AdjustTowerRange(wholePartInt(longest * VIEW_RANGE_MULTIPLIER), _type));
}

// ---- The soldiers ----

void Building22::findTroopTargets() {
    for (auto& troop : _troops) {
        if (!troop || !shootsFromCover(troop->type))
            continue;
        const UnitKind& kind = *Units::dataOf(troop->type);
        const std::vector<Units::Found> found =
            Units::FindTargets({.at = pointAbove(0),
                                .range = Units::GetProperty(kind.id, UnitStat::AttackRange) * RANGE_MULTIPLIER,
                                .canTargetAir = kind.canTargetAir,
                                .canTargetLand = kind.canTargetLand,
                                .type = kind.id});
        // A soldier keeps his target as long as a fresh search still finds it. Otherwise he draws
        // one at random, which spreads the fire, or gets none if the search came back empty.
        const bool isInReach = std::ranges::any_of(found, [&](const auto& one) { return one.u == troop->target; });
        if (!isInReach)
            troop->target = found.empty() ? nullptr : found[Random::shared().below(int(found.size()))].u;
    }
}

/// The bunker has no rate of its own, so this is every step while an attacker is in its range.
void Building22::Fire(Unit& /*nearest*/) {
    for (int slot = 0; slot < std::ssize(_troops); ++slot) {
        auto& troop = _troops[slot];
        if (!troop || !troop->target)
            continue;
        const int interval = statOfTroop(troop->type, UnitStat::FireRate);
        // The slot shifts each soldier's turn: at an interval of 10, slot 0 fires at step 20 and
        // slot 1 at step 29. The test for a positive interval must come first, as it keeps the
        // remainder from dividing by zero.
        if (interval > 0 && (_step + slot) % interval == 0 &&
            troop->fired < statOfTroop(troop->type, UnitStat::ClipSize))
            TroopFire(*troop);
    }
}

// The target must not be null; Fire checks that before it calls.
void Building22::TroopFire(Troop& troop) {
    const BunkerWeapon weapon = bunkerWeaponOf(troop.type);
    const auto side = bunkerSideFacing(troop.target->position() - position());
    // A flame leaves from the middle of the slit each time, so that the jet doesn't jump about;
    // other shots start anywhere along it.
    const bool isSteadyJet = weapon.projectile == ProjectileType::FIRE;
    const Point muzzle = position() + placeInSlit(side, isSteadyJet ? 0.5 : Random::shared().next());
    Projectiles::Spawn({.type = weapon.projectile,
                        .start = muzzle,
                        .aim = aimAt(*troop.target),
                        .targetUnit = troop.target,
                        .sourceBuilding = this,
                        .damage = statOfTroop(troop.type, UnitStat::Damage),
                        .canTargetAir = true});
    if (weapon.flashes)
        FX::CreateParticle(ParticleProps::CreateMuzzleFlash(muzzle, side));
    ++troop.fired;
    // Every shot starts the countdown again, so the clip refills only after a pause in the firing.
    troop.reloadCountdown = statOfTroop(troop.type, UnitStat::ReloadTime);
}

void Building22::reload() {
    for (auto& troop : _troops) {
        // With a countdown of 3, three calls bring it to 0 and the fourth empties the count of
        // fired shots.
        if (troop && troop->reloadCountdown > 0)
            --troop->reloadCountdown;
        else if (troop)
            troop->fired = 0;
    }
}

// ---- The doors ----

void Building22::watchDoors() {
    _closeTime = hasTargets() ? CLOSE_DELAY : std::max(_closeTime - 1, 0);
    SetDoors(_closeTime > 0);
}

void Building22::SetDoors(bool open) {
    // The sound belongs to the change alone; watchDoors calls this with the same value again and
    // again.
    if (open != _doorsOpen && isSound())
        SOUNDS::Play(open ? "bunkerdoor_open" : "bunkerdoor_close");
    _doorsOpen = open;
}

void Building22::moveDoors() {
    const int shown = _buildingDisplay._animTick;
    // Every fifth call moves the doors one frame towards the wanted end, so opening shows 2, 1, 0.
    // Doors that are called back halfway turn round from the frame they show.
    if (++_doorFrame % framesPerDoorStep == 0 && shown != (_doorsOpen ? doorsOpenFrame : doorsShutFrame))
        AnimFrame(shown + (_doorsOpen ? -1 : 1));
}
