#pragma once

#include "features/store/rules/BagRules.h"

/// The table of the bag's levels, which the launcher fetches.
class BagExpansionData {
public:
    static constexpr const char* DatFileName = "Bag_Expansion.dat";

    static void setConfigData(const std::string& text) { _levels = Table<BagLevel>(text); }

    /// Both are 0 for a level that the table lacks.
    static int getBagGridNumByLv(int level) { return bagLevel(_levels, level).gridCount; }
    static int getBagcostCreditByLv(int level) { return bagLevel(_levels, level).costCredit; }
    /// How many there are. They count from 0.
    static int getMaxLv() { return int(_levels.rows().size()); }
    static bool isTopLevel(int level) { return isTopBagLevel(_levels, level); }

private:
    static inline Table<BagLevel> _levels;
};
