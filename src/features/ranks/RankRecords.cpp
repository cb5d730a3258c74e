/*
 * Holds the rank records, the marshal skills and the buffs of the defence event by player, and
 * works out battle bonuses from them. Answers and loads write the records; each such change is
 * followed by `AllTechLogic::updateBufProperties`, so that the base takes up the new values. A
 * bonus query names a side, which is turned into an owner, whose skills and buffs then raise the
 * value. The own merit and reputation are kept apart from the record, since a push can change them
 * alone.
 */
#include "features/ranks/RankRecords.h"

#include "base/QUESTS.h"
#include "core/global/Player.h"
#include "core/text/Locales.h"
#include "core/util/ByPlayer.h"
#include "features/BonusOwner.h"
#include "features/generals/AdmiralLineUps.h"
#include "features/generals/AllTechLogic.h"
#include "features/ranks/MilitaryRankData.h"
#include "features/ranks/SkillData.h"
#include "ranks.pb.h"
#include "session.pb.h"

namespace {

// A player's record, and the marshal skill if one has been set on its own since.
struct RankHolder {
    wire::Prestige record;
    std::optional<wire::MarshalSkill> marshal; ///< newer than the record's, which no answer changes
};

ByPlayer<RankHolder> rankHolders;
// Kept apart from the rank records, so the event can be cleared without touching anyone's skills.
ByPlayer<std::vector<RankBuff>> eventBuffs;

/// Those of the skills and of the event.
std::vector<RankBuff> buffsOf(const std::string& playerId) {
    // A copy, so the skills added below do not pile up in the event's list. With 2 event buffs and
    // 3 skills, one of which has no row, the result has 4 entries.
    std::vector<RankBuff> all = eventBuffs.of(playerId);
    for (const wire::PrestigeSkill& slot : rankHolders.of(playerId).record.prestigeskill()) {
        if (const RankSkillRow* skill = MilitaryRankSkillData::getSkillDataById(slot.skillid()))
            all.push_back(skill->buff);
    }
    return all;
}

} // namespace

// ---- The records ----

void MilitaryRankManager::setUserMilitaryData(const std::string& playerId, const wire::Prestige* record) {
    // Replaces the record but not a marshal skill that was set separately; that one goes on taking
    // precedence in `getMarshalData`.
    wire::Prestige& kept = rankHolders[playerId].record;
    kept = record ? *record : wire::Prestige();
    AllTechLogic::updateBufProperties();
    // For another player the work ends here, or a visit to a foreign base would overwrite the own
    // balances and feed the own quests.
    if (!playerId.empty() && !BASE::isOwnId(playerId))
        return;
    reputation = kept.prestige();
    exploit = kept.armymoney();
    // Comes after the record is stored, because `ownRank` reads it from there.
    QUESTS::Check("militaryRankLevel", ownRank());
}

void MilitaryRankManager::takeBalances(const wire::RseUserInfo& totals) {
    if (totals.has_prestige())
        reputation = totals.prestige();
    if (totals.has_armymoney())
        exploit = totals.armymoney();
}

const wire::Prestige& MilitaryRankManager::getUserMilitaryData(const std::string& playerId) {
    return rankHolders.of(playerId).record;
}

void MilitaryRankManager::updateSkilleffect() {
    AllTechLogic::updateBufProperties();
}

void MilitaryRankManager::changeOwnRecord(const std::function<void(wire::Prestige&)>& change) {
    // Creates an empty record if the own player has none yet, so the change has something to work
    // on.
    change(rankHolders[BASE::home].record);
    updateSkilleffect();
}

void MilitaryRankManager::setMarshalAndCombinationData(const std::string& playerId, const wire::MarshalSkill& marshal) {
    // Keeps a copy, so the caller's message may go out of scope afterwards.
    rankHolders[playerId].marshal = marshal;
    updateSkilleffect();
}

