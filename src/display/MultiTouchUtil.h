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
    void setLocks(const wire::MiscLock&) { notBuiltYet("MultiTouchUtil::setLocks"); }
};
