/*
 * Names the columns of the tables of generals and skills and ties them to members of the row
 * structs. `AdmiralTables` builds a `Table` from the text of each kind of row, and `columns()`
 * says which cell goes where. Numbers and lists are bound by member pointer, while the two file
 * names pass through a reader that can refuse the cell. `SkillInfoData::at` then serves the
 * getters that pick one level's value out of a list.
 */
#include "features/generals/rules/AdmiralRows.h"

#include "platform/foundation/Numbers.h"
#include "platform/storage/Files.h"

namespace {

/// The server may send the table, and the cell becomes part of a path.
template <class Row, std::string Row::*member>
bool readFileName(std::string_view cell, Row& row) {
    // The test comes before the assignment, so a refused cell leaves the member as it was. The
    // member is a template argument, which makes each use a plain function that can stand in a
    // column list.
    if (!platform::Files::isPlainName(cell))
        return false;
    row.*member = cell;
    return true;
}

} // namespace

Columns<AdmiralRow> AdmiralRow::columns() {
    using Row = AdmiralRow;
    // `portrait()` appends `url` to a folder, hence the checked reader for this column.
    return {{"id", &Row::id},           {"url", readFileName<Row, &Row::url>},
            {"quality", &Row::quality}, {"enable", &Row::enable},
            {"atk", &Row::atk},         {"crt", &Row::crt},
            {"res", &Row::res},         {"hp", &Row::hp},
            {"atkGet", &Row::atkGet},   {"crtGet", &Row::crtGet},
            {"resGet", &Row::resGet},   {"hpGet", &Row::hpGet},
            {"toArmy", &Row::toArmy},   {"toTank", &Row::toTank},
            {"toAir", &Row::toAir},     {"toBuild", &Row::toBuild},
            {"skillId", &Row::skillId}, {"soul", &Row::soul},
            {"maxGet", &Row::maxGet},   {"transPer", &Row::transPer},
            {"item", &Row::item},       {"itemCnt", &Row::itemCnt}};
}

Columns<AdmiralCountRow> AdmiralCountRow::columns() {
    return {{"level", &AdmiralCountRow::level}, {"count", &AdmiralCountRow::count}};
}

Columns<AdmiralUpgradeData> AdmiralUpgradeData::columns() {
    return {{"level", &AdmiralUpgradeData::level}, {"totalExp", &AdmiralUpgradeData::totalExp}};
}

Columns<AdmiralVisitData> AdmiralVisitData::columns() {
    using Row = AdmiralVisitData;
    return {{"visitcnt", &Row::visitcnt}, {"collingtime", &Row::collingtime},       {"costCredit", &Row::costCredit},
            {"item", &Row::item},         {"buyGeneralSoul", &Row::buyGeneralSoul}, {"odds", &Row::odds}};
}

Columns<AdmiralSoulCost> AdmiralSoulCost::columns() {
    // The row has no key: `getSoulCostByAdd` goes by position, so the order of the rows is part of
    // the data.
    return {{"cost", &AdmiralSoulCost::cost}};
}

Columns<AdmiralTrainUpgradeData> AdmiralTrainUpgradeData::columns() {
    // Here too the position is the key: the first row is training level 0.
    return {{"maxCount", &AdmiralTrainUpgradeData::maxCount}, {"add", &AdmiralTrainUpgradeData::add}};
}

Columns<SkillInfoData> SkillInfoData::columns() {
    using Row = SkillInfoData;
    return {{"id", &Row::id},
            {"quality", &Row::quality},
            {"group", &Row::group},
            {"maxLevel", &Row::maxLevel},
            {"skillIcon", readFileName<Row, &Row::skillIcon>},
            {"effType", &Row::effType},
            {"effId", &Row::effId},
            {"abiId", &Row::abiId},
            {"addInt", &Row::addInt},
            {"addNum", &Row::addNum},
            {"score", &Row::score},
            {"soulCount", &Row::soulCount},
            {"soulCost", &Row::soulCost},
            {"successRate", &Row::successRate},
            {"soulCostNew", &Row::soulCostNew}};
}

Columns<SkillBookInfoData> SkillBookInfoData::columns() {
    using Row = SkillBookInfoData;
    return {{"id", &Row::id},
            {"skillID", &Row::skillID},
            {"skillLevel", &Row::skillLevel},
            {"quality", &Row::quality},
            {"soulCount", &Row::soulCount},
            {"group", &Row::group},
            {"extraPercent", &Row::extraPercent}};
}

Columns<SkillLevelLimitData> SkillLevelLimitData::columns() {
    return {{"skillLevel", &SkillLevelLimitData::skillLevel}, {"generalLevel", &SkillLevelLimitData::generalLevel}};
}

Columns<AdmiralSkillNumData> AdmiralSkillNumData::columns() {
    return {{"quality", &AdmiralSkillNumData::quality}, {"skillNum", &AdmiralSkillNumData::skillNum}};
}

int SkillInfoData::at(const std::vector<double>& values, int level) {
    // Levels start at 1 and the list at 0, so level 2 of {5, 8, -3} reads `values[1]` and gives 8.
    // Level 3 gives 0 because negative values are raised to 0, and levels 0 and 4 give 0 because
    // they lie outside the list. The bounds are tested before the element is read.
    return level >= 1 && level <= std::ssize(values) ? std::max(platform::wholePartInt(values[level - 1]), 0) : 0;
}
