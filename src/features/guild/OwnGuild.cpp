/*
 * Keeps the player's guild in one block of records: own standing, summary, donations, members,
 * join requests, officer slots and applications. Server messages are merged into it part by part,
 * and lists are sorted as they are stored, since lookups and the slot list depend on their order.
 * Changes to members or requests end with `listsChanged`. Timed matters are settled by three
 * functions that have to be called regularly, because nothing here runs a timer.
 */
#include "features/guild/OwnGuild.h"

#include "core/GlobalConsts.h"
#include "core/functions/Calendar.h"
#include "core/global/GameClock.h"
#include "core/global/Player.h"
#include "core/rules/Values.h"
#include "features/guild/GuildCfg.h"
#include "guild.pb.h"

#include <algorithm>
#include <tuple>

namespace {

// Each entry fills a fresh record, so what an entry leaves out has its default and not a value
// from an earlier message.
template <class Record>
std::vector<Record> recordsOf(const auto& told) {
    std::vector<Record> records;
    for (const auto& entry : told)
        records.emplace_back().fillWithData(entry);
    return records;
}

GuildFight_Struct asFight(const wire::CombatDetailInfo& fight) {
    return {.isAttack = fight.type() == guildBattleType,
            .isWon = fight.success() != 0,
            .time = fight.atktime(),
            .enemyGuildName = fight.enemyguildname(),
            .enemyName = fight.enemyname(),
            .enemyPosition = fight.enemyguildrank(),
            .gains = {fight.honor(), fight.conval(), fight.guildhonor(), fight.guildconval()}};
}

} // namespace

// ---- Who is who ----

const QVGuildPositionCfgItem* OwnGuild::ownPosition() const {
    // Null as well while the position is still 0 and the tables have no row for that.
    return guildCfg().getPosition(_records.personal.position);
}

bool OwnGuild::isOwnId(const std::string& uid) {
    return uid == BASE::_loginID;
}

const MemberInfo_Struct* OwnGuild::getMemberById(const std::string& uid) const {
    const auto member = std::ranges::find(_records.members, uid, &MemberInfo_Struct::uid);
    return member == _records.members.end() ? nullptr : &*member;
}

const MemberInfo_Struct* OwnGuild::getLeaderMemberInfo() const {
    const auto leader = std::ranges::find(_records.members, LeaderPositionId, &MemberInfo_Struct::position);
    return leader == _records.members.end() ? nullptr : &*leader;
}

std::int64_t OwnGuild::getGuildTotalFightPoint() const {
    std::int64_t sum = 0;
    for (const MemberInfo_Struct& member : _records.members)
        sum += member.fightPoint;
    return sum;
}

// Whole days, rounded down: with 86400 seconds to a day, 200000 seconds of absence give 2.
std::int64_t OwnGuild::leaderAbsence() const {
    return (GLOBAL::Timestamp() - _records.summary.leaderlastLogin) / GlobalConsts::SecsPerDay;
}

// ---- Officer slots ----

/// Slots and states are in the same order, so within a position the earlier slots are the more advanced.
std::vector<PositionInfo_Struct> OwnGuild::getPositionListInfo() const {
    std::vector<PositionInfo_Struct> list;
    for (const GuildTables::Slot& slot : guildCfg().getPosCfgArray()) {
        // The length of the list so far is the index of the slot being added, so it must be read
        // before the push. With five slots in the table and three states from the server, the last
        // two slots come out locked.
        const bool hasState = list.size() < _records.slots.size();
        list.push_back({slot.posLv, slot.unLockLv, hasState ? _records.slots[list.size()] : GuildRankStatus_Struct{}});
    }
    return list;
}

// Counts the slots that can be unlocked now together with those that are unlocked but have no
// holder.
int OwnGuild::getCouldUnlockPositionNum() const {
    return static_cast<int>(std::ranges::count_if(_records.slots, [](const GuildRankStatus_Struct& slot) {
        return slot.status == SlotStatus::Unlockable || slot.status == SlotStatus::Vacant;
    }));
}

// Gives copies of the members without an office whose total honour and military rank the position
// admits. A position without a row admits nobody, so the list is then empty.
std::vector<MemberInfo_Struct> OwnGuild::getMembersCanAppiont(int posLv) const {
    const QVGuildPositionCfgItem* office = guildCfg().getPosition(posLv);
    std::vector<MemberInfo_Struct> candidates;
    std::ranges::copy_if(_records.members, std::back_inserter(candidates), [office](const MemberInfo_Struct& member) {
        return office && member.position == NormalPosition && office->admits(member.honor_total, member.rank);
    });
    return candidates;
}

// ---- What the server tells ----

