/*
 * Reads the tables of the weapon centre once, links their rows and answers lookups by id, group,
 * quality, level or experience. The constructor loads weapons and experience first, then bundles
 * and scenes, and last the drops, which refer to all of these except experience. Rows are kept by
 * value in vectors, while `_rows` and the drops hold plain pointers into them, so those vectors
 * must not change once they are linked. Lookups search linearly, and the first match in table
 * order wins.
 */
#include "features/weapons/rules/WeaponTables.h"

#include <tuple>

namespace {

/// The groups whose signets and books stand for all in the list of a scene's drops.
constexpr int exampleSignetGroup = 6, exampleBookGroup = 1;
/// Above every other, unless their table has a column for it.
constexpr int qualityOfSignets = 100;

// The pointer leads into `rows` itself, so it lasts only as long as that vector stays in place.
template <class Row>
const Row* firstOf(const std::vector<Row>& rows, const auto& fits) {
    const auto row = std::ranges::find_if(rows, fits);
    return row == rows.end() ? nullptr : &*row;
}

std::vector<SignetRow> signetsIn(const TableCells& cells) {
    std::vector<SignetRow> signets = Table<SignetRow>(cells).rows();
    // With a quality column the rows start at 0 and the cells are read over that; without one each
    // signet gets the constant, which puts signets behind drops of lower quality.
    const bool hasQualities = std::ranges::count(cells.fields(), "quality") > 0;
    for (SignetRow& signet : signets) {
        signet.ranksByLevel = true;
        signet.quality = hasQualities ? 0 : qualityOfSignets;
        // Each level is a row, so the size of the group serves as its top level. This holds only
        // if the levels of a group run from 1 without gaps.
        signet.maxLevel = int(std::ranges::count(signets, signet.group, &SignetRow::group));
    }
    // Cells are matched to signets by row number, so `signets` must still be in the order of the
    // table here.
    if (hasQualities)
        cells.readColumn("quality",
                         [&](std::size_t row, std::string_view cell) { return readCell(cell, signets[row].quality); });
    return signets;
}

/// Each column with "level" in its name is a level.
std::vector<std::vector<int>> experienceIn(const TableCells& cells) {
    std::vector<std::vector<int>> rows(cells.rowCount());
    for (std::size_t column = 0; column < cells.fields().size(); ++column) {
        if (cells.fields()[column].find("level") == std::string::npos)
            continue;
        // Every row gets its entry before the column is read, so all rows stay equally long and
        // `back()` is the level of this column. The levels are numbered by the order of the
        // columns, not by the digits in their names.
        for (std::vector<int>& levels : rows)
            levels.push_back(0);
        cells.readColumn(column,
                         [&](std::size_t row, std::string_view cell) { return readCell(cell, rows[row].back()); });
    }
    return rows;
}

int thresholdIn(const std::vector<std::vector<int>>& rows, int quality, int level) {
    if (quality < 1 || quality > std::ssize(rows))
        return 0;
    // Quality 1 is the first row. A level past the end takes the last threshold: with ten levels,
    // level 12 needs as much as level 10. A level below 1 gives 0, and so does an empty row.
    const std::vector<int>& levels = rows[quality - 1];
    return atLevel(levels, std::min(level, int(levels.size())));
}

} // namespace

WeaponTables::WeaponTables(const TextOf& textOf) {
    const auto cellsOf = [&](std::string_view table, TableCells::Unnamed unnamed = TableCells::Unnamed::Columns) {
        return TableCells(table, textOf(table), unnamed);
    };
    _components = Table<ComponentRow>(cellsOf(ComponentRow::table)).rows();
    _signets = signetsIn(cellsOf(SignetRow::table, TableCells::Unnamed::Gaps));
    _books = Table<BookRow>(cellsOf(BookRow::table, TableCells::Unnamed::Gaps)).rows();
    // Enlisting stores the addresses of the rows, so it has to wait until the three vectors have
    // their final contents.
    enlist(WeaponKind::Component, _components);
    enlist(WeaponKind::Signet, _signets);
    enlist(WeaponKind::Book, _books);
    _componentExperience = experienceIn(cellsOf("WeaponEXPData"));
    _bookExperience = experienceIn(cellsOf("WeaponBookEXPData"));

    _bundles = Table<WeaponDropData>(cellsOf(WeaponDropData::table)).rows();
    _scenes = Table<WeaponSearchSceneData>(cellsOf(WeaponSearchSceneData::table)).rows();
    // Must come last: it looks up bundles and weapons and fills the scenes, all of which have to
    // be loaded by now.
    handOutDrops(cellsOf(WeaponDropConfigData::table));
}

