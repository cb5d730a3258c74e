/*
 * Keeps the client's picture of the arena and turns the server's answers into redraws, popups and
 * attacks. Requests go out through `CommunicateWatcher`, and `processArenaOpt` takes each answer,
 * stores its data and then updates the windows that show it. The windows read that data through
 * the getters, so it has to be stored before a redraw. A challenge either leads straight to the
 * opponent's base or asks the player first whether another opponent will do.
 */
#include "features/world/ArenaSystem.h"

#include "base/yard/RecordConverters.h"
#include "base/yard/Switching.h"
#include "battle/attacks/AttackKind.h"
#include "core/global/GameClock.h"
#include "core/global/Modes.h"
#include "core/text/Locales.h"
#include "core/text/RefusalText.h"
#include "features/store/ItemNames.h"
#include "features/world/ArenaTexts.h"
#include "features/world/MAPROOM.h"
#include "features/world/WorldExchanges.h"
#include "features/world/rules/AttackPermission.h"
#include "features/world/windows/Wnd_Arena.h"
#include "features/world/windows/Wnd_ArenaRank.h"
#include "features/world/windows/Wnd_ArenaRewardGet.h"
#include "ui/AssistantPopup.h"
#include "ui/PopupQueue.h"
#include "ui/TextTipManager.h"
#include "ui/WindowManager.h"
#include "ui/dialogs/PLEASEWAIT.h"
#include "world.pb.h"

#include <algorithm>

namespace {

// These three are shared by the whole file, and the getters hand out references to them. A full
// answer replaces one of them, while smaller answers change single parts of `mainInfo`.
wire::MainArenaUIOpen mainInfo;
wire::ArenaRankUIOpen rankInfo;
wire::GetRewardUIOpen rewardInfo;

/// If the window is open.
template <class Window>
void redraw(WindowManager::Name name, void (Window::*update)()) {
    // With the window closed nothing is drawn, but the stored data has changed already.
    if (auto* window = WindowManager::getInstance().getCurrentWindowOpened<Window>(name))
        (window->*update)();
}

void redrawMain(void (Wnd_Arena::*update)()) {
    redraw(WindowManager::ARENA_WINDOW, update);
}

void redrawRewards() {
    redraw(WindowManager::ARENA_REWARD_GET_WINDOW, &Wnd_ArenaRewardGet::updateInfo);
}

void tellOfClaim(const wire::GetReward& claim) {
    if (claim.rewardinfo().empty())
        return;
    std::string lines;
    // Each reward can give three lines: an item, army money and prestige. A part with no name or
    // no positive count adds an empty string, so it needs no check here.
    for (const wire::RewardInfo& reward : claim.rewardinfo()) {
        lines += arenaRewardLine(GlobalFunction::getCardNameByID(reward.itemid()), reward.itemcnt());
        lines += arenaRewardLine(Locales::Get("exploit_label"), reward.armymoney());
        lines += arenaRewardLine(Locales::Get("reputation"), reward.prestige());
    }
    POPUPS::DisplayZerlbot(Locales::Get("arena_getReward"), Locales::Get("qv_vip_rewarddesc", positional(lines)),
                           {.button = Locales::Get("btn_ok")});
}

void offerOtherOpponent(const wire::PlayerBase& base) {
    // The id is copied because the player may answer long after the server's message is gone.
    // Accepting sends a new challenge with this id and the confirmed flag.
    const auto accept = [uid = base.userid()] {
        POPUPS::Next();
        ArenaSystem::getInstance().sendArenaOpt(ArenaOp::Challenge, {.uid2Challenge = uid, .challengeConfirmed = true});
    };
    POPUPS::DisplayZerlbot(Locales::Get("arena_txt17"),
                           Locales::Get("arena_txt18", positional(PlayerName{base.basename()})),
                           {.button = Locales::Get("btn_ok"), .action = accept});
}

/// In the arena a base goes by its owner's id.
void faceOpponent(const wire::PlayerBase& base) {
    // If the attack cannot set out, nothing below may run, neither the change of the viewed base
    // nor the loading.
    if (!ATTACK::setOut(ATTACK::Kind::Arena, base.userid()))
        return;
    BaseObject target = playerBase_ProtoToJson(base);
    target.online = target.isFriend = target.isenemy = false;
    target.attackpermitted = static_cast<int>(AttackPermission::Allowed);
    // The viewed base is set before loading starts, with the flags for online, friend and enemy
    // cleared and the attack marked as allowed.
    MAPROOM::_viewBaseObject = target;
    BASE::LoadBase(base.userid(), Mode::View);
}

// An answer without a base is dropped, and so is one that arrives when the player is no longer at
// home.
void takeChallenge(const wire::RseArenaOp& answer) {
    const wire::User2Challenge& challenge = answer.user2challenge();
    if (!challenge.has_playerbase() || !isHome())
        return;
    // Equal ids mean that the base sent is the one asked for. If they differ, somebody else has
    // the place and the player must agree first.
    if (challenge.cuid2challenge() == challenge.playerbase().userid())
        faceOpponent(challenge.playerbase());
    else
        offerOtherOpponent(challenge.playerbase());
}

} // namespace

