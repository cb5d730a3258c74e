/*
 * Shows either the guild's members or its join requests in one paged strip. Choosing a tab runs
 * updateShow, which switches the headers, hands the matching records to showRows and returns to
 * the first page. The record type picks the fillRosterRow overload, so both lists share the same
 * paging and tap handling.
 */
#include "features/guild/windows/MemberPanel_GuildMainWindow.h"

#include "core/functions/Calendar.h"
#include "core/text/Locales.h"
#include "features/guild/windows/GuildParts.h"
#include "features/store/ItemNames.h"

using namespace platform;

namespace {

constexpr int memberChannel = 1;

/// From half the days after which the leader may be removed.
bool isLeaderMissed() {
    // Doubling the absence avoids halving an odd limit: with a limit of 7 days, 3 days give 6 and
    // do not count yet, while 4 give 8 and do.
    return 2 * ownGuild().leaderAbsence() >= ownGuild().leaderDisappearTime();
}

void fillRosterRow(MovieClip& row, const MemberInfo_Struct& member) {
    showOfficeBadge(row.get<Holder>("badge"), member.position);
    row.get<TextField>("t1").setText(GlobalFunction::getGuildRankNameByLevel(member.position));
    showNameWithRank(row.get<TextField>("t2"), member.userName, member.rank);
    showFigure(row.get<TextField>("t3"), member.fightPoint);
    showFigure(row.get<TextField>("t4"), member.honor_total);
    showFigure(row.get<TextField>("t5"), member.honor_threeDays);
    // Set both ways, for the leader's row and for every other.
    row.get("_loginTimeTag").setVisible(member.position == LeaderPositionId && isLeaderMissed());
}

void fillRosterRow(MovieClip& row, const RequestInfo_Struct& request) {
    showNameWithRank(row.get<TextField>("t1"), request.userName, request.rank);
    showFigure(row.get<TextField>("t2"), request.userLevel);
    showFigure(row.get<TextField>("t3"), request.fightPoint);
    row.get<TextField>("t4").setText(GlobalFunction::getYMDBySecond(request.applyTime));
}

} // namespace

void MemberPanel_GuildMainWindow::registerEvent() {
    _rows.turnWith(part<Button>("left_btn"), part<Button>("right_btn"));
    _rows.showPageIn(field("pageNum_txt"));
}

void MemberPanel_GuildMainWindow::setShow() {
    // Nothing is drawn here directly: the rows are filled by the callback that _channels was built
    // with.
    _channels.choose(memberChannel);
}

void MemberPanel_GuildMainWindow::updateShow() {
    const bool showsMembers = _channels.chosen() == memberChannel;
    const std::vector<RequestInfo_Struct>& requests = ownGuild().applyInfoArray();
    // This is marked on either tab, so waiting requests are noticed from the member list too.
    showAttention(field("applyMember_desc"), !requests.empty());
    part("memberHeader").setVisible(showsMembers);
    part("applyHeader").setVisible(!showsMembers);
    part("noRequests").setVisible(!showsMembers && requests.empty());
    if (showsMembers)
        showRows(ownGuild().getMembers(), "MemberChannel_Item");
    else
        showRows(requests, "ApplyMemberChannel_Item");
    // This comes after showRows, because the page has to be drawn from the new cards.
    _rows.showPage(1);
}

/// The rows keep copies: a page is only made when it comes into view.
template <class Record>
void MemberPanel_GuildMainWindow::showRows(const std::vector<Record>& records, std::string symbol) {
    const auto connect = [this, records](MovieClip& row, int index) {
        addTargetEvent(row, MouseEvent::click, [record = records[index]] {
            // The player's own row answers with a tip instead of a dialog.
            if (GuildInfoManager::isOwnId(record.uid))
                return showGuildTip(Locales::Get("cannotCheckYouself"));
            GuildInfoManager::memberInfoCheck(record);
        });
    };
    _rows.setCards({.symbol = std::move(symbol),
                    .count = static_cast<int>(records.size()),
                    .gap = {10, 2},
                    .fill = [records](MovieClip& row, int index) { fillRosterRow(row, records[index]); },
                    .connect = connect});
}
