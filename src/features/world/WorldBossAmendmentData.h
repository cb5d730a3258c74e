#pragma once

#include "core/NotBuiltYet.h"

/// How the defences of each world boss differ from ordinary ones.
class WorldBossAmendmentData {
public:
    struct Row {
        int BloodAmendment = 1;  ///< a factor
        int AttackAmendment = 0; ///< a percentage that is taken off
    };

    static const Row* getItemBytype(int /*amendmentType*/, int /*activityType*/) {
        notBuiltYet("WorldBossAmendmentData::getItemBytype");
        return nullptr;
    }
};
