#pragma once

#include "core/NotBuiltYet.h"

/// What credits buy.
class STORE {
public:
    /// Applies the items that the player owns.
    static void ProcessPurchases() { notBuiltYet("STORE::ProcessPurchases"); }
};
