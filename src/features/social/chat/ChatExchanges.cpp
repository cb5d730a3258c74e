/*
 * Passes the server's chat lines, broadcasts and notices on to the objects that keep them, and
 * sends the two requests that belong to them. The handlers hold no state of their own;
 * `bindChatHandlers` has to register them before they can be called.
 */
#include "features/social/chat/ChatExchanges.h"

#include "core/ViewControl.h"
#include "features/activities/InnerActivitySystem.h"
#include "features/activities/LuckyData.h"
#include "features/social/CardPurchase.h"
#include "features/social/NoticeData.h"
#include "features/social/chat/ChatInfoManager.h"
#include "features/social/chat/ChatLines.h"
#include "features/social/chat/ChatSwitch.h"
#include "features/social/chat/GuildChatInfoManager.h"
#include "features/social/ticker/BroadcastData.h"
#include "features/social/windows/Wnd_Chat.h"
#include "net/PendingRequests.h"
#include "net/Transport.h"
#include "social.pb.h"
#include "ui/WindowManager.h"
#include "ui/dialogs/PLEASEWAIT.h"

void CommunicateWatcher::requestChatConfig() {
    PendingRequests::send<wire::RseChatOpen>(wire::RceChatOpen(), {.wait = &PLEASEWAIT::spinner});
}

// Type and time together name the notice that was read. No answer is awaited.
void CommunicateWatcher::sendReadNotice(const NoticeData& notice) {
    wire::RceOpenMsg request;
    request.set_type(notice.type);
    request.set_noticetime(notice.noticetime);
    Transport::Send(request);
}

namespace {

// One answer sets up both the chat and the sale of cards.
void rseChatOpen_hd(const wire::RseChatOpen& answer) {
    ChatSwitch::getInstace().setChatConfig(answer);
    CardSellConfig::initConfig(answer);
}

void rseChat_hd(const wire::RseChat& answer) {
    ChatInfoManager::getInstance().sendChatInfoResult(answer);
    // Stored before the window is told, because `setChatFreeTimes` is given no number.
    ChatSwitch::getInstace().chatFreeTimes = answer.worldchatfreecnt();
    if (auto* chat = WindowManager::getInstance().getCurrentWindowOpened<Wnd_Chat>(WindowManager::ChatWindow))
        chat->setChatFreeTimes();
}

void rseWorldMsg_hd(const wire::RseWorldMsg& line) {
    WorldChatInfo::getInstance().setChatInfo(line);
}

// A guild line goes to two receivers, so a change to how lines are kept may concern both.
void rseGuildChannelMsg_hd(const wire::RseGuildChannelMsg& line) {
    GuildChatInfoManager::getInstance().setChatInfo(line);
    GuildChatInfo::getInstance().setChatInfo(line);
}

void rseBroadcast_hd(const wire::RseBroadcast& message) {
    const BroadcastDataItem news = BroadcastDataItem::from(message);
    BroadcastData::getInstance().addMessage(news);
    // News of the wheel also goes to the dial's data, and only then is the activity window
    // updated. Like all other news, it still reaches the system chat below.
    if (news.msgid == wheelBroadcast) {
        IALuckyDialData::getInstance().addBroadCast(news.msg);
        InnerActivitySystem::updateWindow(message);
    }
    SystemChatInfo::getIntance().addChatInfo(news);
}

void rseWebbroadcast_hd(const wire::RseNoticeMsg& notice) {
    // Replaces the whole notice, so nothing of the last one remains, and only then tells the
    // listeners.
    NoticeData::getInstance() = {
        .content = notice.content(), .type = notice.type(), .noticetime = notice.noticetime(), .isNew = true};
    ViewControl::tell(ViewControl::STANDINGCHANGE);
}

// Only another name for `buyResult`, so that it fits in the list below.
constexpr auto rseBuyCard_hd = CardPurchase::buyResult;

} // namespace

void CommunicateWatcher::bindChatHandlers() {
    Transport::RegisterHandlers(rseChatOpen_hd, rseChat_hd, rseWorldMsg_hd, rseGuildChannelMsg_hd, rseBroadcast_hd,
                                rseWebbroadcast_hd, rseBuyCard_hd);
}
