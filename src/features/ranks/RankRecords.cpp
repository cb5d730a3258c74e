#include "features/ranks/RankRecords.h"

#include "base/QUESTS.h"
#include "base/yard/Buildings.h"
#include "base/yard/Player.h"
#include "battle/units/Units.h"
#include "core/text/Locales.h"
#include "dispatch/BattleExchanges.h"
#include "features/generals/AdmiralLineUps.h"
#include "features/generals/AllTechLogic.h"
#include "features/ranks/BonusOwner.h"
#include "features/ranks/MilitaryRankData.h"
#include "features/ranks/SkillData.h"
#include "ranks.pb.h"

#include <ranges>
#include <unordered_map>

namespace {

/// All that is known of one owner.
struct RankHolder {
    wire::Prestige record;
    std::optional<wire::MarshalSkill> marshal; ///< newer than the record's, which no answer changes
    std::vector<RankBuff> eventBuffs;
    /// Those of the skills and of the event, looked up when they are first needed.
    std::optional<std::vector<RankBuff>> buffs;
};

std::unordered_map<std::string, RankHolder> rankHolders;

RankHolder& holderOf(const std::string& playerId) {
    return rankHolders[ownerKey(playerId)];
}

const std::vector<RankBuff>& buffsOf(RankHolder& holder) {
    if (!holder.buffs) {
        holder.buffs = holder.eventBuffs;
        for (const wire::PrestigeSkill& slot : holder.record.prestigeskill()) {
            if (const RankSkillRow* skill = MilitaryRankSkillData::getSkillDataById(slot.skillid()))
                holder.buffs->push_back(skill->buff);
        }
    }
    return *holder.buffs;
}

} // namespace

// ---- The records ----

void MilitaryRankManager::setUserMilitaryData(const std::string& playerId, const wire::Prestige* record) {
    RankHolder& holder = holderOf(playerId);
    holder.record = record ? *record : wire::Prestige();
    holder.buffs.reset();
    _rankInForce = ownRank();
    if (ownerKey(playerId) != BASE::_loginID)
        return;
    reputation = holder.record.prestige();
    exploit = holder.record.armymoney();
    QUESTS::Check("militaryRankLevel", ownRank());
}

const wire::Prestige& MilitaryRankManager::getUserMilitaryData(const std::string& playerId) {
    return holderOf(playerId).record;
}

wire::Prestige& MilitaryRankManager::ownRecord() {
    RankHolder& own = holderOf(BASE::home);
    own.buffs.reset();
    return own.record;
}

void MilitaryRankManager::setMarshalAndCombinationData(const std::string& playerId, const wire::MarshalSkill& marshal) {
    holderOf(playerId).marshal = marshal;
}

const wire::MarshalSkill* MilitaryRankManager::getMarshalData(const std::string& playerId) {
    const RankHolder& holder = holderOf(playerId);
    if (holder.marshal)
        return &*holder.marshal;
    return holder.record.has_marshalskill() ? &holder.record.marshalskill() : nullptr;
}

int MilitaryRankManager::getPlayerRankLevel(const std::string& playerId) {
    return std::max(getUserMilitaryData(playerId).armyrank(), lowestRank);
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
    const MilitaryRankData* rank = _rankInForce > 0 ? MilitaryRankData::getRankDataByLevel(_rankInForce) : nullptr;
    return rank ? rank->getCapacityBuf(kind) : 0;
}

double MilitaryRankManager::getAddAblityResult(const BonusQuery& query, double value) {
    if (query.ability == Ability::None)
        return value;
    return raisedBy(buffsOf(holderOf(ownerKey(query.side))), query, value);
}

double MilitaryRankManager::computeMarshalResult(const BonusQuery& query, double value) {
    const std::string& owner = ownerKey(query.side);
    const wire::MarshalSkill* marshal = query.ability == Ability::None ? nullptr : getMarshalData(owner);
    if (!marshal)
        return value;
    return raisedByMarshal(MarshalSkillData::getSkillDataById(marshal->skillid()),
                           CombinationEffectData::getSkillDataById(marshal->coneffectid()), query, value,
                           [&](int general) { return hasPosted(general, owner); });
}

bool MilitaryRankManager::hasPosted(int general, const std::string& playerId) {
    return std::ranges::any_of(AdmiralSystem::getPosAdmiralListByUid(ownerKey(playerId)),
                               [general](const AdmiralOptData& posted) { return posted.id() == general; });
}

void MilitaryRankManager::updateSkilleffect() {
    _rankInForce = ownRank();
    AllTechLogic::updateBufProperties();
    if (!std::exchange(skillChanged, false))
        return;
    Units::List units = Units::_units;
    const auto buildings = std::views::values(BASE::_buildingsAll);
    CommunicateWatcher::requestBaseBattleModify(units, {buildings.begin(), buildings.end()});
}

void MilitaryRankManager::addNPCInDefenceBuf(Side side, Ability ability, int group, int type, double amount,
                                             int perTenThousand) {
    RankHolder& holder = holderOf(side == Side::Defender ? BASE::home : NPC_IN_DENFENCE);
    holder.eventBuffs.push_back({ability, group, type, amount, perTenThousand});
    holder.buffs.reset();
    AllTechLogic::updateBufProperties();
}

void MilitaryRankManager::clearDefenceBuf() {
    for (RankHolder& holder : std::views::values(rankHolders)) {
        holder.eventBuffs.clear();
        holder.buffs.reset();
    }
    AllTechLogic::updateBufProperties();
}
