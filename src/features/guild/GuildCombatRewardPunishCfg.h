#pragma once

#include "core/NotBuiltYet.h"

struct GuildCombatShares;

/// The table of what a guild fight brings.
struct GuildCombatRewardPunishCfg {
    /// Null if it has no such row.
    static const GuildCombatShares* getItemById(int /*damageBracket*/) {
        notBuiltYet("GuildCombatRewardPunishCfg::getItemById");
        return nullptr;
    }
};
