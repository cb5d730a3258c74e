#pragma once

#include "core/NotBuiltYet.h"

namespace wire {
class MiscLock;
}

/// The rank lists.
class RankListManager {
public:
    static RankListManager& getInstance() {
        static RankListManager instance;
        return instance;
    }

    void setSwitchInfo(const wire::MiscLock&) { notBuiltYet("RankListManager::setSwitchInfo"); }
};
