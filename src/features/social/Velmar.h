#pragma once

#include "core/NotBuiltYet.h"

namespace wire {
class DrelkShardglowCtlCfg;
}

namespace platform {
class MovieClip;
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
    void openVelmarWindow() { notBuiltYet("Velmar::openVelmarWindow"); }
    /// Shows the level of the base's owner as its frame, or hides it.
    void setVelmarIcon(platform::MovieClip&, int /*level*/ = 0) { notBuiltYet("Velmar::setVelmarIcon"); }

    static inline bool velmarlock = false; ///< the membership is offered
    int velmarLevel = 0;                   ///< 0 for who is no member
    bool ifDiscount = true;                ///< members pay less in the store
    int velmarDiscount = 8000;             ///< what they pay, in parts of 10000
};