void OwnGuild::updatePersonalInfo(const wire::RseGuildInfo& push) {
    // Written even when it is 0, which is how the player ends up without a guild. The caller
    // compares the old id with the new one before this runs.
    _records.personal.guildId = push.guildid();
    _records.personal.contribution = push.guildcontribution();
    _records.personal.honor = push.guildhonor();
    // The day's counts come in optional parts. Without these checks a push that lacks a part would
    // set its counts to 0.
    if (push.has_packetinfo())
        _records.personal.changeWelfareTimes = soundCount(push.packetinfo().rewardnum());
    if (push.has_donateinfo()) {
        _records.donations[Donated::Metal].donated = push.donateinfo().metal();
        _records.donations[Donated::Oil].donated = push.donateinfo().oil();
        _records.donations[Donated::Credits].donated = push.donateinfo().credit();
    }
    _nextJoinGuildTimestamp = push.nextjointime();
}

void OwnGuild::updateGuildInfo(const wire::RseGuildOp& answer) {
    // Only a successful answer to this operation is read for the two limits; any other would
    // overwrite them with the 0 of an unset field.
    if (answer.guildop() == OPT_GUILD_DETAIL_INFO && answer.err() == 0) {
        _leaderDisappearTime = answer.cfgdaynum();
        _transferLimitDay = answer.cfgtransferdaynum();
    }
    // Answers can describe other guilds too, and those must not get into the player's summary. The
    // check for a guild also keeps an unset id of 0 from matching the 0 of a player without one.
    if (hasGuild() && answer.guildinfo().guildid() == guildId())
        updateSummary(answer.guildinfo());
    updateFightTimes(answer);
    // The list is the full set of applications, so it replaces the old one. An empty list changes
    // nothing; single applications are taken out by `delRequestGuild`.
    if (!hasGuild() && !answer.requestlist().empty()) {
        _records.appliedGuilds.clear();
        for (const wire::GuildSimpleInfo& guild : answer.requestlist())
            addRequestGuild(guild.guildid());
    }
    if (answer.cfg().has_donatecfg())
        _records.donations.fillWithData(answer.cfg().donatecfg());
}

/// Here a count that is absent is 0.
void OwnGuild::updateFightInfo(const wire::RseGuildOp& answer) {
    _records.personal.leftFightTimes = _records.personal.extraBuyTimes = 0;
    updateFightTimes(answer);
    if (!answer.has_combatdetail())
        return;
    // The history is replaced as a whole, so a repeated answer does not list its fights twice.
    _records.personal.fightHistory.clear();
    std::ranges::transform(answer.combatdetail().info(), std::back_inserter(_records.personal.fightHistory), asFight);
}

void OwnGuild::updateFightTimes(const wire::RseGuildOp& answer) {
    if (answer.has_combatnum())
        _records.personal.leftFightTimes = answer.combatnum();
    if (answer.has_buycombatnum())
        _records.personal.extraBuyTimes = answer.buycombatnum();
    // The reset time has no presence check, so 0 is taken as left out.
    if (answer.timetoresetcombatnum() != 0)
        _records.personal.timeToResetCombatNum = answer.timetoresetcombatnum();
}

// Members are merged by id, and those that the message does not name stay until `removeMemByUID`
// takes them out. Join requests and slots are replaced as whole lists. Sorting comes before the
// event, so listeners find the members in their final order.
void OwnGuild::updateSummary(const wire::GuildSimpleInfo& guild) {
    _records.summary.fillWithData(guild);
    for (const wire::GuildInfoMember& member : guild.member())
        insertMemInfo(member);
    sortMembers();
    if (!guild.member().empty())
        updateMemberInfoPanel();
    if (!guild.requestinfo().empty())
        setApplyInfoArray(recordsOf<RequestInfo_Struct>(guild.requestinfo()));
    if (!guild.guildallrankstatus().empty())
        setGuildRankStatusArray(recordsOf<GuildRankStatus_Struct>(guild.guildallrankstatus()));
}

void OwnGuild::setApplyInfoArray(std::vector<RequestInfo_Struct> requests) {
    _records.requests = std::move(requests);
    updateMemberInfoPanel();
}

void OwnGuild::setGuildRankStatusArray(std::vector<GuildRankStatus_Struct> slots) {
    _records.slots = std::move(slots);
    // Swapping the statuses between the two sides sorts them downwards while positions go upwards.
    // A lower and a higher status at position 1 come out with the higher one first, and both
    // before position 2. `getPositionListInfo` pairs states with slots by this order.
    std::ranges::stable_sort(_records.slots, [](const auto& one, const auto& other) {
        return std::tie(one.rank, other.status) < std::tie(other.rank, one.status);
    });
}

