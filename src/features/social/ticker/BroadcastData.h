#pragma once

#include "platform/events/EventDispatcher.h"

#include <deque>
#include <string>
#include <vector>

namespace wire {
class RseBroadcast;
}

/// One piece of news from the server.
struct BroadcastDataItem {
    static constexpr int noServer = -1;

    static BroadcastDataItem from(const wire::RseBroadcast& message);

    int msgid = 0; ///< picks the text, and says what the values mean
    std::vector<std::string> msg;
    int serverid = noServer;
};

/// The news that wait for the ticker, oldest first.
class BroadcastData : public platform::EventDispatcher {
public:
    static constexpr platform::EventType<> BroadcastDataChange{"BroadcastDataChange"};

    static BroadcastData& getInstance() {
        static BroadcastData queue;
        return queue;
    }

    void addMessage(BroadcastDataItem item) {
        messageList.push_back(std::move(item));
        dispatchEvent(BroadcastDataChange);
    }

    std::deque<BroadcastDataItem> messageList;
};
