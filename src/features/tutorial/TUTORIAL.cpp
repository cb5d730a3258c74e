/*
 * Runs the tutorial as a numbered sequence of steps. Setup picks the starting step, Tick notices a
 * changed number and dispatches STEP, and AddTurtorial puts up a lesson's pop-up, finger and ring.
 * Tick then asks the lesson's condition until it holds, or a lesson without one ends through its
 * pop-up; either way Advance leads to skipTo, which clears the old step, tells the server and
 * ticks at once. The short sayings after the tutorial use a pop-up of their own and do not touch
 * the steps.
 */
#include "features/tutorial/TUTORIAL.h"

#include "base/QUESTS.h"
#include "base/yard/Placing.h"
#include "base/yard/PlayerLevel.h"
#include "base/yard/Saving.h"
#include "base/yard/Stock.h"
#include "battle/drills/WMATTACK.h"
#include "battle/units/UnitsOrders.h"
#include "buildings/BuildingBase.h"
#include "core/ViewControl.h"
#include "core/global/Modes.h"
#include "display/MAP.h"
#include "features/tutorial/TUTORIALPOPUPMC.h"
#include "features/tutorial/TUTORIALZONE.h"
#include "features/tutorial/TutorialExchanges.h"
#include "features/tutorial/TutorialFinger.h"
#include "features/tutorial/rules/StarterBase.h"
#include "features/tutorial/rules/TutorialStages.h"
#include "launcher/EnvironmentParameter.h"
#include "launcher/GMainLoader.h"
#include "launcher/operator/TongjiEvent.h"
#include "platform/foundation/Strings.h"
#include "platform/scene/SceneNode.h"
#include "platform/time/Clock.h"
#include "ui/Layers.h"

using namespace platform;
using namespace std::chrono_literals;

namespace {

/// The step that was shown last: 0 before the first, and nothing until there is a tutorial to play.
std::optional<int> _currentStep;
// One object serves all steps. endStep ends its lifetime each time, so whatever is tied to it
// through thisStep lasts for a single step.
Tracked stepLife;

// What that step shows and waits for. Pop-up and finger belong to the top layer, and go with it.
Weak<TUTORIALPOPUPMC> _mcPopup;
Weak<TutorialFinger> _mcArrow;
std::optional<TUTORIALZONE> zoneOnMap;
std::function<bool()> _advanceCondition;

/// What the adviser says after the tutorial.
Weak<TUTORIALPOPUPMC> saying;

void clearLesson() {
    // The pointer is emptied before the pop-up is dismissed, so nothing that runs meanwhile finds
    // it here.
    dismiss(std::exchange(_mcPopup, {}).get());
    dismiss(std::exchange(_mcArrow, {}).get());
    zoneOnMap.reset();
    _advanceCondition = nullptr;
}

void endStep() {
    clearLesson();
    stepLife.endLifetime();
}

// Also used for a player who had finished before, so it only ends the step, sets the flag and
// reports it; what complete does beyond that is not repeated at each load.
void markCompleted() {
    endStep();
    TUTORIAL::_completed = true;
    if (GLOBAL::_mainLoader)
        GLOBAL::_mainLoader->dispatchEvent(TongjiEvent::tapjoyTutorialComplete, TongjiEvent());
}

/// A game that has slowed down to save power would make the finger stutter.
void restoreFrameRate() {
    constexpr double sluggish = 20, usual = 60;
    // A rate of 15 is raised to 60, while 30 is left alone.
    if (Clock::frameRate() < sluggish)
        Clock::setFrameRate(usual);
}

std::string speechAsMarkup(std::string text) {
    // The order matters. The colour code and the curse contain "#" themselves, so the line break
    // must be replaced before either is put in.
    text = replaceFirst(text, "#", "<br>");
    text = replaceAll(replaceAll(text, "^", "<font color=\"#FF0000\">"), "~", "</font>");
    return replaceFirst(text, "@", "@#$%");
}

} // namespace

// ---- From the load to the end ----

void TUTORIAL::Setup(int stage) {
    constexpr int stepBeforeNaming = TutorialStage::askForName - 1;
    if (stage == TutorialStage::completed || _completed)
        return markCompleted();

    endStep();
    _tutorialStep = TutorialStage::checkpointOf(stage);
    // Skipping only moves forward: a player already past the step before naming keeps the later
    // one.
    if (EnvironmentParameter::ignoreTutorial)
        _tutorialStep = std::max(_tutorialStep, stepBeforeNaming);
    // Tick never lets the step fall below 1, so 0 always differs from it and the first Tick
    // dispatches STEP.
    _currentStep = 0;
    targetBuilding = {};
    Units::Flag("blockselect", false);
}

