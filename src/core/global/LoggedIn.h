#pragma once

#include <cstdint>
#include <string>

/// The player who is logged in, as the init answer has it. Everybody asks; `LOGIN::Process` writes.
namespace LOGIN {

inline std::int64_t _playerID = 0; ///< 0 until the first init answer
inline std::string _playerName;
/// Both follow the own base's level (`base/yard/PlayerLevel.cpp`); only the first is known from the login on.
inline int _loginLevel = 0;
inline int _playerLevel = 0;

} // namespace LOGIN

namespace GLOBAL {

/// Membership of the social platform.
inline bool IsVip = false, YearVip = false, newVip = false, hasReward = false;
inline int VipLevel = 0;
inline std::int64_t creatTime = 0; ///< of the account, by the game clock
inline bool newTaskOver = false;   ///< the newcomer targets are finished

} // namespace GLOBAL
