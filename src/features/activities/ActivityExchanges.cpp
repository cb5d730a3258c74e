/*
 * Sends the requests of the activities, the top-ups and the tower shop, and takes their answers.
 * Questions mostly go out through askUnderCover, plain orders through PendingRequests::order, and
 * plays through sendPlay, which adds a clean-up for a missing answer. On the way back, a handler
 * whose game keeps data stores it first and then passes the answer to InnerActivitySystem, as a
 * window update or as a result. bindActivityHandlers connects the answers to their handlers.
 */
#include "features/activities/ActivityExchanges.h"

#include "activities.pb.h"
#include "core/text/Locales.h"
#include "features/activities/InnerActivitySystem.h"
#include "features/activities/LuckyData.h"
#include "features/activities/MonthCard.h"
#include "features/activities/TopUpRewards.h"
#include "features/activities/windows/Wnd_QVSinglePay.h"
#include "features/activities/windows/Wnd_QVTowerShop.h"
#include "launcher/GMainLoader.h"
#include "net/PendingRequests.h"
#include "net/Transport.h"
#include "store.pb.h"
#include "ui/Notices.h"
#include "ui/dialogs/PLEASEWAIT.h"

namespace {

template <class Answer>
void askUnderCover(const wire::Message& request) {
    // Answer is named by the caller because the request type does not tell which message is
    // awaited; the magic box request, for one, has three.
    PendingRequests::send<Answer>(request, {.wait = &GMainLoader::cover});
}

/// Nobody knows whether a play without an answer was made, so what is kept of its game is asked for anew.
void giveUpPlay(ActivityType type) {
    // Cards and the wheel have stored sets that a draw's answer replaces, so after a lost answer
    // they may be out of date. They are dropped before abortPlay runs, which is called for the
    // other types as well.
    if (type == ActivityType::ACTIVITY_TYPE_CARD)
        IALuckyCardData::getInstance().forget();
    if (type == ActivityType::ACTIVITY_TYPE_WHEELING)
        IALuckyDialData::getInstance().info.reset();
    InnerActivitySystem::abortPlay(type);
}

/// Most games show by themselves that they are being played.
template <class Answer>
void sendPlay(ActivityType type, const wire::Message& request, const WaitIndicator* wait = &WaitIndicator::none) {
    // type is captured by value because the callback runs later. Its argument is ignored: whatever
    // the reason for the failure, the play is given up in the same way.
    PendingRequests::order<Answer>(request, {.wait = wait, .otherwise = [type](auto) { giveUpPlay(type); }});
}

template <class Request>
Request withExtraReward() {
    Request request;
    request.set_needextrareward(true);
    return request;
}

template <class Answer, class Request>
void askOrRefresh(ActivityType type, CommunicateWatcher::Refresh refresh) {
    Request request;
    request.set_refresh(refresh == CommunicateWatcher::Refresh::ForCredits);
    // One message serves both purposes. A refresh for credits is treated as a play, so a lost
    // answer drops the stored copy; a plain question has no such clean-up.
    if (request.refresh())
        sendPlay<Answer>(type, request, &GMainLoader::cover);
    else
        askUnderCover<Answer>(request);
}

} // namespace

// ---- The two sign-ins ----

void CommunicateWatcher::requestLuckyCalendarGetInfo() {
    askUnderCover<wire::RseLuckyCalendarGetInfo>(wire::RceLuckyCalendarGetInfo());
}

void CommunicateWatcher::requestLuckyCalendarRegister() {
    PendingRequests::order<wire::RseLuckyCalendarRegister>(wire::RceLuckyCalendarRegister());
}

void CommunicateWatcher::requestLuckyCalendarAward(int rewardId) {
    wire::RceLuckyCalendarAward request;
    request.set_rewardid(rewardId);
    PendingRequests::order<wire::RseLuckyCalendarAward>(request);
}

void CommunicateWatcher::requestLuckySignGetInfo() {
    askUnderCover<wire::RseLuckySignGetInfo>(wire::RceLuckySignGetInfo());
}

void CommunicateWatcher::requestLuckySign() {
    // Signing in counts as a play, here with the cover instead of the silent default of sendPlay.
    sendPlay<wire::RseLuckySign>(ActivityType::ACTIVITY_TYPE_LOGIN, wire::RceLuckySign(), &GMainLoader::cover);
}

// ---- The games of chance ----

void CommunicateWatcher::requestLuckyGamblingConfig() {
    askUnderCover<wire::RseLuckyGamblingConfig>(wire::RceLuckyGamblingConfig());
}

