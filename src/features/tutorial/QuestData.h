#pragma once

#include "base/rules/Mission.h"
#include "core/NotBuiltYet.h"

/// The table of missions.
class QuestData {
public:
    /// Those that are switched on.
    static Missions getQuestObj() {
        notBuiltYet("QuestData::getQuestObj");
        return {};
    }
};
