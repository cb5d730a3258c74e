/*
 * Carries the player's guild membership: it opens the fitting windows, sends orders to the server
 * and applies what the server has agreed to. The orders about members and offices change nothing
 * locally; the matching success handlers update the lists and close the dialogs later. One flag
 * guards the request for the guild's detail, so that it is sent once and becomes due again after a
 * failure or on leaving. A tick each second drives the countdown of slots that are being unlocked.
 */
#include "features/guild/GuildInfoManager.h"

#include "base/yard/PlayerLevel.h"
#include "base/yard/Switching.h"
#include "core/global/GameClock.h"
#include "core/global/Player.h"
#include "core/text/Locales.h"
#include "features/guild/GuildCfg.h"
#include "features/guild/GuildRequest.h"
#include "features/social/chat/GuildChatInfoManager.h"
#include "ui/TextTipManager.h"
#include "ui/WindowManager.h"

namespace {

/// Those on top come first.
constexpr WindowManager::Name windowsOfAMember[] = {
    WindowManager::UnlockLimitWindow,   WindowManager::AppiontOfficerWindow,  WindowManager::DismissOfficerWindow,
    WindowManager::OfficerUnlockWindow, WindowManager::GuildMemberDealWindow, WindowManager::GuildMemberApplyDealWindow,
    WindowManager::QVGuildDonate,       WindowManager::QVGuildFight,          WindowManager::QVGuildLevelUp,
    WindowManager::QVGuildWelfare,      WindowManager::GuildMainWindow};

// The base of the orders that concern one player; callers add further fields before sending.
wire::RceGuildOp requestAbout(GuildOperation operation, const std::string& uid) {
    wire::RceGuildOp request = guildRequest(operation);
    request.set_uid(uid);
    return request;
}

// Orders about a slot name the guild and the position, but no player.
wire::RceGuildOp requestAboutSlot(GuildOperation operation, int guildId, int position) {
    wire::RceGuildOp request = guildRequest(operation);
    request.set_guildid(guildId);
    request.set_position(position);
    return request;
}

// Appointing and dismissing need both the player and the position.
void sendAboutOfficer(GuildOperation operation, const std::string& uid, int position) {
    wire::RceGuildOp request = requestAbout(operation, uid);
    request.set_position(position);
    sendGuildRequest(request);
}

} // namespace

GuildInfoManager& GuildInfoManager::getInstance() {
    // Built on the first call, which is also when the tick listener is added.
    static GuildInfoManager instance;
    return instance;
}

GuildInfoManager::GuildInfoManager() {
    GLOBAL::TimeTick.addEventListener(GLOBAL::TIME_EVENT_SECOND, this, &GuildInfoManager::sendUnlockSuccess);
}

// ---- The ways to it ----

bool GuildInfoManager::couldOpenGuild() const {
    // The required level itself is enough: if 10 is needed, 10 passes and 9 does not.
    return BASE::levelNow().level >= guildCfg().createLimit().needLv;
}

void GuildInfoManager::openGuildWindow() {
    if (!couldOpenGuild())
        return;
    // On the first visit the detail is asked for and this call opens no window. Once the flag is
    // down, later calls go straight to the window.
    if (hasGuild() && _isFirstRequestSimpleInfo)
        return initGuildInfo(Wait::Yes);
    if (hasGuild())
        openGuildMainWindow();
    else
        WindowManager::getInstance().openWindow(WindowManager::QVGuildList);
}

void GuildInfoManager::openGuildMainWindow() const {
    // Tested again because this method is public and can be called without passing through
    // `openGuildWindow()`.
    if (hasGuild())
        WindowManager::getInstance().openWindow(WindowManager::GuildMainWindow);
}

void GuildInfoManager::openOfficerWindow() {
    WindowManager::getInstance().openWindow(WindowManager::OfficerUnlockWindow);
}

void GuildInfoManager::memberInfoCheck(const MemberInfo_Struct& member) {
    WindowManager::getInstance().openWindow(WindowManager::GuildMemberDealWindow, member);
}

void GuildInfoManager::memberInfoCheck(const RequestInfo_Struct& request) {
    WindowManager::getInstance().openWindow(WindowManager::GuildMemberApplyDealWindow, request);
}

const GuildPersonalInfo_Struct& GuildInfoManager::getRankListPersonalInfo() {
    // The request is silent and its answer comes later, so the returned reference shows what is
    // known at this moment.
    initGuildInfo();
    return personalInfo();
}

const GuildSimpleInfo_Struct& GuildInfoManager::getRankListGuildInfo() {
    initGuildInfo();
    return guildSimpleInfo();
}

/// Once for each membership, unless it fails.
void GuildInfoManager::initGuildInfo(Wait wait) {
    // The order of the tests matters: without a guild the flag is left up for a later membership.
    // It goes down before the request is sent, so calls made while the answer is pending do not
    // send a second one.
    if (!hasGuild() || !std::exchange(_isFirstRequestSimpleInfo, false))
        return;
    // A failure raises the flag again, so the next call retries. The request is silent unless the
    // player is waiting for it.
    requestGuildSimpleInfo({.onFailure = [this] { _isFirstRequestSimpleInfo = true; }, .isSilent = wait == Wait::No});
}

