#pragma once

#include "platform/foundation/Lifetime.h"

#include <functional>

struct BossKind;
enum class BossRanking;

/// What the windows of a world boss ask of the server. The messages of its battle leave through `BattleExchanges`.
class BossExchanges {
public:
    /// The answer opens the boss's window.
    static void requestBossState(const BossKind& boss);

    // The open window asks these again and again, so nobody is told if one is lost.
    static void requestRanking(const BossKind& boss, BossRanking ranking);
    static void requestRemainingHealth(const BossKind& boss);
    static void requestWaitingPlayers(const BossKind& boss);

    /// `then` is called if the server agrees.
    static void requestEndOfCooldown(const BossKind& boss, int credits, platform::Owner owner,
                                     std::function<void(int secondsLeft)> then);
    /// The answer opens the reward panel.
    static void requestRewardInfo(const BossKind& boss);
    static void requestReward(const BossKind& boss);

protected:
    static void bindHandlers();
};
