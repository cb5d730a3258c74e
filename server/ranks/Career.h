#pragma once

// A player's military rank, for all features that depend on it.

#include "features/ranks/rules/RankSkills.h"
#include "features/ranks/rules/Ranks.h"
#include "server/players/Goods.h"

namespace server {

class SkillSlot;

/// What the marshal slot costs in credits, and a new combination effect in either currency.
constexpr int marshalSlotCredits = 200, combinationExploit = 500, combinationCredits = 20;

/// `err` of the answers about ranks, feasts and rank skills: the client shows "military_rank_err" and the number.
enum class RankError {
    None = 0,
    BadRequest = 1,
    NoReputation = 2,
    NoExploit = 3,
    NoCredits = 4,
    TopRank = 5,
    RankTooLow = 6,
    NoFeastLeft = 7,
    NoResources = 8,
    NothingRolled = 9,
};

int rankOf(const Player& player);
/// All 0 if the table lacks the player's rank.
RankRow rankPrivileges(const Player& player);
/// What the rank skills do.
std::vector<RankBuff> rankBuffsOf(const Player& player);
/// The value with the marshal skill and its combination effect.
double withMarshalSkill(const Player& player, const BonusQuery& query, double value);
/// Null while that slot is not open.
SkillSlot* findSlot(Player& player, int number);
/// A new slot that holds this skill.
SkillSlot& addSlot(Player& player, int number, int skill);

/// Takes the whole price, or nothing.
[[nodiscard]] RankError payForRank(Session& session, const Goods& price);

/// The rank that goes with a prepared commander's level, and the skills and gems that go with the rank.
void giveCommanderCareer(Player& commander);

} // namespace server
