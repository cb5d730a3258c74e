#pragma once

#include "core/NotBuiltYet.h"

/// The defence event.
class DefenceClass {
public:
    /// Behind the wait panel, asks for the event's window, or to go on if the player has entered the running event.
    static void enterFromHub() { notBuiltYet("DefenceClass::enterFromHub"); }

    static inline int maxdefence = 60;      ///< its last wave; 0 or less is no limit
    static inline bool isInDenfece = false; ///< the player has entered it
};
