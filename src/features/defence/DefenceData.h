#pragma once

/// What the player has done in the defence event.
class DefenceData {
public:
    static inline bool lastGiftFlag = false; ///< the last run's gift has been taken
    static inline bool CurGiftFlag = false;  ///< this run's gift has been bought
};
