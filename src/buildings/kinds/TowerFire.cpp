// A tower finds its target, and fires at it.
#include "buildings/kinds/BuildingTower.h"

#include "base/yard/Stock.h"
#include "base/yard/Switching.h"
#include "battle/attacks/AttackCourse.h"
#include "battle/effects/FX.h"
#include "battle/effects/Projectiles.h"
#include "battle/paths/GridPoints.h"
#include "battle/units/Unit.h"
#include "battle/units/UnitsSearch.h"
#include "features/defence/DefenceDrawingInfoManager.h"
#include "features/weapons/SignetSystem.h"
#include "features/weapons/TechSystem.h"
#include "platform/foundation/Numbers.h"

#include <numbers>

using namespace platform;

namespace {

// Counted in calls of TickAttack: with no target in range, the tower searches again on the second
// fit call after the last search.
constexpr int stepsBetweenSearches = 2;
constexpr int gunDirections = 32;

/// Twice the rate at full power, and three and a half times at a quarter of it.
double fireInterval(int rate) {
    return 2 * rate * (2 - BASE::_powerProductivity / 100.0);
}

// Whatever is neither aircraft nor vehicle counts as army. The result is used as a fraction of the
// damage, so 0.1 adds a tenth.
double signetShareAgainst(TargetKind kind, BuildingType type) {
    const auto ability = kind == TargetKind::Air       ? SignetSystem::ABILITY_TOAIR_DMG
                         : kind == TargetKind::Vehicle ? SignetSystem::ABILITY_TOTANK_DMG
                                                       : SignetSystem::ABILITY_TOARMY_DMG;
    return SignetSystem::calcuEmblemInUse(BASE::_baseID, SignetSystem::getPostionByBuildType(numberOf(type)), ability,
                                          0);
}

// The cast holds only while the values of TowerTech match the numbers of TechSystem::Tech.
double techAddOf(TowerTech tech, int damage) {
    if (tech == TowerTech::None)
        return 0;
    return TechSystem::getInstance().getAddAblityResult(static_cast<TechSystem::Tech>(tech), damage, Side::Defender);
}

} // namespace

// Fitness is tested before the countdown, so the countdown stands still while the tower is unfit.
// With a rate of 10 at full power a shot sets 20, and the next one can follow on the twentieth fit
// call. A target that the search finds is not fired at in the same call, but two fit calls later
// at the earliest.
void BuildingTower::TickAttack() {
    if (!isFitToFight() || --_fireTick > 0)
        return;
    if (Unit* unit = livingTarget(); unit && isInRange(*unit)) {
        _fireTick = wholePartInt(fireInterval(_rate));
        return Fire(*unit);
    }
    if (_hasTargets)
        onTargetLost();
    FindTargets();
    _fireTick = stepsBetweenSearches;
}

bool BuildingTower::isFitToFight() const {
    return _hp > 0 && !isUnderWork() && BASE::_powerProductivity > 0 && _countdownDisable == 0;
}

// ---- Its target ----

void BuildingTower::FindTargets() {
    // The old target and _hasTargets stay as they were.
    if (ATTACK::isBeingPrepared())
        return;
    const std::vector<Units::Found> found = Units::FindTargets({.at = pointAbove(0),
                                                                .range = double(_range),
                                                                .canTargetAir = canTargetAir(),
                                                                .canTargetLand = _buildingProps.canTargetLand});
    _hasTargets = !found.empty();
    // The minimum of an empty list is undefined, hence the test. Of several at the same distance,
    // the first in the list wins.
    _target = _hasTargets ? std::ranges::min(found, {}, &Units::Found::distance).u : nullptr;
}

Unit* BuildingTower::livingTarget() const {
    return _target && _target->isAlive() ? _target.get() : nullptr;
}

/// The search sees aircraft half as far again, but no tower fires that far.
bool BuildingTower::isInRange(const Unit& unit) const {
    // Both points go through FromISO before they are compared. A unit at exactly _range is still
    // in.
    return (PATHING::FromISO(PATHING::cut(unit.position())) - PATHING::FromISO(pointAbove(0))).length() <= _range;
}

Point BuildingTower::aimAt(const Unit& unit) {
    return unit.position() - Point{0, unit._height};
}

// In degrees from -180 to 180, with 0 along positive x, seen from the middle of the footprint.
double BuildingTower::bearingOf(Point point) const {
    const Point way = PATHING::FromISO(point) - PATHING::FromISO(position()) - footprint().center();
    return std::atan2(way.y, way.x) * 180 / std::numbers::pi;
}

// ---- Its shot ----

int BuildingTower::adjustDamageToUnit(UnitTypes::Group group, int addedDamage) {
    const TargetKind kind = targetKindOf(group);
    // The part that came from drawings is taken out before the signets multiply and put back
    // afterwards, so they do not raise it. Take 120, of which drawings gave 20, and a share of
    // 0.1: 100 becomes 110, then 130 if calcuDrawingInUse adds nothing, and the tech reckons from
    // that 130.
    int damage = _damage + addedDamage - _damageOfDrawings;
    damage = wholePartInt(damage + damage * signetShareAgainst(kind, _type));
    damage += DefenceDrawingInfoManager::getInstance().calcuDrawingInUse(kind, damage, *this) + _damageOfDrawings;
    return wholePartInt(damage + techAddOf(_buildingProps.modifiers.tech, damage));
}

void BuildingTower::fireGun(Unit& unit, ProjectileType type, Point muzzle, int addedDamage) {
    // The level counts against foot units only: at level 7 the factor is 1.9. Writing 7.0 keeps
    // the fraction that a division of whole numbers would drop.
    const double factor = unit._group == UnitTypes::GROUP_FOOT ? 0.9 + _lvl / 7.0 : 1;
    Projectiles::Spawn({.type = type,
                        .start = muzzle,
                        .aim = aimAt(unit),
                        .targetUnit = &unit,
                        .sourceBuilding = this,
                        .damage = wholePartInt(adjustDamageToUnit(unit._group, addedDamage) * factor),
                        .canTargetAir = true});
    FX::CreateParticle(ParticleProps::CreateShell(pointAbove(gunHeight), pointAbove(0), ParticleProps::CaseSize::Large,
                                                  ParticleProps::ThrownUp));
    // A bearing of -90 gives -8, and adding 32 before the remainder makes that frame 24. Without
    // it, negative bearings would give negative frames.
    AnimFrame((wholePartInt(bearingOf(aimAt(unit)) * gunDirections / 360) + gunDirections) % gunDirections);
}
