/*
 * Sends the player's requests about friends, gifts and gift codes, and spreads the server's
 * answers. Requests that await nothing go through `Transport::Send`; the others go through
 * `PendingRequests`, which is told the type of the answer. Most answers come in through the
 * handlers that `bindSocialHandlers` registers, so that must have run first. From there they go to
 * a window if it is still open, into the state in `BASE`, or out as events of `ViewControl`. The
 * daily gift also passes through two flags here, which `offerDailyGift` uses up.
 */
#include "features/social/SocialExchanges.h"

#include "base/rules/LevelGifts.h"
#include "base/yard/Switching.h"
#include "core/ViewControl.h"
#include "core/global/Modes.h"
#include "core/global/TutorialProgress.h"
#include "core/text/Locales.h"
#include "core/text/RefusalText.h"
#include "features/account/EvaluateInfo.h"
#include "features/social/DailyGifts.h"
#include "features/social/Velmar.h"
#include "features/social/rules/FriendRules.h"
#include "features/social/rules/GiftResults.h"
#include "features/social/windows/Wnd_Friend.h"
#include "features/social/windows/Wnd_Gift.h"
#include "launcher/GMainLoader.h"
#include "launcher/operator/TongjiEvent.h"
#include "net/PendingRequests.h"
#include "net/Transport.h"
#include "social.pb.h"
#include "tutorial.pb.h"
#include "ui/AssistantPopup.h"
#include "ui/Dialogs.h"
#include "ui/GiftWindow.h"
#include "ui/WindowManager.h"

using namespace platform;

// ---- Friends ----

namespace {

/// Null while it is closed.
Wnd_Friend* openFriendWindow() {
    return WindowManager::getInstance().getCurrentWindowOpened<Wnd_Friend>(WindowManager::FriendWindow);
}

// The three lists all come back as `RseGameFriend`, so the message type alone cannot tell which
// request was answered. `fits` compares the answer's `type` with the list that was asked for;
// without it, the answer for one tab could settle the request of another.
void askForPlayers(const wire::Message& request, FriendList list) {
    PendingRequests::send<wire::RseGameFriend>(request, {.fits = [list](const wire::RseGameFriend& answer) {
                                                   return answer.type() == static_cast<int>(list);
                                               }});
}

void rseMyFriend(const wire::RseGameFriend& answer) {
    if (Wnd_Friend* window = openFriendWindow())
        window->showList(static_cast<FriendList>(answer.type()),
                         {answer.gamefriends().begin(), answer.gamefriends().end()});
}

// A player counts as found only if the flag is set and the result is there; otherwise the window
// gets null. The pointer leads into `answer`, so it is good only as long as that message lives.
void rseFindFreindResult_hd(const wire::RseFindFriendResult& answer) {
    if (Wnd_Friend* window = openFriendWindow())
        window->showSearchResult(answer.find() && answer.has_result() ? &answer.result() : nullptr);
}

void rseFriendRequestCount_hd(const wire::RseFriendRequestCnt& requests) {
    BASE::friendRequestNum = requests.count();
}

/// One who is listed already stays as listed.
void rseFriendList_hd(const wire::RseFriendList& list) {
    // A reference, so that new people land in the shared list. It is keyed by `baseid`, and
    // answers add to it without clearing it.
    Json& known = GLOBAL::_platformFriends;
    for (const wire::FriendInfoLite& person : list.friendlist()) {
        if (!known.contains(person.baseid()))
            known[person.baseid()] = {{"firstName", person.firstname()}, {"pic", person.pic()}, {"lvl", person.lvl()}};
    }
}

} // namespace

void CommunicateWatcher::rceMyFriend() {
    askForPlayers(wire::RceGameFriend(), FriendList::Friends);
}

void CommunicateWatcher::rceRequestList() {
    askForPlayers(wire::RceGetFriendReq(), FriendList::Requests);
}

void CommunicateWatcher::rceRecommendFriend() {
    askForPlayers(wire::RceGetRecomandFriend(), FriendList::Recommended);
}

