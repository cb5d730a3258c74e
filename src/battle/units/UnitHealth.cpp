/*
 * Damage(), Heal() and Kill() all change health through AdjustHealth(), which keeps it in range,
 * copies it to the army record and calls die() when it reaches zero. Death counts the kill, then
 * leaves debris, a blast or a body, depending on the unit. A blast damages other units through
 * Damage(), so one death can set off more within the same call. setHP() stands apart and writes
 * the health directly.
 */
#include "battle/units/Unit.h"

#include "base/QUESTS.h"
#include "battle/Reports.h"
#include "battle/attacks/AttackCourse.h"
#include "battle/attacks/AttackLog.h"
#include "battle/effects/FX.h"
#include "battle/paths/GridPoints.h"
#include "battle/rules/Damage.h"
#include "battle/units/Units.h"
#include "battle/units/UnitsArmy.h"
#include "battle/units/UnitsRemains.h"
#include "core/global/Modes.h"
#include "features/world/NPCGroupSystem.h"
#include "launcher/edition/DEBUGMESSAGE.h"

namespace {

void countKill() {
    QUESTS::Increment("_kills");
    QUESTS::Check("_killsInAttack", ++ATTACK::_kills);
}

void logHit(const Unit& unit, int amount) {
    using std::to_string;
    if (DEBUGMESSAGE& log = DEBUGMESSAGE::getInstance(); log.isOpen())
        log.show(unit._unitData.name + "_" + to_string(unit._type) + "(" + to_string(unit._id) +
                 "):" + to_string(unit._health) + "/" + to_string(unit._maxHealth) + ",damage:" + to_string(amount));
}

} // namespace

void Unit::Damage(int amount, const Combatant& source) {
    if (!isAlive())
        return;
    // A hit that takes nothing still reports the unit as changed, which AdjustHealth() would
    // otherwise do. It also still counts for the last attacker and for the decision to flee.
    if (amount > 0)
        AdjustHealth(-amount);
    else
        GLOBAL::addArmyModify(*this);
    logHit(*this, std::max(amount, 0));
    _lastAttacker = source;

    // An idle unit that cannot shoot back runs.
    Unit* enemy = source.unit();
    // A unit that waits for a path counts as busy, and one that already flees is not sent off
    // again by each further hit.
    const bool isIdle = _useAI && !_hasTarget && !pathId && _behavior != Behavior::Flee;
    if (!enemy || !isIdle || !isAlive() || GetStance() == UnitTypes::STANCE_STANDGROUND)
        return;
    if (_unitData.heal || (enemy->_unitData.air == AirKind::Hovering && !_unitData.canTargetAir))
        fleeFrom(*enemy);
}

void Unit::Heal(int amount) {
    AdjustHealth(std::max(amount, 0));
}

void Unit::Kill(Body body) {
    AdjustHealth(-_health, body);
}

void Unit::setHP(int health) {
    // The bonus is added before the limits apply, so it cannot lift health above the maximum.
    // Reaching zero here does not run die().
    const double added = NPCGroupSystem::getAddNpcGroupValueTwo({Ability::Health, _group, _type, side()}, health);
    _health = std::min(std::max(platform::wholePartInt(health + added), 0), _maxHealth);
}

void Unit::AdjustHealth(int delta, Body body) {
    if (!isAlive())
        return;
    // With 30 of 100 health, a hit of 50 becomes -30 and a healing of 90 becomes 70. The inner
    // maximum matters if health exceeds its limit: at 120 of 100, a healing of 10 becomes 0
    // instead of a loss of 20.
    delta = std::clamp(delta, -_health, std::max(_maxHealth - _health, 0));
    if (delta == 0)
        return;
    _health += delta;

    // Written before die() runs, so the record of a dead unit holds zero.
    if (ArmyRecord* record = poolRecord())
        record->health = _health;
    if (_health == 0)
        die(body);
    Units::isStartHeal = true;
    GLOBAL::addArmyModify(*this);
}

void Unit::die(Body body) {
    _dead = true;
    // During an attack the fallen defenders count, and of the attackers only those from the
    // reinforcement cell.
    if (isAttack(GLOBAL::_mode) && (!_attacker || _startingCell == REINFORCEMENT_CELL))
        countKill();
    ATTACK::_AttackLogger.RegisterUnitDeath(_attacker, _type);

    if (Units::isWing(*this)) {
        FX::CreateParticle(
            ParticleProps::CreateAnim(figurePosition() - Point{0, _height}, ParticleProps::SKIN_EXPLOSION3));
        // The faster the aircraft, the more debris: a speed of 5 gives the limit 4.5 and so five
        // pieces.
        for (int piece = 0; piece < 2 + _speed / 2; ++piece)
            FX::CreateParticle(ParticleProps::CreateDebris(figurePosition(), _angle, _speed, _height, _type));
        return;
    }
    if (_unitData.suicide) {
        // A victim may blow up in turn and hit this unit again. Its health is zero by now, so
        // AdjustHealth() finds nothing to take and die() does not run twice.
        SplashDamage();
        FX::CreateParticle(ParticleProps::CreateAnim(figurePosition(), ParticleProps::SKIN_BOOM1));
    }
    if (body == Body::Vanishes)
        return;
    const auto [x, y] = figurePosition();
    Units::DeadBody(_type, platform::wholePartInt(x), platform::wholePartInt(y), platform::wholePartInt(_angle));
}

void Unit::SplashDamage() {
    for (const auto& victim : Units::_units) {
        // Spares its own side, whatever flies, and the unit that the direct strike has hit.
        if (victim->_attacker == _attacker || victim->flies() || _splashTargetUnit == victim.get())
            continue;
        const double distance = PATHING::QuickDistance(position(), victim->position());
        if (distance <= _unitData.splash)
            victim->Damage(damage::ofBlast(calcuFinalDamage(victim.get()), distance, _unitData.splash), this);
    }
}
