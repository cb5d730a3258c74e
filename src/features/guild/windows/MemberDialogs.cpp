/*
 * Fills the dialogs about one player and carries out the answers given in them. Each reads the
 * record it was opened with, turns it into numbered facts through the shared base class, and then
 * offers its buttons. The picture and the values depend on a uid being there. Answers copy the
 * record or read it again, and the checks of position rights run at the tap, not at opening. What
 * passes them goes to the model behind ownGuild().
 */
#include "features/guild/windows/MemberDialogs.h"

#include "core/functions/Calendar.h"
#include "core/functions/FieldTexts.h"
#include "core/global/Formats.h"
#include "features/guild/windows/GuildParts.h"
#include "features/store/ItemNames.h"
#include "launcher/edition/HeadPicture.h"
#include "ui/AssistantPopup.h"
#include "ui/PopupQueue.h"

using namespace platform;

namespace {

/// Whether the leader has been away for long enough is for the server to say.
void kickIfAllowed(const MemberInfo_Struct& member) {
    // Without a position of their own the player gets no tip, and nothing is sent.
    if (!ownGuild().ownPosition())
        return;
    // This stands ahead of the checks below, so removing a leader depends neither on canKick nor
    // on the comparison of positions.
    if (member.position == LeaderPositionId)
        return ownGuild().kickLeader(member);
    if (!checkGuildRight(&QVGuildPositionCfgItem::canKick, "cannotKickMember"))
        return;
    // A smaller number is a higher office: from position 3, members at 3 or 2 are turned away, and
    // one at 4 can be removed.
    if (member.position <= ownGuild().personalInfo().position)
        return showGuildTip(Locales::Get("cannotKickMemberSameOrHigher"));
    ownGuild().kickMember(member);
}

void askToAbdicate(const MemberInfo_Struct& successor) {
    // The copy is needed because the popup may be answered after the caller's record is gone.
    const auto abdicate = [successor] {
        ownGuild().Abdicate(successor);
        POPUPS::Next();
    };
    POPUPS::DisplayZerlbot(Locales::Get("abdicate_GuildMemberDealWindow"),
                           Locales::Get("abdicate_GuildMemberDealTipsInfo", positional(PlayerName{successor.userName})),
                           {.button = Locales::Get("btn_ok"), .action = abdicate});
}

} // namespace

GuildPlayerDialog::GuildPlayerDialog(std::string_view titleKey)
    : Wnd_Base({.windowClassName = "GUILDMEMBEROPTMATERIAL", .isNeedBlock = true}) {
    field("title").setText(Locales::Get(titleKey));
}

void GuildPlayerDialog::showPlayer(const GuildPlayer& player, const std::vector<Fact>& facts) {
    for (int line = 0; const Fact& fact : facts) {
        // Fields count from 1, so the first fact goes to desc_1 and value_1, and the order of the
        // list decides the fields.
        const std::string number = std::to_string(++line);
        field("desc_" + number).setText(Locales::Get(fact.captionKey));
        // An empty uid means there is no player. The zeros of an empty record would otherwise show
        // up as figures.
        field("value_" + number).setText(player.uid.empty() ? "" : fact.value);
    }
    if (!player.uid.empty())
        HeadPicture{player.uid, player.photo}.showIn(part<Sprite>("imgContainer"));
}

void GuildPlayerDialog::showMember(const MemberInfo_Struct* member) {
    // Without a member, the empty uid of this record makes showPlayer leave out the values and the
    // picture. The facts are still built first, so the rank name is looked up for NormalPosition.
    const MemberInfo_Struct shown = member ? *member : MemberInfo_Struct{{}, NormalPosition};
    showPlayer(shown, {{"nameDesc_GuildMemberDealWindow", shown.userName},
                       {"officerDesc_GuildMemberDealWindow", GlobalFunction::getGuildRankNameByLevel(shown.position)},
                       {"contributeDesc_GuildMemberDealWindow", GLOBAL::FormatNumber(shown.honor_total)},
                       {"fightPointDesc_GuildMemberDealWindow", GLOBAL::FormatNumber(shown.fightPoint)},
                       {"levelDesc_GuildMemberDealWindow", std::to_string(shown.userLevel)}});
}

