#pragma once

#include "core/NotBuiltYet.h"
#include "net/WireList.h"
#include <string_view>

namespace wire {
class LuckyActivityInfo;
}

/// Which timed activities are running.
class InnerActivitySystem {
public:
    static void setActivity(const WireList<wire::LuckyActivityInfo>&) {
        notBuiltYet("InnerActivitySystem::setActivity");
    }

    static constexpr std::string_view ACTIVITY_TYPE_FIRST_PAY = "10", ACTIVITY_TYPE_TOWER_SHOP = "12", ACTIVITY_TYPE_MONTHCARD = "14";

    static bool getActivityIsRunning(std::string_view /*type*/) { notBuiltYet("InnerActivitySystem::getActivityIsRunning"); return false; }
    enum class Locked { No, Yes };
    /// Without a type, at the first that there is to show. Locked, it shows no other.
    static void openInnerActivityWindow(std::string_view /*type*/ = {}, Locked = Locked::No) { notBuiltYet("InnerActivitySystem::openInnerActivityWindow"); }
};
