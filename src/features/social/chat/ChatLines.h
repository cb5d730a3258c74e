#pragma once

#include "platform/events/EventDispatcher.h"

#include <string>
#include <vector>

struct BroadcastDataItem;

namespace wire {
class RseGuildChannelMsg;
class RseWorldMsg;
} // namespace wire

/// The last lines of one channel of the chat window. They gather from the login on, and are never cleared.
class ChatLines : public platform::EventDispatcher {
public:
    static constexpr std::size_t MaxInfoNum = 20;
    static constexpr platform::EventType<> lineArrived{"lineArrived"};

    /// Markup, oldest first.
    const std::vector<std::string>& getMessageList() const { return _lines; }

    /// What a player wrote, as markup that shows it as it was typed: on one line, and with stars for banned words.
    static std::string asSaid(const std::string& typed);

protected:
    void append(std::string line);

private:
    std::vector<std::string> _lines;
};

class WorldChatInfo : public ChatLines {
public:
    static WorldChatInfo& getInstance();
    void setChatInfo(const wire::RseWorldMsg& message);
};

class GuildChatInfo : public ChatLines {
public:
    static GuildChatInfo& getInstance();
    void setChatInfo(const wire::RseGuildChannelMsg& message);
};

/// What has run over the ticker.
class SystemChatInfo : public ChatLines {
public:
    static SystemChatInfo& getIntance();
    void addChatInfo(const BroadcastDataItem& news);
};
