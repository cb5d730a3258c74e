#pragma once

#include "features/social/chat/ChatInfoManager.h"
#include "features/social/rules/GuildLine.h"
#include "platform/events/EventDispatcher.h"

#include <string>
#include <vector>

namespace wire {
class RseGuildChannelMsg;
}

/// The last lines of the guild channel, for the guild's own window: what members have said, and what has happened.
class GuildChatInfoManager : public platform::EventDispatcher {
public:
    static constexpr platform::EventType<> lineArrived{"lineArrived"};

    static GuildChatInfoManager& getInstance();

    void setChatInfo(const wire::RseGuildChannelMsg& message);
    /// As markup (GuildLineTexts.cpp). A kind of line that is not known counts as chat.
    static std::string convertMsgToString(const wire::RseGuildChannelMsg& message);

    enum class Show { All, ChatOnly };
    /// Oldest first.
    std::vector<std::string> getMessages(Show show) const;
    /// Says it to the guild. Whether that may be is for the server to decide.
    void sendChatInfo(const std::string& text, ChatInfoManager::OnceSent onceSent) const {
        ChatInfoManager::getInstance().sendUnchecked(text, ChatChannel::Guild, std::move(onceSent));
    }
    /// For a player who leaves the guild.
    void clearMessage();

    bool newChatInfo = false; ///< a line has come since the player last chose the chat tab

private:
    struct Line {
        GuildLine type;
        std::string msg;
    };

    std::vector<Line> _lines;
};
