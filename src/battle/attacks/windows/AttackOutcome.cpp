#include "battle/attacks/windows/AttackOutcome.h"

#include "base/yard/Damage.h"
#include "battle/attacks/AttackCourse.h"
#include "battle/attacks/AttackLoot.h"
#include "core/global/Fights.h"
#include "core/global/Modes.h"
#include "core/global/Outposts.h"
#include "core/global/Wealth.h"
#include "core/text/Locales.h"
#include "features/world/CampaignStage.h"
#include "features/world/NPCGroupSystem.h"

#include <algorithm>

namespace {

/// Stores that are full have taken only what they had room for when the stage was chosen.
MetalAndOil campaignGains() {
    const auto kept = [](Resource resource, std::int64_t cap) {
        const bool isFull = amountOf(GLOBAL::_resources, resource) >= cap;
        const std::int64_t room = cap - amountOf(GLOBAL::_lastresources, resource);
        return isFull ? std::max<std::int64_t>(room, 0) : amountOf(ATTACK::_loot, resource);
    };
    return {kept(Resource::Metal, GLOBAL::_resources.r1max), kept(Resource::Oil, GLOBAL::_resources.r2max)};
}

MetalAndOil gainsOf(ATTACK::Kind kind, bool isWon) {
    switch (kind) {
    case ATTACK::Kind::NpcGroup:
        return isWon ? NPCGroupSystem::getNpcAwardData().value_or(MetalAndOil{}) : MetalAndOil{};
    case ATTACK::Kind::Campaign:
        return campaignGains();
    case ATTACK::Kind::Arena:
    case ATTACK::Kind::WorldBoss:
    case ATTACK::Kind::GemTrial: // its prize comes with the server's answer
        return {};
    default:
        return ATTACK::_loot;
    }
}

bool hasLostLoot(const MetalAndOil& gains) {
    return ATTACK::kind() == ATTACK::Kind::Campaign && (gains.r1 < ATTACK::_loot.r1 || gains.r2 < ATTACK::_loot.r2);
}

/// A boss falls to many attacks; one that leaves it standing is no defeat.
std::string headlineOfAttack(ATTACK::Kind kind, bool isWon) {
    if (!isComputerBase(GLOBAL::_mode))
        return "";
    if (kind == ATTACK::Kind::WorldBoss && !isWon)
        return GLOBAL::nowZhanyiName;
    return GLOBAL::nowZhanyiName + Locales::Get(isWon ? "zhanyi_shengli" : "zhanyi_shibai");
}

std::string storyOfAttack(ATTACK::Kind kind, bool isWon) {
    if (kind == ATTACK::Kind::WorldBoss && !isWon)
        return Locales::Get("attackend_siege_over");
    const bool isAdvanced = GLOBAL::_advancedMap != 0;
    if (GLOBAL::_mode != Mode::WmAttack)
        return isAdvanced ? "" : Locales::getMsg(isWon ? "attackend_won" : "attackend_failed");
    if (isAdvanced)
        return isWon ? Locales::Get("newmap_des_wm1") : Locales::getMsg("attackend_advancedmap_wmattack_failed");
    return Locales::getMsg(isWon ? "attackend_wmattack_won" : "attackend_wmattack_failed");
}

} // namespace

AttackOutcome AttackOutcome::ofThisAttack(bool isWon) {
    const ATTACK::Kind kind = ATTACK::kind();
    const MetalAndOil gains = gainsOf(kind, isWon);
    return {.isWon = isWon,
            .kind = kind,
            .damage = BASE::GetPercentDamaged(),
            .gains = gains,
            .headline = headlineOfAttack(kind, isWon),
            .story = storyOfAttack(kind, isWon) +
                     (hasLostLoot(gains) ? "<br/>" + Locales::Get("attackend_stores_full") : "")};
}