void GuildInfoManager::goUserHome(const GuildPlayer& player) {
    // An unknown player or the player's own id is ignored, and view mode stays as it was.
    if (player.uid.empty() || isOwnId(player.uid))
        return;
    BASE::LoadBase(player.uid, Mode::View);
    // Stays set until `resetViewMode()` is called.
    _isViewMode = true;
}

// ---- Orders about members ----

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
    // Besides the successor, this order carries the guild's name and id, taken from the summary
    // held here.
    request.set_guildname(guildSimpleInfo().guildName);
    request.set_flag(1);
    request.set_guildid(guildSimpleInfo().guildId);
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

// ---- Orders about offices ----

void GuildInfoManager::unLockOfficer(const PositionInfo_Struct& slot) {
    // Shows the reason as a tip; each use returns at once, so only the first failed condition is
    // told.
    const auto refuse = [](std::string_view key) { TextTipManager::getInstance().addTip(Locales::Get(key)); };
    const QVGuildPositionCfgItem* office = guildCfg().getPosition(slot.posLv);
    // The null test has to stay ahead of the comparisons below, which read the office's prices.
    if (!office || !guildCfg().rightsOf(personalInfo().position).canAdminPosition)
        return refuse("cannotUnlockOfficer");
    // The exact price is enough: with a price of 500, a guild holding 500 passes and one holding
    // 499 is refused.
    if (guildSimpleInfo().guildContribute < office->unlockcontri)
        return refuse("guildContr_cannot");
    if (guildSimpleInfo().guildHonor < office->unlockhonor)
        return refuse("guildHonor_cannot");
    sendGuildRequest(requestAboutSlot(OPT_UNLOCK_POSITION, guildId(), slot.posLv));
}

void GuildInfoManager::sendUnlockSuccess() {
    // The countdown is advanced before the right is looked at, so it also runs for members without
    // that right. Only those who may administer positions report the end to the server.
    for (const int position : countUnlocksDown())
        if (guildCfg().rightsOf(personalInfo().position).canAdminPosition)
            sendGuildRequest(requestAboutSlot(OPT_UNLOCK_END, guildId(), position));
}

void GuildInfoManager::appiontOfficer(const MemberInfo_Struct& member, const PositionInfo_Struct& slot) {
    sendAboutOfficer(OPT_PROMOTE, member.uid, slot.posLv);
}

void GuildInfoManager::dismissOfficer(const PositionInfo_Struct& slot) {
    const GuildRankStatus_Struct& state = slot.guildRankStatus_Struct;
    // Players cannot dismiss themselves; for their own id nothing is sent.
    if (!isOwnId(state.holder.uid))
        sendAboutOfficer(OPT_DISMISS_POSITION, state.holder.uid, state.rank);
}

// ---- What the server has agreed to ----

void GuildInfoManager::agreeApplySuccess(const std::string& uid) {
    WindowManager::getInstance().closeWindow(WindowManager::QVGuildList);
    WindowManager::getInstance().closeWindow(WindowManager::GuildMemberApplyDealWindow);
    delMemberApply(uid);
    // When the player is the one accepted, the applications still open elsewhere are dropped.
    if (isOwnId(uid))
        clearReqestGuild();
}

void GuildInfoManager::rejectApplySuccess(const std::string& uid, int guildId) {
    WindowManager::getInstance().closeWindow(WindowManager::GuildMemberApplyDealWindow);
    delMemberApply(uid);
    // `guildId` here is the parameter, the guild that refused, not the player's own guild.
    delRequestGuild(guildId);
}

void GuildInfoManager::kickMemberSuccess(const std::string& uid) {
    // If the player is the one removed, the whole membership goes, so the handler ends before it
    // touches the member list.
    if (isOwnId(uid)) {
        TextTipManager::getInstance().addTip(Locales::Get("youAreKickedOff"));
        return leaveGuild();
    }
    WindowManager::getInstance().closeWindow(WindowManager::GuildMemberDealWindow);
    removeMemByUID(uid);
}

void GuildInfoManager::ExitGuildSuccess(const std::string& uid) {
    // Someone else's exit removes one entry; the player's own ends the membership here.
    isOwnId(uid) ? leaveGuild() : removeMemByUID(uid);
}

void GuildInfoManager::AbdicateSuccess() {
    // Only the dialog is closed; the change of leader itself is not applied here.
    WindowManager::getInstance().closeWindow(WindowManager::GuildMemberDealWindow);
}

void GuildInfoManager::leaveGuild() {
    // The windows go first, so that none is left open over data that the next step clears.
    for (const WindowManager::Name window : windowsOfAMember)
        WindowManager::getInstance().closeWindow(window);
    clearGuildInfo();
    // Makes the detail due again, so a later membership asks for its own guild.
    _isFirstRequestSimpleInfo = true;
    // Otherwise the messages of the old guild would still be there in the next one.
    GuildChatInfoManager::getInstance().clearMessage();
}