ArenaSystem& ArenaSystem::getInstance() {
    static ArenaSystem instance;
    return instance;
}

// The window opens first, because the answer redraws only an open window. Until it arrives the
// window has just the data stored earlier.
void ArenaSystem::openMainWindow() {
    WindowManager::getInstance().openWindow(WindowManager::ARENA_WINDOW);
    CommunicateWatcher::requestArenaOp(ArenaOp::MainInfo, {}, &PLEASEWAIT::spinner);
}

void ArenaSystem::sendArenaOpt(ArenaOp operation, const ArenaArguments& arguments) {
    CommunicateWatcher::requestArenaOp(operation, arguments);
}

void ArenaSystem::processArenaOpt(const wire::RseArenaOp& answer) {
    // A refusal ends here with a tip, before any stored data is touched.
    if (answer.ret() != 0)
        return TextTipManager::getInstance().addTip(refusalText("arena_err", answer.ret()));
    switch (ArenaOp{answer.optype()}) {
    case ArenaOp::MainInfo:
        mainInfo = answer.mainarenauiopen();
        return redrawMain(&Wnd_Arena::updateMainInfo);
    case ArenaOp::RankLists:
        rankInfo = answer.arenarankuiopen();
        return redraw(WindowManager::ARENA_RANK_WINDOW, &Wnd_ArenaRank::updateRankInfo);
    case ArenaOp::RewardInfo:
        rewardInfo = answer.getrewarduiopen();
        return redrawRewards();
    case ArenaOp::ClaimReward:
        // The claim is marked as taken locally, so the reward window can show it without asking
        // for the state again.
        mainInfo.mutable_getrewardinfo()->set_gotreward(true);
        redrawRewards();
        return tellOfClaim(answer.getreward());
    case ArenaOp::LiftFreeze:
    case ArenaOp::FreezeState:
        // An answer may lack this part. The check keeps the known freeze instead of overwriting it
        // with an empty one; the two cases below do the same for their parts.
        if (answer.has_challengefreezeinfo())
            *mainInfo.mutable_challengefreezeinfo() = answer.challengefreezeinfo();
        return redrawMain(&Wnd_Arena::updateFreezeTime);
    case ArenaOp::BuyChallenge:
        if (answer.has_challengecntinfo())
            *mainInfo.mutable_challengecntinfo() = answer.challengecntinfo();
        return redrawMain(&Wnd_Arena::updateChallengeInfo);
    case ArenaOp::Challenge:
        return takeChallenge(answer);
    case ArenaOp::RewardState:
        if (answer.has_getrewardinfo())
            *mainInfo.mutable_getrewardinfo() = answer.getrewardinfo();
        redrawMain(&Wnd_Arena::updateRewardResetTime);
        return redrawRewards();
    }
}

const wire::MainArenaUIOpen& ArenaSystem::getMainInfo() const {
    return mainInfo;
}

const wire::ArenaRankUIOpen& ArenaSystem::getRankInfo() const {
    return rankInfo;
}

const wire::GetRewardUIOpen& ArenaSystem::getRewardInfo() const {
    return rewardInfo;
}

// Both ends are exclusive. Before the first answer both times are 0, so the arena counts as
// closed.
bool ArenaSystem::isOpen() const {
    return mainInfo.activitystarttime() < GLOBAL::Timestamp() && GLOBAL::Timestamp() < mainInfo.activityendtime();
}

// Until the server has sent a percentage, only full destruction counts as a win.
int ArenaSystem::winningDamage() const {
    constexpr int everything = 100;
    return mainInfo.has_damage() ? mainInfo.damage() : everything;
}

ArenaFreeze ArenaSystem::freeze() const {
    const wire::ChallengeFreezeInfo& info = mainInfo.challengefreezeinfo();
    return {.fullPrice = info.unfreezecostcredit(), .totalFreezeTime = info.totalfreezetime()};
}

// With the end at 1000 and the clock at 940 this gives 60. Without a freeze the end is 0, so the
// result is far below zero.
std::int64_t ArenaSystem::freezeTimeLeft() const {
    return mainInfo.challengefreezeinfo().time2unfreeze() - GLOBAL::Timestamp();
}
