#include "game/Timekeeper.h"

#include "core/MyEventManager.h"
#include "game/Ticks.h"

using namespace platform;

Timekeeper& Timekeeper::getInstance() {
    static Timekeeper instance;
    return instance;
}

Timekeeper::Timekeeper() {
    _regulator.every(1s, [this] {
        if (!_isTicking)
            return;
        GLOBAL::Tick();
        MyEventManager::getInstance().dispatchMyEvent(MyEvent::TICKEVENT);
    });
}
