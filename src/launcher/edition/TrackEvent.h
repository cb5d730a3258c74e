#pragma once

#include "platform/events/Event.h"
#include "platform/foundation/Json.h"

/// A notice, dispatched on the launcher, for a host that embeds the game.
struct TrackEvent : platform::Event {
    static constexpr platform::EventType<TrackEvent> INSTALL{"install"}, UPDATE{"update"}, ACTION{"action"},
        PURCHASE{"purchase"}, OPEN{"open"};

    explicit TrackEvent(std::string action = {}, platform::Json data = {}) : action(std::move(action)) {
        this->data = std::move(data);
    }

    std::string action;
    platform::Json data;
};
