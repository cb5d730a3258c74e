/*
 * Finds display texts by number. Items and military ranks are looked up in their tables, and the
 * other names are locale keys that end in the number. A row that is missing gives an empty text
 * instead of an error, which callers such as the item log use to leave an entry out.
 */
#include "features/store/ItemNames.h"

#include "core/text/Locales.h"
#include "features/ranks/MilitaryRankData.h"
#include "features/store/BagCardItemConfig.h"

std::string GlobalFunction::getCardPathByID(int itemId) {
    const auto* card = BagCardItemConfig::getCardConfigByItemId(itemId);
    return card ? card->picture() : "";
}

std::string GlobalFunction::getCardNameByID(int itemId) {
    const auto* card = BagCardItemConfig::getCardConfigByItemId(itemId);
    return card ? card->name : "";
}

std::string GlobalFunction::getCardDescByID(int itemId) {
    const auto* card = BagCardItemConfig::getCardConfigByItemId(itemId);
    return card ? card->name + "\n" + card->desc : "";
}

std::string GlobalFunction::getRankNameByLevel(int level) {
    const auto* rank = MilitaryRankData::getRankDataByLevel(level);
    return rank ? rank->name : "";
}

std::string GlobalFunction::getGuildRankNameByLevel(int post) {
    // The number goes into the key unchecked: post 2 reads "qv_guild_position2".
    return Locales::Get("qv_guild_position" + std::to_string(post));
}

std::string GlobalFunction::getGuildGiftName(int number) {
    return Locales::Get("qv_guild_gift" + std::to_string(number));
}

std::string GlobalFunction::getDrawingEffectName(int number) {
    return Locales::Get("DrawingEffect_" + std::to_string(number));
}

std::string GlobalFunction::getMonthLocaleTxt(int month) {
    // Checked before the key is built, so that a month such as 13 fails here and never asks for
    // "qv_month13".
    if (month < 1 || month > 12)
        throw std::invalid_argument("month");
    return Locales::Get("qv_month" + std::to_string(month));
}
