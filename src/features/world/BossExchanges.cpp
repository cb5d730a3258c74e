/*
 * Carries requests about a world boss to the server, and brings answers and pushes back to its
 * windows. Each request names the boss by its id. Ending the cooldown and claiming the reward
 * bring their own continuation, while the other answers arrive at the handlers registered in
 * `bindBossHandlers`. Handlers that update the boss's window look it up by the id in the message,
 * so a message about a boss whose window is not showing changes nothing there.
 */
#include "features/world/BossExchanges.h"

#include "core/global/Modes.h"
#include "core/text/Locales.h"
#include "features/world/WorldBoss.h"
#include "features/world/windows/Wnd_WorldBoss.h"
#include "net/PendingRequests.h"
#include "net/Transport.h"
#include "ui/TextTipManager.h"
#include "ui/WindowManager.h"
#include "world.pb.h"

namespace {

template <class Request>
Request aboutBoss(const BossKind& boss) {
    Request request;
    request.set_npcid(boss.id());
    return request;
}

// `Answer` has to be named by the caller, since no argument reveals it.
template <class Answer>
void askQuietly(const wire::Message& request) {
    PendingRequests::send<Answer>(request, {.ofFailure = PendingRequests::Tell::Nobody});
}

} // namespace

void CommunicateWatcher::requestBossState(const BossKind& boss) {
    auto request = aboutBoss<wire::RceWorldBossActivity>(boss);
    request.set_flag(0);
    PendingRequests::send<wire::RseWorldBossActivity>(request);
}

void CommunicateWatcher::requestRanking(const BossKind& boss, BossRanking ranking) {
    auto request = aboutBoss<wire::RceUpdateHpInfo>(boss);
    // The enumerator's number itself goes to the server, so renumbering `BossRanking` would change
    // what is asked.
    request.set_flag(static_cast<int>(ranking));
    askQuietly<wire::RseUpdateHpInfo>(request);
}

void CommunicateWatcher::requestRemainingHealth(const BossKind& boss) {
    askQuietly<wire::RseUpdateRemainHp>(aboutBoss<wire::RceUpdateRemainHp>(boss));
}

void CommunicateWatcher::requestWaitingPlayers(const BossKind& boss) {
    askQuietly<wire::RseUpdateWaitUsers>(aboutBoss<wire::RceUpdateWaitUsers>(boss));
}

void CommunicateWatcher::requestEndOfCooldown(const BossKind& boss, int credits, platform::Owner owner,
                                              std::function<void(int)> then) {
    auto request = aboutBoss<wire::RceCancleCDTimes>(boss);
    request.set_credit(credits);
    // The callback is moved into the handler because the answer comes after this function has
    // returned. It receives the cooldown that the server reports, and is not called when `err` is
    // other than 0.
    const auto RseCancleCDTimes_hd = [then = std::move(then)](const wire::RseCancleCDTimes& answer) {
        if (answer.err() == 0)
            then(answer.cdtime());
    };
    PendingRequests::order<wire::RseCancleCDTimes>(request, {.owner = owner, .then = RseCancleCDTimes_hd});
}

void CommunicateWatcher::requestRewardInfo(const BossKind& boss) {
    PendingRequests::send<wire::RseGetRewardInfo>(aboutBoss<wire::RceGetRewardInfo>(boss));
}

void CommunicateWatcher::requestReward(const BossKind& boss) {
    // Only the id is captured, by value: the reference to the boss need not be valid any more when
    // the answer arrives.
    const auto RseGetBossReward_hd = [npcId = boss.id()](const wire::RseGetBossReward& answer) {
        if (answer.ret() != 0)
            return;
        TextTipManager::getInstance().addTip(Locales::Get("wBossGetAwardSuc"));
        // The window is looked up on arrival, since it may have been closed meanwhile. The tip
        // appears in either case; only the button's change depends on the window.
        if (Wnd_WorldBoss* window = Wnd_WorldBoss::showing(npcId))
            window->setAwardBtn(BossRewardState::Claimed);
    };
    PendingRequests::order<wire::RseGetBossReward>(aboutBoss<wire::RceGetBossReward>(boss),
                                                   {.then = RseGetBossReward_hd});
}

// ---- Handlers ----

namespace {

/// An answer may come late, when the player is in a battle.
void openAtHome(WindowManager::Name window, const auto& answer) {
    if (isHome())
        WindowManager::getInstance().openWindow(window, answer);
}

// Takes no look at an open window: each answer asks for the window to be opened, provided the
// player is at home.
void rseWorldBossActivity_hd(const wire::RseWorldBossActivity& answer) {
    openAtHome(WindowManager::WorldBossWindow, answer);
}

void rseUpdateHpInfo_hd(const wire::RseUpdateHpInfo& answer) {
    if (Wnd_WorldBoss* window = Wnd_WorldBoss::showing(answer.npcid()))
        window->updataBossHp(answer);
}

void rseUpdateWaitUsers_hd(const wire::RseUpdateWaitUsers& answer) {
    if (Wnd_WorldBoss* window = Wnd_WorldBoss::showing(answer.npcid()))
        window->updateWaitedPalyers(answer);
}

// Updates the health alone, whereas the ranking's answer is handed to the window whole.
void RseUpdateRemainHp_hd(const wire::RseUpdateRemainHp& answer) {
    if (Wnd_WorldBoss* window = Wnd_WorldBoss::showing(answer.npcid()))
        window->setBossHp(answer.lefthp());
}

void RseGetRewardInfo_hd(const wire::RseGetRewardInfo& answer) {
    // Any result other than these two opens no panel, and nothing is said about it.
    if (const BossResult result{answer.ret()}; result == BossResult::Fallen || result == BossResult::HeldOut)
        openAtHome(WindowManager::WorldBossAwardWindow, answer);
}

// Needs no window: the tip with the items is shown wherever the player is.
void RseKillTowe_hd(const wire::RseKillTowe& push) {
    TextTipManager::getInstance().addTip(Locales::Get("wBossKillTowerAwardInfo") +
                                         WorldBoss::listOfItems(push.items()));
}

void RseFirstKillTower_hd(const wire::RseFirstKillTower& push) {
    if (Wnd_WorldBoss* window = Wnd_WorldBoss::showing(push.npcid()))
        window->setfirstKillTower(push.firstkilluser());
}

// Names the last killer and also closes the challenges, so it does not depend on the push about
// the boss's end.
void RseKillCenter_hd(const wire::RseKillCenter& push) {
    if (Wnd_WorldBoss* window = Wnd_WorldBoss::showing(push.npcid())) {
        window->setlastKiller(push.killuser());
        window->endChallenges();
    }
}

// Ends the challenges without naming a killer, and so leaves the one shown as it is.
void RseBossEnd_hd(const wire::RseBossEnd& push) {
    if (Wnd_WorldBoss* window = Wnd_WorldBoss::showing(push.npcid()))
        window->endChallenges();
}

} // namespace

// The handlers are local to this file, so this list is their only way to the transport; a new one
// has no effect until it is added here.
void CommunicateWatcher::bindBossHandlers() {
    Transport::RegisterHandlers(rseWorldBossActivity_hd, rseUpdateHpInfo_hd, rseUpdateWaitUsers_hd,
                                RseUpdateRemainHp_hd, RseGetRewardInfo_hd, RseKillTowe_hd, RseFirstKillTower_hd,
                                RseKillCenter_hd, RseBossEnd_hd);
}