void CommunicateWatcher::requestLuckyGamblingResult() {
    sendPlay<wire::RseLuckyGambling>(ActivityType::ACTIVITY_TYPE_LUCKY, withExtraReward<wire::RceLuckyGambling>());
}

void CommunicateWatcher::requestLuckyCardGetInfo(Refresh refresh) {
    askOrRefresh<wire::RseLuckyCardGetInfo, wire::RceLuckyCardGetInfo>(ActivityType::ACTIVITY_TYPE_CARD, refresh);
}

void CommunicateWatcher::requestLuckyCard() {
    sendPlay<wire::RseLuckyCardDraw>(ActivityType::ACTIVITY_TYPE_CARD, withExtraReward<wire::RceLuckyCardDraw>());
}

void CommunicateWatcher::requestLuckyResourceGetInfo() {
    askUnderCover<wire::RseLuckyResourceGetInfo>(wire::RceLuckyResourceGetInfo());
}

void CommunicateWatcher::requestLuckyResourceDraw() {
    sendPlay<wire::RseLuckyResourceDraw>(ActivityType::ACTIVITY_TYPE_RES_CARD, wire::RceLuckyResourceDraw(),
                                         &GMainLoader::cover);
}

void CommunicateWatcher::requestLuckyEggGetInfo() {
    askUnderCover<wire::RseLuckyEggGetInfo>(wire::RceLuckyEggGetInfo());
}

void CommunicateWatcher::requestLuckyEggReset() {
    PendingRequests::order<wire::RseLuckyEggReset>(wire::RceLuckyEggReset());
}

void CommunicateWatcher::requestLuckyEggSmash(int eggIndex) {
    auto request = withExtraReward<wire::RceLuckyEggSmash>();
    request.set_eggindex(eggIndex);
    sendPlay<wire::RseLuckyEggSmash>(ActivityType::ACTIVITY_TYPE_KNOCK_EGG, request);
}

void CommunicateWatcher::requestLuckyDailGetInfo(Refresh refresh) {
    askOrRefresh<wire::RseLuckyDialGetInfo, wire::RceLuckyDialGetInfo>(ActivityType::ACTIVITY_TYPE_WHEELING, refresh);
}

void CommunicateWatcher::requestLuckyDailDraw() {
    sendPlay<wire::RseLuckyDialDraw>(ActivityType::ACTIVITY_TYPE_WHEELING, wire::RceLuckyDialDraw());
}

void CommunicateWatcher::requestMagicBox(MagicBoxOperation operation) {
    auto request = withExtraReward<wire::RceLuckyMagicBox>();
    // One request type carries three operations, so the switch picks the answer to await and how
    // to wait: under cover for the query, as an order for the purchase, as a play for the game. A
    // value outside the three sends nothing.
    request.set_optcode(static_cast<int>(operation));
    switch (operation) {
    case MagicBoxOperation::kOptGetInfo:
        return askUnderCover<wire::RseLuckyMagicBoxGetInfo>(request);
    case MagicBoxOperation::kOptBuyBox:
        return PendingRequests::order<wire::RseLuckyMagicBoxBuy>(request);
    case MagicBoxOperation::kOptPlay:
        return sendPlay<wire::RseLuckyMagicBoxPlay>(ActivityType::ACTIVITY_TYPE_MAGIC_BOX, request);
    }
}

void CommunicateWatcher::rceEnterScratch() {
    askUnderCover<wire::RseLotteryEnter>(wire::RceLotteryEnter());
}

void CommunicateWatcher::rceDoScratch(int card, Wait wait) {
    auto request = withExtraReward<wire::RceLotteryDo>();
    request.set_num(card);
    // The caller picks the indicator: Wait::Yes brings the cover, any other value none.
    sendPlay<wire::RseLotteryDo>(ActivityType::ACTIVITY_TYPE_LOTTERY, request,
                                 wait == Wait::Yes ? &GMainLoader::cover : &WaitIndicator::none);
}

bool CommunicateWatcher::awaitsDraw(ActivityType type) {
    // Covers the three games whose pending draw can be asked about; a waiting egg smash or magic
    // box play still answers false.
    switch (type) {
    case ActivityType::ACTIVITY_TYPE_LUCKY:
        return PendingRequests::awaits<wire::RseLuckyGambling>();
    case ActivityType::ACTIVITY_TYPE_CARD:
        return PendingRequests::awaits<wire::RseLuckyCardDraw>();
    case ActivityType::ACTIVITY_TYPE_WHEELING:
        return PendingRequests::awaits<wire::RseLuckyDialDraw>();
    default:
        return false;
    }
}

// ---- Top-ups and the tower shop ----

