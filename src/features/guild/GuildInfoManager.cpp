#include "features/guild/GuildInfoManager.h"

#include "base/BASE.h"
#include "core/GLOBAL.h"
#include "core/GlobalFunction.h"
#include "features/guild/GuildCfg.h"
#include "ui/GlobalConsts.h"
#include "ui/WindowManager.h"

#include <algorithm>

GuildInfoManager& GuildInfoManager::getInstance() {
    static GuildInfoManager instance;
    return instance;
}

GuildInfoManager::GuildInfoManager() {
    GLOBAL::TimeTick.addEventListener(GLOBAL::TIME_EVENT_SECOND, this, &GuildInfoManager::countUnlocksDown);
}

bool GuildInfoManager::couldOpenGuild() const {
    return BASE::BaseLevel().level >= guildCfg().createLimit().needLv;
}

void GuildInfoManager::openGuildWindow() {
    if (!couldOpenGuild())
        return;
    if (hasGuild() && _isFirstRequestSimpleInfo)
        return initGuildInfo(Wait::Yes);
    WindowManager::getInstance().openWindow(hasGuild() ? WindowManager::GuildMainWindow : WindowManager::QVGuildList);
}

const GuildPersonalInfo_Struct& GuildInfoManager::getRankListPersonalInfo() {
    initGuildInfo();
    return _own.personal;
}

const GuildSimpleInfo_Struct& GuildInfoManager::getRankListGuildInfo() {
    initGuildInfo();
    return _own.summary;
}

// ---- Members ----

const QVGuildPositionCfgItem* GuildInfoManager::ownPosition() const {
    return guildCfg().getPosition(_own.personal.position);
}

/// Not `BASE::_userID`: news may come while another's base is on the map.
bool GuildInfoManager::isOwnId(const std::string& uid) {
    return uid == BASE::_loginID;
}

const MemberInfo_Struct* GuildInfoManager::getMemberById(const std::string& uid) const {
    const auto member = std::ranges::find(_own.members, uid, &MemberInfo_Struct::uid);
    return member == _own.members.end() ? nullptr : &*member;
}

const MemberInfo_Struct* GuildInfoManager::getLeaderMemberInfo() const {
    const auto leader = std::ranges::find(_own.members, LeaderPositionId, &MemberInfo_Struct::position);
    return leader == _own.members.end() ? nullptr : &*leader;
}

std::vector<MemberInfo_Struct> GuildInfoManager::getMembersCanAppiont(int posLv) const {
    const QVGuildPositionCfgItem* office = guildCfg().getPosition(posLv);
    std::vector<MemberInfo_Struct> candidates;
    std::ranges::copy_if(_own.members, std::back_inserter(candidates), [office](const MemberInfo_Struct& member) {
        return office && member.position == NormalPosition && office->admits(member.honor_total, member.rank);
    });
    return candidates;
}

std::int64_t GuildInfoManager::getGuildTotalFightPoint() const {
    std::int64_t sum = 0;
    for (const MemberInfo_Struct& member : _own.members)
        sum += member.fightPoint;
    return sum;
}

std::int64_t GuildInfoManager::leaderAbsence() const {
    return (GLOBAL::Timestamp() - _own.summary.leaderlastLogin) / GlobalConsts::SecsPerDay;
}

void GuildInfoManager::goUserHome(const GuildPlayer& player) {
    if (player.uid.empty() || isOwnId(player.uid))
        return;
    BASE::LoadBase(player.uid, Mode::View);
    _isViewMode = true;
}

// ---- Officer slots ----

/// Slots and states are in the same order, so within a position the earlier slots are the more advanced.
std::vector<PositionInfo_Struct> GuildInfoManager::getPositionListInfo() const {
    std::vector<PositionInfo_Struct> list;
    for (const GuildTables::Slot& slot : guildCfg().getPosCfgArray()) {
        const bool hasState = list.size() < _own.slots.size();
        list.push_back({slot.posLv, slot.unLockLv, hasState ? _own.slots[list.size()] : GuildRankStatus_Struct{}});
    }
    return list;
}

int GuildInfoManager::getCouldUnlockPositionNum() const {
    return static_cast<int>(std::ranges::count_if(_own.slots, [](const GuildRankStatus_Struct& slot) {
        return slot.status == SlotStatus::Unlockable || slot.status == SlotStatus::Vacant;
    }));
}

// ---- What ends by the clock ----

bool GuildInfoManager::resetDayIfDue() {
    GuildPersonalInfo_Struct& personal = _own.personal;
    if (personal.timeToResetCombatNum == 0 || personal.timeToResetCombatNum >= GlobalFunction::getServerSecond())
        return false;
    personal.timeToResetCombatNum += GlobalConsts::SecsPerDay;
    personal.changeWelfareTimes = personal.extraBuyTimes = 0;
    personal.leftFightTimes = guildCfg().levelOrNothing(_own.summary.guildLevel).fightTimesPerDay;
    for (const Donated kind : allDonations)
        _own.donations[kind].donated = 0;
    return true;
}

bool GuildInfoManager::endGiftUnlockIfDue() {
    GuildSimpleInfo_Struct& summary = _own.summary;
    if (summary.unlockGiftEndTime == 0 || summary.unlockGiftEndTime > GlobalFunction::getServerSecond())
        return false;
    summary.unlockedGifts.insert(std::exchange(summary.unlockingGiftLv, 0));
    summary.unlockGiftEndTime = 0;
    return true;
}
