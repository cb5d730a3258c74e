#pragma once

#include "core/NotBuiltYet.h"

/// How much stronger than usual the guardians of each gem trial are.
class JewelBattleNpcData {
public:
    struct Row {
        int BloodAmendment = 1;    ///< a factor
        int AttackAmendment = 100; ///< a percentage
        int RangeAmendment = 0;    ///< added
    };

    static const Row* getDataById(int /*npcId*/, int /*amendmentType*/) {
        notBuiltYet("JewelBattleNpcData::getDataById");
        return nullptr;
    }
};
