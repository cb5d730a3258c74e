/*
 * Runs the festival tabs, which are tied to their panel, period and request by their position in
 * one table. Opening writes the dates, hides the tabs without an announced period, chooses the
 * first one left and binds the buttons. Choosing a tab for the first time sends its request, and
 * the setters then fill the panel from the answer. The word exchange stores its offers, which both
 * the clicks and the word counts read later, so the offers must be stored before the counts are
 * applied.
 */
#include "features/festivals/windows/Wnd_FestivalActivityWindow.h"

#include "core/functions/Calendar.h"
#include "core/text/Locales.h"
#include "features/festivals/FestivalActivitySystem.h"
#include "features/festivals/FestivalExchanges.h"
#include "features/festivals/rules/WordMessages.h"
#include "features/store/ItemNames.h"
#include "platform/layout/Controls.h"
#include "ui/Notices.h"
#include "ui/controls/RemotePicture.h"

using namespace platform;

namespace {

struct FestivalTab {
    FestivalType type;
    std::string panel;
    void (*askForData)();
};

// The order must match the tab buttons: tab number n, counted from 1, is entry n - 1 here.
const FestivalTab festivalTabs[] = {
    {FestivalType::RedPacket, "giftBag", CommunicateWatcher::requestRedPacketInfo},
    {FestivalType::WordExchange, "gxfcPanel", CommunicateWatcher::requestWordRewards},
    {FestivalType::Snowman, "snowManPanel", CommunicateWatcher::requestSnowman},
};

/// As they stand in the words' keys and in the names of their counts.
const std::string wordNames[] = {"gong", "xi", "fa", "cai"};
constexpr int exchangeRows = 3;

std::string dateLine(const FestivalPeriod& period) {
    return GlobalFunction::getShortDateNew(period.begin) + Locales::Get("festival_activity_to") +
           GlobalFunction::getShortDateNew(period.end);
}

} // namespace

Wnd_FestivalActivityWindow::Wnd_FestivalActivityWindow() : Wnd_Base({.windowClassName = "FestivalActivityPanel"}) {}

void Wnd_FestivalActivityWindow::excuteBeforeOpen() {
    layOutTabs();
    onClick("giftBag.takeBtn", [] { CommunicateWatcher::requestRedPacket(); });
    bindWordPanel();
    bindSnowPanel();
}

// Hidden tabs are counted as well, so the numbers keep matching the table. If only the snowman is
// announced, tabs 1 and 2 are hidden and 3 is chosen. If none is, no tab is chosen and
// "noFestival" shows.
void Wnd_FestivalActivityWindow::layOutTabs() {
    std::optional<int> firstAnnounced;
    for (int number = 1; const FestivalTab& tab : festivalTabs) {
        const FestivalPeriod period = FestivalActivitySystem::period(tab.type);
        field(tab.panel + ".dates").setText(dateLine(period));
        if (!period.isAnnounced())
            _tabs.hide(number);
        else if (!firstAnnounced)
            firstAnnounced = number;
        ++number;
    }
    part("noFestival").setVisible(!firstAnnounced);
    if (firstAnnounced)
        _tabs.choose(*firstAnnounced);
}

void Wnd_FestivalActivityWindow::showTab(int chosen) {
    for (int number = 1; const FestivalTab& tab : festivalTabs)
        part(tab.panel).setVisible(number++ == chosen);
    // `insert` reports true only for a number that was not in the set, so going back to a tab
    // sends no second request.
    if (_tabsThatAsked.insert(chosen).second)
        festivalTabs[chosen - 1].askForData();
}

// The texts are looked up at binding and kept in the handler, so the views passed in need not
// outlive this call.
void Wnd_FestivalActivityWindow::bindHelp(std::string_view button, std::string_view titleKey,
                                          std::string_view textKey) {
    onClick(button, [title = Locales::Get(titleKey), text = Locales::Get(textKey)] {
        GlobalFunction::openLongTextInfoWindow(title, text, LongTextArguments::Kind::Html);
    });
}

