/*
 * Fires the mortar in volleys. Fire only notes the target, its group and its place; TickAttack
 * then lets FireB send off one shell every ten steps. Ground shells go to the noted place, so they
 * still fall there when the unit has moved or died. The change level decides on the art and on the
 * damage to aircraft.
 */
#include "buildings/kinds/Mortar.h"

#include "base/defences/rules/Remake.h"
#include "battle/effects/Projectiles.h"
#include "battle/units/Unit.h"
#include "core/tables/AssetManager.h"
#include "platform/foundation/Numbers.h"
#include "platform/foundation/Random.h"
#include "ui/WindowManager.h"

using namespace platform;

namespace {

constexpr int shellsInVolley = 4, stepsBetweenShells = 10;
constexpr double mortarHeight = 50, shellScatter = 20;
constexpr int degreesPerMortarFrame = 12;

} // namespace

// ---- The remake ----

void Building20::setChangeLevel(int level) {
    // Only the step between 0 and above swaps the asset prefix; going from 1 to 2 needs no new
    // art.
    const bool changesArt = (level > 0) != (_changeLevel > 0);
    _changeLevel = level;
    if (!changesArt)
        return;
    _buildingDisplay._renderLevel = -1;
    Render(Force::Yes);
}

void Building20::showChangeWindow() {
    WindowManager::getInstance().openWindow(WindowManager::AIGO_CHANGE_WINDOW, Weak<Building20>(this));
}

// ---- The fight ----

void Building20::TickAttack() {
    if (_buildingDisplay._renderState != BuildingState::Normal) // a damaged mortar is silent
        return;
    BuildingTower::TickAttack();
    ++_attackFrameNumber;
    if (const Unit* unit = livingTarget())
        turnTo(*unit);
    else if (hasTargets())
        return FindTargets();

    if (_volley.shellsLeft > 0 && _attackFrameNumber % stepsBetweenShells == 0) {
        --_volley.shellsLeft;
        FireB();
    }
}

void Building20::turnTo(const Unit& unit) {
    // The added 360 lifts a negative bearing: -90 becomes 270, which is frame 22 of 30.
    AnimFrame((wholePartInt(bearingOf(unit.position())) + 360) % 360 / degreesPerMortarFrame);
}

void Building20::Fire(Unit& unit) {
    _volley = {.unit = &unit,
               .group = unit._group,
               .place = unit.position(),
               .shellsLeft = unit._group == UnitTypes::GROUP_AIR ? 1 : shellsInVolley};
}

void Building20::FireB() {
    // Damage sinks with health, but no lower than half: a mortar at half health deals 0.75 of it.
    const double vigour = 0.5 + 0.5 * _hp / _hpMax;
    Shot shot{.start = pointAbove(mortarHeight), .targetUnit = _volley.unit, .sourceBuilding = this};
    if (_volley.group == UnitTypes::GROUP_AIR) {
        // An aircraft is aimed at directly, so without it the shell is dropped, though already
        // counted.
        if (!_volley.unit)
            return;
        shot.type = ProjectileType::BULLET_LARGE;
        shot.aim = aimAt(*_volley.unit);
        shot.damage = wholePartInt(remake::getAirDamageByLevel(AssetManager::table<AigoChangeData>(), _changeLevel) * vigour);
    } else {
        const auto stray = [] { return Random::shared().between(-shellScatter, shellScatter); };
        shot.type = ProjectileType::GRENADE;
        shot.aim = _volley.place + Point{stray(), stray()};
        shot.damage = wholePartInt(adjustDamageToUnit(_volley.group) * vigour);
    }
    Projectiles::Spawn(shot);
}
