#include "features/festivals/windows/LampRankPanel.h"

#include "base/BASE.h"
#include "core/GlobalFunction.h"
#include "dispatch/FestivalExchanges.h"
#include "features/social/Velmar.h"
#include "festivals.pb.h"
#include "platform/foundation/Strings.h"
#include "platform/layout/Controls.h"
#include "ui/TextTipManager.h"
#include "ui/controls/Medal.h"
#include "ui/controls/RemotePicture.h"
#include "ui/controls/SettlingList.h"

using namespace platform;

namespace {

/// In the order of their tabs.
constexpr std::string_view lampPages[] = {"tangguoPage", "waziPage", "jiangliPage"};

/// The item table comes from the server, and may have two of its names in Chinese.
std::string lampPrizeText(const wire::ItemInfo& item) {
    std::string text =
        GlobalFunction::getCardNameByID(item.itemid()) + Locales::joint("x") + std::to_string(item.itemcnt());
    text = replaceFirst(text, "黄金天启", Locales::Get("shengdan_huangjintianqi"));
    return replaceFirst(text, "勋章", Locales::Get("ui_xunzhang"));
}

std::map<int, std::string> prizesByPlace(const auto& rewards) {
    std::map<int, std::string> prizes;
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
        if (isOnPodium(place))
            row.get<TextField>(name).setTextColor(podium[place - 1]);
    }
    showMedal(row.get<MovieClip>("medal"), place);
    Velmar::getInstance().setVelmarIcon(row.get<MovieClip>("velmarIcon"), entry.drelksglv());
}

/// The rows, and below them the player's own count and place.
void showLampRanking(Sprite& page, const WireList<wire::LampRankItem>& ranking, std::map<int, std::string> prizes,
                     const std::string& ownCount) {
    SettlingList& list = SettlingList::Init(page.get("list"));
    list.setSettleTime(300ms);
    list.setCards({.symbol = "WENZI_ITEM",
                   .count = ranking.size(),
                   .gap = {0, 3},
                   .fill = [ranking, prizes](MovieClip& row, int index) mutable {
                       fillLampRankRow(row, index + 1, ranking[index], prizes[index + 1]);
                   }});
    page.get("nobody").setVisible(ranking.empty());

    int ownPlace = 0;
    for (int index = 0; index < ranking.size(); ++index)
        if (ranking[index].userid() == BASE::_userID)
            ownPlace = index + 1;
    page.get<TextField>("standing").setText(ownCount + ",  " + lampPlaceText(ownPlace));
}

/// It is drawn once and does not run.
void showLampCountdown(Sprite& page, std::chrono::days days, std::chrono::seconds rest) {
    const std::chrono::hh_mm_ss time(rest);
    page.get<TextField>("days").setText(std::to_string(days.count()));
    page.get<TextField>("hours").setText(std::to_string(time.hours().count()));
    page.get<TextField>("minutes").setText(std::to_string(time.minutes().count()));
}

} // namespace

LampRankPanel::LampRankPanel(Sprite& window) : LampPanel("SHENGDAN_PAIHANG", window) {
    _tabs.choose(1);
    for (int tab = 1; tab <= std::ssize(lampPages); ++tab)
        _tabs.setEnabled(tab, false);
    FestivalExchanges::rceRankDianliang();
}

void LampRankPanel::initPaihang(const wire::RseLoadLampRank& answer) {
    // The answer to an earlier opening may have come first.
    if (std::exchange(_isFilled, true))
        return;
    showTangguo(answer);
    showWazi(answer);
    showJiangli(answer);
    for (int tab = 1; tab <= std::ssize(lampPages); ++tab)
        _tabs.setEnabled(tab, true);
    _tabs.choose(1);
}

void LampRankPanel::switchPage(int tab) {
    for (int number = 1; const std::string_view page : lampPages)
        part(page).setVisible(number++ == tab && _isFilled);
}

// ---- The pages ----

void LampRankPanel::showTangguo(const wire::RseLoadLampRank& answer) {
    Sprite& page = part<Sprite>("tangguoPage");
    const Prizes prizes = prizesByPlace(answer.tangguoreward());
    showLampRanking(page, answer.rankitems1(), prizes,
                    Locales::Get("shengdan_tangguo") + std::to_string(answer.item1()));
    showLampCountdown(page, {}, std::chrono::seconds(answer.timeremainday()));
    if (const std::optional<RankClaim> claim = RankClaim::decode(answer.dailyrankindex()))
        page.get<TextField>("won").setText(Locales::Get("shengdan_tangjiangli") + lampPlaceText(claim->place));
    offerRankReward(page, candyRankReward, answer.dailyrankindex(), prizes);
}

