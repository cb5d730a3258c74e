#pragma once

/// The one way to save and leave.
class GameExitPlatform {
public:
    /// From the first base load on there is something to save.
    static void setNeedSave() { needSave = true; }

    /// Sends the save at once, waits up to five seconds for its answer, and ends the program. Without a loaded base or
    /// a live line it ends the program at once.
    static void exitGame();

private:
    static inline bool needSave = false;
};
