#pragma once

#include "core/NotBuiltYet.h"

/// What it takes to found or join a guild.
struct GuildCreateLimitCfg {
    static int needLv() {
        notBuiltYet("GuildCreateLimitCfg::needLv");
        return 0;
    }
};
