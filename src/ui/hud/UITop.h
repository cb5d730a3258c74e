#pragma once

#include "core/NotBuiltYet.h"

/// The top bar.
class UITop {
public:
    /// Restarts the animation of the newcomer-target icon.
    void UIDonghua() { notBuiltYet("UITop::UIDonghua"); }
    void setOnlineRewardIconVisible(bool /*visible*/) { notBuiltYet("UITop::setOnlineRewardIconVisible"); }
};
