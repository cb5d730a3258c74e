/*
 * Reads item rows and decides by id and type whether an item can be used and how many at once.
 * Kinds of card are told apart by number ranges of their ids, so a new range has to be entered
 * here.
 */
#include "features/store/rules/Items.h"

#include "features/generals/rules/AdmiralTypes.h"
#include "platform/storage/Files.h"

namespace {

/// The table is downloaded, and its cell becomes part of a path.
bool readIcon(std::string_view cell, Item& item) {
    // A cell that is not a plain name is refused before it reaches the item.
    if (!platform::Files::isPlainName(cell))
        return false;
    item.icon = cell;
    return true;
}

bool isWeaponCard(int itemId) {
    const int family = itemId / 1000;
    return family == 31 || family == 50 || family == 51;
}

bool isAircraftCard(int itemId) {
    return itemId >= 30217 && itemId <= 30221;
}

bool isGeneralCard(int itemId) {
    return itemId / 1000 == 41;
}

} // namespace

Columns<Item> Item::columns() {
    return {{"id", &Item::id},     {"name", &Item::name}, {"type", &Item::type},
            {"desc", &Item::desc}, {"icon", readIcon},    {"showtype", &Item::showtype}};
}

int couldUseNum(const Item* item) {
    // A missing item counts as type 0 and so gets `MaxUseNum`, like any type not listed.
    switch (item ? item->type : 0) {
    case 1:
    case 5:
        return 0;
    case 2:
    case 4:
        return 1;
    default:
        return MaxUseNum;
    }
}

bool isDrawingCard(int itemId) {
    // True for ids from 60000 to 69999.
    return itemId / 10'000 == 6;
}

UseRefusal whyNotUse(int itemId, const ItemUser& user) {
    if (isWeaponCard(itemId) && !user.hasWeaponCentre)
        return UseRefusal::NoWeaponCentre;
    if (isAircraftCard(itemId) && !user.hasAirfield)
        return UseRefusal::NoAirfield;
    // A player exactly at `LEVEL_LIMIT` may use the card. The three id ranges do not overlap, so
    // the order of these tests does not change the answer.
    if (isGeneralCard(itemId) && user.level < AdmiralTypes::LEVEL_LIMIT)
        return UseRefusal::LevelTooLow;
    return UseRefusal::None;
}