void LampRankPanel::showWazi(const wire::RseLoadLampRank& answer) {
    Sprite& page = part<Sprite>("waziPage");
    const Prizes prizes = prizesByPlace(answer.wazireward());
    showLampRanking(page, answer.rankitems2(), prizes, Locales::Get("shengdan_wazi") + std::to_string(answer.item2()));
    const std::chrono::seconds left(answer.timeremainall());
    const auto days = std::chrono::floor<std::chrono::days>(left);
    showLampCountdown(page, days, left - days);
    page.get<TextField>("won").setText(Locales::Get("shengdan_wajiangli"));
    offerRankReward(page, sockRankReward, answer.totalrankindex(), prizes);
}

void LampRankPanel::showJiangli(const wire::RseLoadLampRank& answer) {
    constexpr double gap = 6;
    field("jiangliPage.lightings").setText(std::to_string(answer.lightcount()));
    for (int number = 1; const wire::DailyReward& reward : answer.dailyreward()) {
        const std::shared_ptr<MovieClip> row = Layouts::make("JIANGLI_ITEM");
        row->setName("reward" + std::to_string(number));
        row->setY((number - 1) * (row->height() + gap));
        part<Sprite>("jiangliPage.rows").addChild(row);
        const ClaimState state = std::ranges::count(answer.rewardid(), number) > 0 ? ClaimState::Taken
                                 : answer.lightcount() >= reward.lightcnt()        ? ClaimState::Waiting
                                                                                   : ClaimState::NotEarned;
        fillDailyRow(*row, number++, reward, state);
    }
}

void LampRankPanel::fillDailyRow(Sprite& row, int number, const wire::DailyReward& reward, ClaimState state) {
    row.get<MovieClip>("gift").gotoAndStop(number);
    row.get<TextField>("needed").setText(std::to_string(reward.lightcnt()) + Locales::Get("shengdan_ci"));
    std::vector<std::string> items;
    for (int place = 0; const wire::ItemInfo& item : reward.iteminfo()) {
        const std::string slot = std::to_string(++place), count = std::to_string(item.itemcnt());
        items.push_back(GlobalFunction::getCardNameByID(item.itemid()) + "<font color='#ffff00'>" +
                        Locales::joint(" x") + count + "</font>");
        if (auto* cell = row.find<Sprite>("item" + slot)) {
            cell->setVisible(true);
            RemotePicture::show(cell->get<Holder>("pic"), GlobalFunction::getCardPathByID(item.itemid()));
            row.get<TextField>("tf" + slot).setText("x" + count);
        }
    }
    offerReward(row, number, state, join(items, Locales::joint(",")));
}

// ---- Claims ----

void LampRankPanel::offerRankReward(Sprite& page, int rewardId, int claimIndex, Prizes prizes) {
    const RankClaim claim = RankClaim::decode(claimIndex).value_or(RankClaim{});
    page.get("claimBtn").setVisible(claim.isTaken || claim.place > 0);
    offerReward(page, rewardId, claim.isTaken ? ClaimState::Taken : ClaimState::Waiting, prizes[claim.place]);
}

void LampRankPanel::offerReward(Sprite& holder, int rewardId, ClaimState state, const std::string& announcement) {
    showClaimState(holder, state);
    const auto onOutcome = [announcement, holder = Weak<Sprite>(&holder)](bool isGranted) {
        if (isGranted)
            TextTipManager::getInstance().addTip(announcement);
        else if (holder)
            showClaimState(*holder, ClaimState::Waiting);
    };
    addTargetEvent(holder.get("claimBtn"), MouseEvent::click, [&holder, rewardId, onOutcome] {
        showClaimState(holder, ClaimState::Taken);
        FestivalExchanges::rceDianliangJiangli(rewardId, onOutcome);
    });
}

void LampRankPanel::showClaimState(Sprite& holder, ClaimState state) {
    holder.get<TextField>("claimBtn.tf")
        .setText(Locales::Get(state == ClaimState::Taken ? "btn_getres_2" : "btn_getres"));
    holder.get<Button>("claimBtn").setEnabled(state == ClaimState::Waiting);
}
