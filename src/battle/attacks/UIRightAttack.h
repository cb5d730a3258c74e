#pragma once

#include "core/NotBuiltYet.h"

class MainUiAdapt;

/// The buttons on a foreign base: attack, home, another enemy.
class UIRightAttack {
public:
    /// Takes its parts from the HUD.
    explicit UIRightAttack(MainUiAdapt&) { notBuiltYet("UIRightAttack::UIRightAttack"); }

    void setVisible(bool) { notBuiltYet("UIRightAttack::setVisible"); }
    void reset() { notBuiltYet("UIRightAttack::reset"); }
    /// If the tutorial has moved it up and locked its home button, it undoes both.
    void resetFromTutorial() { notBuiltYet("UIRightAttack::resetFromTutorial"); }
};
