/*
 * Advances the game one fixed second per regulator beat while ticking: its own time first, then
 * the game's tick, then the event that listeners hear.
 */
#include "core/Timekeeper.h"

#include "core/GLOBAL.h"
#include "core/MyEventManager.h"

using namespace platform;

namespace {
constexpr Duration tickDuration = 1s;
}

Timekeeper& Timekeeper::getInstance() {
    static Timekeeper instance;
    return instance;
}

Timekeeper::Timekeeper() {
    _regulator.every(tickDuration, [this] { step(); });
}

void Timekeeper::step() {
    if (!_isTicking)
        return;
    _time += tickDuration;
    GLOBAL::Tick();
    MyEventManager::getInstance().dispatchMyEvent(MyEvent::TICKEVENT);
}
