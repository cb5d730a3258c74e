/*
 * Shows how many days in a row the player has signed in, and signs in for today. A state answer is
 * drawn at once; the answer to a sign-in is first announced, if there is something to tell, and
 * the new streak appears when the player has read it. From the click until the result or an abort
 * the panel counts as playing, which keeps the hub on it.
 */
#include "features/activities/windows/DailyLoginPanel.h"

#include "activities.pb.h"
#include "core/functions/FieldTexts.h"
#include "features/activities/ActivityExchanges.h"
#include "features/activities/InnerActivitySystem.h"
#include "features/activities/windows/ActivityParts.h"
#include "platform/layout/Controls.h"

using namespace platform;

DailyLoginPanel::DailyLoginPanel() : ActivityPanel(ActivityType::ACTIVITY_TYPE_LOGIN, "IAActivityLoginPanel") {}

void DailyLoginPanel::initActivityOther() {
    GlobalFunction::setTextByKey(&field("playBtn_tf"), "qv_IA_activity_playbtn_has_signed_txt3", 0, 0);
    onClick("playBtn", [this] {
        _isPlaying = true;
        CommunicateWatcher::requestLuckySign();
    });
}

void DailyLoginPanel::requestActivityInfo() {
    if (activityIsRunning())
        CommunicateWatcher::requestLuckySignGetInfo();
}

void DailyLoginPanel::updatePanel(const wire::Message& answer) {
    if (const auto* streak = as<wire::RseLuckySignGetInfo>(answer))
        showStreak(*streak);
}

void DailyLoginPanel::showResult(const wire::Message& answer) {
    const auto* signIn = as<wire::RseLuckySign>(answer);
    if (!signIn)
        return;
    _isPlaying = false;
    if (!signIn->succ())
        return tellPlayFailed();

    // Holds a copy of the streak, since the popup is read long after the answer's handler has
    // returned.
    const Action showNewStreak = [this, streak = signIn->info()] { showStreak(streak); };
    // A count of 1 after a known streak means that the row was broken: with 4 shown before and 1
    // now, the player is told so. This comes before any reward. `_lastStreak` is still the old
    // count here, as `showStreak` has yet to replace it.
    if (signIn->info().continuoussigntimes() == 1 && _lastStreak != 0)
        announce({.text = Locales::Get("qv_IA_activity_not_continous_sign"), .then = showNewStreak});
    else if (signIn->has_reward())
        announce({.text = InnerActivitySystem::getRewardTip(signIn->reward()), .then = showNewStreak});
    else
        showNewStreak();
}

void DailyLoginPanel::showStreak(const wire::RseLuckySignGetInfo& streak) {
    const std::int64_t days = _lastStreak = streak.continuoussigntimes(), series = streak.maxsign();
    const TextValues both = positional(days, series);
    field("playBtn_tf")
        .setText(streak.lastsigntoday() ? Locales::Get("qv_IA_activity_playbtn_has_signed_txt3", both)
                                        : Locales::Get("qv_IA_activity_playbtn_txt3", both));
    enable("playBtn", !streak.lastsigntoday() && activityIsRunning());
    // Three days of seven fill 3/7 of the bar and leave four to go. A series of 0 gives an empty
    // bar instead of a division by zero.
    part<Bar>("progressbar").setValue(series > 0 ? static_cast<double>(days) / static_cast<double>(series) : 0);
    GlobalFunction::setHtmlTextByKey(&field("jihui_tf"), "qv_IA_activity_days_tip", days, series - days);
}
