#pragma once

// Bases and armies of every strength, for the computer's bases and for the prepared commanders who people the world.

#include <cstdint>

namespace server {

class Player;

/// The same strength gives the same base and army, on every machine. It is worked out step by step:
/// - `asOpponent`: how far his arms lag behind his level. Towers, mines and guards are those of a lower one,
/// `armament`.
/// - `ageAt`: which command centre a level has, and how far along that centre's time it is.
/// - `countAt` and `levelsAt`: how many buildings of a type stand by then, and how high they are.
struct Strength {
    /// As a player's level. 1 has no defence at all; at `fullStrength` everything is built and at its top level.
    int level = 1;
    /// Chooses the plan, how it is turned, and where and how high the buildings around it stand.
    std::uint64_t seed = 0;
    /// By so many levels its towers, mines and guards are behind the rest.
    int armamentLag = 0;
};

constexpr int fullStrength = 40;

/// For a base that is offered to players of its own level. Who lands on its open flank takes it; who charges at
/// its front does not. `tests/stress/balance` measures that.
Strength asOpponent(int level, std::uint64_t seed);

/// Replaces the owner's base, stock, research and army. Id and name are the caller's to give.
void makeCommander(Player& owner, Strength strength);
/// The same for one who is to be fought, and has generals, weapons and drawings as well.
void makeOpponent(Player& owner, Strength strength);
/// For a base that is not to be looted.
void emptyStores(Player& owner);

// ---- The prepared commanders. `Players` makes one when it is first asked for, and writes it once it has changed. ----

constexpr int commanderCount = 100;

/// They are counted from 0, and rise in level.
constexpr std::int64_t commanderId(int number) {
    return 9'000'000'000 + number;
}
constexpr bool isCommander(std::int64_t id) {
    return id >= commanderId(0) && id < commanderId(commanderCount);
}

/// Id, name and level, which cost next to nothing.
Player commanderWithoutBase(std::int64_t id);
/// Gives one the base, stock and army that it was prepared with.
void restoreCommander(Player& commander);

} // namespace server
