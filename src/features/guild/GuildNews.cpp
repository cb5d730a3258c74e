// What the server's answers and pushes do to `GuildInfoManager`. Whatever a message leaves out stays as it is.

#include "core/rules/Values.h"
#include "core/text/Locales.h"
#include "features/guild/GuildInfoManager.h"
#include "features/social/chat/GuildChatInfoManager.h"
#include "guild.pb.h"
#include "ui/TextTipManager.h"
#include "ui/WindowManager.h"

#include <algorithm>
#include <tuple>

namespace {

/// Those on top come first.
constexpr WindowManager::Name windowsOfAMember[] = {
    WindowManager::UnlockLimitWindow,   WindowManager::AppiontOfficerWindow,  WindowManager::DismissOfficerWindow,
    WindowManager::OfficerUnlockWindow, WindowManager::GuildMemberDealWindow, WindowManager::GuildMemberApplyDealWindow,
    WindowManager::QVGuildDonate,       WindowManager::QVGuildFight,          WindowManager::QVGuildLevelUp,
    WindowManager::QVGuildWelfare,      WindowManager::GuildMainWindow};

template <class Record>
std::vector<Record> recordsOf(const auto& told) {
    // Each record is created in place and then filled, so the order of the message is kept; an
    // empty list gives an empty vector.
    std::vector<Record> records;
    for (const auto& entry : told)
        records.emplace_back().fillWithData(entry);
    return records;
}

GuildFight_Struct asFight(const wire::CombatDetailInfo& fight) {
    // Any success value but 0 counts as a win. The gains are listed as honour and contribution of
    // the player, then the same for the guild.
    return {.isAttack = fight.type() == guildBattleType,
            .isWon = fight.success() != 0,
            .time = fight.atktime(),
            .enemyGuildName = fight.enemyguildname(),
            .enemyName = fight.enemyname(),
            .enemyPosition = fight.enemyguildrank(),
            .gains = {fight.honor(), fight.conval(), fight.guildhonor(), fight.guildconval()}};
}

} // namespace

// ---- The records ----

/// The push is a whole record, and nothing else makes the player a member.
void GuildInfoManager::updatePersonalInfo(const wire::RseGuildInfo& push) {
    // A different guild id ends the old membership first. This must come before the assignments,
    // because `leaveGuild()` resets the whole of `_own` and would wipe them.
    if (hasGuild() && push.guildid() != guildId())
        leaveGuild();
    _own.personal.guildId = push.guildid();
    _own.personal.contribution = push.guildcontribution();
    _own.personal.honor = push.guildhonor();
    if (push.has_packetinfo())
        _own.personal.changeWelfareTimes = soundCount(push.packetinfo().rewardnum());
    if (push.has_donateinfo()) {
        _own.donations[Donated::Metal].donated = push.donateinfo().metal();
        _own.donations[Donated::Oil].donated = push.donateinfo().oil();
        _own.donations[Donated::Credits].donated = push.donateinfo().credit();
    }
    _nextJoinGuildTimestamp = push.nextjointime();
    // Comes after the new guild id is stored, since the request is made only for a member. If the
    // guild has changed, `leaveGuild()` has made the detail due again.
    initGuildInfo();
}

void GuildInfoManager::updateGuildInfo(const wire::RseGuildOp& answer) {
    // The two limits are taken only from a successful detail answer. Elsewhere absent numbers
    // would read as 0 and overwrite them.
    if (answer.guildop() == OPT_GUILD_DETAIL_INFO && answer.err() == 0) {
        _leaderDisappearTime = answer.cfgdaynum();
        _transferLimitDay = answer.cfgtransferdaynum();
    }
    // An answer can describe another guild, which must not be mixed into the player's own.
    if (hasGuild() && answer.guildinfo().guildid() == guildId())
        updateOwnGuild(answer.guildinfo());
    updateFightTimes(answer);
    // Applications matter only to a player without a guild. A list that is not empty replaces the
    // old one as a whole.
    if (!hasGuild() && !answer.requestlist().empty()) {
        _own.appliedGuilds.clear();
        for (const wire::GuildSimpleInfo& guild : answer.requestlist())
            _own.appliedGuilds.insert(guild.guildid());
        // An entry that leaves out its id reads as 0, and is dropped.
        _own.appliedGuilds.erase(0);
    }
    if (answer.cfg().has_donatecfg())
        _own.donations.fillWithData(answer.cfg().donatecfg());
}

/// In a full answer a count that is absent is 0.
void GuildInfoManager::updateFightInfo(const wire::RseGuildOp& answer) {
    // The counts are zeroed before the told ones are filled in. An answer with 3 fights and no
    // bought ones thus leaves 3 and 0; after an error the old counts stand unless the answer names
    // new ones.
    if (answer.err() == 0)
        _own.personal.leftFightTimes = _own.personal.extraBuyTimes = 0;
    updateFightTimes(answer);
    if (!answer.has_combatdetail())
        return;
    // A detail that is present replaces the history, even if it lists no fights.
    _own.personal.fightHistory.clear();
    std::ranges::transform(answer.combatdetail().info(), std::back_inserter(_own.personal.fightHistory), asFight);
}

void GuildInfoManager::updateFightTimes(const wire::RseGuildOp& answer) {
    // Presence is tested instead of the value, because 0 fights left is real news. For the reset
    // time below, 0 means that nothing was told.
    if (answer.has_combatnum())
        _own.personal.leftFightTimes = answer.combatnum();
    if (answer.has_buycombatnum())
        _own.personal.extraBuyTimes = answer.buycombatnum();
    if (answer.timetoresetcombatnum() != 0)
        _own.personal.timeToResetCombatNum = answer.timetoresetcombatnum();
}

