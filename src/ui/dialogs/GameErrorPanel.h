#pragma once

#include "core/NotBuiltYet.h"

/// Tells of an uncaught error, above everything else; its one button ends the program.
class GameErrorPanel {
public:
    static void Show() { notBuiltYet("GameErrorPanel::Show"); }
};
