#pragma once

namespace wire {
class FuncFlags;
} // namespace wire

/// Which VIP functions the player has.
namespace GlobalReference {

/// Does nothing without a record.
void initFuncFlags(const wire::FuncFlags* flags);

inline bool isVipFuncOn = false;
inline int vipLv = 0;                          ///< `VIPManager` writes it
inline constexpr bool supportShardglow = true; ///< whether the server hears of the next one
inline constexpr bool isShardglow = false;     ///< a member of the outside platform, which no edition has

} // namespace GlobalReference
