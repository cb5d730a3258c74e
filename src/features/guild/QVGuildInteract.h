#pragma once

#include "platform/events/EventDispatcher.h"

namespace wire {
class RseGuildInfo;
class RseGuildOp;
} // namespace wire

/// An answer, which has been put into the model.
struct QVGuildOpEvent : platform::Event {
    explicit QVGuildOpEvent(const wire::RseGuildOp& answer) : guildOp(answer) {}
    const wire::RseGuildOp& guildOp;
};

/// The same of the player's own record.
struct QVGuildInfoEvent : platform::Event {
    explicit QVGuildInfoEvent(const wire::RseGuildInfo& push) : guildInfo(push) {}
    const wire::RseGuildInfo& guildInfo;
};

/// Takes every guild answer and push, asked for or not, to `GuildInfoManager`, and tells the open windows.
class QVGuildInteract {
public:
    /// What the windows of a guild ask for themselves, and what the server says unasked, is told once more under the
    /// number of its operation, such as "28".
    static constexpr platform::EventType<QVGuildOpEvent> EVENT_UPDATE{"UPDATE"};
    static constexpr platform::EventType<QVGuildInfoEvent> EVENT_GUILDINFO{"GUILDINFO"};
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
