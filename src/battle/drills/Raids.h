#pragma once

#include <cstdint>
#include <optional>
#include <vector>

/// When the computer has raided a base, and will again. Times are by the game clock.
struct RaidHistory {
    struct Wave {
        int time = 0; ///< its delay
        int type = 0;
        int count = 0;
        int area = 0; ///< its bearing, in degrees clockwise from the top of the screen
    };
    struct Raid {
        std::vector<Wave> attack; ///< those that are still to come
        int warned = 0;
        int startUnits = 0;
        std::int64_t attackTime = 0; ///< set with the warning; it is not saved
    };

    int currentid = 0; ///< the next raid
    std::int64_t nextAttack = 0, lastattack = 0;
    std::optional<Raid> queued;
};

/// The raids that the computer knows, by their numbers.
namespace Raids {

/// Seconds from the warning to the raid.
constexpr int warningTime = 600;

bool exists(int raid);
std::vector<RaidHistory::Wave> wavesOf(int raid);
/// One of those that suit a base of this level, by chance.
int anyFor(int baseLevel);

} // namespace Raids
