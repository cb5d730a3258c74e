/*
 * Shows the VIP standing and the packs on sale, and keeps the loader waiting while a purchase
 * runs. Opening sends the VIP request; its answer fills the standing and leads to the packs, by
 * way of the single top-up rewards if these are not known yet. The packs are drawn once, together
 * with their rewards, so the rewards must be there before. Buying starts a wait that ends with the
 * store's buyEnded, with the closing of the window or after 20 seconds.
 */
#include "features/store/windows/Wnd_Chongzhi_New.h"

#include "battle/units/Obj_unitData.h"
#include "battle/units/UnitsStats.h"
#include "core/GameEvent.h"
#include "core/GameNews.h"
#include "core/functions/Calendar.h"
#include "core/global/Formats.h"
#include "features/activities/InnerActivitySystem.h"
#include "features/activities/TopUpRewards.h"
#include "features/store/ItemNames.h"
#include "features/store/StoreExchanges.h"
#include "features/store/windows/VipStanding.h"
#include "launcher/GMainLoader.h"
#include "launcher/PlatformManager.h"
#include "launcher/Trading.h"
#include "platform/foundation/Numbers.h"
#include "platform/foundation/Strings.h"
#include "platform/layout/Controls.h"
#include "ui/Notices.h"
#include "ui/TextTipManager.h"
#include "ui/WindowManager.h"
#include "ui/controls/LiveField.h"
#include "ui/controls/TipAt.h"

using namespace platform;

namespace {

constexpr int packSlots = 6;
constexpr Duration pauseBetweenPresses = 5s;
constexpr Duration longestBuyWait = 20s;

std::string nameOfReward(const PayRewardManager::Reward& reward) {
    using Type = PayRewardManager::Reward::Type;
    if (reward.type == Type::Credit)
        return Locales::Get("credits_label");
    if (reward.type == Type::Card)
        return GlobalFunction::getCardNameByID(reward.id);
    const Obj_unitData* unit = Units::dataOf(reward.id);
    return unit ? unit->name : "";
}

/// The mark shows for as long as the offer runs, and names the rewards when it is tapped.
void showRewardMark(Sprite& mark, const PayRewardManager::Rewards& rewards) {
    // Hidden first, so that a pack without rewards shows no mark; otherwise the live field below
    // decides.
    mark.setVisible(false);
    if (rewards.empty())
        return;
    TextField& time = mark.get<TextField>("time");
    LiveField::keep(time, [&mark, &time] {
        const std::int64_t seconds = PayRewardManager::self().leftTime();
        mark.setVisible(seconds > 0);
        time.setText(GlobalFunction::getHMSBySecond(seconds));
    });

    std::vector<std::string> lines;
    for (const PayRewardManager::Reward& reward : rewards)
        lines.push_back(Locales::counted(nameOfReward(reward), reward.cnt));
    mark.addEventListener(MouseEvent::click, [&mark, text = join(lines, "\n")] { showTipAt(mark, text); });
}

} // namespace

Wnd_Chongzhi_New::Wnd_Chongzhi_New() : Wnd_Base({.windowClassName = "topUpWindow"}) {}

void Wnd_Chongzhi_New::excuteBeforeOpen() {
    field("help").setText(Locales::Get("chongzhitip_" + PlatformManager::getPlatName()));
    showFirstPayOffer();
    onClick("firstPayBtn", [] {
        InnerActivitySystem::closeWindow(); // it may lie beneath this one
        InnerActivitySystem::openInnerActivityWindow(InnerActivitySystem::ACTIVITY_TYPE_FIRST_PAY,
                                                     InnerActivitySystem::Locked::Yes);
    });
    onClick("privilegeBtn", [] { WindowManager::getInstance().openWindow(WindowManager::QVVipClub); });

    EventDispatcher& news = GlobalReference::dispatcher;
    addTargetEvent(news, GameEvent::FIRST_PAY_STATUS_CHANGED, &Wnd_Chongzhi_New::showFirstPayOffer);
    addTargetEvent(news, GameEvent::EVENT_GOT_VIP_INFO,
                   [this](ValueEvent<const wire::RseVipGet*>& info) { onVipInfo(*info.value); });
    addTargetEvent(news, GameEvent::EVENT_SINGLE_PAY_INFO, [this](ValueEvent<const wire::RseSingleRecharge*>& offer) {
        // The rewards have to be stored before the packs are asked for, because showPack reads
        // them only once.
        PayRewardManager::self().init(*offer.value);
        askForPacks();
    });
    addTargetEvent(news, GameEvent::EVENT_SINGLE_PAY_RESPONSE,
                   [this](ValueEvent<const wire::RseSingleRechargeReq*>& result) { onSinglePayResult(*result.value); });
    addTargetEvent(PlatformManager::events, PlatformManager::buyEnded, &Wnd_Chongzhi_New::stopWaitForBuy);

    // The request goes last, when the listeners for its answer and for what follows are in place.
    CommunicateWatcher::requestVipInfo();
}

void Wnd_Chongzhi_New::excuteBeforeClose() {
    // A running wait ends with the window, so that the loader does not go on waiting for the
    // purchase.
    stopWaitForBuy();
}

