#pragma once

#include "core/rules/Table.h"

// ---- Room ----

constexpr int MaxCardNum_PerGrid = 99;
/// What does not fit the bag waits so long in the temporary bag.
constexpr int temporaryBagSeconds = 24 * 3600;

/// The grids that so many of one item fill.
constexpr int gridsFor(int count) {
    return count > 0 ? (count - 1) / MaxCardNum_PerGrid + 1 : 0;
}

/// One row of the table of the bag's levels, which count from 0.
struct BagLevel {
    int unlockLV = 0;
    int gridCount = 0;
    int costCredit = 0; ///< of the step from the level below

    static constexpr std::string_view table = "Bag_Expansion";
    static Columns<BagLevel> columns() {
        return {{"unlockLV", &BagLevel::unlockLV},
                {"gridCount", &BagLevel::gridCount},
                {"costCredit", &BagLevel::costCredit}};
    }
};

/// All 0 for a level that the table lacks.
inline BagLevel bagLevel(const Table<BagLevel>& levels, int level) {
    const BagLevel* row = levels.find(&BagLevel::unlockLV, level);
    return row ? *row : BagLevel{};
}

inline bool isTopBagLevel(const Table<BagLevel>& levels, int level) {
    return level >= std::ssize(levels.rows()) - 1;
}

// ---- The numbers of the bag's messages ----

enum class BagOperation { UseCard, ThrowCard, UseTempCard, ThrowTempCard };

constexpr bool isOnTemporaryBag(BagOperation operation) {
    return operation == BagOperation::UseTempCard || operation == BagOperation::ThrowTempCard;
}

enum class BagResult {
    Done,
    NoSuchItem,
    BadCount,
    CannotBeDone,
    ConditionNotMet,
    TableError,
    OutOfDate,
    NeedsOtherItems,
    BagFull,
    NoHousing,
    NoRoomForOil,
    NoRoomForMetal
};

enum class BagUpgradeResult { Done, OtherPrice, AtTopLevel, TooFewCredits };

enum class BagEvent {
    Received,
    Spent,
    Used,
    ThrownAway,
    PutIntoTemporary,
    TemporaryFull,
    PutIntoBag,
    LostFromTemporary
};
