/*
 * Holds the channel terms that the server sends. The main switches set all three channels at once;
 * the answer to opening the chat then overwrites the world and guild entries and brings the price
 * of a world line.
 */
#include "features/social/chat/ChatSwitch.h"

#include "features/social/CardPurchase.h"
#include "social.pb.h"
#include "ui/WindowManager.h"

ChatSwitch& ChatSwitch::getInstace() {
    static ChatSwitch instance;
    return instance;
}

void ChatSwitch::setMainSwitch(const wire::ChatMainCtlCfg& switches) {
    _mainSwitch = switches.mainswitch();
    _switches = {{ChatChannel::World, switches.worldswitch()},
                 {ChatChannel::Guild, switches.guildswitch()},
                 {ChatChannel::System, switches.systemmsgswitch()}};
    // The system channel gets its terms here, with an entry level of 0, because the answer in
    // setChatConfig carries none for it.
    _configs[ChatChannel::System] = {.bSwitch = switches.systemmsgswitch()};
}

void ChatSwitch::setChatConfig(const wire::RseChatOpen& answer) {
    for (const auto& [channel, config] :
         {std::pair(ChatChannel::World, answer.worldcfg()), {ChatChannel::Guild, answer.guildcfg()}}) {
        _configs[channel] = {config.bswitch(), config.entrylevel()};
        _switches[channel] = config.bswitch();
    }
    _costItemId = answer.worldcfg().costitemid();
    _costItemNum = answer.worldcfg().costitemcntpermsg();
    chatFreeTimes = answer.worldchatfreecnt();
    // The window is opened last, so that it finds the new switches, price and free lines already
    // in place.
    WindowManager::getInstance().openWindow(WindowManager::ChatWindow);
}

std::optional<ChannelCfg> ChatSwitch::getCfgByName(ChatChannel channel) const {
    const auto config = _configs.find(channel);
    return config == _configs.end() ? std::nullopt : std::optional(config->second);
}

const CardSellConfig* ChatSwitch::getCardSellCfg() const {
    return CardSellConfig::getCardSellConfigByItemId(_costItemId);
}