// ---- The red packet ----

void Wnd_FestivalActivityWindow::setRedPacketData(bool isTaken) {
    // The button needs both: a packet that is not taken yet and a state that allows it. Failing
    // either gives the same "over" label.
    const bool canTake = !isTaken && FestivalActivitySystem::getRedPacketState();
    field("giftBag.takeTxt")
        .setText(Locales::Get(canTake ? "festival_redPacketsBtnTx" : "festival_redPacketsBtnTxOver"));
    part<Button>("giftBag.takeBtn").setEnabled(canTake);
}

// ---- The word exchange ----

void Wnd_FestivalActivityWindow::bindWordPanel() {
    bindHelp("gxfcPanel.help_bt", "festival_CollectEx_helpTile", "festival_CollectEx_helpInfo");
    // The handlers are bound once and look up the offer at the click, so they follow a newer
    // answer. The bounds check covers a click before the first answer and a row that has no offer.
    for (int row = 0; row < exchangeRows; ++row)
        onClick("gxfcPanel.exchangeBtn" + std::to_string(row), [this, row] {
            if (row < std::ssize(gxfcRewardArr))
                CommunicateWatcher::requestWordExchange(gxfcRewardArr[row].rewardid());
        });
}

void Wnd_FestivalActivityWindow::setGxfcData(const wire::RseGetRewardList& reply) {
    const auto& offers = reply.rewardinfo();
    // Offers past the third are dropped because the panel has no row for them. Five offers leave
    // three, and two leave two. The old list is replaced as a whole.
    gxfcRewardArr.assign(offers.begin(), offers.begin() + std::min(offers.size(), exchangeRows));
    for (int row = 0; const wire::WordRewardInfo& offer : gxfcRewardArr)
        showExchangeRow(row++, offer);
    // Comes last because it walks the stored offers to set the exchange buttons.
    setgxfcWordnums(wordsHeld(reply));
}

void Wnd_FestivalActivityWindow::showExchangeRow(int row, const wire::WordRewardInfo& offer) {
    const Sprite& panel = part<Sprite>("gxfcPanel");
    const std::string number = std::to_string(row);
    const WordCounts need = wordNums(offer);
    // `filled` advances only for words that are needed, so the cells have no gaps. For row 1 and a
    // need of 1, 0, 2, 0, "gong" goes to "item10" and "fa" to "item11".
    for (int word = 0, filled = 0; word < std::ssize(need); ++word) {
        if (need[word] <= 0)
            continue;
        auto& cell = panel.get<MovieClip>("item" + number + std::to_string(filled++));
        cell.setVisible(true);
        // Frames count from 1 in the order of `wordNames`, so "fa", at index 2, is frame 3.
        cell.gotoAndStop(word + 1);
        cell.get<TextField>("word").setText(Locales::Get("festival_CollectEx_" + wordNames[word]));
        cell.get<TextField>("count").setText("x" + std::to_string(need[word]));
    }
    panel.get<TextField>("rewardName" + number).setText(GlobalFunction::getCardNameByID(offer.rewarditem()));
    RemotePicture::show(panel.get<Holder>("image_" + number), GlobalFunction::getCardPathByID(offer.rewarditem()));
    panel.get<TextField>("giftNum" + number).setText("x" + std::to_string(offer.itemcount()));
}

// Can be called with new counts alone, since the offers are kept from the last list. Before any
// list has come, it writes the counts and touches no button.
void Wnd_FestivalActivityWindow::setgxfcWordnums(const WordCounts& held) {
    for (int word = 0; word < std::ssize(held); ++word)
        field("gxfcPanel." + wordNames[word] + "Nums").setText(std::to_string(held[word]));
    for (int row = 0; const wire::WordRewardInfo& offer : gxfcRewardArr)
        part<Button>("gxfcPanel.exchangeBtn" + std::to_string(row++))
            .setEnabled(coversNeed(held, wordNums(offer)) && FestivalActivitySystem::getgxfcState());
}
