#pragma once

#include "core/global/Player.h"

#include <cstdint>
#include <string>

/// The player who is logged in, wherever he is. Everybody asks; `LOGIN::Process` writes.
namespace LOGIN {

inline std::int64_t _playerID = 0; ///< 0 until the first init answer
inline int _loginLevel = 0;        ///< of his own base; `base/yard/PlayerLevel.cpp` keeps it up to date
inline std::string _playerPic;     ///< his portrait, as the server names it

// Second names. Each shows what the first one holds, and cannot be written.
inline const int& _playerLevel = _loginLevel;
inline const std::string& _playerName = BASE::_myPlayerName;

} // namespace LOGIN

namespace GLOBAL {

/// Membership of the social platform.
inline bool IsVip = false, YearVip = false, newVip = false, hasReward = false;
inline int VipLevel = 0;
inline std::int64_t creatTime = 0; ///< of the account, by the game clock
inline bool newTaskOver = false;   ///< the newcomer targets are finished
inline int _friendCount = 0;

} // namespace GLOBAL
