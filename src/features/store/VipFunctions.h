#pragma once

namespace wire {
class FuncFlags;
} // namespace wire

/// Which VIP functions the player has.
namespace GlobalReference {

/// Does nothing without a record.
void initFuncFlags(const wire::FuncFlags* flags);

inline bool isVipFuncOn = false;
inline int vipLv = 0; ///< for the HUD and the guilds: also news of it that comes while the functions are off
inline constexpr bool supportShardglow = true; ///< whether the server hears of the next one
inline constexpr bool isShardglow = false;     ///< a member of the outside platform, which no edition has

} // namespace GlobalReference
