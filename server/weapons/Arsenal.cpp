/*
 * Keeps a player's weapons in one list inside the player's arsenal message, where the position of
 * each tells the bag from a line-up and the order in the list is the order of the slots. Readers
 * join a stored weapon with its row in the shared tables through entryOf. Writers change the list
 * in place and keep experience, level and row in step with one another. Tech levels lie in the
 * same message, as a map from the tech's id.
 */
#include "server/weapons/Arsenal.h"

#include "server/Tables.h"
#include "server/base/Buildings.h"

namespace server {

const WeaponTables& weaponTables() {
    static const WeaponTables tables(tableText);
    return tables;
}

int weaponCentreLevel(const Player& player) {
    const Building* centre = findBuilding(player, BuildingType::WeaponCentre);
    return centre ? centre->level() : 0;
}

// ---- Weapons ----

std::vector<WeaponItemEntry> weaponsAt(const Player& player, WeaponKind kind, int position) {
    std::vector<WeaponItemEntry> entries;
    for (const Weapon& weapon : player.arsenal().weapons()) {
        // A weapon whose row is not in the table of this kind is passed over, so entryOf is called
        // here only for rows that exist.
        if (weapon.position() == position && weaponTables().find(kind, weapon.row()))
            entries.push_back(entryOf(weapon));
    }
    return entries;
}

Weapon* findWeapon(Player& player, int id) {
    auto& weapons = *player.mutable_arsenal()->mutable_weapons();
    const auto weapon = std::ranges::find(weapons, id, &Weapon::id);
    return weapon == weapons.end() ? nullptr : &*weapon;
}

WeaponItemEntry entryOf(const Weapon& weapon) {
    return {weaponTables().findWeapon(weapon.row()),
            {.id = weapon.id(),
             .rowId = weapon.row(),
             .level = weapon.level(),
             .lock = weapon.locked(),
             .exp = weapon.exp()}};
}

/// It has the experience of its first level, which is what it is worth to another.
Weapon& addWeapon(Player& player, const WeaponRow& row) {
    Arsenal& arsenal = *player.mutable_arsenal();
    arsenal.set_last_id(arsenal.last_id() + 1);
    Weapon& weapon = *arsenal.add_weapons();
    weapon.set_id(arsenal.last_id());
    weapon.set_row(row.id);
    weapon.set_level(std::max(row.level, 1));
    weapon.set_exp(weaponTables().getExpByLevel(row, weapon.level()));
    return weapon;
}

void gainExperience(Weapon& weapon, int exp) {
    const WeaponTables& tables = weaponTables();
    const WeaponRow& row = *entryOf(weapon).dropItem;
    // Experience beyond that of the row's highest level is lost. The level is then read from the
    // capped value, so the order of these two steps matters.
    weapon.set_exp(std::min(weapon.exp() + exp, tables.getExpByLevel(row, row.maxLevel)));
    weapon.set_level(tables.getLevelByExp(row, weapon.exp()));
    // A signet has a row of its own for each level of its group, so its row must follow the level.
    // Other kinds keep their row.
    if (row.kind == WeaponKind::Signet)
        weapon.set_row(tables.getLevelDataByGroupAndLevel(row.group, weapon.level())->id);
}

void moveWeapon(Player& player, int id, int position) {
    // This must be a copy: the original leaves the list before the copy is appended at the end,
    // which makes it the last in its new position.
    Weapon moved = *findWeapon(player, id);
    moved.set_position(position);
    removeWeapon(player, id);
    *player.mutable_arsenal()->add_weapons() = std::move(moved);
}

void removeWeapon(Player& player, int id) {
    auto& weapons = *player.mutable_arsenal()->mutable_weapons();
    // The id must be that of a weapon in the list, as erase needs an element to remove.
    weapons.erase(std::ranges::find(weapons, id, &Weapon::id));
}

Goods signetShareOf(const Player& player, const Goods& collected) {
    const auto signets = weaponsAt(player, WeaponKind::Signet, WeaponPositions::POSITION_OTHER);
    // The signets' numbers are thousandths: 5000 metal with signets that sum to 30 gives 150 more.
    return {.metal = collected.metal * sumOfSignets(signets, &SignetRow::addMetalPer) / 1000,
            .oil = collected.oil * sumOfSignets(signets, &SignetRow::addOilPer) / 1000};
}

// ---- Techs ----

const TechRow* findTech(int id) {
    if (const TechRow* tech = table<TechBattleData>().find(inherited<TechBattleData>(&TechRow::ID), id))
        return tech;
    return table<TechProduceData>().find(inherited<TechProduceData>(&TechRow::ID), id);
}

int techLevel(const Player& player, int techId) {
    const auto& levels = player.arsenal().tech_levels();
    // A tech that was never raised has no entry and counts as level 0.
    return levels.contains(techId) ? levels.at(techId) : 0;
}

ProductionChange productionTech(const Player& player, int unitType) {
    return productionChange(table<TechProduceData>(), unitType, [&](int techId) { return techLevel(player, techId); });
}

} // namespace server