/// Side by side in the middle.
void GuildPlayerDialog::offer(const std::vector<Choice>& choices) {
    // Both positions are read before the loop moves a button. A second call on the same dialog
    // would measure from buttons already moved.
    const double pitch = part("secondBtn").x() - part("actionBtn").x();
    // The laid-out secondBtn is the middle. With actionBtn at 100 and secondBtn at 200, three
    // choices go to 100, 200 and 300, two to 150 and 250, and a single one to 200.
    double x = part("secondBtn").x() - pitch * static_cast<double>(choices.size() - 1) / 2;
    for (const Choice& choice : choices) {
        Sprite& button = part<Sprite>(choice.button);
        button.setVisible(true);
        button.setX(std::exchange(x, x + pitch));
        button.get<TextField>("tf").setText(Locales::Get(choice.labelKey));
        // The action is copied, since the caller's list is gone by the time of a tap.
        onClick(choice.button, [action = choice.action] { action(); });
    }
}

void Wnd_GuildMemberDeal::excuteBeforeOpen() {
    const auto member = arguments<MemberInfo_Struct>();
    showMember(&member);
    if (member.position == LeaderPositionId) {
        part("leaderNote").setVisible(true);
        GlobalFunction::setTextByKey(&field("leaderNote._commanderLoginInfo"),
                                     "commanderLoginInfo_GuildMemberDealWindow", ownGuild().leaderAbsence(),
                                     ownGuild().leaderDisappearTime(), ownGuild().transferLimitDay());
    }
    std::vector<Choice> choices{{"actionBtn", "kick_GuildMemberDealWindow", [member] { kickIfAllowed(member); }}};
    // For anyone but the leader the list has two entries, and offer centres those without leaving
    // a gap.
    if (ownGuild().isLeader())
        choices.push_back({"secondBtn", "abdicate_GuildMemberDealWindow", [member] { askToAbdicate(member); }});
    choices.push_back({"visitBtn", "enterHome_GuildMemberDealWindow", [member] { ownGuild().goUserHome(member); }});
    offer(choices);
}

void Wnd_GuildMemberApplyDeal::excuteBeforeOpen() {
    const auto request = arguments<RequestInfo_Struct>();
    showPlayer(request, {{"nameDesc_GuildMemberApplyDealWindow", request.userName},
                         {"levelDesc_GuildMemberApplyDealWindow", std::to_string(request.userLevel)},
                         {"fightPoint_GuildMemberApplyDealWindow", GLOBAL::FormatNumber(request.fightPoint)},
                         {"applyTime_GuildMemberApplyDealWindow", GlobalFunction::getYMDBySecond(request.applyTime)}});
    // Refusing and accepting need the same right, canAgree; only the tip differs.
    const auto refuse = [request] {
        if (checkGuildRight(&QVGuildPositionCfgItem::canAgree, "cannotRefuseApply"))
            ownGuild().rejectApply(request);
    };
    const auto accept = [request] {
        if (checkGuildRight(&QVGuildPositionCfgItem::canAgree, "cannotAgreeApply"))
            ownGuild().agreeApply(request);
    };
    offer({{"actionBtn", "reject_GuildMemberApplyDealWindow", refuse},
           {"secondBtn", "agree_GuildMemberApplyDealWindow", accept},
           {"visitBtn", "enterHome_GuildMemberApplyDealWindow", [request] { ownGuild().goUserHome(request); }}});
}

void Wnd_DismissOfficer::excuteBeforeOpen() {
    // If the holder is not found among the members, the captions stand alone, and the button is
    // offered all the same.
    showMember(ownGuild().getMemberById(arguments<PositionInfo_Struct>().guildRankStatus_Struct.holder.uid));
    offer({{"actionBtn", "dismiss_GuildMemberApplyDealWindow", [this] { dismiss(); }}});
}

void Wnd_DismissOfficer::dismiss() {
    if (!checkGuildRight(&QVGuildPositionCfgItem::canAdminPosition, "cannotDismissOfficer"))
        return;
    ownGuild().dismissOfficer(arguments<PositionInfo_Struct>());
    closeWindow();
}
