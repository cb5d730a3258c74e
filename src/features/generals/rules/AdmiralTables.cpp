/*
 * Reads the tables of generals once, in the constructor, and answers lookups in them from then on.
 * Some tables are searched by a key, others are indexed by the position of the row, and the slot
 * and experience tables are scanned for the first row past a limit, which relies on their rows
 * ascending. The experience rows are turned into running totals at the start, and all experience
 * methods build on those. Pointers handed out lead into the tables held here, so they must not
 * outlive this object.
 */
#include "features/generals/rules/AdmiralTables.h"

#include <iterator>

namespace {

template <class Row>
Table<Row> readFrom(const AdmiralTables::Source& textOf) {
    return Table<Row>(textOf(Row::table));
}

} // namespace

AdmiralTables::AdmiralTables(const Source& textOf)
    : _generals(readFrom<AdmiralRow>(textOf)), _slots(readFrom<AdmiralCountRow>(textOf)),
      _scenes(readFrom<AdmiralVisitData>(textOf)), _levels(readFrom<AdmiralUpgradeData>(textOf).rows()),
      _points(readFrom<AdmiralSoulCost>(textOf)), _training(readFrom<AdmiralTrainUpgradeData>(textOf)),
      _skills(readFrom<SkillInfoData>(textOf)), _books(readFrom<SkillBookInfoData>(textOf)),
      _skillLimits(readFrom<SkillLevelLimitData>(textOf)), _skillSlots(readFrom<AdmiralSkillNumData>(textOf)) {
    // Going upwards, each row adds a predecessor that is already a total: 100, 150, 200 become
    // 100, 250, 450.
    for (std::size_t i = 1; i < _levels.size(); ++i)
        _levels[i].totalExp += _levels[i - 1].totalExp;
}

// ---- Generals and their slots ----

std::vector<const AdmiralRow*> AdmiralTables::generalsOfQuality(int quality) const {
    std::vector<const AdmiralRow*> generals;
    for (const AdmiralRow& general : _generals.rows()) {
        if (general.enable && general.quality == quality)
            generals.push_back(&general);
    }
    return generals;
}

int AdmiralTables::getCountByUserLv(int level) const {
    const auto& rows = _slots.rows();
    // The answer is the row before the first one that asks for a higher level. With rows 5 -> 1
    // and 10 -> 2, level 7 gives 1 and level 20 gives 2, as `beyond` is then the end.
    const auto beyond = std::ranges::find_if(rows, [&](const AdmiralCountRow& row) { return row.level > level; });
    // Where the first row is already too high, or there are no rows, `beyond` is the beginning and
    // has no predecessor, so that case must be caught before `std::prev`.
    return level == 0 || beyond == rows.begin() ? 0 : std::prev(beyond)->count;
}

int AdmiralTables::getLvByCount(int count) const {
    const auto& rows = _slots.rows();
    const auto enough = std::ranges::find_if(rows, [&](const AdmiralCountRow& row) { return row.count >= count; });
    return enough != rows.end() ? enough->level : rows.empty() ? 0 : rows.back().level;
}

const AdmiralVisitData* AdmiralTables::getVisitDataByIndex(int scene) const {
    // The scene is the position of its row, so a negative one such as `soulExchange` gives null.
    return scene >= 0 && scene < std::ssize(_scenes.rows()) ? &_scenes.rows()[scene] : nullptr;
}

// ---- Experience ----

int AdmiralTables::getTotalExpByLv(int level) const {
    const auto row = std::ranges::find(_levels, level, &AdmiralUpgradeData::level);
    return row == _levels.end() ? 1 : row->totalExp;
}

int AdmiralTables::getLvByExp(std::int64_t exp) const {
    // The comparison is strict, as reaching a total completes its level: with totals 100, 250,
    // 450, experience 99 is level 1, 100 is level 2 and 450 gives 0.
    const auto row = std::ranges::find_if(_levels, [&](const AdmiralUpgradeData& each) { return each.totalExp > exp; });
    return row == _levels.end() ? 0 : row->level;
}

int AdmiralTables::levelReachedWith(std::int64_t exp) const {
    // One point below the greatest total still lies within the last level, where `getLvByExp` does
    // not yet fall back to 0.
    return getLvByExp(std::min<std::int64_t>(exp, greatestExp() - 1));
}

int AdmiralTables::greatestExp() const {
    return _levels.empty() ? 0 : _levels.back().totalExp;
}

LevelProgress AdmiralTables::progressOf(int level, std::int64_t exp) const {
    // A level starts where the one before is complete. With totals 100 and 250, experience 130 at
    // level 2 is 30 of 150.
    const int start = level > 1 ? getTotalExpByLv(level - 1) : 0;
    return {.current = exp - start, .needed = getTotalExpByLv(level) - start};
}

// ---- Ability points and training ----

std::optional<int> AdmiralTables::getSoulCostByAdd(int already, int count) const {
    const auto& rows = _points.rows();
    if (count < 1)
        return 0;
    // Subtracting `already` from the size, not adding it to `count`, avoids an overflow for large
    // counts. With 10 rows and 8 points bought, 2 more have a price and 3 have none.
    if (already < 0 || count > std::ssize(rows) - already)
        return std::nullopt;
    int price = 0;
    for (const AdmiralSoulCost& point : std::span(rows).subspan(already, count))
        price += point.cost;
    return price;
}

int AdmiralTables::getMaxCountByNextLevel(int trainLevel) const {
    return sumOfTraining(&AdmiralTrainUpgradeData::maxCount, trainLevel);
}

int AdmiralTables::getAddByLevel(int trainLevel) const {
    return sumOfTraining(&AdmiralTrainUpgradeData::add, trainLevel);
}

int AdmiralTables::sumOfTraining(int AdmiralTrainUpgradeData::*column, int trainLevel) const {
    int sum = 0;
    // Level 0 is part of the sum, and a negative level counts as 0. Beyond the last row the sum
    // stays the same: with values 1, 2, 3, level 1 gives 3 and level 9 gives 6.
    for (int level = 0; level <= std::max(trainLevel, 0) && level < std::ssize(_training.rows()); ++level)
        sum += _training.rows()[level].*column;
    return sum;
}

// ---- Skills ----

const SkillInfoData* AdmiralTables::getSkillDataById(int id) const {
    const auto& rows = _skills.rows();
    // Searching from the back makes the later of two rows with one id win.
    const auto row = std::ranges::find(rows.rbegin(), rows.rend(), id, &SkillInfoData::id);
    return row == rows.rend() ? nullptr : &*row;
}

std::vector<SkillBookInfoData> AdmiralTables::getSkillBookDatasUnderQuality(int quality) const {
    // A copy, since the books that are too fine are erased from it.
    std::vector<SkillBookInfoData> fitting = books();
    std::erase_if(fitting, [&](const SkillBookInfoData& book) { return book.quality > quality; });
    return fitting;
}

int AdmiralTables::getGeneralLevelNeed(int skillLevel) const {
    const SkillLevelLimitData* row = _skillLimits.find(&SkillLevelLimitData::skillLevel, skillLevel);
    // A skill level without a row asks for no more than general level 1.
    return row ? row->generalLevel : 1;
}

int AdmiralTables::getSkillNumByQuality(int quality) const {
    const AdmiralSkillNumData* row = _skillSlots.find(&AdmiralSkillNumData::quality, quality);
    // Whatever the table says, the result does not exceed `skillSlots`; a quality without a row
    // gets one slot.
    return std::min(row ? row->skillNum : 1, AdmiralTypes::skillSlots);
}
