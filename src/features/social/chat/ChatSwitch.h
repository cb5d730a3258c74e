#pragma once

#include "features/social/rules/ChatRules.h"

#include <map>
#include <optional>

struct CardSellConfig;

namespace wire {
class ChatMainCtlCfg;
class RseChatOpen;
} // namespace wire

/// Which chat channels are open, and on what terms. The server says so anew each time that the chat is opened.
class ChatSwitch {
public:
    static ChatSwitch& getInstace();

    void setMainSwitch(const wire::ChatMainCtlCfg& switches);
    /// Opens the chat window. A channel of which the answer says nothing is closed.
    void setChatConfig(const wire::RseChatOpen& answer);

    bool getSwitchByName(ChatChannel channel) const { return _channels.at(channel).isOpen; }
    /// The lowest level that may write; unknown until the chat has been opened.
    std::optional<int> entryLevel(ChatChannel channel) const { return _channels.at(channel).entryLevel; }

    /// What a line to the world costs, once the free ones are used up.
    int costItemId() const { return _costItemId; }
    int costItemNum() const { return _costItemNum; }
    /// Null if that item is not on sale.
    const CardSellConfig* getCardSellCfg() const;

    int chatFreeTimes = 0; ///< the server counts them down

private:
    struct Channel {
        bool isOpen = false;
        std::optional<int> entryLevel;
    };

    std::map<ChatChannel, Channel> _channels{
        {ChatChannel::World, {}}, {ChatChannel::Guild, {}}, {ChatChannel::System, {}}};
    int _costItemId = 0;
    int _costItemNum = 0;
};
