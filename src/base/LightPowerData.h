#pragma once

#include "core/NotBuiltYet.h"

/// How much light power a prism tower holds and burns.
class LightPowerData {
public:
    struct Row {
        int lv = 0;
        int uplimit = 0;
        int cost = 0; ///< a minute
    };

    static const Row* getItemByLv(int /*level*/) {
        notBuiltYet("LightPowerData::getItemByLv");
        return nullptr;
    }
};
