#pragma once

#include "core/NotBuiltYet.h"

#include <cstdint>

/// What the player has to do with a guild.
class GuildInfoManager {
public:
    static GuildInfoManager& getInstance() {
        static GuildInfoManager instance;
        return instance;
    }

    /// 0 without a guild.
    std::int64_t guildId() const {
        notBuiltYet("GuildInfoManager::guildId");
        return 0;
    }
    /// A member's base is being looked at.
    bool isViewMode() const {
        notBuiltYet("GuildInfoManager::isViewMode");
        return false;
    }
    /// No member's base is being looked at any more.
    void resetViewMode() { notBuiltYet("GuildInfoManager::resetViewMode"); }
    void openGuildWindow() { notBuiltYet("GuildInfoManager::openGuildWindow"); }
};