void GuildInfoManager::updateOwnGuild(const wire::GuildSimpleInfo& guild) {
    _own.summary.fillWithData(guild);
    // Members are merged, not replaced: those the message does not mention stay. Leaving the list
    // is the work of the kick and exit handlers.
    for (const wire::GuildInfoMember& member : guild.member())
        insertMemInfo(member);
    sortMembers();
    // An empty list counts as not told, so it does not remove the last applicant;
    // `delMemberApply()` does that.
    if (!guild.requestinfo().empty())
        _own.requests = recordsOf<RequestInfo_Struct>(guild.requestinfo());
    if (!guild.guildallrankstatus().empty()) {
        _own.slots = recordsOf<GuildRankStatus_Struct>(guild.guildallrankstatus());
        // Sorts by rank upwards and, within a rank, by status downwards, which is why the two
        // statuses are swapped. Rank and status 2/1, 1/0, 1/3 become 1/3, 1/0, 2/1.
        std::ranges::stable_sort(_own.slots, [](const auto& one, const auto& other) {
            return std::tie(one.rank, other.status) < std::tie(other.rank, one.status);
        });
    }
    // Sent last, so that listeners find the lists merged and sorted.
    if (!guild.member().empty() || !guild.requestinfo().empty())
        dispatchEvent(listsChanged);
}

void GuildInfoManager::insertMemInfo(const wire::GuildInfoMember& told) {
    // A known id is refilled in place and an unknown one appended, so repeated news about a member
    // makes no duplicate.
    const auto known = std::ranges::find(_own.members, told.userid(), &MemberInfo_Struct::uid);
    (known == _own.members.end() ? _own.members.emplace_back() : *known).fillWithData(told);
    // Keeps the player's own position in step with the member list; the checks of the player's
    // rights read it from there.
    if (isOwnId(told.userid()))
        _own.personal.position = told.rank();
}

void GuildInfoManager::sortMembers() {
    std::ranges::stable_sort(_own.members, [](const MemberInfo_Struct& one, const MemberInfo_Struct& other) {
        // Position counts upwards, the other three downwards through swapped operands. Of two
        // members at position 3 with 50 and 80 honour in three days, the one with 80 comes first;
        // total honour and then fight points settle a tie.
        return std::tie(one.position, other.honor_threeDays, other.honor_total, other.fightPoint) <
               std::tie(other.position, one.honor_threeDays, one.honor_total, one.fightPoint);
    });
}

void GuildInfoManager::forgetLists() {
    _own.members.clear();
    _own.requests.clear();
    _own.appliedGuilds.clear();
    // The summary and the personal record stay, but the detail is due again. As members are
    // merged, clearing them first is what gets rid of outdated entries.
    _isFirstRequestSimpleInfo = true;
}

// ---- Who comes ----

void GuildInfoManager::agreeApplySuccess(const std::string& uid) {
    WindowManager::getInstance().closeWindow(WindowManager::QVGuildList);
    delMemberApply(uid);
    if (isOwnId(uid))
        _own.appliedGuilds.clear();
}

void GuildInfoManager::rejectApplySuccess(const std::string& uid, int guildId) {
    delMemberApply(uid);
    delRequestGuild(guildId);
}

void GuildInfoManager::delMemberApply(const std::string& uid) {
    WindowManager::getInstance().closeWindow(WindowManager::GuildMemberApplyDealWindow);
    // An id that is not in the list removes nothing; the event is sent all the same.
    std::erase_if(_own.requests, [&](const RequestInfo_Struct& request) { return request.uid == uid; });
    dispatchEvent(listsChanged);
}

// ---- Who goes ----

void GuildInfoManager::kickMemberSuccess(const std::string& uid) {
    if (isOwnId(uid)) {
        TextTipManager::getInstance().addTip(Locales::Get("youAreKickedOff"));
        return leaveGuild();
    }
    WindowManager::getInstance().closeWindow(WindowManager::GuildMemberDealWindow);
    std::erase_if(_own.members, [&](const MemberInfo_Struct& member) { return member.uid == uid; });
    // The one removed may have been the leader, so the successor is marked before the listeners
    // are told.
    setLeaderPosion();
    dispatchEvent(listsChanged);
}

void GuildInfoManager::ExitGuildSuccess(const std::string& uid) {
    if (isOwnId(uid))
        return leaveGuild();
    std::erase_if(_own.members, [&](const MemberInfo_Struct& member) { return member.uid == uid; });
    dispatchEvent(listsChanged);
}

/// The answer that removes a leader may name the successor in the summary alone.
void GuildInfoManager::setLeaderPosion() {
    // The summary gives the leader by name, so the match is made on the name, not on the id. If no
    // member bears it, the positions stay as they are.
    const auto leader = std::ranges::find(_own.members, _own.summary.leaderName, &MemberInfo_Struct::userName);
    if (leader == _own.members.end())
        return;
    leader->position = LeaderPositionId;
    if (isOwnId(leader->uid))
        _own.personal.position = LeaderPositionId;
    // Position is the first sorting key, so a new leader has to be moved to the front.
    sortMembers();
}

void GuildInfoManager::leaveGuild() {
    for (const WindowManager::Name window : windowsOfAMember)
        WindowManager::getInstance().closeWindow(window);
    // Empties the summary, personal record, lists, slots and donations in one step. It follows the
    // closing of the windows, so none stays open over emptied data.
    _own = {};
    _isFirstRequestSimpleInfo = true;
    GuildChatInfoManager::getInstance().clearMessage();
}
