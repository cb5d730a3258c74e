/*
 * Runs scratch sheets from loading and buying to the result. enter takes over a sheet as the
 * server knows it, with its price, amounts and cards already open. tryScratch decides whether a
 * card needs consent or credits, and scratch queues it in _scratches and sends it. showResult
 * takes answers off the front of that queue, so they must come in the order of the requests. The
 * answer to the last card leads to finishSheet, and resetCard covers everything for the next
 * sheet.
 */
#include "features/activities/windows/LotteryPanel.h"

#include "core/functions/FieldTexts.h"
#include "core/global/Formats.h"
#include "core/global/GameClock.h"
#include "core/tables/AssetManager.h"
#include "features/activities/ActivityExchanges.h"
#include "features/social/chat/ChatLines.h"
#include "features/social/ticker/BroadcastData.h"
#include "features/store/BUY.h"
#include "features/store/ItemNames.h"
#include "platform/display/Stage.h"
#include "platform/layout/Controls.h"
#include "ui/Notices.h"
#include "ui/TextTipManager.h"
#include "ui/controls/RemotePicture.h"
#include "ui/controls/ScrollSet.h"

using namespace platform;

namespace {

constexpr auto foilFades = 300ms;

// An amount that the table doesn't list gives item 0.
int getScratchDataByCrashnum(int amount) {
    const ScratchData* row = AssetManager::table<ScratchData>().find(&ScratchData::crashNum, amount);
    return row ? row->itemId : 0;
}

std::string getRecordtime(std::int64_t time) {
    using namespace std::chrono;
    // A time ahead of the local clock counts as age 0 instead of giving a negative number of
    // seconds.
    const seconds age(std::max<std::int64_t>(GLOBAL::Timestamp() - time, 0));
    if (age < 1min)
        return Locales::Get("qv_record_sec", positional(age.count()));
    // The divisions drop the remainder, so 150 seconds read as 2 minutes. From seven days on, one
    // fixed text serves for every age.
    if (age < 1h)
        return Locales::Get("qv_record_min", positional(age / 1min));
    if (age < days(1))
        return Locales::Get("qv_record_hour", positional(age / 1h));
    return age < weeks(1) ? Locales::Get("qv_record_day", positional(age / days(1))) : Locales::Get("qv_record_day7");
}

std::string historyLine(const wire::LotteryWinner& sheet) {
    const std::string age = getRecordtime(sheet.time());
    return sheet.money() == 0 ? Locales::Get("qv_history_noreward", positional(age))
                              : Locales::Get("qv_history_reward", {{"time", age}, {"v2", sheet.money()}});
}

} // namespace

LotteryPanel::LotteryPanel()
    : ActivityPanel(ActivityType::ACTIVITY_TYPE_LOTTERY, "IAActivityLotteryPanel", Period::AsBuilt) {}

void LotteryPanel::initActivityOther() {
    for (int card = 0; card < ActivitySize::scratchCards; ++card) {
        MovieClip& artwork = part<MovieClip>("card" + std::to_string(card));
        _cards.push_back({&artwork});
        // A sweep has to begin on a card that can still be scratched; a press on an open one
        // doesn't arm the movement handler.
        addTargetEvent(artwork, MouseEvent::mouseDown, [this, card] { _isMousedown = _cards[card].takesInput; });
        addTargetEvent(artwork, MouseEvent::click, [this, card] { tryScratch(card); });
        // The flag tells that the sweep was armed and not cancelled since, and buttonDown catches
        // a release that the panel didn't hear of.
        addTargetEvent(artwork, MouseEvent::mouseMove, [this, card](MouseEvent& move) {
            if (_isMousedown && move.buttonDown)
                tryScratch(card);
        });
    }
    // Heard on the stage because the finger may be lifted outside the cards.
    addTargetEvent(Stage::current(), MouseEvent::mouseUp, [this] { _isMousedown = false; });

    if (const auto extra = extraReward())
        GlobalFunction::setTextByKey(&field("jihui_tf"), "qv_buylotteryitemdesc", extra->first, extra->second);
    showCredits();
    showWinners();
    ScrollSet::Init(part("history.list"), Axis::Vertical, ScrollBar::Tint::Green);
    onClick("historyBtn", &LotteryPanel::showHistory);
    onClick("history.closeBtn", [this] { part("history").setVisible(false); });
    onClick("helpBtn", [this] {
        GlobalFunction::openLongTextInfoWindow(
            Locales::Get("qv_IA_activity_name13"),
            Locales::Get("qv_lottery_help", positional(_freeNum, _freeNum, _freeNum)), LongTextArguments::Kind::Html);
    });
    onClick("result.okBtn", [this] {
        part("result").setVisible(false);
        resetCard();
    });
}

void LotteryPanel::requestActivityInfo() {
    // An activity that has ended still loads its sheet, since tryScratch demands a running
    // activity for the first card only and a sheet already begun can be finished.
    if (activityIsRunning() || activityHasEnded())
        CommunicateWatcher::rceEnterScratch();
}

