/*
 * Sends the requests of the festival and lamp windows and passes the answers on to them. Plain
 * queries go through PendingRequests::send, while requests that claim, exchange, light or turn
 * something in go through order. Each names the answer type it waits for, and bindFestivalHandlers
 * registers the function that deals with that type. The handlers look their window up anew for
 * each answer and do without it if it has closed, so no request holds a window pointer.
 */
#include "features/festivals/FestivalExchanges.h"

#include "core/text/Locales.h"
#include "core/text/RefusalText.h"
#include "features/festivals/FestivalItems.h"
#include "features/festivals/rules/WordMessages.h"
#include "features/festivals/windows/LampRankPanel.h"
#include "features/festivals/windows/Wnd_FestivalActivityWindow.h"
#include "features/festivals/windows/Wnd_Shengdan.h"
#include "festivals.pb.h"
#include "net/PendingRequests.h"
#include "net/Transport.h"
#include "ui/Dialogs.h"
#include "ui/TextTipManager.h"
#include "ui/WindowManager.h"

void CommunicateWatcher::requestRedPacketInfo() {
    PendingRequests::send<wire::RseRedPacketInfo>(wire::RceRedPacketInfo());
}

void CommunicateWatcher::requestRedPacket() {
    PendingRequests::order<wire::RseGetRedPacket>(wire::RceGetRedPacket());
}

void CommunicateWatcher::requestWordRewards() {
    PendingRequests::send<wire::RseGetRewardList>(wire::RceGetRewardList());
}

void CommunicateWatcher::requestWordExchange(int rewardId) {
    wire::RceExchangeWord request;
    request.set_rewardid(rewardId);
    PendingRequests::order<wire::RseExchangeWord>(request);
}

void CommunicateWatcher::requestSnowman() {
    PendingRequests::send<wire::RseCollSnowBallOpen>(wire::RceCollSnowBallOpen());
}

void CommunicateWatcher::requestSnowballTurnIn() {
    PendingRequests::order<wire::RseCollSnowBallTurnIn>(wire::RceCollSnowBallTurnIn());
}

void CommunicateWatcher::requestSnowballRanking() {
    PendingRequests::send<wire::RseCollSnowBallShowRank>(wire::RceCollSnowBallShowRank());
}

void CommunicateWatcher::requestSnowmanRewards() {
    PendingRequests::order<wire::RseCollSnowBallGetReward>(wire::RceCollSnowBallGetReward());
}

void CommunicateWatcher::rceLoadCaiDeng() {
    PendingRequests::send<wire::RseLoadLamp>(wire::RceLoadLamp());
}

// A successful answer is drawn by rseDianliang_hd; ifLost runs only when the request itself fails.
// It must hold a function, because calling an empty std::function throws.
void CommunicateWatcher::rceDianliang(Lighting lighting, platform::Owner owner, std::function<void()> ifLost) {
    wire::RceLightLamp request;
    request.set_type(static_cast<int>(lighting));
    request.set_awarditem(true);
    PendingRequests::order<wire::RseLightLamp>(
        request,
        {.owner = owner, .wait = &WaitIndicator::none, .otherwise = [ifLost](PendingRequests::Failure) { ifLost(); }});
}

void CommunicateWatcher::rceRankDianliang() {
    wire::RceLoadLampRank request;
    request.set_getrewardinfofromserver(true);
    PendingRequests::send<wire::RseLoadLampRank>(request);
}

// ifGranted runs only for result 0, and must not be empty. Any other result is reported by
// rseDianliangJiangli_hd. An answer that carries an id has to match the one asked for, so a claim
// of reward 3 does not accept an answer for reward 5; an answer without an id is accepted as it
// is.
void CommunicateWatcher::rceDianliangJiangli(int rewardId, std::function<void()> ifGranted) {
    wire::RceLampReward request;
    request.set_id(rewardId);
    request.set_awarditem(true);
    PendingRequests::order<wire::RseLampReward>(
        request,
        {.wait = &WaitIndicator::none,
         .fits = [rewardId](const wire::RseLampReward& answer) { return !answer.has_id() || answer.id() == rewardId; },
         .then =
             [ifGranted](const wire::RseLampReward& answer) {
                 if (answer.result() == 0)
                     ifGranted();
             }});
}

// ---- Handlers ----

