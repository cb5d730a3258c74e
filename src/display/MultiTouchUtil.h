#pragma once

#include "platform/foundation/Geometry.h"
#include "platform/foundation/Lifetime.h"

#include <array>
#include <optional>

namespace platform {
class Shape;
struct TouchEvent;
} // namespace platform

namespace wire {
class MiscLock;
}

/// Two fingers span a box that selects the player's units, where the server allows it.
class MultiTouchUtil : public platform::Tracked {
public:
    static MultiTouchUtil& getInstance() {
        static MultiTouchUtil instance;
        return instance;
    }

    void multiSelectInit();
    void setLocks(const wire::MiscLock& switches);
    /// From the moment that a box is drawn until both fingers are lifted; taps do not count meanwhile.
    bool selecting() const { return _selecting; }

    /// 0 forbids the selection everywhere; anything else leaves it to the other four, of which only a 1 allows it.
    int LOCK_All = 0;
    int LOCK_Base = 0, LOCK_NPC = 0, LOCK_NPCGroup = 0, LOCK_PlayerAttack = 0;

private:
    struct Finger {
        int id;
        platform::Point location;
    };

    void setFinger(const platform::TouchEvent& touch);
    void clearFinger(const platform::TouchEvent& touch);
    std::optional<Finger>* slotOf(int id);
    void updateRect();
    bool isPermitted() const;
    bool modePermits() const;

    std::array<std::optional<Finger>, 2> _fingers;
    platform::Weak<platform::Shape> _rectSprite;
    bool _selecting = false;
};
