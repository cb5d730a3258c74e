#pragma once

#include "core/NotBuiltYet.h"

#include <string>

/// The table of military ranks.
class MilitaryRankData {
public:
    struct Rank {
        std::string name;
    };

    static const Rank* getRankDataByLevel(int /*level*/) {
        notBuiltYet("MilitaryRankData::getRankDataByLevel");
        return nullptr;
    }
};
