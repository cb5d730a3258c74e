#pragma once

#include "features/ranks/rules/Gems.h"

/// How much stronger than usual the guardians of each gem trial are.
class JewelBattleNpcData {
public:
    using Row = TrialAmendmentRow;

    /// Null if the table has no such row.
    static const Row* getDataById(int npcId, int amendmentType);
};
