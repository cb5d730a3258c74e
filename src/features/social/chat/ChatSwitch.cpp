#include "features/social/chat/ChatSwitch.h"

#include "features/social/CardPurchase.h"
#include "social.pb.h"
#include "ui/WindowManager.h"

ChatSwitch& ChatSwitch::getInstace() {
    static ChatSwitch instance;
    return instance;
}

void ChatSwitch::setMainSwitch(const wire::ChatMainCtlCfg& switches) {
    _channels[ChatChannel::World].isOpen = switches.worldswitch();
    _channels[ChatChannel::Guild].isOpen = switches.guildswitch();
    _channels[ChatChannel::System].isOpen = switches.systemmsgswitch();
}

void ChatSwitch::setChatConfig(const wire::RseChatOpen& answer) {
    _channels[ChatChannel::World] = {answer.worldcfg().bswitch(), answer.worldcfg().entrylevel()};
    _channels[ChatChannel::Guild] = {answer.guildcfg().bswitch(), answer.guildcfg().entrylevel()};
    _costItemId = answer.worldcfg().costitemid();
    _costItemNum = answer.worldcfg().costitemcntpermsg();
    chatFreeTimes = answer.worldchatfreecnt();
    WindowManager::getInstance().openWindow(WindowManager::ChatWindow);
}

const CardSellConfig* ChatSwitch::getCardSellCfg() const {
    return CardSellConfig::getCardSellConfigByItemId(_costItemId);
}
