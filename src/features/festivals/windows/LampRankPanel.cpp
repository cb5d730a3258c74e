/*
 * Fills the lamp window's ranking panel, which has a page for candies, one for socks and one for
 * the daily rewards. The constructor disables the tabs and asks the server for the ranking;
 * initPaihang then fills the three pages from that single answer, enables the tabs and shows the
 * first page. Both ranking pages go through the same helpers for the rows, the countdown and the
 * claim button. Later answers are ignored, so the panel shows one state for as long as it lives.
 */
#include "features/festivals/windows/LampRankPanel.h"

#include "core/global/Player.h"
#include "core/text/Locales.h"
#include "features/festivals/FestivalExchanges.h"
#include "features/festivals/windows/LampRewards.h"
#include "features/social/Velmar.h"
#include "features/store/ItemNames.h"
#include "festivals.pb.h"
#include "net/WireList.h"
#include "platform/foundation/Strings.h"
#include "ui/controls/Medal.h"
#include "ui/controls/SettlingList.h"

using namespace platform;

namespace {

/// In the order of their tabs.
constexpr std::string_view lampPages[] = {"tangguoPage", "waziPage", "jiangliPage"};

/// The item table comes from the server, and may have two of its names in Chinese.
std::string lampPrizeText(const wire::ItemInfo& item) {
    std::string text = Locales::counted(GlobalFunction::getCardNameByID(item.itemid()), item.itemcnt());
    // The names are replaced after the count has been added, wherever they stand in the text. A
    // text without them passes through unchanged.
    text = replaceFirst(text, "黄金天启", Locales::Get("shengdan_huangjintianqi"));
    return replaceFirst(text, "勋章", Locales::Get("ui_xunzhang"));
}

/// The texts of a ranking's rewards.
using PrizesByPlace = std::map<int, std::string>;

PrizesByPlace prizesByPlace(const auto& rewards) {
    PrizesByPlace prizes;
    // Keyed by rank, so the server's order does not matter. If a rank comes twice, the later entry
    // wins.
    for (const auto& reward : rewards)
        prizes[reward.rank()] = lampPrizeText(reward.iteminfo());
    return prizes;
}

/// 0 stands for none.
std::string lampPlaceText(int place) {
    return place > 0 ? Locales::Get("shengdan_paiming1") + std::to_string(place) : Locales::Get("shengdan_paiming2");
}

void fillLampRankRow(MovieClip& row, int place, const wire::LampRankItem& entry, const std::string& prize) {
    const std::pair<std::string_view, std::string> texts[] = {{"place", std::to_string(place)},
                                                              {"player", entry.name()},
                                                              {"count", std::to_string(entry.value())},
                                                              {"prize", prize}};
    for (const auto& [name, text] : texts) {
        row.get<TextField>(name).setText(text);
        // The first places get a colour of their own. Places count from 1 and the colours from 0,
        // so the test must come before podium is indexed.
        if (isOnPodium(place))
            row.get<TextField>(name).setTextColor(podium[place - 1]);
    }
    showMedal(row.get<MovieClip>("medal"), place);
    Velmar::getInstance().setVelmarIcon(row.get<MovieClip>("velmarIcon"), entry.drelksglv());
}

/// The rows, and below them the player's own count and place.
void showLampRanking(Sprite& page, const WireList<wire::LampRankItem>& ranking, PrizesByPlace prizes,
                     const std::string& ownCount) {
    SettlingList& list = SettlingList::Init(page.get("list"));
    list.setSettleTime(300ms);
    // The callback holds its own copies of the ranking and the prizes, so it does not depend on
    // this function's arguments when a row is filled. It is mutable because operator[] on the map
    // adds an empty text for a place without a prize.
    list.setCards({.symbol = "WENZI_ITEM",
                   .count = ranking.size(),
                   .gap = {0, 3},
                   .fill = [ranking, prizes](MovieClip& row, int index) mutable {
                       fillLampRankRow(row, index + 1, ranking[index], prizes[index + 1]);
                   }});
    page.get("nobody").setVisible(ranking.empty());

    // The place is not sent as such but follows from the player's position in the list: index 4 is
    // place 5. It stays 0 if the player is not listed.
    int ownPlace = 0;
    for (int index = 0; index < ranking.size(); ++index)
        if (ranking[index].userid() == BASE::_loginID)
            ownPlace = index + 1;
    page.get<TextField>("standing").setText(ownCount + ",  " + lampPlaceText(ownPlace));
}

/// It is drawn once and does not run.
void showLampCountdown(Sprite& page, std::chrono::days days, std::chrono::seconds rest) {
    // A rest of 7384 seconds splits into 2 hours, 3 minutes and 4 seconds, and the seconds are not
    // shown. Hours do not carry over into days, so a caller with a longer time must take the days
    // off first.
    const std::chrono::hh_mm_ss time(rest);
    page.get<TextField>("days").setText(std::to_string(days.count()));
    page.get<TextField>("hours").setText(std::to_string(time.hours().count()));
    page.get<TextField>("minutes").setText(std::to_string(time.minutes().count()));
}

/// What the player has won in the last round, if anything.
void offerRankReward(Sprite& page, int rewardId, const std::optional<RankClaim>& claim, PrizesByPlace prizes) {
    // Both an unreadable claim and place 0 hide the button, and no reward is offered then.
    const bool hasWon = claim && claim->place > 0;
    page.get("claimBtn").setVisible(hasWon);
    // The map is a copy, as the lookup may insert. A place without a prize yields an empty text.
    if (hasWon)
        LampReward{.id = rewardId,
                   .state = claim->isTaken ? LampReward::State::Taken : LampReward::State::Waiting,
                   .items = prizes[claim->place]}
            .offerIn(page);
}

} // namespace

