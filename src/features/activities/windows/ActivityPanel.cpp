/*
 * Runs what the activity panels share: putting a panel on its place, following its period, and
 * announcing results. Building works out from the server's clock whether the period has begun or
 * ended, then lets the derived panel set itself up and ask for its state. A panel that follows its
 * period then checks the clock on every frame, and tells the derived class once of the beginning
 * and once of the end. These two flags only move forward, and the derived panels read them through
 * `activityIsRunning`.
 */
#include "features/activities/windows/ActivityPanel.h"

#include "core/functions/Calendar.h"
#include "core/functions/FieldTexts.h"
#include "core/global/Formats.h"
#include "core/global/Switches.h"
#include "core/global/Wealth.h"
#include "features/activities/ActivityTerms.h"
#include "features/activities/InnerActivitySystem.h"
#include "features/activities/LuckyData.h"
#include "features/store/ItemNames.h"
#include "platform/display/Button.h"
#include "ui/AssistantPopup.h"
#include "ui/PopupQueue.h"
#include "ui/TextTipManager.h"

using namespace platform;

namespace {

/// "1944-6-6", by the server's calendar.
std::string activityDate(std::int64_t moment) {
    // The offset goes in before the day is taken, since `dayAt` counts days in UTC.
    const std::chrono::year_month_day date = dayAt(moment + GlobalReference::luckyTimeDiff);
    return std::to_string(int(date.year())) + "-" + std::to_string(unsigned(date.month())) + "-" +
           std::to_string(unsigned(date.day()));
}

} // namespace

std::string activityName(ActivityType type) {
    return Locales::getStringB("qv_IA_activity_name" + std::to_string(static_cast<int>(type)));
}

ActivityPanel::ActivityPanel(ActivityType type, std::string_view symbol, Period period)
    : View(symbol), _type(type), _period(period) {}

// The order matters: the label sets the period's flags, which the derived setup and the request
// may read, and the request comes last, when the parts are ready.
void ActivityPanel::initPanel(Sprite& place) {
    place.addChild(_material);
    initActivityTimeLabel();
    if (_period == Period::Followed)
        addTargetEvent(Clock::events(), Clock::frame, &ActivityPanel::updateActivityTimeState);
    initActivityOther();
    requestActivityInfo();
}

void ActivityPanel::clearPanel() {
    endLifetime();
    _material->removeFromParent();
}

// ---- The period ----

void ActivityPanel::initActivityTimeLabel() {
    const std::int64_t now = GlobalFunction::getServerSecond();
    const std::int64_t begin = InnerActivitySystem::getActivityBebinTimeByType(_type);
    const std::int64_t end = InnerActivitySystem::getActivityEndTimeByType(_type);
    GlobalFunction::setTextByKey(_material->find<TextField>("activityDate_tf"), "qv_IA_activity_time",
                                 activityDate(begin), activityDate(end));
    // Both bounds belong to the period. With 100 to 200, the moment 200 still counts as running
    // here; a followed panel is ended by its next frame, when no seconds are left.
    _activityHasEnded = begin <= now && end < now;
    _activityHasBegan = begin <= now && now <= end;
    if (activityIsRunning())
        return;
    showPeriod(_activityHasEnded ? "qv_IA_activity_has_end" : "qv_IA_activity_not_begin");
    enable("playBtn", false);
}

void ActivityPanel::updateActivityTimeState() {
    const std::int64_t now = GlobalFunction::getServerSecond();
    if (_activityHasEnded || now < InnerActivitySystem::getActivityBebinTimeByType(_type))
        return;
    // The flag is set before the call, so `onActivityBegin` runs once and finds
    // `activityIsRunning` true. A request made there would otherwise be held back by panels that
    // check it.
    if (!std::exchange(_activityHasBegan, true)) {
        enable("playBtn", true);
        onActivityBegin();
    }
    const std::int64_t left = InnerActivitySystem::getActivityEndTimeByType(_type) - now;
    if (left > 0)
        return showPeriod({}, left);
    // Set before `onActivityEnd`, whose overrides rely on the activity no longer running. It also
    // stops the later frames at the check above.
    _activityHasEnded = true;
    showPeriod("qv_IA_activity_has_end");
    enable("playBtn", false);
    onActivityEnd();
}

// Writes a state or a countdown, and empties the fields of the other, so the two never stand side
// by side.
void ActivityPanel::showPeriod(std::string_view stateKey, std::optional<std::int64_t> secondsLeft) {
    const auto write = [this](std::string_view name, const std::string& text) {
        GlobalFunction::setText(_material->find<TextField>(name), text);
    };
    write("huodongjieshu_tf", stateKey.empty() ? "" : Locales::Get(stateKey));
    write("jiesushijian_tf", secondsLeft ? Locales::Get(endTimeKey()) : "");
    write("activityEndTime_tf", secondsLeft ? GlobalFunction::getDHMByLeftSecond(*secondsLeft) : "");
}

// ---- For the panels ----

void ActivityPanel::enable(std::string_view button, bool isEnabled) const {
    if (auto* found = _material->find<Button>(button))
        found->setEnabled(isEnabled);
}

void ActivityPanel::showCredits() const {
    field("credit_tf").setText(GLOBAL::FormatNumber(static_cast<double>(BASE::_credits)));
}

std::optional<std::pair<int, std::string>> ActivityPanel::extraReward() const {
    const ActivityReward* extra = IALuckyGoodsData::getActivityReward(_type);
    if (!extra || !GLOBAL::wenhuashuSwtich)
        return std::nullopt;
    return std::pair(extra->cardNum, GlobalFunction::getCardNameByID(extra->cardID));
}

void ActivityPanel::announce(Announcement announcement) {
    // Either way of closing the popup lets the queue go on. Only `then` needs the panel, so it is
    // held weakly and skipped if the panel has gone.
    const Action dismiss = [announcement, panel = Weak<ActivityPanel>(this)] {
        POPUPS::Next();
        if (announcement.endsInTip)
            TextTipManager::getInstance().addTip(announcement.text);
        if (panel && announcement.then)
            announcement.then();
    };
    // No owner, because the announcement must outlive the panel. For the same reason the title and
    // text are copied now.
    Clock::after(announcement.delay, Owner::none(), [title = activityName(_type), text = announcement.text, dismiss] {
        POPUPS::DisplayZerlbot(title, text,
                               {.button = Locales::Get("btn_ok"), .action = dismiss, .closeAction = dismiss});
    });
}
