/*
 * Works out a unit's health, ranges and damage, and from these the harm of one shot. A new unit
 * goes through readStatsOfNewUnit(), a living one whose bonuses have changed through
 * updateWeaponAbility(); both read the plain values first and then fill _damagesToType, one amount
 * for each kind of target. calcuFinalDamage() starts from that table, so a change to _damage or to
 * a bonus worked into it counts only after updateDamagesToType() has run again. Gem trials and the
 * world boss amend the values on the way.
 */
#include "battle/units/Unit.h"

#include "base/yard/Buildings.h"
#include "base/yard/Switching.h"
#include "battle/attacks/AttackCourse.h"
#include "battle/attacks/AttackKind.h"
#include "battle/rules/Damage.h"
#include "battle/units/UnitsOrders.h"
#include "buildings/BuildingBase.h"
#include "core/global/Fights.h"
#include "core/global/Modes.h"
#include "features/generals/AdmiralLineUps.h"
#include "features/ranks/JewelBattleNpcData.h"
#include "features/ranks/RankRecords.h"
#include "features/weapons/EquippedComponents.h"
#include "features/weapons/SignetSystem.h"
#include "features/weapons/TechSystem.h"
#include "features/world/NPCGroupSystem.h"
#include "features/world/WorldBoss.h"
#include "features/world/WorldBossAmendmentData.h"
#include "platform/foundation/Numbers.h"
#include "platform/foundation/Random.h"

using platform::wholePartInt;

namespace {

/// Null for all but the boss's own tanks, while its base is looked at: that is when they are made.
const WorldBossAmendmentData::Row* bossAmendment(const Unit& unit) {
    constexpr int ofTanks = 4;
    const bool guardsBoss = GLOBAL::worldBossState() && GLOBAL::_mode == Mode::WmView && !unit._attacker &&
                            unit._type == UnitTypes::UNIT_VEHICLE_GOLDMEGATANK;
    return guardsBoss ? WorldBossAmendmentData::getItemBytype(ofTanks, GLOBAL::worldBossFlag) : nullptr;
}

/// Null for all but the guardians of a gem trial.
const JewelBattleNpcData::Row* trialAmendment(const Unit& unit) {
    constexpr std::pair<int, int> amendmentTypes[] = {{UnitTypes::UNIT_VEHICLE_GOLDMEGATANK, 6},
                                                      {UnitTypes::UNIT_VEHICLE_MAMMOTH, 7},
                                                      {UnitTypes::UNIT_VEHICLE_Skull, 8}};
    if (GLOBAL::jewelFlag() <= 0 || isHome() || unit._attacker)
        return nullptr;
    for (const auto& [unitType, amendmentType] : amendmentTypes)
        if (unitType == unit._type)
            return JewelBattleNpcData::getDataById(GLOBAL::jewelFlag(), amendmentType);
    return nullptr;
}

bool attacksWorldBoss(const Unit& unit) {
    return GLOBAL::worldBossState() && GLOBAL::_mode == Mode::WmAttack && unit._attacker;
}

/// Bought buffs raise it; the boss's hide takes its share, and nine tenths of a Sapper's charge.
double againstWorldBoss(double amount, const Unit& unit) {
    // The order matters, as each step works on the result of the last: 1000 with 20 percent bought
    // is 1200, a suicide unit keeps 120 of that, and a cut of 2500 ten-thousandths leaves 90.
    amount += amount * ATTACK::boughtBuffPercent() / 100;
    if (unit._unitData.suicide)
        amount -= std::trunc(0.9 * amount);
    const int cut = GLOBAL::worldBossFlag == 1 ? GLOBAL::worldBossDamageNums1 : GLOBAL::worldBossDamageNums2;
    return amount - cut / 10000.0 * amount;
}

/// The share that the building's owner has taken off the shots of this group.
double signetDefence(const BuildingBase* building, UnitTypes::Group shooter) {
    if (!building || shooter == UnitTypes::GROUP_OTHER)
        return 0;
    // Whatever is neither foot nor vehicle counts as air here.
    const auto ability = shooter == UnitTypes::GROUP_FOOT      ? SignetSystem::ABILITY_TOARMY_DEF
                         : shooter == UnitTypes::GROUP_VEHICLE ? SignetSystem::ABILITY_TOTANK_DEF
                                                               : SignetSystem::ABILITY_TOAIR_DEF;
    const int position = SignetSystem::getPostionByBuildType(numberOf(building->_type));
    return SignetSystem::calcuEmblemInUse(BASE::_baseID, position, ability, 0);
}

damage::Generals generalsOf(Side side, TargetKind against) {
    return {.attack = AdmiralSystem::calcuAdmiralAbilityAdd(AdmiralTypes::ABILITY_ATK, against, side),
            .defence = AdmiralSystem::calcuAdmiralAbilityAdd(AdmiralTypes::ABILITY_DEF, against, side),
            .health = AdmiralSystem::calcuAdmiralAbilityAdd(AdmiralTypes::ABILITY_HP, against, side)};
}

int getDestoryedTowerNums() {
    return std::ranges::count_if(BASE::_buildingsTowers, [](const auto& entry) { return entry.second->_hp <= 0; });
}

} // namespace

