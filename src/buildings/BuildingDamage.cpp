// A building is hit, falls, is looted and is repaired.
#include "buildings/BuildingBase.h"

#include "base/yard/Buildings.h"
#include "base/yard/Saving.h"
#include "base/yard/Selecting.h"
#include "base/yard/Stock.h"
#include "battle/Reports.h"
#include "battle/attacks/AttackCourse.h"
#include "battle/attacks/AttackKind.h"
#include "battle/attacks/AttackLog.h"
#include "battle/attacks/AttackLoot.h"
#include "battle/effects/FX.h"
#include "battle/paths/PathCosts.h"
#include "buildings/Amendments.h"
#include "buildings/Buildings.h"
#include "core/ABTest.h"
#include "core/ViewControl.h"
#include "core/global/Modes.h"
#include "core/global/Player.h"
#include "core/sound/SOUNDS.h"
#include "core/text/Locales.h"
#include "launcher/edition/DEBUGMESSAGE.h"
#include "platform/foundation/Numbers.h"
#include "platform/foundation/Random.h"
#include "platform/time/Clock.h"

#include <utility>

using namespace platform;

namespace {

/// The larger a building, the more explosions follow the first.
constexpr struct {
    int middleAbove;
    Duration delay;
} laterExplosions[] = {{20, 100ms}, {30, 200ms}, {40, 400ms}, {50, 600ms},
                       {60, 800ms}, {70, 100ms}, {80, 300ms}, {90, 500ms}};

/// The world boss cannot be hurt before one of its defences has fallen.
bool isShielded(const BuildingBase& building) {
    // `none_of` is true for an empty list, so a base without listed towers keeps its command
    // centre shielded too.
    return GLOBAL::worldBossState() && building._type == BuildingType::CommandCentre &&
           std::ranges::none_of(BASE::_buildingsTowers, [](const auto& tower) { return tower.second->_hp <= 0; });
}

/// No request tells the server of a repair: it learns of it from the report that goes out with a save.
void reportHealth(BuildingBase& building) {
    // Registered before the save, so that the report going out with it includes this building.
    GLOBAL::addBuildingModify(building);
    BASE::Save();
}

} // namespace

void BuildingBase::Damage(int amount) {
    // Generals who defend well enough bring a shot below 0.
    amount = isShielded(*this) ? 0 : std::max(amount, 0);
    _hp = std::max(_hp - amount, 0);
    // `_destroyed` keeps later hits on a ruin from running the fall again. With 30 hit points, a
    // hit of 50 leaves 0 and calls `Destroyed` once; the next hit finds the flag set.
    if (_hp == 0 && !_destroyed)
        Destroyed();

    if (DEBUGMESSAGE& panel = DEBUGMESSAGE::getInstance(); panel.isOpen())
        panel.show(name() + "_" + std::to_string(numberOf(_type)) + "(" + std::to_string(_id) +
                   "):" + std::to_string(_hp) + "/" + std::to_string(_hpMax) + ",damage:" + std::to_string(amount));
    // A mine is not redrawn by a mere hit; its fall still redraws it through `Destroyed`.
    if (_type != BuildingType::Mine)
        Update();
    // The countdown runs down, so the difference is the time since the attack began: with 180
    // seconds in all and 50 left, it is 130. `Export` writes it for a ruin.
    _damageTick = ATTACK::finalAttackTime - ATTACK::_countdown;
    GLOBAL::addBuildingModify(*this);
}

void BuildingBase::Disable(int frames, int amount) {
    // A new call replaces the frames and amount of an earlier one; they do not add up.
    _countdownDisable = frames;
    _disableAmount = amount;
    // `needsFrames` depends on the countdown just set, so the list is updated after it.
    updateFastList();
    Update();
}

// ---- It falls ----

void BuildingBase::Destroyed() {
    _destroyed = true;
    stopSelectEffect();
    SOUNDS::Play("ui_bd_destroyed2");
    // Must come before `_repairing` is cleared, since `logDestruction` chooses its line by that
    // flag.
    if (_class != BuildingKind::Wall && _class != BuildingKind::Trap)
        logDestruction();
    _repairing = false;

    Update(Force::Yes);
    if (!isHome())
        DisableClicks();
    // A ruin no longer blocks the building grid or the path grid; `Repair` takes the ground back.
    GridCost(Ground::Free);
    BASE::CalcResources();
    BASE::Save();

    if (_class == BuildingKind::Wall)
        return;
    BASE::Shake(_middle / 2);
    explode();
    // A `_middle` of 45 exceeds 20, 30 and 40, so three more explosions follow after 100, 200 and
    // 400 ms, four in all.
    for (const auto& explosion : laterExplosions)
        if (_middle > explosion.middleAbove)
            Clock::after(explosion.delay, this, [this] { explode(); });
}