namespace {

// Null unless the window is the one open now, so each caller tests the result.
Wnd_FestivalActivityWindow* festivalWindow() {
    return WindowManager::getInstance().getCurrentWindowOpened<Wnd_FestivalActivityWindow>(
        WindowManager::FestivalActivityWindow);
}

Wnd_Shengdan* lampWindow() {
    return WindowManager::getInstance().getCurrentWindowOpened<Wnd_Shengdan>(WindowManager::ShengdanWindow);
}

void tipFestivalCode(const std::string& family, int code) {
    TextTipManager::getInstance().addTip(refusalText(family, code));
}

void RseRedPacketInfo_hd(const wire::RseRedPacketInfo& answer) {
    if (auto* window = festivalWindow())
        window->setRedPacketData(answer.getredpacket());
}

// An error code of 0 means success here. Any other code ends in a tip and leaves the window as it
// was.
void RseGetRedPacket_hd(const wire::RseGetRedPacket& answer) {
    if (answer.err() != 0)
        return tipFestivalCode("festival_redPacketerr", answer.err());
    GLOBAL::Message(Locales::Get("festival_redPacketgetAwardTips", positional(answer.credit())));
    // This sets the same flag that RseRedPacketInfo_hd takes from its answer, which saves another
    // query after the claim.
    if (auto* window = festivalWindow())
        window->setRedPacketData(true);
}

void RseGetRewardList_hd(const wire::RseGetRewardList& answer) {
    if (auto* window = festivalWindow())
        window->setGxfcData(answer);
}

void RseExchangeWord_hd(const wire::RseExchangeWord& answer) {
    if (answer.err() != 0)
        return tipFestivalCode("festivalWordRewardErr", answer.err());
    TextTipManager::getInstance().addTip(festivalItemText(answer.rewarditem(), answer.itemcount()));
    // The answer carries the word counts as they stand after the exchange, so the window is
    // updated without asking for the reward list again.
    if (auto* window = festivalWindow())
        window->setgxfcWordnums(wordsHeld(answer));
}

void RseCollSnowBallOpen_hd(const wire::RseCollSnowBallOpen& answer) {
    if (auto* window = festivalWindow())
        window->setSnowPanelData(answer);
}

void RseCollSnowBallTurnIn_hd(const wire::RseCollSnowBallTurnIn& answer) {
    // The tip is shown for success as well as failure, with its text chosen by the code. Success
    // is snowballsDone, which is 1, not the 0 of the red packet and word answers.
    tipFestivalCode("festival_exSnowMan_giveSnowerr", answer.ret());
    // Only a successful turn-in redraws the panel from the answer; a refused one keeps the state
    // already shown.
    if (auto* window = festivalWindow(); window && answer.ret() == snowballsDone)
        window->refreshSnowPanelData(answer);
}

void RseCollSnowBallShowRank_hd(const wire::RseCollSnowBallShowRank& answer) {
    // The answer is the window's argument, so it opens with its data at hand.
    WindowManager::getInstance().openWindow(WindowManager::FestivalSnowRankWindow, answer);
}

void RseCollSnowBallGetReward_hd(const wire::RseCollSnowBallGetReward& answer) {
    if (answer.ret() == snowballsDone)
        WindowManager::getInstance().openWindow(WindowManager::FestivalSnowAwardWindow, answer);
    else
        tipFestivalCode("festival_exSnowMan_err", answer.ret());
    // The claim button follows the answer after a refusal too, so it does not stay enabled when no
    // reward is left.
    if (auto* window = festivalWindow())
        window->setsnowGetReward(answer.hasreward());
}

void rseLoadCaideng_hd(const wire::RseLoadLamp& answer) {
    if (auto* window = lampWindow())
        window->init(answer.lampstate().state(), answer.freecount(), answer.timeremainall());
}

void rseDianliang_hd(const wire::RseLightLamp& answer) {
    if (auto* window = lampWindow())
        window->processDianliang(answer.lampstate());
}

void rseRankDianliang_hd(const wire::RseLoadLampRank& answer) {
    // The ranking panel is a part of the lamp window that may not be there, so both are tested. An
    // answer that finds no panel is dropped.
    if (auto* window = lampWindow(); window && window->paihang_window())
        window->paihang_window()->initPaihang(answer);
}

void rseDianliangJiangli_hd(const wire::RseLampReward& answer) {
    // Success needs nothing here, as the callback given to rceDianliangJiangli deals with it.
    if (answer.result() != 0)
        TextTipManager::getInstance().addTip(Locales::Get("yaoqing_lingquFail"));
}

} // namespace

// Each handler's parameter type tells which message it takes. A new answer type needs its handler
// added to this list.
void CommunicateWatcher::bindFestivalHandlers() {
    Transport::RegisterHandlers(RseRedPacketInfo_hd, RseGetRedPacket_hd, RseGetRewardList_hd, RseExchangeWord_hd,
                                RseCollSnowBallOpen_hd, RseCollSnowBallTurnIn_hd, RseCollSnowBallShowRank_hd,
                                RseCollSnowBallGetReward_hd, rseLoadCaideng_hd, rseDianliang_hd, rseRankDianliang_hd,
                                rseDianliangJiangli_hd);
}
