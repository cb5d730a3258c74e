#pragma once

#include "core/NotBuiltYet.h"

/// Changes that the server has set for a later time.
class UPDATES {
public:
    /// Applies those that are due.
    static void Check() { notBuiltYet("UPDATES::Check"); }
};