LampRankPanel::LampRankPanel(Sprite& window) : LampPanel("SHENGDAN_PAIHANG", window) {
    _tabs.choose(1);
    // With no data yet there is nothing to switch to, so the tabs stay disabled until initPaihang
    // enables them.
    for (int tab = 1; tab <= std::ssize(lampPages); ++tab)
        _tabs.setEnabled(tab, false);
    CommunicateWatcher::rceRankDianliang();
}

void LampRankPanel::initPaihang(const wire::RseLoadLampRank& answer) {
    // The answer to an earlier opening may have come first.
    if (std::exchange(_isFilled, true))
        return;
    showTangguo(answer);
    showWazi(answer);
    showDailyLampRewards(part<Sprite>("jiangliPage"), answer);
    for (int tab = 1; tab <= std::ssize(lampPages); ++tab)
        _tabs.setEnabled(tab, true);
    // Tab 1 is chosen again because the constructor's choice was made while _isFilled was false,
    // and in that state switchPage hides every page.
    _tabs.choose(1);
}

void LampRankPanel::switchPage(int tab) {
    // Tabs count from 1 in the order of lampPages, so moving a name there moves its page to
    // another tab.
    for (int number = 1; const std::string_view page : lampPages)
        part(page).setVisible(number++ == tab && _isFilled);
}

// ---- The pages ----

void LampRankPanel::showTangguo(const wire::RseLoadLampRank& answer) {
    Sprite& page = part<Sprite>("tangguoPage");
    const PrizesByPlace prizes = prizesByPlace(answer.tangguoreward());
    showLampRanking(page, answer.rankitems1(), prizes,
                    Locales::Get("shengdan_tangguo") + std::to_string(answer.item1()));
    // The day's remaining time goes in as hours and minutes, with the days given as zero.
    showLampCountdown(page, {}, std::chrono::seconds(answer.timeremainday()));
    const std::optional<RankClaim> claim = RankClaim::decode(answer.dailyrankindex());
    // A value that cannot be decoded leaves the text as it is. A decoded place of 0 is still
    // written, with the wording for no place.
    if (claim)
        page.get<TextField>("won").setText(Locales::Get("shengdan_tangjiangli") + lampPlaceText(claim->place));
    offerRankReward(page, candyRankReward, claim, prizes);
}

void LampRankPanel::showWazi(const wire::RseLoadLampRank& answer) {
    Sprite& page = part<Sprite>("waziPage");
    const PrizesByPlace prizes = prizesByPlace(answer.wazireward());
    showLampRanking(page, answer.rankitems2(), prizes, Locales::Get("shengdan_wazi") + std::to_string(answer.item2()));
    const std::chrono::seconds left(answer.timeremainall());
    // Whole days are split off so that the hours stay below 24: 200000 seconds are 2 days and
    // 27200 seconds, shown as 2, 7 and 33.
    const auto days = std::chrono::floor<std::chrono::days>(left);
    showLampCountdown(page, days, left - days);
    page.get<TextField>("won").setText(Locales::Get("shengdan_wajiangli"));
    offerRankReward(page, sockRankReward, RankClaim::decode(answer.totalrankindex()), prizes);
}
