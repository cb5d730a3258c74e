/*
 * Takes a typed line to the server and puts the outcome into words. A checked line must first pass
 * foreseenResult, which can refuse it on the terms in ChatSwitch before anything is sent; after
 * that it takes the same way as an unchecked one. The channel is remembered when the request goes
 * out, because the tip for the answer is worded from it. A line that the server takes starts a
 * countdown on the shared one-second clock, and the next check reads what is left of it.
 */
#include "features/social/chat/ChatInfoManager.h"

#include "core/global/GameClock.h"
#include "core/global/LoggedIn.h"
#include "core/text/Locales.h"
#include "core/text/RefusalText.h"
#include "features/social/chat/ChatLines.h"
#include "features/social/chat/ChatSwitch.h"
#include "features/store/BagInfo.h"
#include "net/PendingRequests.h"
#include "social.pb.h"
#include "ui/TextTipManager.h"
#include "ui/dialogs/PLEASEWAIT.h"

namespace {

std::string textOfResult(ChatResult result, ChatChannel channel) {
    // This is the one refusal whose text names a number, the channel's entry level. If the
    // channel's terms have not come yet, a wording without the level is used.
    if (result != ChatResult::LevelTooLow)
        return refusalText("sendChatInfoRet_", static_cast<int>(result));
    const std::optional<ChannelCfg> config = ChatSwitch::getInstace().getCfgByName(channel);
    return config ? Locales::Get("sendChatInfoRet_8", positional(config->entryLevel))
                  : Locales::Get("sendChatInfoRet_8_noLevel");
}

bool holdsSpeakerCards() {
    const ChatSwitch& terms = ChatSwitch::getInstace();
    // A null entry means that the bag has none of the item. With a price of 2, one card fails the
    // test and two pass.
    const BagItemData* cards = BagInfo::getInstance().getBagItemByItemId(terms.costItemId());
    return cards && cards->count >= terms.costItemNum();
}

} // namespace

ChatInfoManager& ChatInfoManager::getInstance() {
    static ChatInfoManager instance;
    return instance;
}

ChatLines& ChatInfoManager::getChatInfoByString(ChatChannel channel) {
    if (channel == ChatChannel::World)
        return WorldChatInfo::getInstance();
    if (channel == ChatChannel::Guild)
        return GuildChatInfo::getInstance();
    return SystemChatInfo::getIntance();
}

void ChatInfoManager::sendChatInfo(const std::string& text, ChatChannel channel, OnceSent onceSent) {
    // A line refused here never reaches the server, and its onceSent is dropped without being run.
    if (const ChatResult result = foreseenResult(channel); result != ChatResult::Sent)
        return TextTipManager::getInstance().addTip(textOfResult(result, channel));
    sendUnchecked(text, channel, std::move(onceSent));
}

void ChatInfoManager::sendUnchecked(const std::string& text, ChatChannel channel, OnceSent onceSent) {
    // With one request at a time, _lastChannel still belongs to the answer that is awaited. A line
    // dropped here gives no tip.
    if (PendingRequests::awaits<wire::RseChat>())
        return; // the wait blocks taps, but not the Enter key
    _lastChannel = channel;
    wire::RceChat request;
    request.set_channel(static_cast<int>(channel));
    request.set_msg(text);
    // Only the action is moved into the closure; the owner is still read from onceSent when the
    // request is sent below.
    const auto then = [action = std::move(onceSent.action)](const wire::RseChat& answer) {
        if (static_cast<ChatResult>(answer.ret()) == ChatResult::Sent)
            action();
    };
    PendingRequests::send<wire::RseChat>(request,
                                         {.owner = onceSent.owner, .wait = &PLEASEWAIT::spinner, .then = then});
}

void ChatInfoManager::sendChatInfoResult(const wire::RseChat& answer) {
    const auto result = static_cast<ChatResult>(answer.ret());
    if (result == ChatResult::Sent)
        startCooldown();
    TextTipManager::getInstance().addTip(textOfResult(result, _lastChannel));
}

/// While free lines are left, everything is for the server to decide.
ChatResult ChatInfoManager::foreseenResult(ChatChannel channel) const {
    const ChatSwitch& terms = ChatSwitch::getInstace();
    if (terms.chatFreeTimes > 0)
        return ChatResult::Sent;
    if (channel == ChatChannel::World && !holdsSpeakerCards())
        return ChatResult::NoSpeakerCard;
    // A channel without terms falls back to an entry level of 0, which leaves the decision to the
    // server.
    if (LOGIN::_loginLevel < terms.getCfgByName(channel).value_or(ChannelCfg()).entryLevel)
        return ChatResult::LevelTooLow;
    return _timeTick > 0 ? ChatResult::TooSoon : ChatResult::Sent;
}

void ChatInfoManager::startCooldown() {
    _timeTick = DerTime;
    GLOBAL::TimeTick.addEventListener(GLOBAL::TIME_EVENT_SECOND, this, &ChatInfoManager::countDown);
}

void ChatInfoManager::countDown() {
    // The test follows the decrement, so the tick from 1 to 0 also ends the listening, and the
    // count rests at 0, which foreseenResult takes as free to write.
    if (--_timeTick == 0)
        GLOBAL::TimeTick.removeEventListeners(this);
}
