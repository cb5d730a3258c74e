#pragma once

/// The one way out of the game, be it by the player's wish, by a rule or after a breakdown.
class GameExitPlatform {
public:
    struct LastSave {
        bool (*isPossible)();
        void (*begin)();
        /// Asked in every frame; it may send the save again.
        bool (*isOver)();
    };
    /// From the first base load on there is something to save, and the base says how.
    static void setNeedSave(const LastSave& how) { lastSave = &how; }
    static bool needSave() { return lastSave; }

    /// Asks the player first. While the question is open, nothing happens.
    static void askToExit();

    /// Sends the save at once, waits up to five seconds for its answer, and ends the program. A line that is lost
    /// is tried once more. Without a loaded base, or after a ban, it ends the program at once.
    static void exitGame();

private:
    static void leaveOnceSaved();

    static inline const LastSave* lastSave = nullptr;
};
