#pragma once

#include "core/NotBuiltYet.h"

namespace wire {
class DrelkShardglowCtlCfg;
}

/// Membership of the outside platform.
class Velmar {
public:
    static Velmar& getInstance() {
        static Velmar instance;
        return instance;
    }

    void setState(const wire::DrelkShardglowCtlCfg&) { notBuiltYet("Velmar::setState"); }
};
