#pragma once

#include <string>

struct ArenaAttackInfo {
    std::string uid; ///< the opponent's
};

/// An attack in the arena.
namespace GlobalReference {

inline bool isArenaAttack = false;
inline ArenaAttackInfo arenaAttackInfo;

} // namespace GlobalReference
