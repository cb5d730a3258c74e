/*
 * Gives the bars their shared rules for taps and tutorial slides. The tutorial is consulted at the
 * moment of each tap, so buttons can be connected once, long before it ends.
 */
#include "game/hud/HudButtons.h"

#include "core/global/TutorialProgress.h"
#include "features/social/FriendsTab.h"
#include "launcher/operator/PlayerGuideLog.h"
#include "launcher/operator/TalkingDataManager.h"
#include "platform/time/Tween.h"
#include "ui/WindowManager.h"
#include "ui/controls/OnTap.h"

#include <algorithm>

using namespace platform;

namespace {

TweenOf<DisplayObject> slideOf(DisplayObject& bar) {
    return Tween::to(&bar, &bar, 1.2s).ease(Ease::out(Ease::Back));
}

} // namespace

void countTap(TapCode code, std::string_view label) {
    const std::string number = std::to_string(static_cast<int>(code));
    // `Missions` without a label goes to both logs as "5". With `None` the guide log hears
    // nothing, and the statistics get the label.
    TalkingDataManager::getInstance().setEvent("buttonClick", {"name"}, {label.empty() ? number : label});
    if (code != TapCode::None)
        PlayerGuideLog::getInstance().saveOperateLog(number);
}

bool tutorialAllows(std::initializer_list<int> steps) {
    return TUTORIAL::_completed || std::ranges::count(steps, TUTORIAL::_tutorialStep) > 0;
}

void onTapAfterTutorial(DisplayObject& button, Action action) {
    onTap(button, [action = std::move(action)] {
        if (tutorialAllows())
            action();
    });
}

Action opens(WindowNames::Name window) {
    return [window] { WindowManager::getInstance().openWindow(window); };
}

void openInvitations() {
    WindowManager::getInstance().openWindow(WindowManager::FriendWindow, FriendsTab::InvationLabel);
}

void slideInForTutorial(DisplayObject& bar, Point restingPlace, double sideways, Action done) {
    // The height is set at once and only x is animated, so the bar stays raised until
    // `slideBackFromTutorial` moves y. A `sideways` of -200 starts it 200 to the left.
    bar.setPosition(restingPlace + Point{sideways, -aboveTutorialText});
    slideOf(bar).x(restingPlace.x).onComplete(std::move(done));
}

void slideBackFromTutorial(DisplayObject& bar, Point restingPlace) {
    slideOf(bar).y(restingPlace.y);
}
