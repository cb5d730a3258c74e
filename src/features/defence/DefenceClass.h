#pragma once

/// The defence event.
class DefenceClass {
public:
    static inline int maxdefence = 60;      ///< its last wave; 0 or less is no limit
    static inline bool isInDenfece = false; ///< the player has entered it
};
