#pragma once

// Where the weapon centre explores, what that costs, and what it can bring.

#include "features/weapons/rules/WeaponRows.h"

/// A bundle of resources, units and items.
struct WeaponDropData : WeaponFind {
    int metel = 0, oil = 0, honor = 0, credit = 0, exploit = 0;
    int army1 = 0, count1 = 0, army2 = 0, count2 = 0;
    int item1 = 0, itemcount1 = 0, item2 = 0, itemcount2 = 0;

    /// The number beside its picture.
    int shownAmount() const { return credit != 0 ? credit : oil != 0 ? oil : metel != 0 ? metel : 1; }

    static constexpr std::string_view table = "WeaponDropData", icons = ComponentRow::icons;
    static Columns<WeaponDropData> columns();
};

/// One thing that a scene can drop: a bundle, or any component, signet or book of a grade.
struct WeaponDropConfigData {
    static constexpr int bundleType = 2;

    int sceneId = 0;
    int dropType = 0;
    int dropId = 0;
    int quality = 0;
    int emblemlvl = 0;
    int bookQuality = 0;
    int chance = 0, freechance = 0; ///< weights among the rows of its scene, in paid and in free explorations
    bool broadcast = false;

    // What is shown for the row: one of these two.
    const WeaponDropData* bundle = nullptr;
    const WeaponRow* example = nullptr;

    const WeaponFind* dropItem() const { return example ? static_cast<const WeaponFind*>(example) : bundle; }

    static constexpr std::string_view table = "WeaponDropConfig";
    static Columns<WeaponDropConfigData> columns();
};

/// What is paid for one request, and for how many explorations.
struct ExplorePrice {
    int count = 0;
    int credits = 0;
    int cards = 0;

    int paidWithCredits() const { return count - cards; }
};

struct WeaponSearchSceneData {
    enum Id { Battlefield = 10001, Factory, Laboratory };
    static constexpr int optionCount = 3;

    struct Option {
        int count = 0;
        int credit = 0;
        int disCost = 0; ///< the price before the discount
    };

    int id = 0;
    std::string name; ///< a key of the language pack
    int maxCount = 0; ///< of free explorations
    int reloadTime = 0;
    std::array<Option, optionCount> options;
    int useItem = 0;   ///< the card that pays for one exploration
    int buyItemID = 0; ///< what each paid exploration brings on top, where the server says so
    std::vector<WeaponDropConfigData> dropConfig; ///< the plainest first

    bool isFree() const { return maxCount > 0; }
    /// With as many of the cards as are of use.
    ExplorePrice priceOf(int option, int cardsHeld) const;

    static constexpr std::string_view table = "WeaponSearchSceneData";
    static Columns<WeaponSearchSceneData> columns();
};

/// `expType` of the request.
enum class ExploreType { Free, Paid };

/// `ret` of the answer. All but the fourth have a text "weaponExploreError" and the number.
enum class ExploreResult { Done, NoFreeLeft, BagFull, NotOffered, TooFewCredits, OtherPrice, NoWeaponCentre };
