/*
 * Maps the columns of the tech tables onto their rows and works out what a level costs, what bars
 * it and how it changes production. Both tables share one list of columns, to which the production
 * table adds two. The answers read lists with one entry per level through the getters of
 * `TechRow`, so a level outside a list counts as 0.
 */
#include "features/weapons/rules/Techs.h"

#include "features/store/rules/CreditPrices.h"
#include "platform/foundation/Numbers.h"

namespace {

// `inherited` is needed because `&Row::ID` points into `TechRow`, where the member is declared,
// while the list holds pointers into `Row`.
template <class Row>
Columns<Row> techColumns() {
    return {{"ID", inherited<Row>(&Row::ID)},
            {"group", inherited<Row>(&Row::group)},
            {"addType", inherited<Row>(&Row::addType)},
            {"maxLevel", inherited<Row>(&Row::maxLevel)},
            {"imgurl", +[](std::string_view cell, Row& row) { return readPicture(cell, "", row.imgurl); }},
            {"needRankLevel", inherited<Row>(&Row::needRankLevel)},
            {"needArmyType", inherited<Row>(&Row::needArmyType)},
            {"needArmyLevel", inherited<Row>(&Row::needArmyLevel)},
            {"costMedal", inherited<Row>(&Row::costMedal)},
            {"costOil", inherited<Row>(&Row::costOil)},
            {"fightPoint", inherited<Row>(&Row::fightPoint)},
            {"addValue", inherited<Row>(&Row::addValue)}};
}

} // namespace

int TechRow::creditsFor(int level) const {
    // Widening the first cost before the addition keeps two large costs from overflowing an int.
    return CreditPrices::ofResources(std::int64_t{getCostMedal(level)} + getCostOil(level));
}

TechRow::Obstacles TechRow::obstaclesTo(int level, int rank, const std::function<int(int)>& researchLevel) const {
    const int unitType = getNeedArmyType(level);
    // The test of the unit type comes first, so `researchLevel` is never asked about type 0.
    return {.rank = getNeedRankLevel(level) > rank,
            .research = unitType > 0 && getNeedArmyLevel(level) > researchLevel(unitType)};
}

ProductionChange productionChange(const Table<TechProduceData>& techs, int unitType,
                                  const std::function<int(int)>& levelOf) {
    const auto tech = std::ranges::find(techs.rows(), unitType, &TechRow::addType);
    if (tech == techs.rows().end())
        return {};
    // At level 0 each field comes out as 0, just as if no tech matched the unit type.
    const int level = levelOf(tech->ID);
    return {.secondsSaved = platform::wholePartInt(tech->getAddValue(level)),
            .extraMetal = tech->getExtraMedal(level),
            .extraOil = tech->getExtraOil(level)};
}

Columns<TechBattleData> TechBattleData::columns() {
    return techColumns<TechBattleData>();
}

Columns<TechProduceData> TechProduceData::columns() {
    using Row = TechProduceData;
    Columns<Row> columns = techColumns<Row>();
    columns.emplace_back("extraMedalCost", inherited<Row>(&Row::extraMedalCost));
    columns.emplace_back("extraOilCost", inherited<Row>(&Row::extraOilCost));
    return columns;
}
