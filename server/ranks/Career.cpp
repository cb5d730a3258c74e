/*
 * Turns the rank, skill slots and combination stored in a player's career into table rows and
 * their effects. Ordinary slots yield a list of buffs, while the marshal slot has its own table
 * and raises a single value on request. The same slots are filled at random for prepared
 * commanders.
 */
#include "server/ranks/Career.h"

#include "platform/foundation/Random.h"
#include "player.pb.h"
#include "server/Tables.h"
#include "server/generals/Staff.h"
#include "server/ranks/Casket.h"

namespace server {

int rankOf(const Player& player) {
    return player.career().rank();
}

RankRow rankPrivileges(const Player& player) {
    const RankRow* rank = table<RankRow>().find(&RankRow::id, rankOf(player));
    return rank ? *rank : RankRow();
}

std::vector<RankBuff> rankBuffsOf(const Player& player) {
    std::vector<RankBuff> buffs;
    for (const SkillSlot& slot : player.career().slots()) {
        // The marshal slot's number refers to `MarshalSkillRow`, so looking it up here could find
        // an unrelated skill. Skills that the table lacks add nothing.
        const RankSkillRow* skill =
            slot.number() == marshalSlot ? nullptr : table<RankSkillRow>().find(&RankSkillRow::id, slot.skill());
        if (skill)
            buffs.push_back(skill->buff);
    }
    return buffs;
}

double withMarshalSkill(const Player& player, const BonusQuery& query, double value) {
    const auto& slots = player.career().slots();
    const auto slot = std::ranges::find(slots, marshalSlot, &SkillSlot::number);
    if (slot == slots.end())
        return value;
    // Either lookup gives null where no row matches. The callback tells the rule whether a general
    // is posted, without handing it the player.
    return raisedByMarshal(table<MarshalSkillRow>().find(&MarshalSkillRow::id, slot->skill()),
                           table<CombinationRow>().find(&CombinationRow::id, player.career().combination()), query,
                           value, [&](int general) { return isPosted(player, general); });
}

SkillSlot* findSlot(Player& player, int number) {
    for (SkillSlot& slot : *player.mutable_career()->mutable_slots()) {
        if (slot.number() == number)
            return &slot;
    }
    return nullptr;
}

// Does not check whether the number is taken. `findSlot` returns the first match, so a second slot
// with the same number would stay hidden from it.
SkillSlot& addSlot(Player& player, int number, int skill) {
    SkillSlot& slot = *player.mutable_career()->add_slots();
    slot.set_number(number);
    slot.set_skill(skill);
    return slot;
}

RankError payForRank(Session& session, const Goods& price) {
    switch (charge(session, price)) {
    case Lack::Nothing:
        return RankError::None;
    case Lack::Exploit:
        return RankError::NoExploit;
    case Lack::Credits:
        return RankError::NoCredits;
    default:
        return RankError::NoResources;
    }
}

/// Their skills are of the commonest kind, and their gems small: they are to be a match for players of their level.
void giveCommanderCareer(Player& commander) {
    constexpr int levelsForEachRank = 2, ranksForEachGemLevel = 8;
    commander.clear_career();
    commander.clear_casket();
    // Level 17 gives rank 8, and low levels are lifted to the lowest rank. The rank must be set
    // before `rankPrivileges` reads it.
    commander.mutable_career()->set_rank(std::max(commander.level() / levelsForEachRank, lowestRank));
    const RankRow rank = rankPrivileges(commander);
    commander.set_prestige(rank.reputation);

    std::vector<int> commonSkills;
    for (const RankSkillRow& skill : table<RankSkillRow>().rows()) {
        if (skill.level_limit <= lowestRank)
            commonSkills.push_back(skill.id);
    }
    // Seeded with the id, so the draws depend on the commander and not on the moment. The skills
    // are drawn before the socket, so a change in their number also shifts the socket.
    platform::Random random(commander.id());
    // Two slots may draw the same skill. The test for an empty list keeps `below` from being asked
    // for a number under 0.
    for (int slot = 1; slot <= rank.skillCount && !commonSkills.empty(); ++slot)
        addSlot(commander, slot, commonSkills[random.below(int(commonSkills.size()))]);
    // Rank 17 gives gem level 2, and ranks under 8 come out at level 0.
    if (const Gem gem{GemType::Attack, rank.id / ranksForEachGemLevel}; gem.exists())
        setSocket(commander, gemSlots[random.below(gemSlotCount)], gem.type, gem.level);
}

} // namespace server
