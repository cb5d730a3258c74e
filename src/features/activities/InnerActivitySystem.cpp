/*
 * Keeps the server's list of timed activities and hands its answers to the hub window while that
 * is open. `setActivity` fills a map of periods and a list in the server's order; time checks read
 * the map, and the choice of the first panel reads the list. The hub is looked up by name at each
 * use and never held, so an answer that comes after it has closed is dropped. What is said of the
 * next lucky roll joins the play count kept here with the rules in `IALuckyGamblingData`, so both
 * have to be filled first.
 */
#include "features/activities/InnerActivitySystem.h"

#include "activities.pb.h"
#include "core/functions/Calendar.h"
#include "features/activities/MonthCard.h"
#include "features/activities/TopUpRewards.h"
#include "features/activities/windows/ActivityPanel.h"
#include "features/activities/windows/Wnd_InnerActivity.h"
#include "features/store/ItemNames.h"
#include "platform/foundation/Strings.h"
#include "ui/AssistantPopup.h"
#include "ui/Notices.h"
#include "ui/PopupQueue.h"
#include "ui/WindowManager.h"
#include "ui/controls/RemotePicture.h"

namespace {

constexpr WindowManager::Name hubName = WindowManager::DYInnerActivityWindow;

Wnd_InnerActivity* openHub() {
    return WindowManager::getInstance().getCurrentWindowOpened<Wnd_InnerActivity>(hubName);
}

ActivityPanel* shownPanel() {
    const Wnd_InnerActivity* hub = openHub();
    return hub ? hub->innerPanel() : nullptr;
}

std::string nameAndCount(const wire::LuckyReward& reward) {
    return Locales::counted(GlobalFunction::getCardNameByID(reward.cardid()), reward.cardnum());
}

} // namespace

// ---- Periods ----

void InnerActivitySystem::setActivity(const WireList<wire::LuckyActivityInfo>& list) {
    _activitysArray.clear();
    for (const wire::LuckyActivityInfo& activity : list) {
        const auto type = static_cast<ActivityType>(activity.type());
        // Replaces the play count too, so a fresh list overrides what `updateCurActivityJoinTimes`
        // has set.
        _activitys[type] = {activity.begintime(), activity.endtime(), activity.times()};
        _activitysArray.push_back(type);
    }
    GlobalReference::monthCardOpen = std::ranges::count(_activitysArray, ACTIVITY_TYPE_MONTHCARD) > 0;
}

bool InnerActivitySystem::isOffered(ActivityType type) {
    return type != ACTIVITY_TYPE_FIRST_PAY || GlobalReference::firstPayStatus() != FirstPayStatus::over;
}

bool InnerActivitySystem::getActivityIsRunning(ActivityType type) {
    const std::int64_t now = GlobalFunction::getServerSecond();
    // The end is exclusive: a period from 100 to 200 runs at 100 and at 199, but not at 200. A
    // type without a record has 0 for both and so never runs.
    return recordOf(type).beginTime <= now && now < recordOf(type).endTime;
}

InnerActivitySystem::Record InnerActivitySystem::recordOf(ActivityType type) {
    const auto listed = _activitys.find(type);
    // Looks up without `operator[]`, which would add an empty record and make the type count as
    // listed.
    return listed == _activitys.end() ? Record{} : listed->second;
}

// ---- The hub ----

bool GlobalReference::monthWindowOpen() {
    // Both tests are needed, as `currentActivityType` keeps its value after the hub has closed.
    return openHub() && InnerActivitySystem::currentActivityType == ActivityType::ACTIVITY_TYPE_MONTHCARD;
}

void InnerActivitySystem::openInnerActivityWindow(std::optional<ActivityType> type, Locked locked) {
    if (WindowManager::getInstance().getWindowLabel(hubName))
        return;
    const auto first = std::ranges::find_if(_activitysArray, isOffered);
    if (!type && first == _activitysArray.end())
        return POPUPS::DisplayZerlbot(Locales::Get("Inner_Activity_Icon_Name"), Locales::Get("qv_IA_activity_error_no"),
                                      {.button = Locales::Get("btn_ok"), .action = POPUPS::Next});
    // A type that the caller names is taken as it is, without asking `isOffered`. It is set before
    // the window opens, so that whatever the opening runs already finds it.
    currentActivityType = type ? *type : *first;
    WindowManager::getInstance().openWindow(hubName, locked);
}

