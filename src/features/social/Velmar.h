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
    void showVelmarOpenLink() { notBuiltYet("Velmar::showVelmarOpenLink"); }

    static inline bool velmarlock = false; ///< the membership is offered
    int velmarLevel = 0;                   ///< 0 for who is no member
    bool ifDiscount = true;                ///< members pay less in the store
    int velmarDiscount = 8000;             ///< what they pay, in parts of 10000
};
