/*
 * Shows the guild's summary and lets the player edit the announcement, open the work windows or
 * leave. The work buttons come from one table, which serves both their taps and their badges.
 * update redraws everything from the model and also ends editing, so the announcement is typed
 * between beginEditing and the next update. Leaving passes through askToExit and then
 * exitIfAllowed, which checks again once the question is answered.
 */
#include "features/guild/windows/MyGuildPanel_GuildMainWindow.h"

#include "core/GameEvent.h"
#include "core/GameNews.h"
#include "core/functions/FieldTexts.h"
#include "core/rules/CheckBanWords.h"
#include "features/guild/windows/OfficerWindows.h"
#include "features/guild/windows/Wnd_GuildDonate.h"
#include "features/guild/windows/Wnd_GuildFight.h"
#include "features/guild/windows/Wnd_GuildLevelUp.h"
#include "features/guild/windows/Wnd_GuildWelfare.h"
#include "features/social/rules/ChatRules.h"
#include "features/store/ItemNames.h"
#include "ui/Dialogs.h"
#include "ui/WindowManager.h"

using namespace platform;

namespace {

// One row per button: where it is, which window it opens, and the function that counts for its
// badge. A new row gets its tap and its badge without further code, but the material needs a numMc
// with a num_tf at that path.
constexpr struct WorkButton {
    std::string_view path;
    WindowManager::Name window;
    int (*badge)();
} workButtons[] = {
    {"fightBtn", WindowManager::QVGuildFight, Wnd_GuildFight::getRedTopNum},
    {"officerBtn", WindowManager::OfficerUnlockWindow, Wnd_OfficerUnlock::getRedTopNum},
    {"welfareBtn", WindowManager::QVGuildWelfare, Wnd_GuildWelfare::getRedTopNum},
    {"donateBtn", WindowManager::QVGuildDonate, Wnd_GuildDonate::getRedTopNum},
    {"levelUoBtn", WindowManager::QVGuildLevelUp, Wnd_GuildLevelUp::getRedTopNum},
};

// This is the text after the ban word check, not the stored one. The field shows it, and
// sendAnnouncement compares with it.
std::string shownAnnouncement() {
    return CheckBanWords::check(ownGuild().guildSimpleInfo().pronouncement);
}

bool mayAnnounce() {
    return checkGuildRight(&QVGuildPositionCfgItem::canAlterAnnouncement, "cannotNotAlterAnnouncement");
}

// The leader is counted as a member, so a guild of 1 has nobody else in it.
bool leadsOthers() {
    return ownGuild().isLeader() && ownGuild().getMemSize() > 1;
}

/// Members may have joined while the question stood.
void exitIfAllowed() {
    const QVGuildPositionCfgItem* position = ownGuild().ownPosition();
    if (!position)
        return;
    // The tip names the player's own office, since it is the office that forbids leaving.
    if (!position->canExit) {
        const std::string title = GlobalFunction::getGuildRankNameByLevel(ownGuild().personalInfo().position);
        return showGuildTip(Locales::Get("cannotExitGuild", positional(title)));
    }
    if (leadsOthers())
        return showGuildTip(Locales::Get("cannotExit_hasMembers"));
    ownGuild().ExitGuild();
}

void askToExit() {
    // A leader with members gets no question to confirm, only a message with the number of days
    // from leaderDisappearTime().
    if (leadsOthers())
        return GLOBAL::Message(Locales::Get("sureExitGuild_1", positional(ownGuild().leaderDisappearTime())));
    GLOBAL::confirm(Locales::Get("sureExitGuild"),
                    {.ok = Locales::Get("btn_ok"), .cancel = Locales::Get("btn_quxiao"), .action = exitIfAllowed});
}

} // namespace

