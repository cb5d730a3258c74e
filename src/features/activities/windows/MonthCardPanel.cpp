/*
 * Sells a store card with an end time and lets its holder claim a reward. requestActivityInfo asks
 * the server for the card's terms and the store for its products, and neither answer waits for the
 * other. Info and purchase answers end in showCard, which derives the buy side from the end time
 * and hands the claim side to showClaim. Whether a claim is due is kept in GlobalReference, not in
 * the panel, so it must be set before either of them runs.
 */
#include "features/activities/windows/MonthCardPanel.h"

#include "activities.pb.h"
#include "core/functions/Calendar.h"
#include "core/functions/FieldTexts.h"
#include "core/text/RefusalText.h"
#include "features/activities/ActivityExchanges.h"
#include "features/activities/MonthCard.h"
#include "launcher/PlatformManager.h"
#include "launcher/Trading.h"
#include "ui/TextTipManager.h"
#include "ui/dialogs/PLEASEWAIT.h"

using namespace platform;

namespace {

/// It outlasts the panel, as the store's own screens do.
Timer monthCardBuyWait;

void stopWaitForBuy() {
    // A wait that has run out has hidden its sign already; without this test a late end of the
    // purchase would hide it once more, perhaps while something else is showing it.
    if (!monthCardBuyWait.isRunning())
        return;
    monthCardBuyWait.stop();
    PLEASEWAIT::SmallWaitingHide();
}

void waitForBuy() {
    PLEASEWAIT::SmallWaitingShow();
    monthCardBuyWait.once(10s, PLEASEWAIT::SmallWaitingHide);
    PlatformManager::events.addEventListener(PlatformManager::buyEnded, &stopWaitForBuy);
}

} // namespace

MonthCardPanel::MonthCardPanel()
    : ActivityPanel(ActivityType::ACTIVITY_TYPE_MONTHCARD, "IAActivityMonthCard", Period::AsBuilt) {}

void MonthCardPanel::initActivityOther() {
    onClick("buyBtn", &MonthCardPanel::onClickBuy);
    onClick("getBtn", CommunicateWatcher::requestMonthCardCredit);
}

void MonthCardPanel::requestActivityInfo() {
    CommunicateWatcher::requestMonthCardInfo();
    PlatformManager::getDetailItems(this, [this](const TopUpCatalogue& products) { chooseProduct(products); });
}

void MonthCardPanel::chooseProduct(const TopUpCatalogue& products) {
    constexpr std::size_t usualPlace = 6;
    _configLoaded = true;
    // The id decides; failing that, the seventh product is taken, so a list of six or fewer leaves
    // the panel with no product.
    if (const auto card = std::ranges::find_if(products, isMonthCardProduct, &TopUpItem::itemId);
        card != products.end())
        _monthCardItemId = card->itemId;
    else if (products.size() > usualPlace)
        _monthCardItemId = products[usualPlace].itemId;
    else
        TextTipManager::getInstance().addTip(Locales::Get("monthCard_noPayConfig"));
}

void MonthCardPanel::updatePanel(const wire::Message& answer) {
    if (const auto* bought = as<wire::RseGetMonthCard>(answer))
        return showCard(bought->cardendtime());
    const auto* info = as<wire::RseLuckyMonthCardGetInfo>(answer);
    if (!info)
        return;
    // Set before showCard, which compares the days left with it.
    _repayDay = info->remaindays();
    GlobalFunction::setTextByKey(&field("txt_head"), "monthCard_headDesc", info->cost());
    GlobalFunction::setTextByKey(&field("bufDesc_1"), "monthCard_buf1Desc", info->recredit());
    GlobalFunction::setTextByKey(&field("bufDesc_2"), "monthCard_buf2Desc", info->getcredit());
    GlobalReference::canGetMonthCardReward = info->cangetcredit();
    showCard(info->cardendtime());
}

void MonthCardPanel::showCard(std::int64_t cardEndTime) {
    const std::chrono::seconds left(cardEndTime - GlobalFunction::getServerSecond());
    const bool hasCard = left > 0s;
    // Begun days count in full: 30 hours left give 30 / 24 + 1 = 2. Once the card has run out,
    // hasCard keeps this number from being used.
    const std::int64_t daysLeft = left / 24h + 1;
    field("leftTimeTF").setText(hasCard ? Locales::Get("monthCard_leftTime") : "");
    field("leftTime_txt").setText(hasCard ? std::to_string(daysLeft) + Locales::Get("global_days") : "");
    field("buyBtn_tf").setText(hasCard ? Locales::Get("monthCard_buyAgain") : Locales::Get("monthCard_buy"));
    // With _repayDay at 7, six days and an hour count as 7 and may be renewed, while seven full
    // days count as 8 and may not.
    enable("buyBtn", !hasCard || daysLeft <= _repayDay);
    showClaim(hasCard);
}

void MonthCardPanel::showClaim(bool hasCard) {
    const bool isDue = GlobalReference::canGetMonthCardReward;
    enable("getBtn", hasCard && isDue);
    field("getBtn_tf")
        .setText(hasCard && !isDue ? Locales::Get("monthCard_getAlready") : Locales::Get("monthCard_getReward"));
}

void MonthCardPanel::showResult(const wire::Message& answer) {
    const auto* claim = as<wire::RseLuckyMonthCardGetCredit>(answer);
    if (!claim)
        return;
    if (claim->err() != 0)
        return TextTipManager::getInstance().addTip(refusalText("monthCard_err", claim->err()));
    GlobalReference::canGetMonthCardReward = false;
    showClaim(/*hasCard=*/true);
    TextTipManager::getInstance().addTip(Locales::Get("monthCard_getRewardSucc"));
}

void MonthCardPanel::onClickBuy() {
    // An unset item id can mean two things: the catalogue is still to come, or it is there and has
    // no card.
    if (!_configLoaded)
        return TextTipManager::getInstance().addTip(Locales::Get("monthCard_configLoading"));
    enable("buyBtn", false);
    if (!_monthCardItemId)
        return TextTipManager::getInstance().addTip(Locales::Get("monthCard_noPayConfig"));
    // Listening starts first, so that a purchase ending inside buy is not missed.
    waitForBuy();
    PlatformManager::buy(*_monthCardItemId);
}