void InnerActivitySystem::closeWindow() {
    WindowManager::getInstance().closeWindow(hubName);
}

void InnerActivitySystem::updateWindow(const wire::Message& answer) {
    if (const Wnd_InnerActivity* hub = openHub())
        hub->updateCenterPanel(answer);
}

void InnerActivitySystem::showResult(const wire::Message& answer) {
    if (ActivityPanel* panel = shownPanel())
        panel->showResult(answer);
}

void InnerActivitySystem::abortPlay(ActivityType type) {
    // The failed play may belong to another activity than the one on show, whose own play must go
    // on.
    if (ActivityPanel* panel = shownPanel(); panel && type == currentActivityType)
        panel->abortPlay();
}

void InnerActivitySystem::showErrMsg(int code) {
    const auto dismiss = [] {
        POPUPS::Next();
        closeWindow();
    };
    POPUPS::DisplayZerlbot(Locales::Get("Inner_Activity_Icon_Name"), GlobalFunction::getErrMsgByType(code),
                           {.button = Locales::Get("btn_ok"), .action = dismiss, .closeAction = dismiss});
}

// ---- The next play of the lucky roll ----

void InnerActivitySystem::updateCurActivityJoinTimes(int playsMade) {
    // A count for a roll that is not listed is dropped; a new record would make
    // `getCurActivityJoinTimes` take the roll for listed.
    if (const auto roll = _activitys.find(ACTIVITY_TYPE_LUCKY); roll != _activitys.end())
        roll->second.times = playsMade;
}

/// Of a roll that is not listed, every play counts as made.
std::int64_t InnerActivitySystem::getCurActivityJoinTimes() {
    // The sum is made in 64 bits, so the callers' + 1 cannot overflow. It gives 2147483648, which
    // no rule can have as its play number.
    return _activitys.contains(ACTIVITY_TYPE_LUCKY) ? recordOf(ACTIVITY_TYPE_LUCKY).times
                                                    : std::numeric_limits<int>::max();
}

int InnerActivitySystem::getActivityLeftTimes() {
    const std::int64_t plays = IALuckyGamblingData::getTotalJoinTimes();
    // With 10 plays in the rules and 3 made, 7 are left; with 12 made, or the roll not listed, the
    // clamp gives 0.
    return static_cast<int>(std::clamp<std::int64_t>(plays - getCurActivityJoinTimes(), 0, plays));
}

int InnerActivitySystem::getActivityCost() {
    // After 3 plays the price is that of play 4. No rule is found past the last play or before the
    // rules have come.
    const ActivityRegularOfTimes* rule = IALuckyGamblingData::getConfigByTimes(getCurActivityJoinTimes() + 1);
    return rule ? rule->costCoins : -1;
}

std::optional<ActivityRegularOfTimes::Range> InnerActivitySystem::getActivityRewardRank() {
    const ActivityRegularOfTimes* rule = IALuckyGamblingData::getConfigByTimes(getCurActivityJoinTimes() + 1);
    // Empty both when there is no next play and when that play has no prizes.
    return rule ? rule->getPrizeRank() : std::nullopt;
}

// ---- Rewards ----

void InnerActivitySystem::getRewardImage(platform::Holder& place, int itemId) {
    RemotePicture::show(place, GlobalFunction::getCardPathByID(itemId));
}

std::string InnerActivitySystem::listOf(const WireList<wire::LuckyReward>& rewards) {
    std::vector<std::string> items;
    std::ranges::transform(rewards, std::back_inserter(items), nameAndCount);
    return platform::join(items, Locales::joint(","));
}

std::string InnerActivitySystem::getRewardTip(const wire::LuckyReward& reward) {
    return getRewardTip(nameAndCount(reward));
}

std::string InnerActivitySystem::getRewardTip(const std::string& rewards) {
    return Locales::Get("qv_IA_activity_reward_tip2", positional(rewards));
}
