/*
 * Turns HUD actions into wire messages: four are empty requests that name the answer type they
 * expect and differ otherwise only in the wait indicator they pass, if one is passed.
 */
#include "dispatch/HudExchanges.h"

#include "features/social/NoticeData.h"
#include "net/PendingRequests.h"
#include "net/Transport.h"
#include "social.pb.h"
#include "tutorial.pb.h"
#include "ui/dialogs/PLEASEWAIT.h"
#include "world.pb.h"

void CommunicateWatcher::requestPVEInfo() {
    PendingRequests::send<wire::RseGetPVEInfo>(wire::RceGetPVEInfo());
}

void CommunicateWatcher::requestChatConfig() {
    PendingRequests::send<wire::RseChatOpen>(wire::RceChatOpen(), {.wait = &PLEASEWAIT::spinner});
}

void CommunicateWatcher::requestNewTask() {
    PendingRequests::send<wire::RseNewTask>(wire::RceNewTask(), {.wait = &PLEASEWAIT::panel});
}

void CommunicateWatcher::requetLuckyOnlineAward() {
    PendingRequests::send<wire::RseLuckyOnlineAward>(wire::RceLuckyOnlineAward(), {.wait = &PLEASEWAIT::spinner});
}

void CommunicateWatcher::sendReadNotice(const NoticeData& notice) {
    // No answer type goes with this message, so it is handed straight to the transport and not to
    // `PendingRequests`.
    wire::RceOpenMsg request;
    request.set_type(notice.type);
    request.set_noticetime(notice.noticetime);
    Transport::Send(request);
}
