#pragma once

#include "battle/attacks/AttackLogger.h"

#include <string>

/// What happens in the attack, for the base's owner.
namespace ATTACK {

/// `{"events": [{"event": text, "time": seconds}], "loot": {"r1": 0, "r2": 0}}`; a summary ends a finished one.
std::string LogRead();
inline AttackLogger _AttackLogger;

} // namespace ATTACK
