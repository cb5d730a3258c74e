#pragma once

#include <string>

/// How the computer's bases are shown. What they are fought for is `ATTACK::kind`.
namespace GLOBAL {

inline int worldBossFlag = 1;     ///< which of the two bosses
inline std::string nowZhanyiName; ///< of the last computer base for which the player set out
inline int pveGround = 0;         ///< 0 normal, 1 snow, 2 desert

} // namespace GLOBAL
