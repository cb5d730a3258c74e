/*
 * Looks up VIP rows in the shared asset table and words the bonuses of a row.
 */
#include "features/store/VIPData.h"

#include "core/tables/AssetManager.h"
#include "core/text/Locales.h"

const VipLevel* VIPData::getVIPDataBylevel(int level) {
    return AssetManager::table<VipLevel>().find(&VipLevel::level, level);
}

const std::vector<VipLevel>& VIPData::getAll() {
    return AssetManager::table<VipLevel>().rows();
}

std::string VIPData::getDesc(const VipLevel& level) {
    if (level.level == 0)
        return Locales::Get("VIP_desc_0");
    // Each bonus above 0 adds a line that ends in a break, the last one too. A level above 0 with
    // neither bonus gives an empty text.
    std::string text;
    if (level.feast_add > 0)
        text += Locales::Get("VIP_desc_4", positional(level.feast_add)) + "<br />";
    if (level.defence_extra_count > 0)
        text += Locales::Get("VIP_desc_7", positional(level.defence_extra_count)) + "<br />";
    return text;
}
