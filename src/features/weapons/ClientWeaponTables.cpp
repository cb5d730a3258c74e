/*
 * Builds the weapon tables once, on the first call, reading a table that `AssetManager` lacks as
 * empty text.
 */
#include "features/weapons/ClientWeaponTables.h"

#include "core/tables/AssetManager.h"

const WeaponTables& weaponTables() {
    static const WeaponTables tables([](std::string_view table) { return AssetManager::getDat(table).value_or(""); });
    return tables;
}
