#pragma once

#include "core/NotBuiltYet.h"

/// The top bar.
class UITop {
public:
    /// Restarts the animation of the newcomer-target icon.
    void UIDonghua() { notBuiltYet("UITop::UIDonghua"); }
    /// Both resources read 0 until the next update.
    void resetResource() { notBuiltYet("UITop::resetResource"); }
    void setOnlineRewardIconVisible(bool /*visible*/) { notBuiltYet("UITop::setOnlineRewardIconVisible"); }
};