void CommunicateWatcher::rceRequestFriend(const std::string& id) {
    wire::RceAddFriend request;
    request.set_id(id);
    Transport::Send(request);
}

void CommunicateWatcher::rceAllRecommendFriend(const std::vector<std::string>& ids) {
    wire::RceAddRecommandFriend request;
    request.mutable_id()->Add(ids.begin(), ids.end());
    Transport::Send(request);
}

void CommunicateWatcher::rceAgreeFriend(const wire::GameFriend& asker, Agree agree) {
    wire::RceAgreeFriend request;
    *request.mutable_friend_() = asker;
    request.set_agree(agree == Agree::Yes);
    Transport::Send(request);
}

void CommunicateWatcher::rceDeleteFriend(const std::string& id) {
    wire::RceDelFriend request;
    request.set_pid(id);
    Transport::Send(request);
}

// Just one of the two fields is filled, according to `mode`. `ifUnanswered` is called without a
// test for an empty action, so the caller has to pass a real one. The reason for the failure is
// dropped.
void CommunicateWatcher::rceSearchFriend(SearchBy mode, const std::string& text, Owner owner, Action ifUnanswered) {
    wire::RceFindFriend request;
    if (mode == SearchBy::Name)
        request.set_name(text);
    else
        request.set_id(text);
    PendingRequests::send<wire::RseFindFriendResult>(
        request, {.owner = owner, .otherwise = [ifUnanswered](auto) { ifUnanswered(); }});
}

// ---- Friends' gifts ----

namespace {

/// Null unless the gift window shows it.
FriendGiftPage* openFriendGiftPage() {
    // Two things can be missing: the window may be closed, or it may show another page. Both end
    // as null, so the callers need a single test.
    auto* window = WindowManager::getInstance().getCurrentWindowOpened<Wnd_Gift>(WindowManager::GiftWindow);
    return window ? window->friendsPage() : nullptr;
}

void rseFriendGiftList_hd(const wire::RseFriendLevelupGift& answer) {
    if (FriendGiftPage* page = openFriendGiftPage())
        page->createFriendWindow({answer.giftfriends().begin(), answer.giftfriends().end()});
}

// A refusal is told even if the window has been closed since. A success needs the page, which
// finds what to update by the id and level in the answer.
void rseLingquFriendGift(const wire::RseAcceptFriendGiftResult& answer) {
    if (!answer.succ())
        return GLOBAL::Message(Locales::Get("gift_friendgiftError"));
    if (FriendGiftPage* page = openFriendGiftPage())
        page->showLibaoLingquResult(answer.id(), answer.level());
}

void rseFriendGiftNum_hd(const wire::RseFriendLevelupGiftCnt& gifts) {
    BASE::friendGiftNum = gifts.count();
}

} // namespace

void CommunicateWatcher::rceFriendGiftList() {
    PendingRequests::send<wire::RseFriendLevelupGift>(wire::RceGetFriendGift());
}

void CommunicateWatcher::rceLingquFriendGift(const std::string& id, int level) {
    wire::RceAcceptFriendGift request;
    request.set_id(id);
    request.set_level(level);
    PendingRequests::order<wire::RseAcceptFriendGiftResult>(request);
}

// One request serves for all: `allFriends` takes the place of a friend's id, and 0 that of the
// level.
void CommunicateWatcher::rceLingquAllFriendGift() {
    rceLingquFriendGift(allFriends, 0);
}

// ---- The daily gift, the level gifts and gift codes ----

