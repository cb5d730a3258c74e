/*
 * Looks up ranks and feasts in their tables. Ranks are copied once into a sorted list that also
 * holds their names; feasts are read from the table directly.
 */
#include "features/ranks/MilitaryRankData.h"

#include "core/tables/AssetManager.h"
#include "core/text/Locales.h"

namespace {

/// From the lowest up.
const std::vector<MilitaryRankData>& namedRanks() {
    // Filled at the first call and kept from then on, so the rank table and the texts must be
    // loaded before anyone asks.
    static const std::vector<MilitaryRankData> ranks = [] {
        std::vector<MilitaryRankData> all;
        for (const RankRow& row : AssetManager::table<RankRow>().rows())
            all.push_back({row, Locales::Get("military_rank_name_" + std::to_string(row.id))});
        std::ranges::stable_sort(all, {}, &RankRow::id);
        return all;
    }();
    return ranks;
}

// With the list sorted by id, the first match is the lowest rank: if ranks 3 and 4 both have 2
// slots, asking for 2 gives rank 3.
const MilitaryRankData* firstRankWith(int RankRow::*member, int value) {
    const auto rank = std::ranges::find(namedRanks(), value, member);
    return rank == namedRanks().end() ? nullptr : &*rank;
}

} // namespace

const MilitaryRankData* MilitaryRankData::getRankDataByLevel(int level) {
    return firstRankWith(&RankRow::id, level);
}

const MilitaryRankData* MilitaryRankData::getRankDataBySkillCount(int count) {
    return firstRankWith(&RankRow::skillCount, count);
}

const std::vector<FeastRow>& MilitaryFeastData::getAll() {
    return AssetManager::table<FeastRow>().rows();
}

const FeastRow* MilitaryFeastData::getDataByID(int id) {
    return AssetManager::table<FeastRow>().find(&FeastRow::id, id);
}
