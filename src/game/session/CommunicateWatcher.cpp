/*
 * Opens the game's connection to its server and sets up what listens to it. `InitCommunication`
 * starts a periodic ping, registers the handlers of every feature and then connects, in that
 * order. `connect` can also be called by itself, since it registers no handlers. The ping goes
 * over HTTP and does not depend on the socket.
 */
#include "game/session/CommunicateWatcher.h"

#include "base/defences/MineAndTowerExchanges.h"
#include "base/yard/BaseExchanges.h"
#include "battle/army/ArmyExchanges.h"
#include "battle/attacks/BattleExchanges.h"
#include "buildings/BuildingExchanges.h"
#include "core/global/Launch.h"
#include "features/account/AccountExchanges.h"
#include "features/activities/ActivityExchanges.h"
#include "features/defence/DefenceClass.h"
#include "features/defence/Interact_DefenceDrawing.h"
#include "features/festivals/FestivalExchanges.h"
#include "features/generals/GeneralExchanges.h"
#include "features/guild/QVGuildInteract.h"
#include "features/ranks/GemExchanges.h"
#include "features/ranks/HeroExchanges.h"
#include "features/ranks/RankExchanges.h"
#include "features/social/SocialExchanges.h"
#include "features/social/chat/ChatExchanges.h"
#include "features/store/StoreExchanges.h"
#include "features/tutorial/TutorialExchanges.h"
#include "features/weapons/WeaponExchanges.h"
#include "features/world/BossExchanges.h"
#include "features/world/WorldExchanges.h"
#include "game/session/PlayerPushes.h"
#include "game/session/SessionExchanges.h"
#include "launcher/operator/PlayerGuideLog.h"
#include "net/Transport.h"
#include "platform/foundation/Random.h"
#include "platform/network/Http.h"
#include "platform/network/Url.h"

#include <limits>

using namespace platform;

namespace {

// At file scope, so the ping goes on after `InitCommunication` returns.
Timer onlineTimer;

/// Tells the operator that the game still runs. Nobody reads the answer.
void sendOnlinePing() {
    const Json fields{{"openid", GLOBAL::_openid},
                      {"openkey", GLOBAL::_openkey},
                      {"pf", GLOBAL::_pf},
                      {"abc", Random::shared().below(std::numeric_limits<std::int32_t>::max())}};
    // The random number in the query makes it unlikely that two pings share an address, so a cache
    // has little chance to answer in the server's place. The request has no owner, and its
    // callback does nothing, on success or failure.
    Http::get(GLOBAL::_coinServer + "ru.war?&" + Url::query(fields), Owner::none(), [](const Http::Result&) {});
}

// A feature's messages reach it only if it is registered here, so a new feature with messages of
// its own needs a line in this list.
void InitReceive() {
    using namespace CommunicateWatcher;
    bindSessionHandlers();
    bindPlayerHandlers();
    bindAccountHandlers();
    bindBuildingHandlers();
    bindMineHandlers();
    bindBaseHandlers();
    bindBattleHandlers();
    bindArmyHandlers();
    bindGeneralHandlers();
    DefenceClass::Setup();
    Interact_DefenceDrawing::registerProtocol();
    bindRankHandlers();
    bindGemHandlers();
    bindHeroHandlers();
    bindBossHandlers();
    QVGuildInteract::registerProtocol();
    bindStoreHandlers();
    bindActivityHandlers();
    bindFestivalHandlers();
    bindChatHandlers();
    bindTutorialHandlers();
    bindWeaponHandlers();
    bindSocialHandlers();
    bindWorldHandlers();
}

} // namespace

void CommunicateWatcher::InitCommunication() {
    onlineTimer.every(20min, sendOnlinePing);
    // Before `connect`, so that the first message to arrive already finds its handler.
    InitReceive();
    connect();
}

void CommunicateWatcher::connect() {
    PlayerGuideLog::getInstance().log("connectSocket", "start");
    // Set before connecting, so that the callback is in place however soon the socket becomes
    // active.
    Transport::SetOnActive(connectStaus);
    Transport::Connect(GLOBAL::_ip);
}

// Closes the socket only; the handlers and the ping timer are left as they are.
void CommunicateWatcher::closeCommunication() {
    Transport::CloseSocket();
}
