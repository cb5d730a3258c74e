#include "features/weapons/rules/WeaponTables.h"

#include <tuple>

namespace {

/// The groups whose signets and books stand for all in the list of a scene's drops.
constexpr int exampleSignetGroup = 6, exampleBookGroup = 1;

template <class Row>
std::vector<Row> rowsIn(const WeaponTables::TextOf& textOf) {
    return Table<Row>(textOf(Row::table)).rows();
}

template <class Row>
const Row* firstOf(const std::vector<Row>& rows, const auto& fits) {
    const auto row = std::ranges::find_if(rows, fits);
    return row == rows.end() ? nullptr : &*row;
}

template <class Row>
int thresholdIn(const std::vector<Row>& rows, int quality, int level) {
    if (quality < 1 || quality > std::ssize(rows) || level < 1)
        return 0;
    return rows[quality - 1].levels[std::min(level, ExperienceRow::levelCount) - 1];
}

} // namespace

WeaponTables::WeaponTables(const TextOf& textOf)
    : _components(rowsIn<ComponentRow>(textOf)), _signets(rowsIn<SignetRow>(textOf)), _books(rowsIn<BookRow>(textOf)),
      _componentExperience(rowsIn<WeaponEXPData>(textOf)), _bookExperience(rowsIn<WeaponBookExpData>(textOf)),
      _bundles(rowsIn<WeaponDropData>(textOf)), _scenes(rowsIn<WeaponSearchSceneData>(textOf)) {
    enlist(WeaponKind::Component, _components);
    enlist(WeaponKind::Signet, _signets);
    enlist(WeaponKind::Book, _books);
    rankSignets();
    handOutDrops(rowsIn<WeaponDropConfigData>(textOf));
}

// ---- Lookups ----

const WeaponRow* WeaponTables::find(WeaponKind kind, int id) const {
    const auto row = std::ranges::find(rowsOf(kind), id, &WeaponRow::id);
    return row == rowsOf(kind).end() ? nullptr : *row;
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

const SignetRow* WeaponTables::getLevelDataByGroupAndLevel(int group, int level) const {
    return firstOf(_signets, [=](const SignetRow& row) { return row.group == group && row.level == level; });
}

int WeaponTables::getExpByLevel(const WeaponRow& row, int level) const {
    if (row.kind == WeaponKind::Component)
        return thresholdIn(_componentExperience, row.quality, level);
    if (row.kind == WeaponKind::Book)
        return thresholdIn(_bookExperience, row.quality, level);
    const SignetRow* signet = getLevelDataByGroupAndLevel(row.group, level);
    return signet ? signet->exp : 0;
}

int WeaponTables::getLevelByExp(const WeaponRow& row, int exp) const {
    int level = 0;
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

// ---- What no column says ----

template <class Row>
void WeaponTables::enlist(WeaponKind kind, std::vector<Row>& rows) {
    for (Row& row : rows) {
        row.kind = kind;
        _rows[static_cast<int>(kind)].push_back(&row);
    }
}

void WeaponTables::rankSignets() {
    for (SignetRow& signet : _signets) {
        signet.quality = WeaponFind::qualityOfSignets;
        signet.maxLevel = int(std::ranges::count(_signets, signet.group, &SignetRow::group));
    }
}

/// A row that names nothing that exists is left out.
void WeaponTables::handOutDrops(std::vector<WeaponDropConfigData> drops) {
    for (WeaponDropConfigData& drop : drops) {
        drop.example = exampleFor(drop);
        if (!drop.example && drop.dropType == WeaponDropConfigData::bundleType)
            drop.bundle = getDropDataById(drop.dropId);
    }
    std::erase_if(drops, [](const WeaponDropConfigData& drop) { return !drop.dropItem(); });
    std::ranges::stable_sort(drops, {}, [](const WeaponDropConfigData& drop) {
        return std::tuple(drop.dropItem()->quality, drop.emblemlvl, drop.dropType);
    });
    for (WeaponSearchSceneData& scene : _scenes) {
        const auto isOfScene = [&](const WeaponDropConfigData& drop) { return drop.sceneId == scene.id; };
        std::ranges::copy_if(drops, std::back_inserter(scene.dropConfig), isOfScene);
    }
}

const WeaponRow* WeaponTables::exampleFor(const WeaponDropConfigData& drop) const {
    if (drop.bookQuality > 0)
        return firstOf(_books, [&](const BookRow& row) { return row.group == exampleBookGroup && row.quality == drop.bookQuality; });
    if (drop.emblemlvl > 0)
        return getLevelDataByGroupAndLevel(exampleSignetGroup, drop.emblemlvl);
    if (drop.quality > 0)
        return firstOf(_components, [&](const ComponentRow& row) { return row.quality == drop.quality; });
    return nullptr;
}
