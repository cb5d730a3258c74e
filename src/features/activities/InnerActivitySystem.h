#pragma once

#include "core/NotBuiltYet.h"
#include "net/WireList.h"

namespace wire {
class LuckyActivityInfo;
}

/// Which timed activities are running.
class InnerActivitySystem {
public:
    static void setActivity(const WireList<wire::LuckyActivityInfo>&) {
        notBuiltYet("InnerActivitySystem::setActivity");
    }
};
