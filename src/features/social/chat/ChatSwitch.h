#pragma once

#include "features/social/rules/ChatRules.h"

#include <map>
#include <optional>

struct CardSellConfig;

namespace wire {
class ChatMainCtlCfg;
class RseChatOpen;
} // namespace wire

struct ChannelCfg {
    bool bSwitch = false;
    int entryLevel = 0; ///< the lowest level that may write
};

/// Which chat channels are open, and on what terms. The server says so anew each time that the chat is opened.
class ChatSwitch {
public:
    static ChatSwitch& getInstace();

    void setMainSwitch(const wire::ChatMainCtlCfg& switches);
    /// Opens the chat window. A channel of which the answer says nothing is closed.
    void setChatConfig(const wire::RseChatOpen& answer);

    /// Of the chat as a whole. The channels do not ask it.
    bool mainSwitch() const { return _mainSwitch; }
    bool getSwitchByName(ChatChannel channel) const { return _switches.contains(channel) && _switches.at(channel); }
    bool systemSwitch() const { return getSwitchByName(ChatChannel::System); }
    /// None until the server has told of it: for those that one can write to, as the chat is opened.
    std::optional<ChannelCfg> getCfgByName(ChatChannel channel) const;

    /// What a line to the world costs, once the free ones are used up.
    int costItemId() const { return _costItemId; }
    int costItemNum() const { return _costItemNum; }
    /// Null if that item is not on sale.
    const CardSellConfig* getCardSellCfg() const;

    int chatFreeTimes = 0; ///< the server counts them down

private:
    bool _mainSwitch = false;
    std::map<ChatChannel, bool> _switches;
    std::map<ChatChannel, ChannelCfg> _configs;
    int _costItemId = 0;
    int _costItemNum = 0;
};
