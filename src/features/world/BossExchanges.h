#pragma once

#include "platform/foundation/Lifetime.h"

#include <functional>

enum class BossRanking;
struct BossKind;

/// What the windows of a world boss ask of the server. The messages of its battle leave through
/// `battle/attacks/BattleExchanges.h`.
namespace CommunicateWatcher {

/// The answer opens the boss's window.
void requestBossState(const BossKind& boss);

// The open window asks these again and again, so nobody is told if one is lost.
void requestRanking(const BossKind& boss, BossRanking ranking);
void requestRemainingHealth(const BossKind& boss);
void requestWaitingPlayers(const BossKind& boss);

/// `then` is called if the server agrees.
void requestEndOfCooldown(const BossKind& boss, int credits, platform::Owner owner,
                          std::function<void(int secondsLeft)> then);
/// The answer opens the reward panel.
void requestRewardInfo(const BossKind& boss);
void requestReward(const BossKind& boss);

/// Its rows of the handler table.
void bindBossHandlers();

} // namespace CommunicateWatcher
