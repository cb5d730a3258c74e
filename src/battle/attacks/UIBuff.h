#pragma once

#include "core/NotBuiltYet.h"

class MainUiAdapt;

/// The button that buys buffs for a world-boss fight.
class UIBuff {
public:
    static void setBuffNums(int /*bought*/) { notBuiltYet("UIBuff::setBuffNums"); }

    /// Takes its parts from the HUD.
    explicit UIBuff(MainUiAdapt&) { notBuiltYet("UIBuff::UIBuff"); }
    /// It shows only at a world boss.
    void setVisible(bool) { notBuiltYet("UIBuff::setVisible"); }
};
