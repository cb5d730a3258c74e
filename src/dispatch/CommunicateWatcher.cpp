/*
 * Starts and steers the link to the game server. `InitCommunication` sets the ping timer, has
 * every feature named in `InitReceive` bind its handlers, and then connects. `connect` can be
 * called again by itself, since the handlers are bound apart from it. The ping goes over HTTP and
 * does not use the `Transport` connection.
 */
#include "dispatch/CommunicateWatcher.h"

#include "base/BASE.h"
#include "core/GLOBAL.h"
#include "features/account/PlayerGuideLog.h"
#include "features/defence/DefenceClass.h"
#include "features/defence/Interact_DefenceDrawing.h"
#include "features/guild/QVGuildInteract.h"
#include "net/Transport.h"
#include "platform/foundation/Random.h"
#include "platform/network/Http.h"
#include "platform/network/Url.h"
#include "ui/POPUPS.h"

#include <limits>

using namespace platform;

namespace {

Timer onlineTimer;

/// Tells the operator that the game still runs. Nobody reads the answer.
void sendOnlinePing() {
    // The fields are read anew for each ping, so it carries the account data of that moment. The
    // random number makes the address differ from one ping to the next.
    const Json fields{{"openid", GLOBAL::_openid},
                      {"openkey", GLOBAL::_openkey},
                      {"pf", GLOBAL::_pf},
                      {"abc", Random::shared().below(std::numeric_limits<std::int32_t>::max())}};
    Http::get(GLOBAL::_coinServer + "ru.war?&" + Url::query(fields), Owner::none(), [](const Http::Result&) {});
}

} // namespace

void CommunicateWatcher::InitCommunication() {
    onlineTimer.every(20min, sendOnlinePing);
    // Handlers are bound before the connection is opened, so that no message can arrive ahead of
    // its handler.
    InitReceive();
    connect();
}

// A feature that receives messages needs its call here. Some `bindHandlers`, such as that of
// `BossExchanges`, are protected and can be reached only because this class derives from them.
void CommunicateWatcher::InitReceive() {
    SessionExchanges::bindHandlers();
    PlayerExchanges::bindHandlers();
    BuildingExchanges::bindHandlers();
    BaseExchanges::bindHandlers();
    BattleExchanges::bindHandlers();
    GeneralExchanges::bindHandlers();
    DefenceClass::Setup();
    Interact_DefenceDrawing::registerProtocol();
    RankExchanges::bindHandlers();
    BossExchanges::bindHandlers();
    QVGuildInteract::registerProtocol();
    StoreExchanges::bindHandlers();
    ActivityExchanges::bindHandlers();
    FestivalExchanges::bindHandlers();
    ChatExchanges::bindHandlers();
    TaskExchanges::bindHandlers();
    WeaponExchanges::bindHandlers();
    SocialExchanges::bindHandlers();
    WorldExchanges::bindHandlers();
}

void CommunicateWatcher::connect() {
    PlayerGuideLog::getInstance().log("connectSocket", "start");
    // The callback is set before connecting, so that it is in place however soon the connection
    // becomes active.
    Transport::SetOnActive(connectStaus);
    Transport::Connect(GLOBAL::_ip);
}

void CommunicateWatcher::closeCommunication() {
    Transport::CloseSocket();
}

void CommunicateWatcher::goHome() {
    POPUPS::Next();
    // The mode changes before the load begins, so code that runs during the load already finds
    // `Mode::Build`.
    GLOBAL::Setup(Mode::Build);
    BASE::Load();
}
