/*
 * Describes how the drawing tables are read and answers lookups in them. Each row type lists its
 * columns; drawings and suits also share the effect columns, which withEffectColumns appends and
 * which fill the row's `effects`. DrawingEffects::addTo then turns these into an amount for one
 * ability. The lookups return pointers into the tables, or null where no row matches, so callers
 * have to test them.
 */
#include "features/defence/rules/DrawingTables.h"

#include "buildings/rules/BuildingCatalogue.h"

#include <algorithm>

namespace {

// The index and the field are template arguments, so each instance is a plain function that needs
// no captured state and can stand in a column list.
template <class Row, int index, auto field>
bool readEffectCell(std::string_view cell, Row& row) {
    return readCell(cell, row.effects.all[index].*field);
}

template <class Row, int index>
void addEffectColumns(Columns<Row>& columns, const std::array<std::string_view, 4>& names) {
    // The names must come in this order: calculation, effect, type, number. A swapped pair would
    // fill the wrong fields.
    columns.insert(columns.end(), {{names[0], readEffectCell<Row, index, &DrawingEffect::calculation>},
                                   {names[1], readEffectCell<Row, index, &DrawingEffect::effect>},
                                   {names[2], readEffectCell<Row, index, &DrawingEffect::effectType>},
                                   {names[3], readEffectCell<Row, index, &DrawingEffect::effectNum>}});
}

template <class Row>
Columns<Row> withEffectColumns(Columns<Row> columns) {
    // The plus sign turns the lambda into an ordinary function pointer.
    columns.emplace_back(
        "skillNum", +[](std::string_view cell, Row& row) { return readCell(cell, row.effects.skillNum); });
    addEffectColumns<Row, 0>(columns, {"calculation1", "effect1", "effectType1", "effectNum1"});
    addEffectColumns<Row, 1>(columns, {"calculation2", "effect2", "effectType2", "effectNum2"});
    addEffectColumns<Row, 2>(columns, {"calculation3", "effect3", "effectType3", "effectNum3"});
    return columns;
}

// The first match wins, so the order of the rows matters if two of them fit.
template <class Row>
const Row* firstRowWhere(const Table<Row>& table, auto fits) {
    const auto row = std::ranges::find_if(table.rows(), fits);
    return row == table.rows().end() ? nullptr : &*row;
}

} // namespace

// ---- The rows ----

std::span<const DrawingEffect> DrawingEffects::counted() const {
    // skillNum comes from the table and is not trusted as a length: a negative one counts no
    // effects, one that is too large counts them all.
    return std::span(all).first(std::clamp(skillNum, 0, int(all.size())));
}

int DrawingEffects::addTo(DrawingAbility ability, int base) const {
    // Wide enough for the product of base and share: 300000 times 10000 would overflow a 32-bit
    // int.
    std::int64_t sum = 0;
    for (const DrawingEffect& effect : counted()) {
        if (effect.effectType != ability)
            continue;
        // Every share is taken from the untouched base and rounded towards zero by itself. With a
        // base of 7, two effects of half `whole` add 3 each, so 6 and not 7.
        const std::int64_t amount =
            effect.isShare() ? std::int64_t{base} * effect.effectNum / DrawingEffect::whole : effect.effectNum;
        sum += effect.adds() ? amount : -amount;
    }
    return static_cast<int>(sum);
}

bool DefenceDrawingCfg::fits(BuildingType tower) const {
    // The catalogue says which kind of drawings a tower takes, so several towers can share one
    // kind. A tower whose entry names none of these four takes no drawing.
    switch (BuildingCatalogue::of(tower).modifiers.drawings) {
    case BuildingType::Mortar:
        return isMortarTower == 1;
    case BuildingType::GunTurret:
        return isGunTower == 1;
    case BuildingType::GoldenGun:
        return isAntiaircraftTower == 1;
    case BuildingType::PrismTower:
        return isLightTower == 1;
    default:
        return false;
    }
}

Columns<DefenceDrawingCfg> DefenceDrawingCfg::columns() {
    using Row = DefenceDrawingCfg;
    // The effect columns are appended to these, so they are not listed here.
    return withEffectColumns<Row>({{"id", &Row::id},
                                   {"type", &Row::type},
                                   {"name", &Row::name},
                                   {"quality", &Row::quality},
                                   {"group", &Row::group},
                                   {"level", &Row::level},
                                   {"maxLevel", &Row::maxLevel},
                                   {"suitID", &Row::suitID},
                                   {"suitPerID", &Row::suitPerID},
                                   {"isGunTower", &Row::isGunTower},
                                   {"isMortarTower", &Row::isMortarTower},
                                   {"isAntiaircraftTower", &Row::isAntiaircraftTower},
                                   {"isLightTower", &Row::isLightTower},
                                   {"weight", &Row::weight},
                                   {"extraPercent", &Row::extraPercent},
                                   {"combatpower", &Row::combatpower}});
}

Columns<SuitDrawingCfg> SuitDrawingCfg::columns() {
    using Row = SuitDrawingCfg;
    return withEffectColumns<Row>({{"id", &Row::id}, {"suitName", &Row::suitName}, {"suitNum", &Row::suitNum}});
}

Columns<LevelupCostCfg> LevelupCostCfg::columns() {
    using Row = LevelupCostCfg;
    return {{"quality", &Row::quality},
            {"level", &Row::level},
            {"costtype", &Row::costtype},
            {"armymoney", &Row::armymoney},
            {"credit", &Row::credit}};
}

Columns<BuildingDefDrawingCapacityCfg> BuildingDefDrawingCapacityCfg::columns() {
    using Row = BuildingDefDrawingCapacityCfg;
    return {{"buildingtype", &Row::buildingtype}, {"capacity", &Row::capacity}};
}

// ---- The lookups ----

const DefenceDrawingCfg* DrawingTables::getDefenceDrawingCfgById(int itemId) const {
    return drawings.find(&DefenceDrawingCfg::id, itemId);
}

// The next level is a row of its own with the same type: from type 7 at level 3 to type 7 at level
// 4. Null means either that the drawing is at its top or that the table has no such row.
const DefenceDrawingCfg* DrawingTables::getNextLevelDrawing(const DefenceDrawingCfg& drawing) const {
    if (drawing.level >= drawing.maxLevel)
        return nullptr;
    return firstRowWhere(drawings,
                         [&](const auto& row) { return row.type == drawing.type && row.level == drawing.level + 1; });
}

const SuitDrawingCfg* DrawingTables::getSuitDrawingCfgById(int id) const {
    return suits.find(&SuitDrawingCfg::id, id);
}

const SuitDrawingCfg* DrawingTables::suitOf(const DefenceDrawingCfg& drawing) const {
    // A suitID of 0 marks a drawing that belongs to no suit, so the table is not searched for it.
    return drawing.suitID == 0 ? nullptr : getSuitDrawingCfgById(drawing.suitID);
}

// Level and quality together make the key, and the level is the one the drawing has now: raising
// it from 4 to 5 is priced by the row of level 4.
const LevelupCostCfg* DrawingTables::getDrawingLevelupCost(const DefenceDrawingCfg& drawing) const {
    return firstRowWhere(costs,
                         [&](const auto& row) { return row.level == drawing.level && row.quality == drawing.quality; });
}

int DrawingTables::getGridNumByBuildingType(BuildingType type) const {
    const auto* row = capacities.find(&BuildingDefDrawingCapacityCfg::buildingtype, type);
    // A building type without a row has no room for drawings.
    return row ? row->capacity : 0;
}
