#pragma once

#include "platform/events/EventDispatcher.h"

namespace wire {
class RseGuildInfo;
class RseGuildOp;
} // namespace wire

/// Takes every guild answer and push, asked for or not, to `GuildInfoManager`, and tells the open windows.
class QVGuildInteract {
public:
    /// An answer has been put into the model.
    static constexpr platform::EventType<> EVENT_UPDATE{"UPDATE"};
    /// The player's own record has.
    static constexpr platform::EventType<> EVENT_GUILDINFO{"GUILDINFO"};
    static inline platform::EventDispatcher dispatcher;

    static void registerProtocol();

    /// Has the server push the player's own record.
    static void requestUpdateInfo();

    enum class Enemy { First, Another };
    /// Asks for an opponent in the guild war, and goes to look at that base.
    static void requestDetectEnemy(Enemy enemy);

private:
    static void rseGuildInfo_hd(const wire::RseGuildInfo& push);
    static void rseGuildOp_hd(const wire::RseGuildOp& answer);
    static void updateGuildInfo(const wire::RseGuildOp& answer);
    static void onDetectEnemy(const wire::RseGuildOp& answer);
};