namespace {

bool isGiftOffered = false; ///< but not shown yet
bool isGiftInDoubt = false; ///< only the server knows whether today's was taken

// Turns three pairs of parallel lists into a list of gifts for each day. A day can get up to three
// entries, in the order of the calls below: metal, oil, army.
DailyGifts dailyGiftsIn(const wire::RseCoutinueLandGift& answer) {
    DailyGifts gifts{.daycout = answer.usecarddaycout(), .isTaken = answer.usecard_giftbit() != 0};
    const auto addSlot = [&](const auto& ids, const auto& counts) {
        // The shortest of the three lengths is the limit, so lists of unequal length are not read
        // past their end. A day needs both an id and a count: ids 7, 0, 9 with counts 100, 5, 0
        // give day 0 the entry {7, 100} and days 1 and 2 nothing.
        for (int day = 0; day < std::min({daysOfLoginGifts, ids.size(), counts.size()}); ++day) {
            if (ids[day] != 0 && counts[day] != 0)
                gifts.days[day].push_back({ids[day], counts[day]});
        }
    };
    addSlot(answer.usecarddaymetalnum(), answer.usecarddaymetalcount());
    addSlot(answer.usecarddayoilnum(), answer.usecarddayoilcount());
    addSlot(answer.usecardday_army(), answer.usecarddayarmycount());
    return gifts;
}

// The data is stored before the event goes out, so listeners find the new state. The flag has to
// be set before `offerDailyGift`, which shows nothing without it. During the tutorial the data is
// kept, but no window is offered.
void rseCoutinueLand(const wire::RseCoutinueLandGift& answer) {
    BASE::dailyGiftData = std::make_shared<DailyGifts>(dailyGiftsIn(answer));
    isGiftOffered = TUTORIAL::_completed && !BASE::dailyGiftData->isTaken;
    ViewControl::getInstance().dispatchEvent(ViewControl::DAILYGIFTRECEIVED);
    POPUPS::offerDailyGift();
}

// `Taken` counts only if there is data to mark; without it the error event goes out. The mark is
// set before the event, so a listener that reads `isTaken` sees the new value.
void rseRetCoutinueLand(const wire::RseRetContinueLandGift& answer) {
    const auto result = static_cast<DailyGiftResult>(answer.result());
    const bool isTaken = result == DailyGiftResult::Taken && BASE::dailyGiftData;
    if (isTaken)
        BASE::dailyGiftData->isTaken = true;
    ViewControl::getInstance().dispatchEvent(isTaken ? ViewControl::DAILYGIFTSucc : ViewControl::DAILYGIFTERROR);
    if (result == DailyGiftResult::NoQuarters)
        GLOBAL::Message(Locales::Get("populationError"));
}

// `number` comes from the request, bound by `takeLevelGift`. The gift is marked in `levelGiftflag`
// before the event, so that listeners already see it as claimed. A lack of quarters gets a message
// on top of the error event.
void rseLevelGift(int number, const wire::RseLeveGift& answer) {
    const auto result = static_cast<LevelGiftResult>(answer.result());
    const bool isTaken = result == LevelGiftResult::Taken;
    if (isTaken)
        claimLevelGift(BASE::levelGiftflag, number);
    ViewControl::getInstance().dispatchEvent(isTaken ? ViewControl::LEVELGIFTSucc : ViewControl::LEVELGIFTERROR);
    if (result == LevelGiftResult::NoQuarters)
        GLOBAL::Message(Locales::Get("populationError"));
}

// `err` alone picks the text; there is no separate branch for a code that was accepted.
void rseUseCdKey_hd(const wire::RseUseCDKey& answer) {
    POPUPS::DisplayZerlbot(Locales::Get("usecdkey_title"), refusalText("usecdkey_err", answer.err()));
}

} // namespace

// Runs when an answer about the gift has come, and can be called again whenever the window may
// have become possible. An offer that cannot be shown yet stays for a later call.
void POPUPS::offerDailyGift() {
    // The doubt is cleared before asking, because the answer leads back here through
    // `rseCoutinueLand`. If it were still set, each answer would cause another request instead of
    // the window.
    if (std::exchange(isGiftInDoubt, false))
        return CommunicateWatcher::requestGetloginGift();
    const bool isBaseComing = BASE::_loadBase || BASE::_loading; // it would close the window again
    // The order of the tests matters. The offer is used up only once the player is at home and no
    // base is coming, so a call at a bad moment does not lose it. `showEvaluateWindow` comes last,
    // so it is tried only when a gift is due.
    if (!isHome() || isBaseComing || !std::exchange(isGiftOffered, false) || showEvaluateWindow())
        return;
    constexpr int reportedStreak = 5;
    // `dailyGiftData` cannot be null here, since the offer is set only after the data has been
    // stored. The comparison is exact: a count of 5 is reported, 4 or 6 is not.
    if (BASE::dailyGiftData->daycout == reportedStreak && GLOBAL::_mainLoader)
        GLOBAL::_mainLoader->dispatchEvent(TongjiEvent::tapjoyLoginStreak, TongjiEvent());
    showGiftWindow();
}

