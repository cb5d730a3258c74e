/*
 * Takes the facts of a finished attack out of the global state and packs them for the result
 * window. The kind of attack is settled once, and small helpers then derive gains, headline and
 * verdict from it, from the mode and from the map.
 */
#include "battle/attacks/windows/AttackOutcome.h"

#include "base/yard/Damage.h"
#include "battle/attacks/AttackLoot.h"
#include "core/global/Fights.h"
#include "core/global/Modes.h"
#include "core/global/Outposts.h"
#include "core/text/Locales.h"
#include "features/world/NPCGroupSystem.h"

namespace {

/// The prize of a gem trial comes with the server's answer.
MetalAndOil gainsOf(ATTACK::Kind kind, bool isWon) {
    // Only a victory over an NPC group brings its award; if no award data is held, the gains are
    // zero.
    if (kind == ATTACK::Kind::NpcGroup)
        return isWon ? NPCGroupSystem::getNpcAwardData().value_or(MetalAndOil{}) : MetalAndOil{};
    return ATTACK::isContest() ? MetalAndOil{} : ATTACK::_keptLoot;
}

std::string headlineOfAttack(bool isWon) {
    if (!isComputerBase(GLOBAL::_mode))
        return "";
    return GLOBAL::nowZhanyiName + Locales::Get(isWon ? "zhanyi_shengli" : "zhanyi_shibai");
}

std::string verdictOnAttack(bool isWon) {
    const bool isAdvanced = GLOBAL::_advancedMap != 0;
    // The mode is tested before the map, so an advanced map outside WmAttack gets an empty
    // verdict.
    if (GLOBAL::_mode != Mode::WmAttack)
        return isAdvanced ? "" : Locales::getMsg(isWon ? "attackend_won" : "attackend_failed");
    if (isAdvanced)
        return isWon ? Locales::Get("newmap_des_wm1") : Locales::getMsg("attackend_advancedmap_wmattack_failed");
    return Locales::getMsg(isWon ? "attackend_wmattack_won" : "attackend_wmattack_failed");
}

} // namespace

AttackOutcome AttackOutcome::ofThisAttack(bool isWon) {
    const ATTACK::Kind kind = ATTACK::kind();
    return {.isWon = isWon,
            .kind = kind,
            .damage = BASE::GetPercentDamaged(),
            .gains = gainsOf(kind, isWon),
            .headline = headlineOfAttack(isWon),
            .verdict = verdictOnAttack(isWon)};
}