// ---- Lookups ----

const WeaponRow* WeaponTables::find(WeaponKind kind, int id) const {
    const auto row = std::ranges::find(rowsOf(kind), id, &WeaponRow::id);
    return row == rowsOf(kind).end() ? nullptr : *row;
}

const WeaponRow* WeaponTables::findInGroup(WeaponKind kind, int id, int group) const {
    const WeaponRow* row = find(kind, id);
    return row && row->group == group ? row : nullptr;
}

const WeaponRow* WeaponTables::findWeapon(int id) const {
    for (const WeaponKind kind : {WeaponKind::Book, WeaponKind::Signet, WeaponKind::Component}) {
        if (const WeaponRow* row = find(kind, id))
            return row;
    }
    return nullptr;
}

const WeaponDropData* WeaponTables::getDropDataById(int id) const {
    return firstOf(_bundles, [id](const WeaponDropData& bundle) { return bundle.id == id; });
}

const WeaponFind* WeaponTables::findDrop(int id) const {
    const WeaponFind* bundle = getDropDataById(id);
    return bundle ? bundle : findWeapon(id);
}

const ComponentRow* WeaponTables::getComponentByQuality(int quality) const {
    return firstOf(_components, [=](const ComponentRow& row) { return row.quality == quality; });
}

// The quality is matched exactly as given, so a caller that wants the next one has to add 1
// itself.
const BookRow* WeaponTables::getNextLevelDataByGroupAndQuality(int group, int quality) const {
    return firstOf(_books, [=](const BookRow& row) { return row.group == group && row.quality == quality; });
}

const SignetRow* WeaponTables::getLevelDataByGroupAndLevel(int group, int level) const {
    return firstOf(_signets, [=](const SignetRow& row) { return row.group == group && row.level == level; });
}

int WeaponTables::rowsInGroup(WeaponKind kind, int group) const {
    return int(std::ranges::count(rowsOf(kind), group, &WeaponRow::group));
}

int WeaponTables::getEmblemIdByExp(int group, int exp) const {
    // The row of level 1 stands in for the whole group when the level is worked out. With
    // thresholds 0, 100 and 300, an experience of 150 gives the id of level 2, while 300 reaches
    // the top and gives 0. Experience below the first threshold also gives 0, as there is no row
    // of level 0.
    const SignetRow* first = getLevelDataByGroupAndLevel(group, 1);
    const SignetRow* reached = first ? getLevelDataByGroupAndLevel(group, getLevelByExp(*first, exp)) : nullptr;
    return reached && reached->level < reached->maxLevel ? reached->id : 0;
}

int WeaponTables::getMaxExpByGroup(int group) const {
    const SignetRow* top = getLevelDataByGroupAndLevel(group, getEmblemMaxLvByGroup(group));
    return top ? top->exp : 0;
}

int WeaponTables::getExpByLevel(const WeaponRow& row, int level) const {
    if (row.kind == WeaponKind::Component)
        return thresholdIn(_componentExperience, row.quality, level);
    if (row.kind == WeaponKind::Book)
        return thresholdIn(_bookExperience, row.quality, level);
    // Only the group of the given row matters for signets; its own level plays no part.
    const SignetRow* signet = getLevelDataByGroupAndLevel(row.group, level);
    return signet ? signet->exp : 0;
}