// Updates the member with this id or appends a new one. The list may be out of order afterwards,
// so the caller has to sort it.
void OwnGuild::insertMemInfo(const wire::GuildInfoMember& told) {
    const auto known = std::ranges::find(_records.members, told.userid(), &MemberInfo_Struct::uid);
    (known == _records.members.end() ? _records.members.emplace_back() : *known).fillWithData(told);
    // This is how the player's own position becomes known; the personal push does not carry it
    // here.
    if (isOwnId(told.userid()))
        _records.personal.position = told.rank();
}

void OwnGuild::sortMembers() {
    // Only the position sorts upwards; the swapped fields sort downwards. Of two members in one
    // position with 50 and 80 recent honour, the one with 80 comes first, and the later fields
    // count only on a tie.
    std::ranges::stable_sort(_records.members, [](const MemberInfo_Struct& one, const MemberInfo_Struct& other) {
        return std::tie(one.position, other.honor_threeDays, other.honor_total, other.fightPoint) <
               std::tie(other.position, one.honor_threeDays, one.honor_total, one.fightPoint);
    });
}

// ---- Who goes ----

void OwnGuild::removeMemByUID(const std::string& uid) {
    std::erase_if(_records.members, [&](const MemberInfo_Struct& member) { return member.uid == uid; });
    // The successor is looked up by the leader's name in the summary, so the summary has to be up
    // to date before a member is removed.
    setLeaderPosion();
    updateMemberInfoPanel();
}

/// The answer that removes a leader may name the successor in the summary alone.
void OwnGuild::setLeaderPosion() {
    // The name is compared with `userName`, as the summary has no id for the leader. If no member
    // bears it, positions stay as they are.
    const auto leader = std::ranges::find(_records.members, _records.summary.leaderName, &MemberInfo_Struct::userName);
    if (leader == _records.members.end())
        return;
    leader->position = LeaderPositionId;
    if (isOwnId(leader->uid))
        _records.personal.position = LeaderPositionId;
    sortMembers();
}

void OwnGuild::delMemberApply(const std::string& uid) {
    std::erase_if(_records.requests, [&](const RequestInfo_Struct& request) { return request.uid == uid; });
    updateMemberInfoPanel();
}

void OwnGuild::addRequestGuild(int guildId) {
    // 0 stands for no guild and would otherwise be counted as an application.
    if (guildId != 0)
        _records.appliedGuilds.insert(guildId);
}

void OwnGuild::delRequestGuild(int guildId) {
    _records.appliedGuilds.erase(guildId);
}

void OwnGuild::clearReqestGuild() {
    _records.appliedGuilds.clear();
}

void OwnGuild::clearGuildInfo() {
    // Resets every record, the applications included. The next join time and the two day limits
    // lie outside the block and survive.
    _records = {};
}

// ---- What ends by the clock ----

std::vector<int> OwnGuild::countUnlocksDown() {
    std::vector<int> ended;
    for (GuildRankStatus_Struct& slot : _records.slots) {
        // Only slots that are counting lose a second, so this has to be called once a second. A
        // rest of 1 falls to 0 and ends now; a rest of 0 or less ends on the first call. Clearing
        // the flag makes each end reported once, while the status waits for the server.
        if (!slot.isCountingDown || --slot.timeTick > 0)
            continue;
        slot.isCountingDown = false;
        ended.push_back(slot.rank);
    }
    return ended;
}

bool OwnGuild::resetDayIfDue() {
    GuildPersonalInfo_Struct& personal = _records.personal;
    // The reset comes only once the clock has passed the moment: due at 1000, it happens at 1001,
    // not at 1000. 0 means that the time is not known yet.
    if (personal.timeToResetCombatNum == 0 || personal.timeToResetCombatNum >= GlobalFunction::getServerSecond())
        return false;
    // Moves on by one day per call, so after several missed days the following calls catch up one
    // by one.
    personal.timeToResetCombatNum += GlobalConsts::SecsPerDay;
    personal.changeWelfareTimes = personal.extraBuyTimes = 0;
    // The fights left start again from the daily number of the guild's present level, not from 0
    // like the other counts.
    personal.leftFightTimes = guildCfg().levelOrNothing(_records.summary.guildLevel).fightTimesPerDay;
    for (const Donated kind : allDonations)
        _records.donations[kind].donated = 0;
    return true;
}

bool OwnGuild::endGiftUnlockIfDue() {
    GuildSimpleInfo_Struct& summary = _records.summary;
    if (summary.unlockGiftEndTime == 0 || summary.unlockGiftEndTime > GlobalFunction::getServerSecond())
        return false;
    // Takes the gift's level out and leaves 0 in its place in one step. With the end set to 0 as
    // well, the next call does nothing.
    summary.unlockedGifts.insert(std::exchange(summary.unlockingGiftLv, 0));
    summary.unlockGiftEndTime = 0;
    return true;
}