// The result points into the kept data. Use it before the next change of that player's record or
// marshal skill.
const wire::MarshalSkill* MilitaryRankManager::getMarshalData(const std::string& playerId) {
    const RankHolder& holder = rankHolders.of(playerId);
    if (holder.marshal)
        return &*holder.marshal;
    return holder.record.has_marshalskill() ? &holder.record.marshalskill() : nullptr;
}

const MarshalSkillRow* MilitaryRankManager::getMarshalSkillMapData(const std::string& playerId) {
    const wire::MarshalSkill* marshal = getMarshalData(playerId);
    return marshal ? MarshalSkillData::getSkillDataById(marshal->skillid()) : nullptr;
}

const CombinationRow* MilitaryRankManager::getCombinationEffectMapData(const std::string& playerId) {
    const wire::MarshalSkill* marshal = getMarshalData(playerId);
    return marshal ? CombinationEffectData::getSkillDataById(marshal->coneffectid()) : nullptr;
}

int MilitaryRankManager::getPlayerRankLevel(const std::string& playerId) {
    // An empty record has rank 0, which this lifts to the lowest rank.
    return std::max(getUserMilitaryData(playerId).armyrank(), lowestRank);
}

const MilitaryRankData* MilitaryRankManager::playerRankData() {
    return MilitaryRankData::getRankDataByLevel(ownRank());
}

std::string MilitaryRankManager::getPlayerMilitaryRankName(const std::string& playerId) {
    const MilitaryRankData* rank = MilitaryRankData::getRankDataByLevel(getPlayerRankLevel(playerId));
    return rank ? rank->name : Locales::Get("military_rank_name_1");
}

int MilitaryRankManager::skillIn(int slot) {
    for (const wire::PrestigeSkill& entry : getUserMilitaryData().prestigeskill()) {
        if (entry.grid() == slot)
            return entry.skillid();
    }
    return 0;
}

// ---- Their bonuses ----

int MilitaryRankManager::getCapacityBuf(CapacityKind kind) {
    // The tables are not asked before the first load, by when the server has sent its own.
    const bool isKnown = rankHolders.find(BASE::home);
    const MilitaryRankData* rank = isKnown ? playerRankData() : nullptr;
    // 0 before the first load, and also when the table lacks the own rank.
    return rank ? rank->getCapacityBuf(kind) : 0;
}

double MilitaryRankManager::getAddAblityResult(const BonusQuery& query, double value) {
    if (query.ability == Ability::None)
        return value;
    return raisedBy(buffsOf(bonusOwner(query.side)), query, value);
}

double MilitaryRankManager::computeMarshalResult(const BonusQuery& query, double value) {
    const std::string& owner = bonusOwner(query.side);
    // Without a marshal skill the value passes through and neither table is asked.
    if (query.ability == Ability::None || !getMarshalData(owner))
        return value;
    // The check of the generals is handed in with the owner fixed, so the posts that count are
    // those of the side's owner and not those of the own player.
    return raisedByMarshal(getMarshalSkillMapData(owner), getCombinationEffectMapData(owner), query, value,
                           [&](int general) { return hasPosted(general, owner); });
}

bool MilitaryRankManager::hasPosted(int general, const std::string& playerId) {
    return std::ranges::any_of(AdmiralSystem::getPosAdmiralListByUid(playerId),
                               [general](const AdmiralOptData& posted) { return posted.id() == general; });
}

void MilitaryRankManager::addNPCInDefenceBuf(Side side, Ability ability, int group, int type, double amount,
                                             int perTenThousand) {
    // The defender's buffs go to the own player, the attacker's to the key that stands for the
    // attackers of the own base. Each call appends, so the same buff given twice is held twice.
    eventBuffs[side == Side::Defender ? BASE::home : NPC_IN_DENFENCE].push_back(
        {ability, group, type, amount, perTenThousand});
    AllTechLogic::updateBufProperties();
}

void MilitaryRankManager::clearDefenceBuf() {
    // Drops the buffs of both sides at once.
    eventBuffs = {};
    AllTechLogic::updateBufProperties();
}