void Unit::readStats(int healthFactor) {
    const auto stat = [&](UnitStat which) { return _unitData.GetProperty(which, 0, side()); };
    // The factor is applied before the fraction is cut: 10.5 times 3 gives 31, not 30. Speed and
    // turning angle keep their fractions.
    _maxHealth = wholePartInt(stat(UnitStat::MaxHealth) * healthFactor);
    _maxSpeed = stat(UnitStat::MaxSpeed);
    _turningAngle = stat(UnitStat::TurningAngle);
    _attackRange = wholePartInt(stat(UnitStat::AttackRange));
    _damage = wholePartInt(stat(UnitStat::Damage));
    fireRate = wholePartInt(stat(UnitStat::FireRate));
    clipSize = wholePartInt(stat(UnitStat::ClipSize));
    reloadTime = wholePartInt(stat(UnitStat::ReloadTime));
    // Kept in thousandths: a share of 0.05 becomes 50, to be held against a draw below 1000.
    _criticalPer = wholePartInt(
        1000 * AdmiralSystem::calcuAdmiralAbilityAdd(AdmiralTypes::ABILITY_CRT, targetKindOf(_group), side()));
}

/// Special battles change what a unit is made with.
void Unit::readStatsOfNewUnit() {
    const auto* trial = trialAmendment(*this);
    const auto* boss = bossAmendment(*this);
    // A trial goes before the boss; without either the factor is 1.
    readStats(trial ? trial->BloodAmendment : boss ? boss->BloodAmendment : 1);
    _health = _maxHealth;
    _viewRange = wholePartInt(_unitData.GetProperty(UnitStat::ViewRange, 0, side()));

    if (trial) {
        constexpr int sightBeyondRange = 200;
        _attackRange += trial->RangeAmendment;
        // Widened only if the longer range has outgrown the sight: a range of 250 raised by 400 is
        // 650, and a sight of 500 becomes 850.
        if (_viewRange < _attackRange)
            _viewRange = _attackRange + sightBeyondRange;
    }
    // Must come before the damage table is filled, because it may lower _damage.
    if (Units::_nurfEnemy)
        goEasyOnNewcomer();
    updateDamagesToType();
}

void Unit::goEasyOnNewcomer() {
    if (_attacker) {
        // At least 1, since a fifth of a damage below 5 has no whole part.
        _damage = std::max(1, wholePartInt(_damage * 0.2));
        _viewRange = wholePartInt(_viewRange * 0.6);
    } else if (_type == UnitTypes::UNIT_VEHICLE_TANK1) {
        _viewRange = 400;
        _maxSpeed *= 1.8;
    } else {
        _viewRange = wholePartInt(_viewRange * 0.9);
    }
}

void Unit::updateWeaponAbility() {
    if (!isAlive())
        return;
    // Taken before readStats() overwrites _maxHealth. The unit keeps its wounds, not its share of
    // health: 70 of 100 becomes 90 of 120, and a maximum that shrinks below the wounds leaves 1,
    // so a lost bonus does not kill.
    const int wounds = _maxHealth - _health;
    readStats();
    _health = std::max(1, _maxHealth - wounds);
    updateDamagesToType();
}

void Unit::updateDamagesToType() {
    for (const TargetKind kind : {TargetKind::Foot, TargetKind::Vehicle, TargetKind::Air, TargetKind::Building}) {
        const BonusQuery query{strengthAgainst(kind), _group, _type, side()};
        double amount = _unitData.strength(kind) * _damage;
        amount = WeaponCenterSystem::getAddAblityResult(query, amount);
        amount = MilitaryRankManager::getAddAblityResult(query, amount);
        // Unlike the two calls before, whose result replaces the amount, this one gives an
        // increase to be added.
        amount += NPCGroupSystem::getAddNpcGroupValueTwo(query, amount);
        if (const auto* boss = bossAmendment(*this))
            amount -= amount * boss->AttackAmendment / 100;
        if (const auto* trial = trialAmendment(*this))
            amount *= trial->AttackAmendment / 100; // only whole multiples count
        _damagesToType[static_cast<int>(kind)] = attacksWorldBoss(*this) ? againstWorldBoss(amount, *this) : amount;
    }
}

int Unit::calcuFinalDamage(const Combatant& target) const {
    if (_attacker && ATTACK::isBeingPrepared())
        return 0;
    // Anything that is not a unit is looked up as a building.
    const TargetKind kind = target.unit() ? targetKindOf(target.unit()->_group) : TargetKind::Building;
    // The critical hit is drawn anew for each call, so two shots at the same target may differ.
    // The generals of both sides go in, whoever fires.
    double amount = damage::ofShot({
        .base = _damagesToType[static_cast<int>(kind)],
        .side = side(),
        .signetDefence = signetDefence(targetBuilding(), _group),
        .critical = platform::Random::shared().below(1000) < _criticalPer,
        .attackers = generalsOf(Side::Attacker, kind),
        .defenders = generalsOf(Side::Defender, kind),
    });
    amount += TechSystem::getInstance().getAddAblityResult(TechSystem::TECH_UNIT_ATTACK, amount, side());
    // Only the command centre has the shield; the number of fallen towers goes into what gets
    // through.
    if (attacksWorldBoss(*this) && target.building() && target.building()->_type == BuildingType::CommandCentre)
        amount = damage::throughBossShield(amount, getDestoryedTowerNums());
    // Cut to a whole number last, so that fractions count through all the bonuses before.
    return wholePartInt(amount);
}
