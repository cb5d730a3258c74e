#pragma once

#include "core/NotBuiltYet.h"
#include "net/WireList.h"

namespace wire {
class FestivalActivityInfo;
}

/// Which festivals are being held.
class FestivalActivitySystem {
public:
    static void setData(const WireList<wire::FestivalActivityInfo>&) { notBuiltYet("FestivalActivitySystem::setData"); }
    /// Whether it is the time for its icon.
    static bool getIconState() { notBuiltYet("FestivalActivitySystem::getIconState"); return false; }

    static inline bool isIconRewardState = false; ///< a reward waits
};