/// Once it is gone, it stays away while the window is open.
void Wnd_Chongzhi_New::showFirstPayOffer() {
    if (GlobalReference::firstPayStatus() == 0)
        part("firstPayBtn").setVisible(false);
}

// ---- Filling it ----

void Wnd_Chongzhi_New::onVipInfo(const wire::RseVipGet& info) {
    if (info.succ() != 0)
        return closeWindow();
    showStanding(info);
    if (PayRewardManager::self().isKnown())
        askForPacks();
    else
        CommunicateWatcher::requestSingleRecharge();
}

void Wnd_Chongzhi_New::showStanding(const wire::RseVipGet& info) {
    const VipStanding standing = standingIn(info);
    if (standing == VipStanding::NeedsMembership)
        field("level").setHtmlText(Locales::Get("qv_vip_notshardglow"));
    else if (standing == VipStanding::NoVip)
        field("level").setHtmlText(Locales::Get("qv_youarenotvip"));
    else
        field("level").setHtmlText(Locales::Get("qv_yourcurviplv", positional(info.viplevel())));

    // At the top, or while the membership is lacking, there is no next level to show. The part is
    // filled below all the same, only unseen.
    part("next").setVisible(standing == VipStanding::NoVip || standing == VipStanding::Rising);
    // A need of 0 counts as 0 percent, which avoids dividing by it. 350 of 1,000 gives 35 and a
    // bar at 0.35; 1,200 of 1,000 gives 120, which the clamp below holds at a full bar.
    const int percent = info.nextlevelneed() == 0 ? 0 : wholePartInt(100.0 * info.haspayed() / info.nextlevelneed());
    part<Bar>("next.bar").setValue(std::clamp(percent, 0, 100) / 100.0);
    field("next.progress").setText(progressText(info));
    field("next.missing")
        .setHtmlText(
            join({Locales::Get("qv_recharge_more"), GLOBAL::FormatNumber(creditsToNextLevel(info)),
                  Locales::Get("qv_viplevelupto"), Locales::Get("qv_yournextvip", positional(nextVipLevel(info)))},
                 " "));
}

void Wnd_Chongzhi_New::askForPacks() {
    // VIP information may arrive again while the window is open; packs that are already drawn are
    // not asked for again.
    if (_hasPacks)
        return;
    PlatformManager::getDetailItems(this, [this](const TopUpCatalogue& products) { showPacks(products); });
}

void Wnd_Chongzhi_New::showPacks(const TopUpCatalogue& products) {
    // Two requests can be under way before the first is answered, so the flag is tested again here
    // and set in the same step. Drawing twice would add the listeners of a pack twice.
    if (std::exchange(_hasPacks, true))
        return;
    part("spinner").setVisible(false);
    for (int place = 0; place < std::min<int>(packSlots, products.size()); ++place)
        showPack(part<MovieClip>("ctl_item" + std::to_string(place)), products[place]);
}

void Wnd_Chongzhi_New::showPack(MovieClip& slot, const TopUpItem& product) {
    slot.setVisible(true);
    // The product's name stands in only if line1 is empty and there is no discount; with a
    // discount, an empty line1 stays empty.
    slot.get<TextField>("credits").setText(product.line1.empty() && !product.discount ? product.productName
                                                                                      : product.line1);
    slot.get<TextField>("extra").setText(product.discount ? product.line2 : "");
    slot.get<TextField>("price").setText(PlatformManager::getMoneyType() + product.salePrice);

    // An amount that cannot be read becomes 0, and 0 means no rewards, so the mark stays hidden.
    const int credits = wholePartInt(parseNumber(product.line3).value_or(0));
    showRewardMark(slot.get<Sprite>("reward"),
                   credits == 0 ? PayRewardManager::Rewards{} : PayRewardManager::self().getRewards(credits));
    addTargetEvent(slot.get("buyBtn"), MouseEvent::mouseDown, [this, id = product.itemId] { buy(id); });
}

// ---- Buying ----

void Wnd_Chongzhi_New::buy(const std::string& productId) {
    // The pause counts from the last press that was let through: after one at 0 s, a press at 4 s
    // is dropped without starting the pause anew, and one at 5 s passes.
    if (_lastPress && Clock::now() - *_lastPress < pauseBetweenPresses)
        return;
    _lastPress = Clock::now();
    // The wait comes first: a store may end it before `buy` has returned.
    waitForBuy();
    PlatformManager::buy(productId);
}

void Wnd_Chongzhi_New::waitForBuy() {
    GLOBAL::_mainLoader->startWaiting(GMainLoader::Cover::Yes);
    _buyWait.once(longestBuyWait, [] { GLOBAL::_mainLoader->endWaiting(); });
}

void Wnd_Chongzhi_New::stopWaitForBuy() {
    // A timer that has run out has already ended the wait, so a late buyEnded must not end it a
    // second time.
    if (!_buyWait.isRunning())
        return;
    _buyWait.stop();
    GLOBAL::_mainLoader->endWaiting();
}

void Wnd_Chongzhi_New::onSinglePayResult(const wire::RseSingleRechargeReq& result) {
    if (result.err() == 0)
        TextTipManager::getInstance().addTip(Locales::Get("qv_singlepay_succ"));
    else
        GlobalFunction::showErrMsg(result.err());
}
