#pragma once

#include "platform/events/EventDispatcher.h"

class BuildingProducer;

/// Opens the production window, and keeps it up to date.
class PRODUCTION {
public:
    static void Show(BuildingProducer& producer);
    /// Once a second, and whenever a queue has changed.
    static void Tick() { events.dispatchEvent(changed); }

    static constexpr platform::EventType<> changed{"productionChanged"};
    static inline platform::EventDispatcher events;
};