void CommunicateWatcher::requestFirstPayAward() {
    wire::RceQVFirstPay request;
    request.set_optcode(static_cast<int>(TopUpOperation::kOptGetAward));
    sendPlay<wire::RseQVFirstPayAward>(ActivityType::ACTIVITY_TYPE_FIRST_PAY, request, &GMainLoader::cover);
}

void CommunicateWatcher::requestMonthCardInfo() {
    // Waits with the PLEASEWAIT spinner, unlike the other queries here, which use the loader's
    // cover.
    PendingRequests::send<wire::RseLuckyMonthCardGetInfo>(wire::RceLuckyMonthCardGetInfo(),
                                                          {.wait = &PLEASEWAIT::spinner});
}

void CommunicateWatcher::requestMonthCardCredit() {
    PendingRequests::order<wire::RseLuckyMonthCardGetCredit>(wire::RceLuckyMonthCardGetCredit());
}

void CommunicateWatcher::requestSinglePay(TopUpOperation operation) {
    wire::RceQVSinglePay request;
    request.set_optcode(static_cast<int>(operation));
    // Reading the info is a question under cover; any other operation is an order and awaits the
    // award answer.
    if (operation == TopUpOperation::kOptGetInfo)
        askUnderCover<wire::RseQVSinglePayGetInfo>(request);
    else
        PendingRequests::order<wire::RseQVSinglePayAward>(request);
}

void CommunicateWatcher::requestTower(TowerOperation operation) {
    wire::RceBuyTower request;
    request.set_opid(static_cast<int>(operation));
    // Both branches await the same answer type, so Wnd_QVTowerShop::rseBuyTower_hd receives the
    // answers to purchases and to other operations alike.
    if (operation == TowerOperation::Buy)
        PendingRequests::order<wire::RseBuyTower>(request);
    else
        askUnderCover<wire::RseBuyTower>(request);
}

// ---- Handlers ----

