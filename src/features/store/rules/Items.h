#pragma once

#include "core/rules/Table.h"

/// The items that the game's code knows by their id.
namespace ItemId {
constexpr int speakerCard = 10001;
constexpr int stormAttackCard = 10003;
constexpr int wheelDrawCard = 10101;
constexpr int renameCard = 10201;
} // namespace ItemId

/// The tabs of the bag. An item stands under one of the first four.
enum class BagTab { Resources, Units, Props, Collectibles, All = 10000, Temporary = 20000 };

/// One row of the item table. Beside it the id tells what an item is:
///
///     30217 to 30221        aircraft
///     31xxx, 50xxx, 51xxx   parts for the weapon centre
///     41xxx                 generals
///     6xxxx                 defence drawings
struct Item {
    int id = 0;
    std::string name;
    int type = 0;     ///< 1 and 5 are not used from the bag, 2 and 4 one at a time, all others in any number
    std::string desc; ///< markup
    std::string icon; ///< a file of `pictureFolder`
    BagTab showtype = BagTab::Resources;

    /// The path for the `ImageCache`; empty if the item has no picture.
    std::string picture() const { return icon.empty() ? "" : pictureFolder + icon; }

    static constexpr const char* pictureFolder = "bagimg/";
    static constexpr std::string_view table = "Item";
    static Columns<Item> columns();
};

constexpr int MaxUseNum = 10'000;
/// How many may be used at once. An item that the table lacks is null.
int couldUseNum(const Item* item);

bool isDrawingCard(int itemId);

/// What some items ask of their user.
struct ItemUser {
    bool hasWeaponCentre = false;
    bool hasAirfield = false;
    int level = 0;
};

enum class UseRefusal { None, NoWeaponCentre, NoAirfield, LevelTooLow };
UseRefusal whyNotUse(int itemId, const ItemUser& user);
