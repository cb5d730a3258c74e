#pragma once

#include "platform/events/EventDispatcher.h"
#include "platform/foundation/Json.h"

struct MyEvent : platform::Event {
    /// Follows every second tick, also during a catch-up.
    static constexpr platform::EventType<MyEvent> TICKEVENT{"tickEvent"};

    platform::Json data;
};

/// The game-wide dispatcher on which the regulator is heard.
class MyEventManager : public platform::EventDispatcher {
public:
    static MyEventManager& getInstance() {
        static MyEventManager instance;
        return instance;
    }

    void dispatchMyEvent(platform::EventType<MyEvent> type, platform::Json data = {}) {
        MyEvent event;
        event.data = std::move(data);
        dispatchEvent(type, std::move(event));
    }
};
