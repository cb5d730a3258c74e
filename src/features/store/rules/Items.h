#pragma once

#include <string>

/// The items that the game's code knows by their id.
namespace ItemId {
constexpr int stormAttackCard = 10003;
constexpr int wheelDrawCard = 10101;
constexpr int renameCard = 10201;
} // namespace ItemId

/// The tabs of the bag. An item stands under one of the first four.
enum class BagTab { Resources, Units, Props, Collectibles, All = 10000, Temporary = 20000 };

/// One row of the item table.
struct Item {
    int id = 0;
    std::string name;
    int type = 0;     ///< how it is used: see `couldUseNum`
    std::string desc; ///< markup
    std::string icon; ///< a file of "bagimg/"
    BagTab showtype = BagTab::Resources;
};
