/*
 * Runs a hidden charge that waits for attackers on the ground, blows up once and stays spent until
 * it is armed again. In battle TickAttack searches a small circle at intervals, and the first find
 * leads to Explode, which hurts everybody in a wider circle and then wrecks the trap itself. The
 * flag _fired ties it together: it stops the search, picks the art and is kept in the record along
 * with the rebuild countdown.
 */
#include "buildings/kinds/BuildingTrap.h"

#include "base/defences/MineFactory.h"
#include "battle/effects/FX.h"
#include "battle/units/Unit.h"
#include "battle/units/UnitsSearch.h"
#include "core/global/Modes.h"
#include "core/sound/SOUNDS.h"
#include "core/text/Locales.h"
#include "features/weapons/TechSystem.h"
#include "platform/foundation/Numbers.h"
#include "platform/scene/FrameAnimation.h"
#include "platform/scene/SceneNode.h"

using namespace platform;

namespace {

constexpr int stepsBetweenTrapSearches = 40;
// The blast reaches beyond the trigger: an attacker at distance 60 does not set the trap off, but
// is hit once another comes within 50.
constexpr double triggerRadius = 50, blastRadius = 80;

std::vector<Units::Found> attackersOnGroundNear(const BuildingTrap& trap, double radius) {
    return Units::FindTargets(
        {.at = trap.position() + Point{0, double(trap._middle)}, .range = radius, .canTargetAir = false});
}

std::string blastLogLine(const std::string& mine, int injured, int killed) {
    // The mixed case must be tested first, or the branch for injured alone would swallow it and
    // drop the dead from the log.
    if (injured > 0 && killed > 0)
        return Locales::Get("attack_log_mine_injured_killed", positional(mine, injured, killed));
    if (injured > 0)
        return Locales::Get(injured == 1 ? "attack_log_mine_injured_one" : "attack_log_mine_injured",
                            positional(mine, injured));
    if (killed > 0)
        return Locales::Get(killed == 1 ? "attack_log_mine_killed_one" : "attack_log_mine_killed",
                            positional(mine, killed));
    return Locales::Get("attack_log_mine", positional(mine));
}

} // namespace

BuildingTrap::BuildingTrap(BuildingType type) : BuildingBase(type) {
    _mc->setVisible(isHome());
}

void BuildingTrap::readRecord(const BuildingRecord& record) {
    _fired = record.f != 0;
    _countdownRebuild = record.cR;
}

void BuildingTrap::writeRecord(BuildingRecord& record) const {
    record.f = _fired;
    record.cR = _countdownRebuild;
}

/// There is nothing to build: a flag marks the place until the factory has made a charge.
void BuildingTrap::processBuildingPlace(const BuildingRecord& record) {
    // Set before the base class runs, so that it already meets a finished building of level 1.
    _lvl = 1;
    _constructed = true;
    BuildingBase::processBuildingPlace(record);
}

// ---- Armed or spent ----

void BuildingTrap::arm() {
    _fired = false;
    _countdownRebuild = 0;
    Update();
}

void BuildingTrap::disarm() {
    _fired = true;
    _countdownRebuild = 0;
    Update();
}

void BuildingTrap::Tick() {
    BuildingBase::Tick();
    // Its little flag is the second frame while it is spent.
    if (_buildingDisplay._movie)
        _buildingDisplay._movie->gotoFrame(_fired ? 1 : 0);
}

BuildingState BuildingTrap::artState() const {
    return _fired ? BuildingState::Destroyed : BuildingBase::artState();
}

// ---- It goes off ----

void BuildingTrap::TickAttack() {
    if (--_fireTick > 0 || _fired)
        return;
    // Added to the counter, not assigned. From 0 the first call searches at once and leaves 39, so
    // the next search comes 39 steps later and the following ones every 40.
    _fireTick += stepsBetweenTrapSearches;
    if (!attackersOnGroundNear(*this, triggerRadius).empty())
        Explode();
}

void BuildingTrap::Explode() {
    int injured = 0, killed = 0;
    for (const Units::Found& victim : attackersOnGroundNear(*this, blastRadius)) {
        // Somebody already dead must not be counted as a victim of this blast.
        if (!victim.u->isAlive())
            continue;
        victim.u->Damage(damageTo(*victim.u));
        // Judged after the damage, so each victim counts either as injured or as killed.
        ++(victim.u->isAlive() ? injured : killed);
    }
    SOUNDS::Play("attack_missilehit_3");
    // Set before the trap takes its own damage, so whatever that sets off already finds it spent.
    _fired = true;
    Damage(_hpMax);
    FX::CreateParticle(ParticleProps::CreateAnim(anyPointOnIt(), ParticleProps::SKIN_EXPLOSION3));
    logDamage(blastLogLine(MineFactory::nameOf(_lvl), injured, killed));
}

int BuildingTrap::damageTo(const Unit& unit) const {
    // The larger of a fixed amount and a share of the victim's full health. With 200 and 0.1, a
    // soldier of 1000 takes 200 and one of 5000 takes 500. The technology's bonus is worked out
    // from that result and added to it.
    const int amount = std::max(_buildingProps.damage.at(_lvl),
                                wholePartInt(unit._maxHealth * _buildingProps.damage_percent.at(_lvl)));
    return wholePartInt(
        amount + TechSystem::getInstance().getAddAblityResult(TechSystem::TECH_MINE_ATTACK, amount, Side::Defender));
}