void CommunicateWatcher::requestGetloginGift(Owner owner, Action ifUnanswered) {
    PendingRequests::send<wire::RseCoutinueLandGift>(
        wire::RceAskContinueLandGift(), {.owner = owner, .otherwise = [ifUnanswered](auto) { ifUnanswered(); }});
}

// Sends the same message as `requestGetloginGift`, but with `op` set, which turns the question
// into taking the gift; the answer has another type. After `NotSent` the server cannot have booked
// anything, so there is no doubt. After any other failure the gift may or may not have been taken.
void CommunicateWatcher::takeLoginGift() {
    wire::RceAskContinueLandGift request;
    request.set_op(true);
    // After a lost answer the own base is loaded, and with that the gift is asked for again.
    const auto doubt = [](PendingRequests::Failure why) { isGiftInDoubt = why != PendingRequests::Failure::NotSent; };
    PendingRequests::order<wire::RseRetContinueLandGift>(request, {.otherwise = doubt});
}

// The answer goes to `rseLevelGift` by `then`, because `bind_front` can put the number in front of
// it there. That is why `RseLeveGift` is not among the types in `bindSocialHandlers`.
void CommunicateWatcher::takeLevelGift(int number) {
    wire::RceLeveGift request;
    request.set_no(number);
    PendingRequests::order<wire::RseLeveGift>(request, {.then = std::bind_front(rseLevelGift, number)});
}

void CommunicateWatcher::useGiftCode(const std::string& code) {
    wire::RceUseCDKey request;
    request.set_key(code);
    PendingRequests::order<wire::RseUseCDKey>(request);
}

// ---- The membership ----

void CommunicateWatcher::requestSorvinNewGift() {
    Transport::Send(wire::RceSorvinNewGift());
}

void CommunicateWatcher::requestFriends() {
    Transport::Send(wire::RceFriendList());
}

void CommunicateWatcher::requestGiftMsg() {
    Transport::Send(wire::RceGiftList());
}

void CommunicateWatcher::requestGiveGift(int messageId, int type) {
    wire::RceGiftOpt request;
    request.set_messageid(messageId);
    request.set_type(type);
    Transport::Send(request);
}

namespace {

// `Message` is deduced from the handler's parameter, so a row needs only the method's name. The
// handler is bound to the address of the one `Velmar`, which is a static and stays in place.
template <class Message>
void handToMembership(void (Velmar::*handler)(const Message&)) {
    Transport::RegisterHandler<Message>(std::bind_front(handler, &Velmar::getInstance()));
}

} // namespace

// A new answer type needs an entry here, unless its request brings its own `then` as
// `takeLevelGift` does.
void CommunicateWatcher::bindSocialHandlers() {
    Transport::RegisterHandlers(rseMyFriend, rseFindFreindResult_hd, rseFriendRequestCount_hd, rseFriendList_hd,
                                rseFriendGiftList_hd, rseLingquFriendGift, rseFriendGiftNum_hd, rseCoutinueLand,
                                rseRetCoutinueLand, rseUseCdKey_hd);
    handToMembership(&Velmar::rseDrelkMagicHandler);
    handToMembership(&Velmar::rseDrelkMagicOpenHandler);
    handToMembership(&Velmar::rseGetDrelkSGEverydayGiftPacketHandler);
    handToMembership(&Velmar::rseGetDrelkSGFreshmanGiftPacketHandler);
    handToMembership(&Velmar::rseGetDrelkSGRewardHandler);
}
