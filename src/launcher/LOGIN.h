#pragma once

#include "platform/foundation/Json.h"

#include <cstdint>
#include <string>

/// The player who is logged in, and the step from the init answer to the load of the own base.
class LOGIN {
public:
    /// Takes the dispatcher's summary of an init answer; numbers may come as texts, and a missing key counts as 0.
    /// Keys: error, userid, username, lvl, basevalue, basepoints, newTaskOver, creatTime, and those of the social
    /// platform's membership.
    static void loginsuccess(const platform::Json& summary);
    static void Process(const platform::Json& summary);
    static void Done();

    static inline std::int64_t _playerID = 0; ///< 0 until the first init answer
    static inline std::string _playerName;
    /// Both follow the own base's level; only the first is known from the login on.
    static inline int _loginLevel = 0;
    static inline int _playerLevel = 0;
};

namespace GLOBAL {

/// Membership of the social platform.
inline bool IsVip = false, YearVip = false, newVip = false, hasReward = false;
inline int VipLevel = 0;
inline std::int64_t creatTime = 0; ///< of the account, by the game clock
inline bool newTaskOver = false;   ///< the newcomer targets are finished

} // namespace GLOBAL
