#pragma once

#include <string>

/// Which of the special fights is prepared or fought. In any other they stand as they do here.
namespace GLOBAL {

inline bool worldBossState = false; ///< a world-boss fight is prepared or fought
inline int worldBossFlag = 1;       ///< which of the two bosses
inline int jewelFlag = -1;          ///< the gem trial being fought, positive while there is one
inline int nowNPCType = 0;          ///< 1 a campaign stage, 2 an NPC group
inline std::string nowZhanyiName;   ///< the name of the computer base on the map
inline int pveGround = 0;           ///< 0 normal, 1 snow, 2 desert

} // namespace GLOBAL
