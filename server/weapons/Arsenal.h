#pragma once

// A player's components, signets, books and techs. Other features give weapons through `grant`: `{.finds = {{1011,
// 1}}}`.

#include "features/weapons/rules/Techs.h"
#include "features/weapons/rules/WeaponTables.h"
#include "features/weapons/rules/Weapons.h"
#include "player.pb.h"
#include "server/players/Goods.h"

namespace server {

/// The server's own copy, read when it is first asked for.
const WeaponTables& weaponTables();

/// 0 without one that is finished.
int weaponCentreLevel(const Player& player);

/// In the bag, or on a position in the order of its slots.
std::vector<WeaponItemEntry> weaponsAt(const Player& player, WeaponKind kind, int position);
/// Null if there is none. The pointer is good until a weapon is removed or moved.
Weapon* findWeapon(Player& player, int id);
/// Of a weapon whose row exists.
WeaponItemEntry entryOf(const Weapon& weapon);

/// A new one in the bag. The client hears of it when it next opens that tab.
Weapon& addWeapon(Player& player, const WeaponRow& row);
/// With the levels that it brings.
void gainExperience(Weapon& weapon, int exp);
/// Behind those that are there.
void moveWeapon(Player& player, int id, int position);
void removeWeapon(Player& player, int id);

/// What the signets add to so much metal and oil that is collected.
Goods signetShareOf(const Player& player, const Goods& collected);

/// Of either table; null if there is none.
const TechRow* findTech(int id);
int techLevel(const Player& player, int techId);
ProductionChange productionTech(const Player& player, int unitType);

} // namespace server
