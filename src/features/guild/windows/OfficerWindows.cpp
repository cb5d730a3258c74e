/*
 * Shows the guild's officer slots and runs the dialogs that unlock and fill them. Each slot row
 * shows the part that belongs to its status, and a tap on it leads to unlocking, appointing or
 * dismissing. The slot list is read again every second and on each guild event, while the handlers
 * keep only a row's index and look the slot up when tapped. The two dialogs work from the slot
 * they were opened with and close themselves after sending.
 */
#include "features/guild/windows/OfficerWindows.h"

#include "core/functions/FieldTexts.h"
#include "core/global/Formats.h"
#include "core/global/GameClock.h"
#include "features/guild/QVGuildInteract.h"
#include "features/guild/windows/GuildParts.h"
#include "features/store/ItemNames.h"
#include "launcher/edition/HeadPicture.h"
#include "ui/WindowManager.h"

using namespace platform;

namespace {

/// A row shows one of these.
constexpr std::pair<SlotStatus, std::string_view> slotParts[] = {
    {SlotStatus::Locked, "locked"},      {SlotStatus::Unlockable, "unlock_Btn"}, {SlotStatus::Unlocking, "unlocking"},
    {SlotStatus::Vacant, "appiont_Btn"}, {SlotStatus::Held, "holderBtn"},
};

void fillSlotRow(MovieClip& row, const PositionInfo_Struct& slot) {
    const QVGuildPositionCfgItem office = guildCfg().rightsOf(slot.posLv);
    const GuildRankStatus_Struct& state = slot.guildRankStatus_Struct;
    showOfficeBadge(row.get<Holder>("badge"), slot.posLv);
    row.get<TextField>("positionName_tf").setText(GlobalFunction::getGuildRankNameByLevel(slot.posLv));
    GlobalFunction::setHtmlTextByKey(&row.get<TextField>("position_limit"),
                                     slot.posLv == LeaderPositionId ? "limitDescSiling_OfficerUnlockWindow"
                                                                    : "limitDesc_OfficerUnlockWindow",
                                     office.guildHonor, office.contri, office.guildContri,
                                     GlobalFunction::getRankNameByLevel(office.needposlv), office.needhonor);

    // Each part is switched on or off, because a refresh fills the same row again after its status
    // has changed.
    for (const auto& [status, path] : slotParts)
        row.get(path).setVisible(status == state.status);
    // This text and the two below are set whatever the status is; the loop above decides which can
    // be seen.
    GlobalFunction::setTextByKey(&row.get<TextField>("locked.unlockLevel_tf"), "unLockDesc_OfficerUnlockWindow",
                                 slot.unLocklv);
    row.get<TextField>("unlocking.time_left").setText(GLOBAL::ToTime(state.timeTick));
    showNameWithRank(row.get<TextField>("holderBtn.officerName_tf"), state.holder.userName, state.holder.rank);
}

bool mayAppoint() {
    return checkGuildRight(&QVGuildPositionCfgItem::canAdminPosition, "cannotAppiontOfficer");
}

void offerToUnlock(const PositionInfo_Struct& slot) {
    WindowManager::getInstance().openWindow(WindowManager::UnlockLimitWindow, slot);
}

void offerToAppoint(const PositionInfo_Struct& slot) {
    // The right is asked for before the candidates, so a player without it gets that tip even when
    // nobody qualifies.
    if (!mayAppoint())
        return;
    if (ownGuild().getMembersCanAppiont(slot.posLv).empty())
        return showGuildTip(Locales::Get("noMemberCouldAppiont"));
    WindowManager::getInstance().openWindow(WindowManager::AppiontOfficerWindow, slot);
}

void offerToDismiss(const PositionInfo_Struct& slot) {
    // A tap on the slot that the player holds does nothing, so nobody dismisses themselves here.
    if (!GuildInfoManager::isOwnId(slot.guildRankStatus_Struct.holder.uid))
        WindowManager::getInstance().openWindow(WindowManager::DismissOfficerWindow, slot);
}

} // namespace

// ---- The slots ----

int Wnd_OfficerUnlock::getRedTopNum() {
    return ownGuild().getCouldUnlockPositionNum();
}

void Wnd_OfficerUnlock::excuteBeforeOpen() {
    // The slots must be there before setCards, which takes its count from them and whose fill
    // reads them by index.
    _slots = ownGuild().getPositionListInfo();
    _rows.turnWith(part<Button>("leftBtn"), part<Button>("rightBtn"));
    _rows.showPageIn(field("pageNum_tf"));
    _rows.setCards({.symbol = "UnlockOfficerWindowItem",
                    .count = static_cast<int>(_slots.size()),
                    .gap = {10, 6},
                    .fill = [this](MovieClip& row, int index) { fillSlotRow(row, _slots[index]); },
                    .connect = std::bind_front(&Wnd_OfficerUnlock::connectRow, this)});
    // The tick keeps time_left running down while a slot is being unlocked.
    addTargetEvent(GLOBAL::TimeTick, GLOBAL::TIME_EVENT_SECOND, &Wnd_OfficerUnlock::update);
    addTargetEvent(QVGuildInteract::dispatcher, QVGuildInteract::EVENT_UPDATE, &Wnd_OfficerUnlock::update);
}

