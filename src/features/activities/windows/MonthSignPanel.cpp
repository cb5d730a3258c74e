/*
 * Draws this month as 42 cells, marks the days signed, and lets the player claim the rewards of
 * one of several tiers. The calendar is laid out once from the server's time, and its
 * _firstDayCell later maps sign-in days to cells. Answers to the info and sign-in requests pass
 * through takeState, which replaces just the parts they carry; an award answer brings new statuses
 * by itself. updateAwardPanel then redraws the chosen tier from _tiers and _statuses, joined by
 * tier id.
 */
#include "features/activities/windows/MonthSignPanel.h"

#include "core/GlobalConsts.h"
#include "core/functions/Calendar.h"
#include "core/functions/FieldTexts.h"
#include "features/activities/ActivityExchanges.h"
#include "features/activities/ActivityTerms.h"
#include "features/activities/InnerActivitySystem.h"
#include "features/store/ItemNames.h"
#include "platform/layout/Controls.h"
#include "ui/Dialogs.h"
#include "ui/controls/TipAt.h"

using namespace platform;

namespace {

/// The frames of a calendar's cell.
enum class DayLook { OtherMonth = 2, ThisMonth, ThisWeek, Today };

// The shift is added before cutting to a day, so that today and the sign-ins are counted by the
// same midnight.
std::chrono::sys_days activityDay(std::int64_t moment = GlobalFunction::getServerSecond()) {
    return dayAt(moment + GlobalReference::luckyTimeDiff);
}

int dayOfMonth(std::chrono::year_month_day date) {
    return static_cast<int>(unsigned(date.day()));
}

DayLook lookOfDay(std::chrono::sys_days day, std::chrono::sys_days today) {
    using namespace std::chrono;
    // Steps back to the Sunday that begins the week: a Wednesday goes back 3 days, a Sunday none.
    const auto rowOf = [](sys_days any) { return any - (weekday(any) - Sunday); };
    // Tested first, so a day of the next month stays OtherMonth even in today's week.
    if (year_month_day(day).month() != year_month_day(today).month())
        return DayLook::OtherMonth;
    if (day == today)
        return DayLook::Today;
    return rowOf(day) == rowOf(today) ? DayLook::ThisWeek : DayLook::ThisMonth;
}

std::string dayCell(int index) {
    return "day" + std::to_string(index) + "_tf";
}

// Tiers count from 1 and tabs from 0, so tier 1 has signtab0.
std::string tabOfTier(int id) {
    return "signtab" + std::to_string(id - 1);
}

} // namespace

MonthSignPanel::MonthSignPanel()
    : ActivityPanel(ActivityType::ACTIVITY_TYPE_MONTH_SIGNED, "IAActivityHasSignedPanel", Period::AsBuilt) {}

void MonthSignPanel::initActivityOther() {
    initCalendar();
    initRewardPanel();
    onClick("playBtn", CommunicateWatcher::requestLuckyCalendarRegister);
    onClick("tip_btn", [this] { showTipAt(part("tip_btn"), Locales::Get("qv_IA_activity_tip_desc5")); });
}

void MonthSignPanel::requestActivityInfo() {
    if (activityIsRunning())
        CommunicateWatcher::requestLuckyCalendarGetInfo();
}

/// Six weeks, from the Sunday on or before the first of the month.
void MonthSignPanel::initCalendar() {
    using namespace std::chrono;
    const sys_days today = activityDay();
    const sys_days first = today - days(dayOfMonth(today) - 1);
    // Sunday is 0. If the first is a Wednesday this is 3, so cell 0 shows the day three days
    // earlier and cell 3 the first.
    _firstDayCell = static_cast<int>(weekday(first).c_encoding());
    for (int index = 0; index < MAX_DAYS; ++index) {
        const sys_days day = first + days(index - _firstDayCell);
        MovieClip& cell = part<MovieClip>(dayCell(index));
        cell.gotoAndStop(static_cast<int>(lookOfDay(day, today)));
        cell.get<TextField>("daytf").setText(std::to_string(dayOfMonth(day)));
    }
    field("month_tf")
        .setText(GlobalFunction::getMonthLocaleTxt(static_cast<int>(unsigned(year_month_day(today).month()))));
}

void MonthSignPanel::initRewardPanel() {
    for (int id = 1; id <= ActivitySize::signInTiers; ++id) {
        // The tier's id stands in the text until the reward list brings the tier's day.
        GlobalFunction::setTextByKey(&field(tabOfTier(id) + ".txt"), "qv_IA_activity_sign_times", id);
        onClick(tabOfTier(id), [this, id] {
            _chosenTier = id;
            updateAwardPanel();
        });
    }
    // The handlers keep references into _grids, so the vector must not grow or be replaced
    // afterwards.
    for (const RewardCell& grid : _grids)
        addTargetEvent(grid.artwork(), MouseEvent::click, [&grid] { grid.showTip(); });
    onClick("getrewardbtn", [this] {
        // Kept apart from _chosenTier, since another tab may be chosen before the answer arrives.
        _claimedTier = _chosenTier;
        CommunicateWatcher::requestLuckyCalendarAward(_claimedTier);
    });
    updateAwardPanel();
}

