#pragma once

#include <algorithm>
#include <cstdint>

/// `battleType` of an attack that is a guild fight, and `type` of the attacker's line in the history.
constexpr int guildBattleType = 12;

/// From 1, for less than a tenth of the base destroyed, to 11 for all of it.
constexpr int damageBracket(int percentDamaged) {
    return std::clamp(percentDamaged / 10 + 1, 1, 11);
}

/// How the honour and the contribution at stake in a guild fight are shared out, in percent.
struct GuildCombatShares {
    int attackerRewardPct = 0;
    int attackerPunishPct = 0;
    int defenserPunishPct = 0;
    int defenserRewardPct = 0;

    std::int64_t wonByAttacker(std::int64_t stake) const {
        return stake * (attackerRewardPct - attackerPunishPct) / 100;
    }
    std::int64_t wonByDefender(std::int64_t stake) const {
        return stake * (defenserRewardPct - defenserPunishPct) / 100;
    }
    std::int64_t leftToDefender(std::int64_t stake) const { return stake * (100 - defenserPunishPct) / 100; }
};
