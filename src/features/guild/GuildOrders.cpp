// The requests of `GuildInfoManager`. What their answers change stands in GuildNews.cpp.

#include "base/BASE.h"
#include "core/text/Locales.h"
#include "features/guild/GuildCfg.h"
#include "features/guild/GuildInfoManager.h"
#include "features/guild/GuildRequest.h"
#include "ui/TextTipManager.h"

namespace {

// Only the operation and the player are set; `Abdicate()` and `sendAboutOfficer()` add the rest.
wire::RceGuildOp requestAbout(GuildOperation operation, const std::string& uid) {
    wire::RceGuildOp request = guildRequest(operation);
    request.set_uid(uid);
    return request;
}

// Serves both ends of an unlocking, its start and the report that the time is up.
void sendAboutSlot(GuildOperation operation, int guildId, int position) {
    wire::RceGuildOp request = guildRequest(operation);
    request.set_guildid(guildId);
    request.set_position(position);
    sendGuildRequest(request);
}

// Used with the position to be given when appointing, and with the one now held when dismissing.
void sendAboutOfficer(GuildOperation operation, const std::string& uid, int position) {
    wire::RceGuildOp request = requestAbout(operation, uid);
    request.set_position(position);
    sendGuildRequest(request);
}

} // namespace

/// Once for each membership, unless it fails.
void GuildInfoManager::initGuildInfo(Wait wait) {
    // `std::exchange` reads the flag and lowers it in one go, so a second call before the answer
    // returns here. Without a guild it is not reached, and the flag stays up.
    if (!hasGuild() || !std::exchange(_isFirstRequestSimpleInfo, false))
        return;
    // On failure the flag goes up again and the next call retries. Only a caller that waits gets a
    // request that is not silent.
    sendGuildRequest(guildRequest(OPT_GUILD_DETAIL_INFO),
                     {.onFailure = [this] { _isFirstRequestSimpleInfo = true; }, .isSilent = wait == Wait::No});
}

// ---- Members ----

void GuildInfoManager::agreeApply(const RequestInfo_Struct& request) {
    sendGuildRequest(requestAbout(OPT_ACCEPT_JOIN, request.uid));
}

void GuildInfoManager::rejectApply(const RequestInfo_Struct& request) {
    sendGuildRequest(requestAbout(OPT_REFUSE_JOIN, request.uid));
}

void GuildInfoManager::kickMember(const MemberInfo_Struct& member) {
    sendGuildRequest(requestAbout(OPT_KICK_MEMBER, member.uid));
}

void GuildInfoManager::kickLeader(const MemberInfo_Struct& leader) {
    sendGuildRequest(requestAbout(OPT_GUILD_KICK_LEADER, leader.uid));
}

void GuildInfoManager::Abdicate(const MemberInfo_Struct& successor) {
    wire::RceGuildOp request = requestAbout(OPT_Abdicate, successor.uid);
    // The server is told the guild's name and id as well as the successor, both from the summary.
    request.set_guildname(_own.summary.guildName);
    request.set_flag(1);
    request.set_guildid(_own.summary.guildId);
    sendGuildRequest(request);
}

void GuildInfoManager::ExitGuild() {
    sendGuildRequest(requestAbout(OPT_EXIT_GUILD, BASE::_loginID));
}

void GuildInfoManager::changeGuildAnnouncement(const std::string& text) {
    wire::RceGuildOp request = guildRequest(OPT_ALTER_ANNOUNCEMENT);
    request.set_info(text);
    sendGuildRequest(request);
}

// ---- Offices ----

void GuildInfoManager::unLockOfficer(const PositionInfo_Struct& slot) {
    const auto refuse = [](std::string_view key) { TextTipManager::getInstance().addTip(Locales::Get(key)); };
    const QVGuildPositionCfgItem* office = guildCfg().getPosition(slot.posLv);
    // A slot without a table row is refused with the same words as a missing right. Testing the
    // row first also guards the price comparisons below.
    if (!office || !guildCfg().rightsOf(_own.personal.position).canAdminPosition)
        return refuse("cannotUnlockOfficer");
    // Contribution is compared before honour, so a guild short of both is told about contribution
    // only. Holding exactly the price is enough.
    if (_own.summary.guildContribute < office->unlockcontri)
        return refuse("guildContr_cannot");
    if (_own.summary.guildHonor < office->unlockhonor)
        return refuse("guildHonor_cannot");
    sendAboutSlot(OPT_UNLOCK_POSITION, guildId(), slot.posLv);
}

void GuildInfoManager::countUnlocksDown() {
    for (GuildRankStatus_Struct& slot : _own.slots) {
        // The tick is lowered only for a slot that is counting. From 2, the first call leaves 1
        // and goes on to the next slot; the second reaches 0 and ends the countdown. A slot that
        // starts at 0 ends on the first call.
        if (!slot.isCountingDown || --slot.timeTick > 0)
            continue;
        // Cleared so that later calls skip this slot and its end is reported just once.
        slot.isCountingDown = false;
        sendUnlockSuccess(slot.rank);
    }
}

void GuildInfoManager::sendUnlockSuccess(int position) {
    // The right is tested here and not in the countdown, so the slots run down for each member
    // while only those with the right send the report.
    if (guildCfg().rightsOf(_own.personal.position).canAdminPosition)
        sendAboutSlot(OPT_UNLOCK_END, guildId(), position);
}

void GuildInfoManager::appiontOfficer(const MemberInfo_Struct& member, const PositionInfo_Struct& slot) {
    sendAboutOfficer(OPT_PROMOTE, member.uid, slot.posLv);
}

void GuildInfoManager::dismissOfficer(const PositionInfo_Struct& slot) {
    const GuildRankStatus_Struct& state = slot.guildRankStatus_Struct;
    // Nothing is sent if the holder is the player. The holder and rank come from the slot's
    // recorded state.
    if (!isOwnId(state.holder.uid))
        sendAboutOfficer(OPT_DISMISS_POSITION, state.holder.uid, state.rank);
}
