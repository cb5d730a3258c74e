#pragma once

#include <cstdint>

namespace wire {
class LuckyOnlineInfo;
} // namespace wire

/// The reward for staying online.
namespace GlobalReference {

/// Null if there is none. Its countdown begins now.
void setOnlineAwardInfo(const wire::LuckyOnlineInfo* info);
const wire::LuckyOnlineInfo* onlineAwardInfo();
inline bool hasOnlineAward() {
    return onlineAwardInfo() != nullptr;
}
bool onlineAwardCanGet();
/// Seconds to wait; -1 without a reward.
std::int64_t onlineAwardCanGetTime();
/// Tells the player what the reward was.
void showOnlineAward();

} // namespace GlobalReference
