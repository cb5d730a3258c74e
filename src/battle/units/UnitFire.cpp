/*
 * Firing starts in Fire(), which picks one way to act on the current target: blow up beside it,
 * heal it, jam it, strike it outright or launch a projectile. Each way takes its strength from
 * calcuFinalDamage(), and spendShot() then counts the shot and restarts the reload. Fire() returns
 * early without a target, and the methods below it rely on that when they dereference one. The
 * flame sound outlasts a single shot, so it goes on until stopFlame() is called.
 */
#include "battle/units/Unit.h"

#include "battle/effects/FX.h"
#include "battle/effects/Projectiles.h"
#include "battle/units/Units.h"
#include "battle/units/looks/Obj_unitSprite.h"
#include "buildings/BuildingBase.h"
#include "core/sound/SOUNDS.h"
#include "platform/foundation/Numbers.h"

namespace {

platform::Point muzzleOf(const Unit& unit) {
    const Obj_unitSprite* sheet = Obj_unitSprite::of(unit._type);
    if (!sheet)
        return {unit._x, unit._y - unit._height};
    return {unit._x, unit._y - (unit.flies() ? unit._height : sheet->_frame.height / 2) + sheet->_shootY};
}

/// Her shots start a little way out.
platform::Point getKessaraShotPoint(platform::Point muzzle, platform::Point aim) {
    constexpr double barrel = 5;
    const auto cut = [](platform::Point point) { return platform::Point{std::trunc(point.x), std::trunc(point.y)}; };
    // Both ends are cut to whole numbers first. A muzzle at (10.7, 20.2) and an aim at (40.9,
    // 60.5) give the line (30, 40) of length 50, so the shot starts at (13, 24). If both ends fall
    // on the same whole point, the length is 0 and the muzzle is returned before anything is
    // divided by it.
    const platform::Point line = cut(aim) - cut(muzzle);
    const double length = std::trunc(line.length());
    return length == 0 ? muzzle : cut(cut(muzzle) + line * (barrel / length));
}

void ejectCase(const Unit& unit) {
    const auto eject = [&](ParticleProps::CaseMotion motion) {
        FX::CreateParticle(ParticleProps::CreateShell(unit.figurePosition() - platform::Point{0, unit._height},
                                                      unit.figurePosition(), ParticleProps::CaseSize::Small, motion));
    };
    if (unit._type == UnitTypes::UNIT_FOOT_SNIPER)
        eject(ParticleProps::ThrownUp);
    else if (unit._type == UnitTypes::UNIT_AIR_CHOPPERDRONE)
        eject(ParticleProps::Dropped);
}

void strike(const Combatant& target, int amount, Unit& striker) {
    if (Unit* unit = target.unit())
        unit->Damage(amount, &striker);
    else
        target.building()->Damage(amount);
}

} // namespace

void Unit::Fire() {
    constexpr int strafingStepsPerSpeed = 15;
    if (!targetUnit() && !targetBuilding())
        return;
    // Set before the rate and clip are checked, so it is renewed even in steps without a shot.
    // While it is above zero, steer() keeps a fly-by aircraft on its heading. A speed of 4 gives
    // 60.
    _lastFiredCooldown = platform::wholePartInt(_speed * strafingStepsPerSpeed);
    if (_unitData.suicide)
        return explodeAtTarget();
    // The test for a positive rate must come first, since a remainder by zero is undefined.
    if (fireRate <= 0 || _frame % fireRate != 0 || _fired >= clipSize)
        return;
    // A healer whose target is a building does not return here but goes on to the ordinary ways of
    // firing.
    if (_unitData.heal && targetUnit())
        return healTarget();

    if (_type == UnitTypes::UNIT_VEHICLE_JAMMER)
        jamTarget();
    else if (_type == UnitTypes::UNIT_VEHICLE_LASERTANK)
        strike(_target, calcuFinalDamage(_target), *this);
    else
        shoot();
    spendShot();
}

void Unit::explodeAtTarget() {
    // Noted before Kill(), because that leads through die() to SplashDamage(), which must skip the
    // unit that the direct strike has already hit.
    _splashTargetUnit = targetUnit();
    strike(_target, calcuFinalDamage(_target), *this);
    Kill();
    FX::CreateParticle(ParticleProps::CreateAnim(figurePosition(), ParticleProps::SKIN_BLOODPOP));
    FX::CreateParticle(ParticleProps::CreateAnim(figurePosition(), ParticleProps::SKIN_EXPLOSION3));
    SOUNDS::PlayFromPack(SOUNDS::PACK_BOMB, WeaponSound::Fire);
}

/// Of all healers on the map, one heals in a step.
void Unit::healTarget() {
    static int lastHealFrame = 0;
    Unit& patient = *targetUnit();
    if (Units::_frame <= lastHealFrame || patient._health >= patient._maxHealth)
        return;
    // Claimed only once a patient really needs healing, so a healer with a healthy one leaves the
    // step to the others.
    lastHealFrame = Units::_frame;
    patient.Heal(calcuFinalDamage(_target));
    spendShot();
}

void Unit::jamTarget() {
    constexpr int jamSteps = 4;
    // Whatever is still disabled is given up as a target rather than jammed for longer. Fire()
    // counts the shot in either case.
    if (Unit* unit = targetUnit())
        unit->_countdownDisable > 0 ? TargetGone() : unit->Disable(jamSteps);
    else if (BuildingBase* building = targetBuilding(); building->_countdownDisable > 0)
        TargetGone();
    else
        building->Disable(jamSteps, calcuFinalDamage(_target));
}

void Unit::shoot() {
    // Height is subtracted from y, so a shot at a flier aims at its body and not at the ground
    // below.
    const Point aim = targetUnit() ? _target.centre() - Point{0, targetUnit()->_height} : _target.centre();
    const Point muzzle = muzzleOf(*this);
    if (_type == UnitTypes::UNIT_FOOT_FLAME) {
        _firingSound = true;
        SOUNDS::Play("attack_flame", {.loopId = _id});
    }
    Projectiles::Spawn({
        .type = static_cast<ProjectileType>(_unitData.projectileid),
        .start = _type == UnitTypes::UNIT_FOOT_KESSARA ? getKessaraShotPoint(muzzle, aim) : muzzle,
        .aim = aim,
        .targetBuilding = targetBuilding(),
        .targetUnit = targetUnit(),
        .sourceUnit = this,
        .damage = calcuFinalDamage(_target),
        .attacker = _attacker,
        .canTargetAir = _unitData.canTargetAir,
    });
    ejectCase(*this);
}

void Unit::spendShot() {
    ++_fired;
    _reloadCountdown = reloadTime;
}

void Unit::stopFlame() {
    // The exchange lets the closing sound play once for each burst, however often this is called.
    if (!std::exchange(_firingSound, false))
        return;
    SOUNDS::Stop(_id);
    SOUNDS::Play("attack_flameend");
}