namespace {

template <class Answer>
void toActivityPanel(const Answer& answer) {
    InnerActivitySystem::updateWindow(answer);
}

template <class Answer>
void asActivityResult(const Answer& answer) {
    InnerActivitySystem::showResult(answer);
}

void rseLuckyGamblingConfig_hd(const wire::RseLuckyGamblingConfig& config) {
    // The store is filled before the window updates, so a window that reads from it sees the new
    // configuration.
    IALuckyGamblingData::processDataFromPkg(config);
    InnerActivitySystem::updateWindow(config);
}

void rseLuckyGambling_hd(const wire::RseLuckyGambling& roll) {
    // The join count moves only for a successful roll that names a reward. A refused one still
    // reaches showResult.
    if (roll.succ() && roll.has_rewardid())
        InnerActivitySystem::updateCurActivityJoinTimes(roll.times());
    InnerActivitySystem::showResult(roll);
}

void rseLuckyCardGetInfo_hd(const wire::RseLuckyCardGetInfo& set) {
    IALuckyCardData::getInstance().processPkg(set);
    InnerActivitySystem::updateWindow(set);
}

void rseLuckyCard_hd(const wire::RseLuckyCardDraw& draw) {
    // succ() is a truth value here and in the roll above, while the egg panel and the wheel use 0
    // for success. A failed draw keeps the stored set.
    if (draw.succ() && draw.has_info())
        IALuckyCardData::getInstance().processPkg(draw.info());
    InnerActivitySystem::showResult(draw);
}

template <class Answer>
void eggsToActivityPanel(const Answer& eggs) {
    // A code other than 0 is an error: a succ() of 3 goes to showErrMsg(3), and the panel is not
    // updated.
    if (eggs.succ() != 0)
        return InnerActivitySystem::showErrMsg(eggs.succ());
    InnerActivitySystem::updateWindow(eggs);
}

void rseLuckyDailGetInfo_hd(const wire::RseLuckyDialGetInfo& wheel) {
    // The stored wheel changes only on code 0 with info present; the window gets the answer in
    // either case.
    if (wheel.succ() == 0 && wheel.has_info())
        IALuckyDialData::getInstance().info = wheel.info();
    InnerActivitySystem::updateWindow(wheel);
}

void rseLuckyDailDraw_hd(const wire::RseLuckyDialDraw& draw) {
    // The draw must also name a card before its info replaces the stored wheel.
    if (draw.succ() == 0 && draw.has_cardid() && draw.has_info())
        IALuckyDialData::getInstance().info = draw.info();
    InnerActivitySystem::showResult(draw);
}

void rseGetMonthCard_hd(const wire::RseGetMonthCard& card) {
    // No request above awaits this message; the handler itself hides the small waiting display
    // before it opens the notice.
    PLEASEWAIT::SmallWaitingHide();
    GlobalReference::canGetMonthCardReward = card.cangetcredit();
    GlobalFunction::openLongTextInfoWindow(Locales::Get("monthCard_buySucc"),
                                           Locales::Get("monthCard_buySuccDesc", positional(card.recredit())));
    InnerActivitySystem::updateWindow(card);
}

void rseSinglePay_hd(const wire::RseQVSinglePay& period) {
    // Stores the end of the award period and touches no window.
    GlobalReference::setEndSinglePayGetAwardTime(period.endawardtime());
}

// Those that keep nothing.
constexpr auto rseLuckyCalendarGetInfo_hd = toActivityPanel<wire::RseLuckyCalendarGetInfo>;
constexpr auto rseLuckyCalendarRegister_hd = toActivityPanel<wire::RseLuckyCalendarRegister>;
constexpr auto rseLuckyCalendarAward_hd = asActivityResult<wire::RseLuckyCalendarAward>;
constexpr auto rseLuckySignGetInfo_hd = toActivityPanel<wire::RseLuckySignGetInfo>;
constexpr auto rseLuckySign_hd = asActivityResult<wire::RseLuckySign>;
constexpr auto rseLuckyResourceGetInfo_hd = toActivityPanel<wire::RseLuckyResourceGetInfo>;
constexpr auto rseLuckyResourceDraw_hd = asActivityResult<wire::RseLuckyResourceDraw>;
// The two egg answers go through the check of succ(), so an error code appears as a message and
// not as a panel update.
constexpr auto rseLuckyEggGetInfo_hd = eggsToActivityPanel<wire::RseLuckyEggGetInfo>;
constexpr auto rseLuckyEggReset_hd = eggsToActivityPanel<wire::RseLuckyEggReset>;
constexpr auto rseLuckyEggSmash_hd = asActivityResult<wire::RseLuckyEggSmash>;
constexpr auto rseLuckyMagicBoxGetInfo_hd = toActivityPanel<wire::RseLuckyMagicBoxGetInfo>;
constexpr auto rseLuckyMagicBoxBuy_hd = toActivityPanel<wire::RseLuckyMagicBoxBuy>;
constexpr auto rseLuckyMagicBoxPlay_hd = asActivityResult<wire::RseLuckyMagicBoxPlay>;
constexpr auto rseLotteryEnter_hd = toActivityPanel<wire::RseLotteryEnter>;
constexpr auto rseLotteryDo_hd = asActivityResult<wire::RseLotteryDo>;
constexpr auto rseLotteryUpdate_hd = toActivityPanel<wire::RseLotteryUpdate>;
constexpr auto rseFirstPay_hd = asActivityResult<wire::RseQVFirstPayAward>;
constexpr auto rseLuckyMonthCardGetInfo_hd = toActivityPanel<wire::RseLuckyMonthCardGetInfo>;
constexpr auto rseLuckyMonthCardGetCredit_hd = asActivityResult<wire::RseLuckyMonthCardGetCredit>;

} // namespace

// Handlers are handed over without a message name, so the parameter type is what ties each to its
// message. A new answer needs its handler in this list. The single-pay info and award and the
// tower shop are handled by their windows' own static functions, while rseSinglePay_hd takes the
// period.
void CommunicateWatcher::bindActivityHandlers() {
    // clang-format off
    Transport::RegisterHandlers(
        rseLuckyCalendarGetInfo_hd, rseLuckyCalendarRegister_hd, rseLuckyCalendarAward_hd,
        rseLuckySignGetInfo_hd, rseLuckySign_hd,
        rseLuckyGamblingConfig_hd, rseLuckyGambling_hd,
        rseLuckyCardGetInfo_hd, rseLuckyCard_hd,
        rseLuckyResourceGetInfo_hd, rseLuckyResourceDraw_hd,
        rseLuckyEggGetInfo_hd, rseLuckyEggReset_hd, rseLuckyEggSmash_hd,
        rseLuckyDailGetInfo_hd, rseLuckyDailDraw_hd,
        rseLuckyMagicBoxGetInfo_hd, rseLuckyMagicBoxBuy_hd, rseLuckyMagicBoxPlay_hd,
        rseLotteryEnter_hd, rseLotteryDo_hd, rseLotteryUpdate_hd,
        rseFirstPay_hd,
        rseLuckyMonthCardGetInfo_hd, rseLuckyMonthCardGetCredit_hd, rseGetMonthCard_hd,
        rseSinglePay_hd, Wnd_QVSinglePay::rseSinglePayGetInfo_hd, Wnd_QVSinglePay::rseSinglePayGetAward_hd,
        Wnd_QVTowerShop::rseBuyTower_hd);
    // clang-format on
}