void BuildingBase::logDestruction() const {
    // The repair is asked about first, because a building can be under repair while its
    // construction or upgrade is still pending.
    if (_repairing)
        logDamage(Locales::Get("attack_log_downed_repaircancel", positional(_lvl, name())));
    else if (_countdownBuild > 0)
        logDamage(Locales::Get("attack_log_downed_buildcancel", positional(_lvl, name())));
    else if (isUpgrading())
        logDamage(Locales::Get("attack_log_downed_upgradecancel", positional(_lvl, name(), _lvl + 1)));
    else
        logDamage(Locales::Get("attack_log_downed", positional(_lvl, name())));
}

void BuildingBase::logDamage(const std::string& line) const {
    ATTACK::_AttackLogger.RegisterBuildingDamage(_id, line);
}

void BuildingBase::explode() {
    const Point place = anyPointOnIt();
    // `below(3)` gives 0, 1 or 2, so two explosions in three use the first skin.
    const auto skin = Random::shared().below(3) < 2 ? ParticleProps::SKIN_EXPLOSION3 : ParticleProps::SKIN_EXPLOSION2;
    FX::CreateParticle(ParticleProps::CreateAnim(place, skin));
}

Point BuildingBase::anyPointOnIt() const {
    Random& random = Random::shared();
    return position() + Point{random.between(-_middle, _middle), random.between(_middle, 0)};
}

void BuildingBase::TakeLoot(Resource resource, std::int64_t amount, From from) {
    if (amount <= 0 || isHome())
        return;
    // The cap holds for both sides: what the stock loses and what the attacker gains.
    amount = std::min(amount, BuildingRules::mostLoot);
    // Only the stock's loss is scaled by the multiplier; the attacker's share below comes from the
    // capped amount after tax. Loot from a building's own store leaves the stock alone.
    if (from == From::Stock)
        BASE::loseStock(resource, wholePart(double(amount) * ABTest::LootMultiplier(BASE::_loginID)));
    ATTACK::Loot(resource, BuildingRules::lootAfterTax(amount, GLOBAL::resTax), position());
}

// ---- It is repaired ----

void BuildingBase::Repair() {
    _repairing = true;
    // A ruin has given up its ground. One that is on the move takes it when it is put down.
    if (std::exchange(_destroyed, false) && !_move)
        GridCost();
    PATHING::ResetCosts();
    Update();
    reportHealth(*this);
}

void BuildingBase::advanceRepair() {
    // This may overshoot; `Repaired` then sets exactly the maximum. At 95 of 100, a step of 10
    // ends at 100.
    _hp += BuildingRules::repairPerSecond(_buildingProps, _lvl, _hpMax);
    if (_hp >= _hpMax)
        Repaired();
}

void BuildingBase::Repaired() {
    _destroyed = _repairing = false;
    _hp = _hpMax;
    Render(Force::Yes);
    ViewControl::tell(ViewControl::STANDINGCHANGE);
    reportHealth(*this);
}

int BuildingBase::getRepairTime() const {
    // A ruin takes the full time listed for its level, a damaged building a time worked out from
    // its hit points.
    return _destroyed ? _buildingProps.repairTime.at(_lvl)
                      : BuildingRules::repairSeconds(_buildingProps, _lvl, _hp, _hpMax);
}

// ---- Bonuses ----

void BuildingBase::updateBufEffect() {
    // Current hit points shift by the same amount as the maximum, not in proportion. At 300 of
    // 1000, a new maximum of 1200 gives 500.
    const int gain = fullHitPoints() - _hpMax;
    _hpMax += gain;
    // No bonus raises a ruin: only a repair does.
    if (_hp == 0 || gain == 0)
        return;
    // Losing a bonus never destroys a building: 100 of 1200 with a gain of -200 would be -100, and
    // stays at 1.
    _hp = std::max(_hp + gain, 1);
    GLOBAL::addBuildingModify(*this);
}

int BuildingBase::fullHitPoints() {
    // Cut to a whole number only after the factor, and dependent on `_lvl`, which must be set
    // before.
    return wholePartInt(Buildings::GetProperty(_type, BuildingStat::Hp, _lvl, this) * Amendments::hpFactor(_type));
}
