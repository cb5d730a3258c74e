/*
 * Callers share one set of guild tables; lacking data reads as empty text.
 */
#include "features/guild/GuildCfg.h"

#include "core/tables/AssetManager.h"

const GuildTables& guildCfg() {
    static const GuildTables tables([](std::string_view name) { return AssetManager::getDat(name).value_or(""); });
    return tables;
}
