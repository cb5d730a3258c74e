#include "battle/attacks/windows/AttackOutcome.h"

#include "base/yard/Damage.h"
#include "battle/attacks/AttackCourse.h"
#include "battle/attacks/AttackDeployment.h"
#include "battle/attacks/AttackKind.h"
#include "battle/attacks/AttackLoot.h"
#include "battle/attacks/windows/AdviceAfterDefeat.h"
#include "battle/units/Units.h"
#include "core/global/Fights.h"
#include "core/global/Modes.h"
#include "core/global/Outposts.h"
#include "core/text/Locales.h"
#include "features/world/ArenaSystem.h"
#include "features/world/CampaignStage.h"
#include "features/world/NPCGroupSystem.h"
#include "platform/foundation/Strings.h"

namespace {

/// A guild's fight counts from its grant on.
bool countsAsAttack(ATTACK::Kind kind) {
    return GLOBAL::attackTickStart || kind == ATTACK::Kind::GuildWar;
}

/// The prize of a gem trial comes with the server's answer. After a victory, loot that the stores have no room for is
/// the player's, too.
MetalAndOil gainsOf(ATTACK::Kind kind, bool isWon) {
    if (kind == ATTACK::Kind::NpcGroup && isWon)
        return NPCGroupSystem::getNpcAwardData().value_or(MetalAndOil{});
    if (ATTACK::isContest())
        return {};
    return isWon ? ATTACK::_loot : ATTACK::_keptLoot;
}

/// A boss falls to many attacks; one that leaves it standing is no defeat.
std::string headlineOfAttack(ATTACK::Kind kind, bool isWon) {
    if (!isComputerBase(GLOBAL::_mode))
        return "";
    if (ATTACK::_interruption == ATTACK::Interruption::FallToAnother)
        return GLOBAL::nowZhanyiName + Locales::Get("attackend_taken_by_another");
    if (!countsAsAttack(kind) || (kind == ATTACK::Kind::WorldBoss && !isWon))
        return GLOBAL::nowZhanyiName;
    return GLOBAL::nowZhanyiName + Locales::Get(isWon ? "zhanyi_shengli" : "zhanyi_shibai");
}

std::string verdictOnAttack(bool isWon) {
    const bool isAdvanced = GLOBAL::_advancedMap != 0;
    if (GLOBAL::_mode != Mode::WmAttack)
        return isAdvanced ? "" : Locales::getMsg(isWon ? "attackend_won" : "attackend_failed");
    if (isAdvanced)
        return isWon ? Locales::Get("newmap_des_wm1") : Locales::getMsg("attackend_advancedmap_wmattack_failed");
    return Locales::getMsg(isWon ? "attackend_wmattack_won" : "attackend_wmattack_failed");
}

/// Reinforcements are in no army, and count neither here nor among the wounded.
int countFallen() {
    int fallen = 0;
    for (const auto& [cell, army] : ATTACK::pool())
        fallen += std::ranges::count(army, 0, &ArmyRecord::health);
    return fallen;
}

int countWounded() {
    return std::ranges::count_if(Units::_units, [](const auto& unit) {
        return unit->_attacker && unit->_startingCell != Unit::REINFORCEMENT_CELL && unit->isAlive() &&
               unit->_health < unit->_maxHealth;
    });
}

std::string remarkOnContest(bool isWon) {
    std::vector<std::string> remarks;
    if (!isWon)
        remarks.push_back(adviceAfterDefeat());
    else if (const int rank = ArenaSystem::getInstance().rankOf(GlobalReference::arenaAttackInfo().uid); rank > 0)
        remarks.push_back(Locales::Get("attackend_arena_rank", positional(rank)));
    remarks.push_back(Locales::Get("attackend_no_losses"));
    return platform::join(remarks, " ");
}

/// Below the verdict, where two lines are left: what a victory has cost, or what to do after a defeat.
std::string remarkOnAttack(bool isWon) {
    if (ATTACK::isContest())
        return remarkOnContest(isWon);
    if (!isWon)
        return adviceAfterDefeat();
    std::vector<std::string> remarks;
    if (const int fallen = countFallen(); fallen > 0)
        remarks.push_back(Locales::Get("attackend_fallen", positional(fallen)));
    if (ATTACK::canLoseLoot() && ATTACK::_keptLoot != ATTACK::_loot)
        remarks.push_back(Locales::Get("attackend_stores_full"));
    else if (const int wounded = countWounded(); wounded > 0)
        remarks.push_back(Locales::Get("attackend_wounded", positional(wounded)) + ' ' + Locales::Get("wounds_heal"));
    return platform::join(remarks, " ");
}

std::string storyOfAttack(ATTACK::Kind kind, bool isWon) {
    if (ATTACK::_interruption == ATTACK::Interruption::OwnersReturn)
        return Locales::Get("attackend_owner_returned");
    if (!countsAsAttack(kind))
        return Locales::Get("attack_not_begun");
    if (ATTACK::_interruption == ATTACK::Interruption::Sleep)
        return Locales::Get("attackend_asleep");
    if (kind == ATTACK::Kind::WorldBoss && !isWon)
        return Locales::Get("attackend_siege_over");
    const std::string verdict = verdictOnAttack(isWon), remark = remarkOnAttack(isWon);
    return verdict + (verdict.empty() || remark.empty() ? "" : "<br/>") + remark;
}

} // namespace

AttackOutcome AttackOutcome::ofThisAttack(bool isWon) {
    const ATTACK::Kind kind = ATTACK::kind();
    return {.isWon = isWon,
            .hasBegun = countsAsAttack(kind),
            .isBrokenOff = ATTACK::_interruption == ATTACK::Interruption::OwnersReturn,
            .kind = kind,
            .damage = BASE::GetPercentDamaged(),
            .gains = gainsOf(kind, isWon),
            .headline = headlineOfAttack(kind, isWon),
            .story = storyOfAttack(kind, isWon)};
}