void TUTORIAL::SetupStarterBase() {
    // Each building is created from its type alone and then set up from the whole record.
    for (const BuildingRecord& record : starterBuildings())
        BASE::addBuildingC(record.t)->Setup(record);
    BASE::startWith({starterStock, starterStock});
    BASE::_basePoints = 0;
}

void TUTORIAL::Tick() {
    // Nothing moves before Setup has run, while the loader still shows, while the game catches up,
    // or after the end.
    if (!_currentStep || !GLOBAL::_loaderRemoved || GLOBAL::_catchup || _completed)
        return;

    _tutorialStep = std::clamp(_tutorialStep, 1, TutorialStage::completed);
    // The exchange stores the new step and returns the old one, so STEP goes out once per change:
    // from 4 to 5 it fires, and the next Tick compares 5 with 5.
    if (std::exchange(_currentStep, _tutorialStep) != _tutorialStep) {
        restoreFrameRate();
        events.dispatchEvent(STEP);
    }
    // The finger follows its target, so the pop-up has to make way again on every Tick.
    if (_mcPopup && _mcArrow)
        _mcPopup->keepClearOf(_mcArrow->reach());
    if (_advanceCondition && _advanceCondition())
        Advance();
}

void TUTORIAL::AddTurtorial(const Lesson& lesson) {
    // Removes what an earlier lesson of the same step put up, but leaves stepLife running, as the
    // step itself goes on.
    clearLesson();
    _advanceCondition = lesson.until;

    // Only pop-up and finger let taps through, not their layer: a message box must still be able to close.
    _mcPopup = &GLOBAL::_layerTop->add<TUTORIALPOPUPMC>();
    _mcPopup->Say(speechAsMarkup(lesson.text), lesson.speaker, lesson.blocker);
    // Only a lesson without a condition moves on by the pop-up; otherwise a tap could skip what
    // the player is meant to do.
    if (!lesson.until)
        _mcPopup->setClickAdvance(Advance);
    if (lesson.finger.place) {
        _mcArrow = &GLOBAL::_layerTop->add<TutorialFinger>(lesson.finger);
        _mcPopup->keepClearOf(_mcArrow->reach());
    }
    if (lesson.zone)
        _mcZone = &zoneOnMap.emplace(*lesson.zone).mc();
}

void TUTORIAL::Advance() {
    skipTo(_tutorialStep + 1);
}

void TUTORIAL::skipTo(int step) {
    // The old step must end before the number changes, so that its condition cannot be asked again
    // for the new one.
    endStep();
    _tutorialStep = step;
    CommunicateWatcher::requestTutorialStage(step);
    QUESTS::Check();
    // Shows the new step without waiting for the next frame. If its condition already holds, this
    // call advances once more.
    Tick();
}

// The end as it is played: besides marking it, this gives back scrolling and unit orders, clears
// the drill and saves the base before listeners hear of it.
void TUTORIAL::complete() {
    markCompleted();
    MAP::_canScroll = true;
    Units::Flag("blockorders", false);
    WMATTACK::Setup(std::nullopt);
    BASE::Save();
    events.dispatchEvent(TUTORIAL_COMPLETE);
}

const Tracked* TUTORIAL::thisStep() {
    return &stepLife;
}

bool TUTORIAL::ZoneCollides(Point point) {
    return zoneOnMap && zoneOnMap->covers(point);
}

// ---- After the tutorial ----

void TUTORIAL::showSay(const std::string& text) {
    // A new saying replaces one that is still up.
    endSay();
    saying = &GLOBAL::_layerTop->add<TUTORIALPOPUPMC>();
    saying->Say(text);
    Clock::after(2s, saying.get(), endSay);
    ViewControl::tell(ViewControl::SCENECHANGE);
}

// May be called with nothing showing; SCENECHANGE is told in that case too.
void TUTORIAL::endSay() {
    dismiss(std::exchange(saying, {}).get());
    ViewControl::tell(ViewControl::SCENECHANGE);
}

bool TUTORIAL::isSaying() {
    return bool(saying);
}
