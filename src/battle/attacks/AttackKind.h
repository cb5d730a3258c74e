#pragma once

#include <optional>
#include <string>

/// What the base on the map is fought for. Whoever sets out for it knows, and the load confirms that it is the one.
namespace ATTACK {

enum class Kind { Player, GuildWar, Arena, Faction, Campaign, NpcGroup, WorldBoss, GemTrial };
/// What the fight for this base is, or would be. It stays until another base comes.
Kind kind();

enum class Goal { HalfTheBase, AsTheArenaAsks, WholeBase, CommandCentre };
enum class Gain {
    Contest, ///< no loot, but no losses either
    Loot,
    FixedPrize, ///< for a victory
};

/// What sets the kinds of fight apart.
struct Terms {
    Kind kind;
    Goal goal;
    Gain gain;
    bool startsWhole = false;     ///< whatever the troops and buildings have gone through
    bool gunsShowLowPower = true; ///< by an icon on those of the base; they slow down in every fight
};
/// Of the fight for this base.
const Terms& terms();
/// Whether the fight costs no troops and brings no loot.
inline bool isContest() {
    return terms().gain == Gain::Contest;
}

/// The player leaves for a base, which is loaded next. One of the computer's is shown under the name, and on a ground
/// as `GLOBAL::pveGround`. False if he stays where he is: another base is on its way, or what would lead him there is
/// an answer that he no longer waits for.
[[nodiscard]] bool setOut(Kind kind, const std::string& baseId, const std::string& name = {},
                          std::optional<int> ground = {});
/// This base has come, whoever asked for it.
void arrive(const std::string& baseId);

} // namespace ATTACK

namespace GLOBAL {

inline bool worldBossState() {
    return ATTACK::kind() == ATTACK::Kind::WorldBoss;
}
/// The gem trial's base, or -1 in any other fight.
int jewelFlag();
/// `campaignBattle`, `npcGroupBattle`, or 0 in any other fight.
int nowNPCType();

} // namespace GLOBAL

namespace GlobalReference {

inline bool isGuildAttack() {
    return ATTACK::kind() == ATTACK::Kind::GuildWar;
}
inline bool isArenaAttack() {
    return ATTACK::kind() == ATTACK::Kind::Arena;
}
struct ArenaAttackInfo {
    std::string uid, name;
};
/// The opponent in the arena; empty in any other fight.
ArenaAttackInfo arenaAttackInfo();

} // namespace GlobalReference
