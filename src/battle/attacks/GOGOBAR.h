#pragma once

#include "core/NotBuiltYet.h"

/// Drills: practice waves against the own base.
class GOGOBAR {
public:
    static void Tick() { notBuiltYet("GOGOBAR::Tick"); }

    static inline bool _attacking = false;
    static inline bool _attackOver = false; ///< ended and not yet cleaned up
    static inline bool YanxiMode = false;   ///< drill mode is on
};
