#pragma once

#include "core/NotBuiltYet.h"

/// The button that buys buffs for a world-boss fight.
class UIBuff {
public:
    static void setBuffNums(int /*bought*/) { notBuiltYet("UIBuff::setBuffNums"); }
};
