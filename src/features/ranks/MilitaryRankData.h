#pragma once

#include "features/ranks/rules/Ranks.h"

/// A military rank, with its name.
struct MilitaryRankData : RankRow {
    /// Null if the table has no such rank.
    static const MilitaryRankData* getRankDataByLevel(int level);
    /// The lowest rank that has so many slots, or null.
    static const MilitaryRankData* getRankDataBySkillCount(int count);

    std::string picture() const { return "militaryRank/" + url; }

    std::string name;
};
