#pragma once

#include "core/NotBuiltYet.h"
#include "platform/foundation/Json.h"

/// The missions, and the counters by which they are fulfilled.
class QUESTS {
public:
    static void Check() { notBuiltYet("QUESTS::Check"); }

    static inline platform::Json _global; ///< the counters; null until they are set up
};