// ---- Answers ----

void MonthSignPanel::takeState(const auto& answer) {
    if (!answer.succ())
        return GLOBAL::ErrorMessage(Locales::Get("error_net1"));
    if (answer.has_days())
        updateDays(answer.days());
    if (answer.has_status())
        _statuses = answer.status();
    updateAwardPanel();
}

void MonthSignPanel::updatePanel(const wire::Message& answer) {
    if (const auto* signIn = as<wire::RseLuckyCalendarRegister>(answer))
        return takeState(*signIn);
    const auto* info = as<wire::RseLuckyCalendarGetInfo>(answer);
    if (!info)
        return;
    // The tiers go in first because takeState ends by redrawing the awards from them. A failed
    // answer leaves the old ones, and takeState reports it.
    if (info->succ() && info->has_rewardslist())
        updateAwardPanelByRewardList(info->rewardslist());
    takeState(*info);
}

void MonthSignPanel::showResult(const wire::Message& answer) {
    const auto* award = as<wire::RseLuckyCalendarAward>(answer);
    if (!award)
        return;
    // The tier is looked up here as well, as its rewards are read through the pointer below.
    if (!award->succ() || !tier(_claimedTier))
        return InnerActivitySystem::showErrMsg(GlobalConsts::ERROR_OVERDUE);
    if (award->has_statuslist())
        _statuses = award->statuslist();
    updateAwardPanel();
    const std::string rewards = InnerActivitySystem::listOf(tier(_claimedTier)->rewards());
    announce({.text = InnerActivitySystem::getRewardTip(rewards)});
}

// ---- Showing them ----

void MonthSignPanel::updateDays(const wire::LuckyCalendarDays& days) {
    std::set<int> signedDays;
    // Only the number of the day is kept, so the moments are taken to lie in this month.
    for (const int moment : days.timelist())
        signedDays.insert(dayOfMonth(activityDay(moment)));
    // With _firstDayCell at 3, cell 3 gives day 1 and cell 2 gives 0; cells before the first give
    // 0 or less and match no sign-in.
    for (int index = 0; index < MAX_DAYS; ++index)
        part(dayCell(index) + ".signmark").setVisible(signedDays.contains(index - _firstDayCell + 1));

    const bool isSigned = signedDays.contains(dayOfMonth(activityDay()));
    enable("playBtn", !isSigned && activityIsRunning());
    field("playBtn_tf")
        .setText(isSigned ? Locales::Get("qv_IA_activity_playbtn_hassigned_txt5")
                          : Locales::Get("qv_IA_activity_playbtn_txt5"));
    field("totalSighTimes_tf").setText(std::to_string(days.timelist_size()));
}

void MonthSignPanel::updateAwardPanelByRewardList(const wire::LuckyCalendarRewardsList& tiers) {
    _tiers = tiers;
    for (int id = 1; id <= ActivitySize::signInTiers; ++id)
        if (tier(id))
            GlobalFunction::setTextByKey(&field(tabOfTier(id) + ".txt"), "qv_IA_activity_sign_times", tier(id)->day());
}

void MonthSignPanel::updateAwardPanel() {
    const auto found = std::ranges::find(_statuses.statuslist(), _chosenTier, &wire::LuckyCalendarStatus::id);
    // A tier needs both its rewards and its status; lacking either, a default status is used.
    const bool isKnown = tier(_chosenTier) && found != _statuses.statuslist().end();
    const wire::LuckyCalendarStatus status = isKnown ? *found : wire::LuckyCalendarStatus();
    for (int id = 1; id <= ActivitySize::signInTiers; ++id)
        part<Tab>(tabOfTier(id)).setChosen(id == _chosenTier);
    for (int place = 0; place < MAX_REWARD_COUNT; ++place)
        _grids[place].show(tier(_chosenTier) ? rewardAt(tier(_chosenTier)->rewards(), place) : std::nullopt);
    enable("getrewardbtn", status.canget() && !status.haveget() && activityIsRunning());
    field("getreward_tf").setText(Locales::Get(status.haveget() ? "qv_txt_alreadyget" : "gift_lingqu"));
}

// The pointer leads into _tiers and is good only until a new list is stored.
const wire::LuckyCalendarReward* MonthSignPanel::tier(int id) const {
    if (!_tiers)
        return nullptr;
    const auto found = std::ranges::find(_tiers->rewardslist(), id, &wire::LuckyCalendarReward::id);
    return found == _tiers->rewardslist().end() ? nullptr : &*found;
}
