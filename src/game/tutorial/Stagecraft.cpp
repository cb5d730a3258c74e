/*
 * Turns what a step asks for into calls on the lesson display, the HUD bars and the map camera.
 * Callbacks handed to a glide or a sliding bar go through withinStep, so they do nothing once
 * their step has ended; plain delays give the clock the step as owner instead. A finger's aim
 * holds a function, not a rectangle, so its place is worked out whenever it is asked for and may
 * be none at all.
 */
#include "game/tutorial/Stagecraft.h"

#include "buildings/BuildingBase.h"
#include "core/global/Screen.h"
#include "core/text/Locales.h"
#include "display/MAP.h"
#include "display/MapCamera.h"
#include "features/tutorial/ArrowTarget.h"
#include "features/tutorial/TUTORIAL.h"
#include "game/hud/MainUIs.h"
#include "game/hud/UILeft.h"
#include "game/hud/UIRight.h"
#include "platform/display/Stage.h"
#include "platform/time/Clock.h"

using namespace platform;
using namespace std::chrono_literals;

namespace Stagecraft {
namespace {

/// For those who call back without asking whether the step still lasts.
std::function<void()> withinStep(std::function<void()> action) {
    // The step is captured when the wrapper is made, not when it runs, so this must be called
    // while the asking step is still the current one. An empty action is allowed and does nothing.
    return [step = Owner(TUTORIAL::thisStep()), action = std::move(action)] {
        if (action && step.isAlive())
            action();
    };
}

std::function<void()> showing(const Lesson& lesson) {
    return withinStep([lesson] { TUTORIAL::AddTurtorial(lesson); });
}

std::optional<Rect> placeOnStage(const Weak<DisplayObject>& control) {
    if (!control || !control->isShowing())
        return std::nullopt;
    return control->boundsIn(Stage::current());
}

Point onThisScreen(Point ground) {
    // With a _gameSize of 960 × 640 and a _gameTargetSize of 1160 × 740 the centres differ by
    // (100, 50), so (470, 227) becomes (570, 277).
    return ground + GLOBAL::_gameTargetSize.center() - GLOBAL::_gameSize.center();
}

Point middleOfArt(const BuildingBase& building) {
    return building.position() + building._buildingDisplay.bounds().center();
}

} // namespace

// ---- Words ----

std::string line(int number) {
    return Locales::getTutorials("tutorial_" + std::to_string(number));
}

void after(Tween::Seconds delay, std::function<void()> action) {
    Clock::after(fromSeconds(delay.count()), TUTORIAL::thisStep(), std::move(action));
}

void showAfter(Tween::Seconds delay, const Lesson& lesson) {
    // A lesson with nothing but its condition goes first; words and finger replace it after the
    // delay.
    TUTORIAL::AddTurtorial({.until = lesson.until});
    after(delay, showing(lesson));
}

void showWithLeftBar(const Lesson& lesson) {
    MainUIs::UILeft_->addjustForTutorial(showing(lesson));
}

void showWithRightBar(const Lesson& lesson) {
    if (MainUIs::UIRight_->visible())
        TUTORIAL::AddTurtorial(lesson);
    else
        MainUIs::UIRight_->addjustForTutorial(showing(lesson));
}

// ---- The finger ----

Aim at(Weak<DisplayObject> control, Anchor anchor) {
    return {[control] { return placeOnStage(control); }, anchor};
}

Aim atOfferedControl(Anchor anchor) {
    // The target is read at each call, so a window may name its control after the lesson is shown.
    return {[] { return placeOnStage(GLOBAL::tutorialArrowTarget); }, anchor};
}

Aim atMapPoint(Point point) {
    constexpr double nearness = 14;
    const auto place = [point] {
        const Point onStage = GMainDisplay::mapToStage(point);
        return Rect{onStage.x, onStage.y, 0, 0}.grown(nearness);
    };
    return {place, Anchor::Top};
}

Aim atBuilding(BuildingBase& building) {
    return atMapPoint(building.footprintCentre() - Point{0, 20});
}

// ---- The camera ----

void cutTo(Point ground) {
    MAP::Focus(GMainDisplay::withinEdges(onThisScreen(ground)));
}

void glideTo(Point ground, Glide glide) {
    // A glide may arrive after its step has been passed; unwrapped, its callback would then act on
    // the wrong step.
    glide.onArrival = withinStep(std::move(glide.onArrival));
    MAP::FocusTo(onThisScreen(ground), std::move(glide));
}

void glideToBuilding(const BuildingBase& building) {
    // The target here is a map point to be centred, so it needs no shift by onThisScreen.
    MAP::FocusTo(middleOfArt(building),
                 {.time = 0.5s, .onArrival = withinStep(TUTORIAL::Advance), .target = Glide::MapPointToCentre});
}

} // namespace Stagecraft
