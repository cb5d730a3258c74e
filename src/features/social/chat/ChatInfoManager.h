#pragma once

#include "core/Action.h"
#include "features/social/rules/ChatRules.h"
#include "platform/foundation/Lifetime.h"

#include <string>

class ChatLines;

namespace wire {
class RseChat;
}

/// Sends what the player says, and tells what has come of it.
class ChatInfoManager : public platform::Tracked {
public:
    /// The seconds of silence after each line.
    static constexpr int DerTime = 5;

    /// What to do, if its owner is still there, once the server has taken the line.
    struct OnceSent {
        platform::Owner owner;
        Action action;
    };

    static ChatInfoManager& getInstance();
    static ChatLines& getChatInfoByString(ChatChannel channel);

    /// A line that may not be sent is refused with a tip.
    void sendChatInfo(const std::string& text, ChatChannel channel, OnceSent onceSent);
    /// Leaves it to the server to refuse.
    void sendUnchecked(const std::string& text, ChatChannel channel, OnceSent onceSent);
    void sendChatInfoResult(const wire::RseChat& answer);
    /// Seconds that are left of the silence.
    int timeTick() const { return _timeTick; }

private:
    ChatResult foreseenResult(ChatChannel channel) const;
    void startCooldown();
    void countDown();

    ChatChannel _lastChannel = ChatChannel::World;
    int _timeTick = 0;
};
