#pragma once

#include <cstdint>
#include <memory>
#include <string>

namespace wire {
class GuildCombatResInfo;
} // namespace wire

struct GuildEnemyInfo {
    std::int64_t r1 = 100, r2 = 100; ///< the honour and contribution that the attacker can win
    std::int64_t r3 = 100, r4 = 100; ///< the same for the guild
    int position = 1;                ///< the enemy's post
    std::int64_t honor = 1000;
    int guildlv = 10;
    std::string guildname;
    int changeprice = 10; ///< credits for another opponent
};

/// An attack in the guild war.
namespace GlobalReference {

inline GuildEnemyInfo guildEnemyInfo;
inline std::shared_ptr<wire::GuildCombatResInfo> guildFightResult;

} // namespace GlobalReference