void MyGuildPanel_GuildMainWindow::registerEvent() {
    using Panel = MyGuildPanel_GuildMainWindow;
    // The reference may be kept in the handler, because the table lives as long as the program.
    for (const WorkButton& button : workButtons)
        onClick(button.path, [&button] { WindowManager::getInstance().openWindow(button.window); });
    onClick("exit_btn", [] { askToExit(); });
    onClick("announcement", &Panel::beginEditing);
    onClick("changeBtn", &Panel::sendAnnouncement);
    addTargetEvent(field("announcement"), TextField::textInput, &Panel::limitInput);
    // The badge counts change outside this panel, so this event redraws it.
    addTargetEvent(GlobalReference::dispatcher, GameEvent::EVENT_UPDATE_RED_NUM, &Panel::update);
}

void MyGuildPanel_GuildMainWindow::update() {
    const GuildSimpleInfo_Struct& guild = ownGuild().guildSimpleInfo();
    const MemberInfo_Struct* leader = ownGuild().getLeaderMemberInfo();
    showGuildFlag(part<Holder>("flag"), guild.guildIconId);
    GlobalFunction::setTextByKey(&field("guildName"), "GuildName_Desc", PlayerName{guild.guildName});
    // The leader's record may be missing from the member list. The name comes from the guild's
    // summary, and the rank then falls back to 0.
    showNameWithRank(field("commander"), guild.leaderName, leader ? leader->rank : 0);
    showShare(field("member"), guild.memberNum, guild.maxMemerNum);
    showFigure(field("level"), guild.guildLevel);
    showFigure(field("honor"), guild.guildHonor);
    showFigure(field("contribution"), guild.guildContribute);
    showFigure(field("fightPoint"), ownGuild().getGuildTotalFightPoint());
    showFigure(field("myHonor"), ownGuild().personalInfo().honor);
    showFigure(field("myContribution"), ownGuild().personalInfo().contribution);

    field("announcement").setText(shownAnnouncement());
    // The field has just been given the stored announcement again, so typing ends with it and
    // changeBtn disappears.
    setEditing(Editing::None);
    showBadges();
}

void MyGuildPanel_GuildMainWindow::showBadges() {
    for (const WorkButton& button : workButtons) {
        Sprite& badge = part<Sprite>(button.path).get<Sprite>("numMc");
        const int number = button.badge();
        badge.setVisible(number != 0);
        showFigure(badge.get<TextField>("num_tf"), number);
    }
}

// ---- The announcement ----

void MyGuildPanel_GuildMainWindow::beginEditing() {
    TextField& announcement = field("announcement");
    // A tap while already typing must not move the caret to the end. This is tested first, so such
    // a tap gives no tip about rights either.
    if (announcement.takesText() || !mayAnnounce())
        return;
    setEditing(Editing::Type);
    announcement.takeFocus();
    // An empty selection at the end puts the caret behind the last character.
    announcement.select(announcement.text().size(), announcement.text().size());
}

void MyGuildPanel_GuildMainWindow::setEditing(Editing editing) {
    field("announcement").setEditing(editing);
    part("changeBtn").setVisible(editing == Editing::Type);
}

void MyGuildPanel_GuildMainWindow::limitInput(TextField::TextEvent& typed) {
    // The selected part is left out of the sum, because the typed text will replace it. A full
    // field still takes a letter typed over a selected one.
    if (!lineHasRoomFor(field("announcement").textBesideSelection(), typed.value, longestAnnouncement))
        typed.preventDefault();
}

void MyGuildPanel_GuildMainWindow::sendAnnouncement() {
    // The text is read first, because update below overwrites the field.
    const std::string text = field("announcement").text();
    if (!mayAnnounce())
        return;
    // This and the check of rights return before update, so the field stays open with what was
    // typed.
    if (text.empty())
        return showGuildTip(Locales::Get("hasNoInfo_myGuildPanel"));
    update(); // until the server agrees, the old one stands
    // Typing has already ended here, so an unchanged text closes the editor and is not sent.
    if (text == shownAnnouncement())
        return showGuildTip(Locales::Get("hasNoChange_myGuildPanel"));
    ownGuild().changeGuildAnnouncement(text);
}
