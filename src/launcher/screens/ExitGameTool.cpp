/*
 * Shows the exit question on the back key between start and stop. Start sets the texts and the
 * holder that the key listener needs; stop removes the listener and the question and lets go of
 * both.
 */
#include "launcher/screens/ExitGameTool.h"

#include "launcher/LauncherAlert.h"
#include "platform/display/Stage.h"

using namespace platform;

namespace {

std::shared_ptr<ConfigDecoder> cfg;
Weak<Sprite> container;
Weak<LauncherAlert> exitAlert;

void removeQuestion() {
    if (exitAlert)
        exitAlert->removeFromParent();
    exitAlert = nullptr;
}

void showQuestion() {
    // Pressing the key again replaces the open question instead of stacking a second one.
    removeQuestion();
    const auto alert = LauncherAlert::exitQuestion(*cfg);
    alert->showOn(*container);
    exitAlert = alert;
}

void onKeyDown(KeyboardEvent& press) {
    if (press.key != Key::Back || !container)
        return;
    press.preventDefault();
    press.stopImmediatePropagation();
    showQuestion();
}

} // namespace

void ExitGameTool::startExitControl(std::shared_ptr<ConfigDecoder> configuration, Sprite& questionHolder) {
    cfg = std::move(configuration);
    container = &questionHolder;
    // The high priority puts this listener ahead of lower ones, from which it then withholds the
    // back key.
    Stage::current().addEventListener(KeyboardEvent::keyDown, onKeyDown, {.priority = 1000});
}

void ExitGameTool::stopExitControl() {
    Stage::current().removeEventListener(KeyboardEvent::keyDown, onKeyDown);
    removeQuestion();
    container = nullptr;
    cfg.reset();
}
