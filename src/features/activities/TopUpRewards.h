#pragma once

#include <cstdint>

/// Rewards for topping up.
namespace GlobalReference {

/// Of the first top-up, one of `FirstPayStatus`. Each change is announced.
int firstPayStatus();
void setFirstPayStatus(int status);

// The rebate of a single large one, which can be claimed once a day
// until an end. Each change of the two times is announced.
std::int64_t lastSinglePayGetAwardTime();
std::int64_t endSinglePayGetAwardTime();
void setLastSinglePayGetAwardTime(std::int64_t time);
void setEndSinglePayGetAwardTime(std::int64_t time);
/// There is such a rebate to be had, or still one to be claimed.
bool shouldShowSinglePayIcon();

} // namespace GlobalReference