void Wnd_OfficerUnlock::update() {
    // Only the contents are replaced. The number of cards stays as set at opening, so the list
    // must keep its length and order for the row indexes to hold.
    _slots = ownGuild().getPositionListInfo();
    _rows.refresh();
}

void Wnd_OfficerUnlock::connectRow(MovieClip& row, int index) {
    const auto onTapOf = [&](std::string_view path, void (*offer)(const PositionInfo_Struct&)) {
        // The index and the function are copied, as the handler outlives this call. Looking up
        // _slots at the tap hands over the latest state, not the one from when the row was made.
        addTargetEvent(row.get(path), MouseEvent::click, [this, index, offer] { offer(_slots[index]); });
    };
    // All three are connected whatever the status, so a slot that goes from Unlocking to Vacant
    // needs no new handler.
    onTapOf("unlock_Btn", offerToUnlock);
    onTapOf("appiont_Btn", offerToAppoint);
    onTapOf("holderBtn", offerToDismiss);
}

// ---- Unlocking one ----

void Wnd_UnlockLimit::excuteBeforeOpen() {
    // The handler below takes a copy of this slot along, since the local one ends with this
    // method.
    const auto slot = arguments<PositionInfo_Struct>();
    const QVGuildPositionCfgItem office = guildCfg().rightsOf(slot.posLv);
    showOfficeBadge(part<Holder>("badge"), slot.posLv);
    GlobalFunction::setTextByKey(&field("honor_tf"), "honor_UnlockLimitWindow", office.unlockhonor);
    GlobalFunction::setTextByKey(&field("contribute_tf"), "contribute_UnlockLimitWindow", office.unlockcontri);
    GlobalFunction::setTextByKey(&field("time_tf"), "time_UnlockLimitWindow", GLOBAL::ToTime(office.unlocktime));
    onClick("sureBtn", [this, slot] {
        ownGuild().unLockOfficer(slot);
        closeWindow();
    });
}

// ---- Filling one ----

void Wnd_AppiontOfficer::excuteBeforeOpen() {
    // The list is taken once and not refreshed, so the index in _chosen keeps meaning the same
    // member while the dialog is open.
    _candidates = ownGuild().getMembersCanAppiont(arguments<PositionInfo_Struct>().posLv);
    const auto connect = [this](MovieClip& row, int index) {
        addTargetEvent(row, MouseEvent::click, [this, index] { choose(index); });
    };
    _rows.turnWith(part<Button>("left_btn"), part<Button>("right_btn"));
    _rows.showPageIn(field("pageNum_txt"));
    _rows.setCards({.symbol = "AppointOfficerItem",
                    .count = static_cast<int>(_candidates.size()),
                    .gap = {10, 4},
                    .fill = std::bind_front(&Wnd_AppiontOfficer::fillRow, this),
                    .connect = connect});
    onClick("OKBtn", &Wnd_AppiontOfficer::appoint);
}

void Wnd_AppiontOfficer::fillRow(MovieClip& row, int index) const {
    const MemberInfo_Struct& member = _candidates[index];
    HeadPicture{member.uid, member.photo}.showIn(row.get<Sprite>("head"));
    showNameWithRank(row.get<TextField>("memberName_tf"), member.userName, member.rank);
    GlobalFunction::setTextByKey(&row.get<TextField>("contribute_tf"), "honor_AppiontOfficerWindow",
                                 member.honor_total);
    // While nothing is chosen, the empty optional equals no index, so no row is marked.
    row.get("mark").setVisible(index == _chosen);
}

void Wnd_AppiontOfficer::choose(int index) {
    _chosen = index;
    // Refilling the rows takes the mark off the earlier choice and puts it on the new one.
    _rows.refresh();
}

void Wnd_AppiontOfficer::appoint() {
    // This asks whether there is a choice at all. Row 0 is a valid one and passes.
    if (!_chosen)
        return showGuildTip(Locales::Get("hasnotChooseMember"));
    // Asked again, because the right may have been lost since the dialog was opened.
    if (!mayAppoint())
        return;
    ownGuild().appiontOfficer(_candidates[*_chosen], arguments<PositionInfo_Struct>());
    closeWindow();
}
