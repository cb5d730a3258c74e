/*
 * Derives a tower's range, damage and rate from its level and bonuses, and shows them to the
 * player through the range circle, the sign of low power and the text of the next upgrade. Props
 * is the full reading, run after building, upgrading and each move with the mouse, while
 * updateBufEffect rereads only what bonuses change. Range goes through setRange, so that the field
 * and the drawn circle change together.
 */
#include "buildings/kinds/BuildingTower.h"

#include "base/yard/Stock.h"
#include "battle/attacks/AttackKind.h"
#include "battle/rules/Bonus.h"
#include "buildings/Amendments.h"
#include "buildings/Buildings.h"
#include "buildings/GroundMarks.h"
#include "core/global/Modes.h"
#include "core/text/Locales.h"
#include "features/BonusSources.h"
#include "platform/foundation/Numbers.h"
#include "platform/scene/FrameAnimation.h"

using namespace platform;

namespace {

constexpr Point towerIconOffset{-10, -15};

} // namespace

BuildingTower::BuildingTower(BuildingType type)
    : BuildingBase(type),
      _spritePower(*_mc, type == BuildingType::PrismTower ? "lightTowerBullet" : "icon_powerlow_small",
                   towerIconOffset) {}

void BuildingTower::FollowMouse() {
    BuildingBase::FollowMouse();
    Props();
    ShowRange();
}

// ---- Its values ----

void BuildingTower::Constructed(std::int64_t credits) {
    BuildingBase::Constructed(credits);
    Props();
}

void BuildingTower::Upgraded(std::int64_t credits) {
    BuildingBase::Upgraded(credits);
    Props();
}

void BuildingTower::updateBufEffect() {
    BuildingBase::updateBufEffect();
    // Rate and _fireTick are left alone here, so a changed bonus does not restart the wait for the
    // next shot.
    setRange(wholePartInt(statOf(BuildingStat::Range)));
    readDamage();
}

void BuildingTower::Props() {
    setRange(wholePartInt(statOf(BuildingStat::Range)));
    // Below level 1 only the range is set; damage, rate and amendments wait for the first level.
    if (_lvl < 1)
        return;
    readDamage();
    _fireTick = _rate = _buildingProps.stats.at(_lvl).rate;
    // Comes last, because it overwrites the range and damage just read.
    applyAmendments();
}

void BuildingTower::readDamage() {
    _damage = wholePartInt(statOf(BuildingStat::Damage));
    // The difference between the damage with this tower passed in and without it: 130 against 100
    // leaves 30. Amendments change _damage later, but not this part.
    _damageOfDrawings = _damage - wholePartInt(Buildings::GetProperty(_type, BuildingStat::Damage, _lvl));
}

void BuildingTower::applyAmendments() {
    const bool guardsWorldBoss = GLOBAL::worldBossState() && GLOBAL::_mode == Mode::WmView;
    if (const int bossRange = _buildingProps.modifiers.bossRange; guardsWorldBoss && bossRange > 0)
        setRange(bossRange);

    if (const auto* boss = guardsWorldBoss ? Amendments::ofWorldBoss(_type) : nullptr) {
        // Here the amendment is a percentage taken off: with 20, a damage of 500 becomes 400.
        _damage = wholePartInt(statOf(BuildingStat::Damage) * (1 - boss->AttackAmendment / 100.0));
    } else if (const auto* trial = !isHome() ? Amendments::ofGemTrial(_type) : nullptr) {
        // Here it is the percentage that remains, not a cut: with 120, a damage of 500 becomes
        // 600. The range amendment is added to the range that Props has set.
        _damage = wholePartInt(statOf(BuildingStat::Damage) * trial->AttackAmendment * 0.01);
        setRange(_range + trial->RangeAmendment);
    }
}

double BuildingTower::statOf(BuildingStat stat) {
    return Buildings::GetProperty(_type, stat, _lvl, this);
}

void BuildingTower::setRange(int range) {
    _range = range;
    // In a base that is not the player's own the circle gets 0, while _range keeps the real value.
    marks().setRange(isHome() ? range : 0);
}

int BuildingTower::AdjustTowerRange(int range, BuildingType type) {
    const BonusQuery query{.ability = Ability::Range, .group = BonusQuery::GROUP_BUILDING, .type = numberOf(type)};
    BonusSources sources = bonusesOfBuildings();
    sources.generals = nullptr; // theirs counts only in the stats
    return wholePartInt(withBonuses(range, query, sources));
}

// ---- What the player sees of it ----

void BuildingTower::Update(Force force) {
    BuildingBase::Update(force);
    if ((GLOBAL::_render || force == Force::Yes) && !GLOBAL::_catchup)
        _spritePower.show(_hp > 0 && lacksPower());
    // Follows the sign's update, since needsFrames depends on whether the sign is shown.
    updateFastList();
}

void BuildingTower::TickFast() {
    if (showsLowPower() && !GLOBAL::_catchup)
        _spritePower.pulse();
}

bool BuildingTower::needsFrames() const {
    return BuildingBase::needsFrames() || showsLowPower();
}

/// The prism tower's sign stands for its light power, and keeps still.
bool BuildingTower::showsLowPower() const {
    return _spritePower.isShown() && _type != BuildingType::PrismTower;
}

void BuildingTower::AnimFrame(int frame) {
    // The frame is stored even when nothing is drawn or no movie is there.
    _buildingDisplay._animTick = frame;
    if (const auto movie = _buildingDisplay._movie; movie && GLOBAL::_render)
        movie->gotoFrame(frame);
}

bool BuildingTower::lacksPower() const {
    return BASE::_powerProductivity != 100 && ATTACK::terms().gunsShowLowPower;
}

std::string BuildingTower::Description() const {
    // The comparison reads level _lvl + 1, which the top level does not have.
    if (_lvl < 1 || isAtTopLevel())
        return BuildingBase::Description();
    const TowerStats now = _buildingProps.stats.at(_lvl), next = _buildingProps.stats.at(_lvl + 1);
    const auto fireAt = [this](int level) {
        // Damage 100 at rate 20 gives 100 * 40 / 20 = 200, so a quicker gun counts as stronger
        // even at equal damage.
        return Buildings::GetProperty(_type, BuildingStat::Damage, level) * comparedSteps /
               _buildingProps.stats.at(level).rate;
    };

    std::string text;
    const auto addLine = [&text](const std::string& line) { text += (text.empty() ? "" : "<br/>") + line; };
    // A line appears only for a value that the next level raises, so the text may stay empty.
    if (now.range < next.range)
        addLine(Locales::Get("bdg_tower_rangeupgrade",
                             positional(AdjustTowerRange(now.range, _type), AdjustTowerRange(next.range, _type))));
    if (fireAt(_lvl) < fireAt(_lvl + 1))
        addLine(
            Locales::Get("bdg_tower_damageupgrade", positional(wholePart(fireAt(_lvl)), wholePart(fireAt(_lvl + 1)))));
    if (now.splash < next.splash)
        addLine(Locales::Get("bdg_tower_explosionupgrade", positional(now.splash, next.splash)));
    return text;
}
