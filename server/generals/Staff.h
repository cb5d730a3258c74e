#pragma once

// A player's generals. Other features give one through `grant`: `{.generals = {{27, 1}}}`.

#include "features/generals/rules/AdmiralRules.h"
#include "player.pb.h"

namespace server {

/// The server's own copy, read when it is first asked for.
const AdmiralTables& admiralTables();

/// Null unless the general serves the player, and the table knows them.
wire::AdmiralData* findGeneral(Player& player, int id);
/// Of a general that `findGeneral` has found.
const AdmiralRow& rowOf(const wire::AdmiralData& general);
bool isPosted(const Player& player, int id);

inline std::int32_t soulOf(const Player& player) {
    return static_cast<std::int32_t>(player.soul());
}

/// The general as the client gets one: with the posting and the final abilities.
wire::AdmiralData describe(const Player& player, const wire::AdmiralData& general);
/// Those who serve, and those who are posted.
std::vector<wire::AdmiralData> describeStaff(const Player& player);
wire::AdmiralInuse lineUpOf(const Player& player);
/// Of those who are posted.
std::vector<PostedSkill> skillsThatCount(const Player& player);
int scoreOfLineUp(const Player& player, const ByAbility& bookAdds);

/// A general who serves already is trained, if that is still possible. If not, nothing changes: soul is due.
[[nodiscard]] Arrival welcome(Player& player, const AdmiralRow& row);
bool isFullyTrained(const wire::AdmiralData& general);
/// For `grant`. The client hears of a newcomer when it next asks for the generals. Gives the soul that is due.
[[nodiscard]] int presentGeneral(Player& player, int id);

bool hasAllExperience(const wire::AdmiralData& general);
/// Up to the end of the last level.
void gainExperience(wire::AdmiralData& general, int exp);
void addPoints(wire::AdmiralData& general, BattleAbility ability, int points);
wire::AdmiralSkill& teach(Player& player, wire::AdmiralData& general, int skillId, int level);

} // namespace server
