/*
 * Turns the beats of a timer into seconds of the game: while ticking is on, a beat moves the time
 * on through setValue, which runs the tick and then announces it.
 */
#include "game/Timekeeper.h"

#include "core/MyEventManager.h"
#include "game/Ticks.h"

#include <utility>

using namespace platform;

Timekeeper& Timekeeper::getInstance() {
    static Timekeeper instance;
    return instance;
}

Timekeeper::Timekeeper() {
    _regulator.every(_tickFrequency, [this] {
        if (_isTicking)
            setValue(_time + _tickDuration);
    });
}

void Timekeeper::setValue(Duration time) {
    // The new time is stored before the tick runs, so getValue already gives it there. Setting the
    // same time again is no tick.
    if (std::exchange(_time, time) == time)
        return;
    GLOBAL::Tick();
    MyEventManager::getInstance().dispatchMyEvent(MyEvent::TICKEVENT);
}