int WeaponTables::getLevelByExp(const WeaponRow& row, int exp) const {
    int level = 0;
    // Climbs while the next threshold is met and stops at the first that is not, so thresholds
    // must not fall from level to level. The result is 0 if even level 1 is not reached. If a list
    // of experience is shorter than `maxLevel`, meeting its last threshold leads straight to
    // `maxLevel`, because `thresholdIn` repeats that entry.
    while (level < row.maxLevel && getExpByLevel(row, level + 1) <= exp)
        ++level;
    return level;
}

const WeaponSearchSceneData* WeaponTables::getSceneDataByIndex(int index) const {
    return index >= 0 && index < std::ssize(_scenes) ? &_scenes[index] : nullptr;
}

const WeaponSearchSceneData* WeaponTables::getSceneDataBySceneId(int id) const {
    return firstOf(_scenes, [id](const WeaponSearchSceneData& scene) { return scene.id == id; });
}

int WeaponTables::getIndexBySceneId(int id) const {
    const WeaponSearchSceneData* scene = getSceneDataBySceneId(id);
    // The scene lies inside `_scenes`, so its distance from the start is its index.
    return scene ? int(scene - _scenes.data()) : -1;
}

const std::vector<WeaponDropConfigData>* WeaponTables::getDropConfigBySceneId(int id) const {
    const WeaponSearchSceneData* scene = getSceneDataBySceneId(id);
    return scene ? &scene->dropConfig : nullptr;
}

// ---- What no column says ----

template <class Row>
void WeaponTables::enlist(WeaponKind kind, std::vector<Row>& rows) {
    for (Row& row : rows) {
        row.kind = kind;
        _rows[static_cast<int>(kind)].push_back(&row);
    }
}

/// A row that names nothing that exists is left out.
void WeaponTables::handOutDrops(const TableCells& cells) {
    std::vector<WeaponDropConfigData> drops = Table<WeaponDropConfigData>(cells).rows();
    // The fields are taken from left to right, which decides what wins when a row names several
    // things.
    for (const std::string& field : cells.fields()) {
        for (WeaponDropConfigData& drop : drops)
            resolve(drop, field);
    }
    // Has to precede the sort, whose key reads through `dropItem()` and would follow a null
    // pointer.
    std::erase_if(drops, [](const WeaponDropConfigData& drop) { return !drop.dropItem(); });
    // Equal keys keep the order of the table. The level tells signets apart when they all share
    // one quality.
    std::ranges::stable_sort(drops, {}, [](const WeaponDropConfigData& drop) {
        return std::tuple(drop.dropItem()->quality, drop.emblemlvl, drop.dropType);
    });
    for (WeaponSearchSceneData& scene : _scenes) {
        // Each scene gets its own copies, in sorted order; a drop whose scene does not exist ends
        // up nowhere.
        const auto isOfScene = [&](const WeaponDropConfigData& drop) { return drop.sceneId == scene.id; };
        std::ranges::copy_if(drops, std::back_inserter(scene.dropConfig), isOfScene);
    }
}

/// What a column names replaces what those to its left have named.
void WeaponTables::resolve(WeaponDropConfigData& drop, std::string_view field) const {
    // Sets both pointers at once, so at most one is ever set. A lookup that finds nothing also
    // clears what an earlier column named, and the row is dropped unless a later column names
    // something.
    const auto take = [&drop](const WeaponDropData* bundle, const WeaponRow* example) {
        drop.bundle = bundle;
        drop.example = example;
    };
    if (field == "dropId" && drop.dropType == WeaponDropConfigData::bundleType)
        take(getDropDataById(drop.dropId), nullptr);
    else if (field == "quality" && drop.quality > 0)
        take(nullptr, getComponentByQuality(drop.quality));
    else if (field == "emblemlvl" && drop.emblemlvl > 0)
        take(nullptr, getLevelDataByGroupAndLevel(exampleSignetGroup, drop.emblemlvl));
    else if (field == "bookQuality" && drop.bookQuality > 0)
        take(nullptr, getNextLevelDataByGroupAndQuality(exampleBookGroup, drop.bookQuality));
}