void LotteryPanel::updatePanel(const wire::Message& answer) {
    if (const auto* push = as<wire::RseLotteryUpdate>(answer))
        takeWin(push->lotterywinner());
    if (const auto* sheet = as<wire::RseLotteryEnter>(answer); sheet && sheet->err() == 0)
        enter(*sheet);
}

void LotteryPanel::enter(const wire::RseLotteryEnter& sheet) {
    _freeNum = sheet.freenum();
    _curMoney = sheet.curmoney();
    _cashAry.assign(sheet.items().begin(), sheet.items().end());
    // Both lists are turned round to have the newest entry in front, where takeWin and finishSheet
    // add theirs.
    _winAry.assign(sheet.lotterywinner().rbegin(), sheet.lotterywinner().rend());
    _historyAry.assign(sheet.history().rbegin(), sheet.history().rend());
    showWinners();

    takeAmounts(sheet.lotteryinfo());
    // Must come before the loop, which relies on all cards being covered and the count being 0.
    resetCard();
    for (const wire::LotteryInfo& card : sheet.lotteryinfo()) {
        // A number outside the sheet would reach past _cards. A card that no longer takes input
        // was already opened by this loop, and counting it twice would finish the sheet too early.
        if (card.show() == 0 || card.num() < 0 || card.num() >= ActivitySize::scratchCards ||
            !_cards[card.num()].takesInput)
            continue;
        openCard(card.num(), card.item());
        ++_opencardCount;
        // One open card proves that the sheet has been started, so the remaining ones cost nothing
        // and need no question.
        _isFirst = _isFirstcard = false;
        _hasScrapedCards = true;
    }
}

void LotteryPanel::takeAmounts(const google::protobuf::RepeatedPtrField<wire::LotteryInfo>& cards) {
    for (const wire::LotteryInfo& card : cards)
        _refectObj[card.num()] = card.item();
}

void LotteryPanel::showPrice() {
    // A price of 0 alone isn't enough: with no free sheets left, the cost box is shown with 0.
    const bool isFree = _curMoney == 0 && _freeNum != 0;
    part("freeBox").setVisible(isFree);
    part("costBox").setVisible(!isFree);
    field("freeBox.count").setText(Locales::Get("qv_freeTimestf") + std::to_string(_freeNum));
    field("costBox.price").setText(GLOBAL::FormatNumber(_curMoney));
}

// ---- Scratching ----

void LotteryPanel::tryScratch(int card) {
    if (!_cards[card].takesInput || (_isFirstcard && !activityIsRunning()))
        return;
    // A free sheet, or one already begun, needs neither question nor credits.
    if (_curMoney == 0 || !_isFirstcard)
        return scratch(card);
    // Both must hold before the question is dropped. After a free sheet _hasScrapedCards is true
    // but _isFirst is too, so the first paid sheet still asks; after a refused purchase _isFirst
    // is false but nothing may have been scraped, and it asks again.
    if (_isFirst || !_hasScrapedCards)
        askToBuy(card);
    else if (BUY::checkCredits(_curMoney))
        scratch(card);
}

void LotteryPanel::askToBuy(int card) {
    _buyDialog.show(Locales::Get("qv_IA_activity_name13"), Locales::Get("qv_costTiptf"), _curMoney, [this, card] {
        // Credits are checked on confirming, as they may have changed since the question appeared.
        // If they fall short the dialog stays open.
        if (!BUY::checkCredits(_curMoney))
            return;
        _buyDialog.hide();
        _isFirst = false;
        scratch(card);
    });
}

/// The card that pays for a sheet opens only with its answer.
void LotteryPanel::scratch(int card) {
    // Has to be worked out before the next line clears _isFirstcard. The queue entry remembers the
    // old value so that takeBack can restore it.
    const bool pays = _isFirstcard && _curMoney != 0;
    _scratches.push_back({card, std::exchange(_isFirstcard, false)});
    // Closed at once, because the same finger goes on sending moves and a click, and each would
    // request the card again.
    _cards[card].takesInput = false;
    CommunicateWatcher::rceDoScratch(card, pays ? CommunicateWatcher::Wait::Yes : CommunicateWatcher::Wait::No);
    if (!pays)
        openCard(card, _refectObj[card]);
}

void LotteryPanel::showResult(const wire::Message& answer) {
    const auto* result = as<wire::RseLotteryDo>(answer);
    if (!result || _scratches.empty())
        return;
    // No card number is read from the answer; it belongs to the scratch that has waited longest.
    const Scratch scratched = _scratches.front();
    _scratches.pop_front();
    if (result->err() != 0)
        return takeBack(scratched);

    _hasScrapedCards = true;
    // For a card opened early this sets the amount once more, now from the answer.
    openCard(scratched.card, result->item());
    showCredits();
    // Counts answers, not cards the player sees open, so the sheet is finished only when the last
    // one is confirmed.
    if (++_opencardCount == ActivitySize::scratchCards)
        finishSheet(*result);
    if (result->reset() == 1)
        takeAmounts(result->lotteryinfo());
}

