#pragma once

/// The arena.
class ArenaSystem {
public:
    static ArenaSystem& getInstance() {
        static ArenaSystem instance;
        return instance;
    }

    void setSwitch(bool isOffered) { arenaLock = isOffered; }
    /// Whether the arena is offered.
    bool lockState() const { return arenaLock; }

    int needLevel = 1; ///< the lowest base level that may enter

private:
    bool arenaLock = false;
};
