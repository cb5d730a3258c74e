#pragma once

#include "core/global/Player.h"

#include <cstdint>

/// The player who is logged in, as the init answer has it. Everybody asks; `LOGIN::Process` writes.
namespace LOGIN {

inline std::int64_t _playerID = 0; ///< 0 until the first init answer
inline const std::string& _playerName = BASE::_myPlayerName;
inline int _loginLevel = 0; ///< follows the own base's level (`base/yard/PlayerLevel.cpp`)
inline const int& _playerLevel = _loginLevel;

} // namespace LOGIN

namespace GLOBAL {

/// Membership of the social platform.
inline bool IsVip = false, YearVip = false, newVip = false, hasReward = false;
inline int VipLevel = 0;
inline std::int64_t creatTime = 0; ///< of the account, by the game clock
inline bool newTaskOver = false;   ///< the newcomer targets are finished

} // namespace GLOBAL