void LotteryPanel::takeBack(const Scratch& failed) {
    coverCard(failed.card);
    // If the failed card was to start the sheet, the next one has to do so, and pay, in its place.
    _isFirstcard = _isFirstcard || failed.startsSheet;
    // Otherwise a finger still moving over the card would scratch it again at once.
    _isMousedown = false;
}

/// Only the server knows which cards are open now.
void LotteryPanel::abortPlay() {
    if (_scratches.empty())
        return;
    // The queue is emptied first, then every waiting card is covered again.
    for (const Scratch& lost : std::exchange(_scratches, {}))
        takeBack(lost);
    requestActivityInfo();
}

void LotteryPanel::finishSheet(const wire::RseLotteryDo& last) {
    // Tests the price of the sheet just played, so it must come before _curMoney takes the next
    // price. With 3 free sheets a free one leaves 2, and a paid one leaves 3.
    if (_curMoney == 0 && _freeNum > 0)
        --_freeNum;
    _curMoney = last.nextcostmoney();
    // The finished sheet is entered here, so the history shows it without being loaded again.
    wire::LotteryWinner& sheet = _historyAry.emplace_front();
    sheet.set_money(last.winmoney());
    sheet.set_time(static_cast<std::int32_t>(GLOBAL::Timestamp()));

    if (last.winmoney() == 0) {
        TextTipManager::getInstance().addTip(Locales::Get("qv_failtf"));
        // Longer than the 300 ms the foil takes to fade, so the last card is seen before all are
        // covered.
        return Clock::after(500ms, this, [this] { resetCard(); });
    }
    field("result.credit_tf").setText(GLOBAL::FormatNumber(last.winmoney()));
    Clock::after(1s, this, [this] { part("result").setVisible(true); });
}

/// A finger that is still down must not buy the new sheet.
void LotteryPanel::resetCard() {
    _opencardCount = 0;
    _isFirstcard = true;
    _isMousedown = false;
    for (int card = 0; card < ActivitySize::scratchCards; ++card)
        coverCard(card);
    showPrice();
    showCredits();
}

void LotteryPanel::coverCard(int card) {
    _cards[card].takesInput = true;
    DisplayObject& foil = _cards[card].artwork->get("foil");
    // A fade still running would go on and hide the foil that is restored below.
    Tween::cancelAll(&foil);
    foil.setAlpha(1);
    foil.setScaleX(1);
}

void LotteryPanel::openCard(int card, int amount) {
    _cards[card].takesInput = false;
    MovieClip& artwork = *_cards[card].artwork;
    artwork.get<TextField>("amount").setText(GLOBAL::FormatNumber(amount));
    RemotePicture::show(artwork.get<Holder>("cardpos"),
                        GlobalFunction::getCardPathByID(getScratchDataByCrashnum(amount)));
    Tween::to(this, &artwork.get("foil"), foilFades).alpha(0).scaleX(0.2);
}

// ---- Who has won ----

void LotteryPanel::takeWin(const wire::LotteryWinner& winner) {
    // Only the two top prizes are news. With prizes 10, 50, 200 and 1000, a win of 200 passes and
    // one of 50 is dropped. Before a sheet has been loaded _cashAry is empty and no win passes.
    if (std::ranges::count(_cashAry | std::views::reverse | std::views::take(2), winner.money()) == 0)
        return;
    _winAry.push_front(winner);
    showWinners();

    const BroadcastDataItem news{
        .msgid = lotteryBroadcast, .msg = {winner.name(), std::to_string(winner.money())}, .serverid = 0};
    BroadcastData::getInstance().addMessage(news);
    SystemChatInfo::getIntance().addChatInfo(news);
}

void LotteryPanel::showWinners() {
    std::string lines;
    for (const wire::LotteryWinner& winner : _winAry)
        lines += Locales::Get("qv_showwin_history", positional(PlayerName{winner.name()}, winner.money()));
    field("winners").setHtmlText(lines.empty() ? Locales::Get("qv_lottery_noWinners") : lines);
}

void LotteryPanel::showHistory() {
    // The texts are made up front and copied into the fill function, so rows filled later don't
    // depend on _historyAry, and ages stay as they were on opening.
    std::vector<std::string> lines;
    std::ranges::transform(_historyAry, std::back_inserter(lines), historyLine);
    part<ScrollSet>("history.list")
        .setCards(
            {.symbol = "lotteryHistoryRow",
             .count = static_cast<int>(lines.size()),
             .gap = {0, 3},
             .fill = [lines](MovieClip& row, int index) { row.get<TextField>("line").setHtmlText(lines[index]); }});
    part("history.empty").setVisible(lines.empty());
    part("history").setVisible(true);
}
