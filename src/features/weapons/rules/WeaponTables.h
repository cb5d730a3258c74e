#pragma once

#include "features/weapons/rules/Exploring.h"

/// The eight tables of the weapon centre, read together since they name one another's rows. Client and server each
/// have one, behind their `weaponTables()`. A lookup that finds nothing gives null or 0.
class WeaponTables {
public:
    using TextOf = std::function<std::string(std::string_view table)>;

    explicit WeaponTables(const TextOf& textOf);
    WeaponTables(const WeaponTables&) = delete;
    WeaponTables& operator=(const WeaponTables&) = delete;

    /// In the order of the table.
    const std::vector<const WeaponRow*>& rowsOf(WeaponKind kind) const { return _rows[static_cast<int>(kind)]; }
    const WeaponRow* find(WeaponKind kind, int id) const;
    const WeaponRow* getComponentDataById(int id) const { return find(WeaponKind::Component, id); }
    const WeaponRow* getEmblemDataById(int id) const { return find(WeaponKind::Signet, id); }
    const WeaponRow* getBookDataById(int id) const { return find(WeaponKind::Book, id); }
    const WeaponRow* getEmblemDataByIdAndGroup(int id, int group) const {
        return findInGroup(WeaponKind::Signet, id, group);
    }
    const WeaponRow* getBookDataByIdAndGroup(int id, int group) const {
        return findInGroup(WeaponKind::Book, id, group);
    }
    /// Of whichever kind; a book goes before a signet, a signet before a component.
    const WeaponRow* findWeapon(int id) const;
    const WeaponDropData* getDropDataById(int id) const;
    /// A bundle, or else a weapon.
    const WeaponFind* findDrop(int id) const;
    const ComponentRow* getComponentByQuality(int quality) const;
    const SignetRow* getLevelDataByGroupAndLevel(int group, int level) const;
    const SignetRow* getNextLevelDataByGroupAndLevel(int group, int level) const {
        return getLevelDataByGroupAndLevel(group, level + 1);
    }
    const BookRow* getNextLevelDataByGroupAndQuality(int group, int quality) const;

    int getEmblemMaxLvByGroup(int group) const { return rowsInGroup(WeaponKind::Signet, group); }
    /// Each quality is a row.
    int getBookMaxLvByGroup(int group) const { return rowsInGroup(WeaponKind::Book, group); }
    /// The signet of the group that the experience makes; 0 once it has reached the top.
    int getEmblemIdByExp(int group, int exp) const;
    int getMaxExpByGroup(int group) const;
    /// The experience at which such a weapon reaches the level.
    int getExpByLevel(const WeaponRow& row, int level) const;
    /// No higher than the row's `maxLevel`.
    int getLevelByExp(const WeaponRow& row, int exp) const;

    const std::vector<WeaponSearchSceneData>& scenes() const { return _scenes; }
    int getSceneCount() const { return static_cast<int>(_scenes.size()); }
    const WeaponSearchSceneData* getSceneDataByIndex(int index) const;
    const WeaponSearchSceneData* getSceneDataBySceneId(int id) const;
    /// -1 if there is none.
    int getIndexBySceneId(int id) const;
    const std::vector<WeaponDropConfigData>* getDropConfigBySceneId(int id) const;

private:
    const WeaponRow* findInGroup(WeaponKind kind, int id, int group) const;
    int rowsInGroup(WeaponKind kind, int group) const;

    template <class Row>
    void enlist(WeaponKind kind, std::vector<Row>& rows);
    void handOutDrops(const TableCells& cells);
    void resolve(WeaponDropConfigData& drop, std::string_view field) const;

    std::vector<ComponentRow> _components;
    std::vector<SignetRow> _signets;
    std::vector<BookRow> _books;
    std::array<std::vector<const WeaponRow*>, std::size(weaponKinds)> _rows;
    /// For each quality from 1, the experience at which each level is reached.
    std::vector<std::vector<int>> _componentExperience, _bookExperience;
    std::vector<WeaponDropData> _bundles;
    std::vector<WeaponSearchSceneData> _scenes;
};
