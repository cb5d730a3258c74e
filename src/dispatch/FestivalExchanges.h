#pragma once

#include "features/festivals/rules/FestivalRules.h"
#include "platform/foundation/Lifetime.h"

#include <functional>

/// What the festival window and the lamp window ask of the server. An answer goes to the window that is open when it
/// comes; its tips and boxes show in any case. Credits and items change by the server's pushes alone.
class FestivalExchanges {
public:
    static void requestRedPacketInfo();
    static void requestRedPacket();

    static void requestWordRewards();
    static void requestWordExchange(int rewardId);

    static void requestSnowman();
    static void requestSnowballTurnIn();
    // The answers to these two open their windows.
    static void requestSnowballRanking();
    static void requestSnowmanRewards();

    static void rceLoadCaiDeng();
    static void rceDianliang(Lighting lighting, platform::Owner owner, std::function<void()> ifLost);
    static void rceRankDianliang();
    /// Of a claim that is refused or lost, the player has been told by then.
    static void rceDianliangJiangli(int rewardId, std::function<void(bool isGranted)> then);

protected:
    static void bindHandlers();
};
