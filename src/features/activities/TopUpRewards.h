#pragma once

#include <cstdint>

/// Rewards for topping up.
namespace GlobalReference {

/// Of the first top-up, one of `FirstPayStatus`. Each change is announced.
int firstPayStatus();
void setFirstPayStatus(int status);

// The rebate of a single large one, which can be claimed once a day
inline std::int64_t lastSinglePayGetAwardTime = 0;
inline std::int64_t endSinglePayGetAwardTime = 0;

} // namespace GlobalReference
