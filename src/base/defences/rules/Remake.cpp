/*
 * Looks up remake levels in the table handed in and decides whether an attempt is allowed. Nothing
 * is stored here, and the pointers returned lead into that table, so they last no longer than its
 * rows.
 */
#include "base/defences/rules/Remake.h"

Columns<AigoChangeData> AigoChangeData::columns() {
    using Row = AigoChangeData;
    return {{"buildId", &Row::buildId},
            {"level", &Row::level},
            {"reqBuildLevel", &Row::reqBuildLevel},
            {"reqJunXianLv", &Row::reqJunXianLv},
            {"airDamage", &Row::airDamage},
            {"sucess", &Row::sucess},
            {"canFail", &Row::canFail},
            {"costJunGong", &Row::costJunGong},
            {"costCredit", &Row::costCredit},
            {"succId", &Row::succId},
            {"rebuildCost", &Row::rebuildCost}};
}

namespace remake {

// The level is compared in 64 bits, so a large value is not cut down to a level that exists.
const AigoChangeData* getSkillDataByLevel(const Levels& levels, std::int64_t level) {
    const auto row = std::ranges::find_if(levels.rows(), [&](const AigoChangeData& candidate) {
        return candidate.buildId == BuildingType::Mortar && candidate.level == level;
    });
    return row == levels.rows().end() ? nullptr : &*row;
}

int getAirDamageByLevel(const Levels& levels, int level) {
    const AigoChangeData* row = getSkillDataByLevel(levels, level);
    return row ? row->airDamage : 0;
}

// The rows come in the order of the table, not sorted by level.
std::vector<const AigoChangeData*> getDatasUpLevel(const Levels& levels, int level) {
    std::vector<const AigoChangeData*> higher;
    for (const AigoChangeData& row : levels.rows())
        if (row.buildId == BuildingType::Mortar && row.level > level)
            higher.push_back(&row);
    return higher;
}

// The end iterator of an empty table must not be dereferenced, hence the null.
const AigoChangeData* getMaxLevelChangeData(const Levels& levels) {
    const auto top = std::ranges::max_element(levels.rows(), {}, &AigoChangeData::level);
    return top == levels.rows().end() ? nullptr : &*top;
}

int priceOf(const AigoChangeData& next, Currency currency) {
    return currency == Currency::Exploit ? next.costJunGong : next.costCredit;
}

// The first obstacle is the one reported: a tower that is too low is named before a rank that is
// too low. Meeting a requirement exactly is enough.
Refusal whyNot(const AigoChangeData* next, int towerLevel, int rank) {
    if (!next)
        return Refusal::AtTopLevel;
    if (towerLevel < next->reqBuildLevel)
        return Refusal::TowerTooLow;
    return rank < next->reqJunXianLv ? Refusal::RankTooLow : Refusal::None;
}

} // namespace remake
