#pragma once

#include "core/DialogOptions.h"
#include "core/NotBuiltYet.h"

/// The wait panel.
class PLEASEWAIT {
public:
    static void Show(WaitText) { notBuiltYet("PLEASEWAIT::Show"); }
    static void Hide() { notBuiltYet("PLEASEWAIT::Hide"); }
};
