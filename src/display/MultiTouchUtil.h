#pragma once

#include "core/NotBuiltYet.h"

namespace wire {
class MiscLock;
}

/// Selects units with two fingers, where the server allows it.
class MultiTouchUtil {
public:
    static MultiTouchUtil& getInstance() {
        static MultiTouchUtil instance;
        return instance;
    }

    void multiSelectInit() { notBuiltYet("MultiTouchUtil::multiSelectInit"); }
    void setLocks(const wire::MiscLock& switches);

    /// 0 forbids the selection everywhere; anything else leaves it to the other four, of which only a 1 allows it.
    int LOCK_All = 0;
    int LOCK_Base = 0, LOCK_NPC = 0, LOCK_NPCGroup = 0, LOCK_PlayerAttack = 0;
};
