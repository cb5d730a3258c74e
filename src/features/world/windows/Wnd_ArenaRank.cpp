/*
 * Shows one of two rankings in ten fixed rows, with a tip that lists the rewards of a clicked row.
 * Drawing and clicking both take their players from standings(), which follows the chosen tab and
 * sorts in one way, so an index leads to the same player in both as long as the data stays the
 * same. Choosing a tab redraws the rows through updateRankInfo, which also clears the highlight.
 */
#include "features/world/windows/Wnd_ArenaRank.h"

#include "core/functions/FieldTexts.h"
#include "core/global/Formats.h"
#include "core/global/GameClock.h"
#include "features/store/ItemNames.h"
#include "features/world/ArenaSystem.h"
#include "features/world/ArenaTexts.h"
#include "platform/display/Stage.h"
#include "ui/controls/Medal.h"
#include "ui/controls/TipAt.h"
#include "world.pb.h"

using namespace platform;

namespace {

constexpr int arenaRankRows = 10;

// The values are the frames of the "change" clip, so they can't be renumbered alone.
enum class RankTrend { Steady = 1, Rising = 2, Falling = 3 };

RankTrend trendOf(const wire::RankUserInfo& player) {
    // A smaller number is the better rank: from 8 to 5 is rising, from 5 to 8 falling. A previous
    // rank of 0 or less means none, and must be tested here, or going from 0 to 5 would count as
    // falling.
    if (player.currank() < player.prerank() || player.prerank() <= 0)
        return RankTrend::Rising;
    return player.currank() > player.prerank() ? RankTrend::Falling : RankTrend::Steady;
}

void fillStanding(Sprite& row, const wire::RankUserInfo& player) {
    row.get<TextField>("rank").setText(std::to_string(player.currank()));
    row.get<TextField>("name").setText(player.name());
    row.get<TextField>("militaryRank").setText(GlobalFunction::getRankNameByLevel(player.armyrank()));
    row.get<TextField>("fightPoint").setText(GLOBAL::FormatNumber(player.combatpower()));
    row.get<MovieClip>("change").gotoAndStop(static_cast<int>(trendOf(player)));
    showMedal(row.get<MovieClip>("medal"), player.currank());
}

} // namespace

Wnd_ArenaRank::Wnd_ArenaRank() : Wnd_Base({.windowClassName = "arenaRankWindow", .isNeedBlock = true}) {}

void Wnd_ArenaRank::excuteBeforeOpen() {
    for (int index = 0; index < arenaRankRows; ++index)
        addTargetEvent(row(index), MouseEvent::mouseUp, [this, index] { showRewardOf(index); });
    // Pressing anywhere clears the old highlight, and releasing on a row then sets the new one.
    addTargetEvent(Stage::current(), MouseEvent::mouseDown, [this] { highlight(-1); });
    addTargetEvent(GLOBAL::TimeTick, GLOBAL::TIME_EVENT_SECOND, &Wnd_ArenaRank::showClearTime);
    showClearTime();
    // Tab 1 is today's ranking; standings() takes every other tab for yesterday's.
    _tabs.choose(1);
}

void Wnd_ArenaRank::updateRankInfo() {
    const std::vector<wire::RankUserInfo> players = standings();
    for (int index = 0; index < arenaRankRows; ++index) {
        // With 7 players, rows 7 to 9 are hidden; players after the tenth aren't shown.
        row(index).setVisible(index < std::ssize(players));
        if (row(index).visible())
            fillStanding(row(index), players[index]);
    }
    // The highlighted row may now hold another player.
    highlight(-1);
}

void Wnd_ArenaRank::showClearTime() {
    const std::int64_t left = ArenaSystem::getInstance().getMainInfo().nextcleartodayranktime() - GLOBAL::Timestamp();
    GlobalFunction::setHtmlTextByKey(&field("clearTime"), "arena_rankClearTime", arenaClearTime(left));
}

void Wnd_ArenaRank::showRewardOf(int index) {
    // The index must belong to a row that holds a player, since at() throws beyond the list.
    const wire::RankUserInfo player = standings().at(index);
    std::string tip = Locales::Get("arena_txt10", positional(player.currank())) + "<br />";
    for (const wire::RewardInfo& reward : player.rewardinfo())
        tip += arenaRewardLine(GlobalFunction::getCardNameByID(reward.itemid()), reward.itemcnt());
    highlight(index);
    showTipAt(row(index).get("reward"), tip, TipPlace::AtPart);
}

void Wnd_ArenaRank::highlight(int index) {
    // No row has the index -1, so that value turns all highlights off.
    for (int each = 0; each < arenaRankRows; ++each)
        row(each).get("highlight").setVisible(each == index);
}

std::vector<wire::RankUserInfo> Wnd_ArenaRank::standings() const {
    const wire::ArenaRankUIOpen& lists = ArenaSystem::getInstance().getRankInfo();
    const auto& list = _tabs.chosen() == 1 ? lists.todayrankuserinfo() : lists.yesterdayrankuserinfo();
    // Sorts a copy, so the ArenaSystem's list keeps its order.
    std::vector players(list.begin(), list.end());
    std::ranges::stable_sort(players, {}, &wire::RankUserInfo::currank);
    return players;
}
