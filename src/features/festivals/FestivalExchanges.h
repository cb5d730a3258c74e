#pragma once

#include "features/festivals/rules/FestivalRules.h"
#include "platform/foundation/Lifetime.h"

#include <functional>

/// What the festival window and the lamp window ask of the server. An answer goes to the window that is open when it
/// comes; its tips and boxes show in any case. Credits and items change by the server's pushes alone.
namespace CommunicateWatcher {

void requestRedPacketInfo();
void requestRedPacket();

void requestWordRewards();
void requestWordExchange(int rewardId);

void requestSnowman();
void requestSnowballTurnIn();
// The answers to these two open their windows.
void requestSnowballRanking();
void requestSnowmanRewards();

void rceLoadCaiDeng();
void rceDianliang(Lighting lighting, platform::Owner owner, std::function<void()> ifLost);
void rceRankDianliang();
void rceDianliangJiangli(int rewardId, std::function<void()> ifGranted);

/// Its rows of the handler table.
void bindFestivalHandlers();

} // namespace CommunicateWatcher
