#pragma once

#include "features/ranks/rules/Ranks.h"

/// A military rank, with its name.
struct MilitaryRankData : RankRow {
    /// Null if the table has no such rank.
    static const MilitaryRankData* getRankDataByLevel(int level);
    static const MilitaryRankData* getRankDataById(int id) { return getRankDataByLevel(id); }
    /// The lowest rank that has so many slots, or null.
    static const MilitaryRankData* getRankDataBySkillCount(int count);

    std::string picture() const { return "militaryRank/" + url; }

    std::string name;
};

struct MilitaryFeastData {
    /// In the order of the table.
    static const std::vector<FeastRow>& getAll();
    /// Null if there is none.
    static const FeastRow* getDataByID(int id);
};
