#pragma once

#include "core/NotBuiltYet.h"

#include <cstdint>
#include <optional>
#include <vector>

/// When the computer has raided a base, and will again. Times are by the game clock.
struct RaidHistory {
    struct Wave {
        int time = 0; ///< its delay
        int type = 0;
        int count = 0;
        int area = 0; ///< its direction, in degrees
    };
    struct Raid {
        std::vector<Wave> attack;
        int warned = 0;
        int startUnits = 0;
    };

    int currentid = 0;
    std::int64_t nextAttack = 0, lastattack = 0;
    std::optional<Raid> queued;
};

/// Computer raids on the own base.
class WMATTACK {
public:
    static void Setup(const std::optional<RaidHistory>&) { notBuiltYet("WMATTACK::Setup"); }
    static std::optional<RaidHistory> Export() {
        notBuiltYet("WMATTACK::Export");
        return {};
    }
    /// Drops a queued raid, and plans the next one anew.
    static void ResetAttacks() { notBuiltYet("WMATTACK::ResetAttacks"); }
    static inline bool _inProgress = false;
    static inline bool _queued = false;
};
