#pragma once

#include "dispatch/ActivityExchanges.h"
#include "dispatch/ArmyExchanges.h"
#include "dispatch/BaseExchanges.h"
#include "dispatch/BattleExchanges.h"
#include "dispatch/BossExchanges.h"
#include "dispatch/BuildingExchanges.h"
#include "dispatch/ChatExchanges.h"
#include "dispatch/DefenceExchanges.h"
#include "dispatch/FestivalExchanges.h"
#include "dispatch/GeneralExchanges.h"
#include "dispatch/PlayerExchanges.h"
#include "dispatch/RankExchanges.h"
#include "dispatch/SessionExchanges.h"
#include "dispatch/SocialExchanges.h"
#include "dispatch/StoreExchanges.h"
#include "dispatch/TaskExchanges.h"
#include "dispatch/WeaponExchanges.h"
#include "dispatch/WorldExchanges.h"

/// The one place where messages meet game code. A feature calls its own senders, as `StoreExchanges::...`,
/// so that it need not include those of all the others.
///
/// Each feature is one of its bases, in a header and a source file of its own. The header declares the senders; the
/// source file has them, then the handlers, and ends in `bindHandlers`, the feature's rows of the handler table, which
/// `InitReceive` calls. A request that expects an answer goes through `PendingRequests`, any other to `Transport`.
class CommunicateWatcher : public SessionExchanges,
                           public PlayerExchanges,
                           public ActivityExchanges,
                           public ArmyExchanges,
                           public BaseExchanges,
                           public BattleExchanges,
                           public BossExchanges,
                           public FestivalExchanges,
                           public BuildingExchanges,
                           public ChatExchanges,
                           public DefenceExchanges,
                           public GeneralExchanges,
                           public RankExchanges,
                           public SocialExchanges,
                           public StoreExchanges,
                           public TaskExchanges,
                           public WeaponExchanges,
                           public WorldExchanges {
public:
    /// Binds all handlers, starts the online ping and connects. Called once, after `Transport::Init`.
    static void InitCommunication();
    static void connect();
    static void closeCommunication();

    /// The button of boxes that send the player back to the own base.
    static void goHome();

private:
    static void InitReceive();
};
