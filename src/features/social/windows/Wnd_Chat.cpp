/*
 * Shows one chat channel at a time and sends what the player types to it. The window keeps no
 * lines of its own: a change of tab or the arrival of a line makes it read the list of the chosen
 * channel again. The count of speaker cards likewise follows the bag through its change event. The
 * free lines are read on a change of tab and whenever `setChatFreeTimes` is called from outside.
 */
#include "features/social/windows/Wnd_Chat.h"

#include "core/text/Locales.h"
#include "features/guild/GuildInfoManager.h"
#include "features/social/CardPurchase.h"
#include "features/social/chat/ChatInfoManager.h"
#include "features/social/chat/ChatLines.h"
#include "features/social/chat/ChatSwitch.h"
#include "features/store/BagInfo.h"
#include "ui/TextTipManager.h"
#include "ui/WindowManager.h"

using namespace platform;

namespace {

void offerSpeakerCards() {
    // Without terms of sale the button does nothing.
    if (const CardSellConfig* terms = ChatSwitch::getInstace().getCardSellCfg())
        WindowManager::getInstance().openWindow(WindowManager::BuyCardWindow, *terms);
}

} // namespace

Wnd_Chat::Wnd_Chat() : Wnd_Base({.windowClassName = "chatWindow"}) {}

void Wnd_Chat::excuteBeforeOpen() {
    std::optional<int> firstOpen;
    // A channel's value is also the number of its tab. Tabs that are switched off are hidden, and
    // the first that is on is remembered: with World off and Guild on, the window opens at Guild.
    for (const ChatChannel channel : {ChatChannel::World, ChatChannel::Guild, ChatChannel::System}) {
        addTargetEvent(ChatInfoManager::getChatInfoByString(channel), ChatLines::lineArrived,
                       &Wnd_Chat::changeChatInfo);
        if (!ChatSwitch::getInstace().getSwitchByName(channel))
            _tabs.hide(static_cast<int>(channel));
        else if (!firstOpen)
            firstOpen = static_cast<int>(channel);
    }
    // The choice runs `showChannel`, which fills the window for the first time. If all channels
    // are off, tab 1 is chosen.
    _tabs.choose(firstOpen.value_or(1));

    setCardNum();
    addTargetEvent(BagInfo::getInstance(), BagInfo::LIST_CHANGED, &Wnd_Chat::setCardNum);
    onClick("cards.buyBtn", [] { offerSpeakerCards(); });
    field("input").takeFocus();
}

void Wnd_Chat::showChannel() {
    setChatFreeTimes();
    changeChatInfo();
}

void Wnd_Chat::setChatFreeTimes() {
    const int freeLines = ChatSwitch::getInstace().chatFreeTimes;
    field("freeTimes").setText(Locales::Get("chatui_freetiemsName") + std::to_string(freeLines));
    // On the World channel either the free lines or the cards show: with 3 lines left the count,
    // with 0 the cards. Other channels show neither.
    part("freeTimes").setVisible(channel() == ChatChannel::World && freeLines > 0);
    part("cards").setVisible(channel() == ChatChannel::World && freeLines <= 0);
}

void Wnd_Chat::changeChatInfo() {
    const bool lacksGuild = channel() == ChatChannel::Guild && !GuildInfoManager::getInstance().hasGuild();
    // The second text is picked by tab, so tab 2 uses "chat_silence_2" unless the player has no
    // guild.
    _box.showLines(ChatInfoManager::getChatInfoByString(channel()).getMessageList(),
                   Locales::Get(lacksGuild ? "chat_noGuild" : "chat_silence_" + std::to_string(_tabs.chosen())));
}

void Wnd_Chat::setCardNum() {
    field("cards.count").setText(std::to_string(BagInfo::getInstance().countOf(ChatSwitch::getInstace().costItemId())));
}

void Wnd_Chat::send() {
    if (channel() == ChatChannel::System)
        return TextTipManager::getInstance().addTip(Locales::Get("cannotChatOnThis"));
    // The input is cleared in the callback and not here, so the text stays in the box until
    // `sendChatInfo` calls back.
    if (_box.requireInput())
        ChatInfoManager::getInstance().sendChatInfo(_box.input(), channel(), {this, [this] { _box.clearInput(); }});
}
