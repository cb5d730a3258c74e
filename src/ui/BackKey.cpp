/*
 * Lets the back key close something while its owner lives. The listener ranks one step above the
 * question whether to leave, and a press that it uses goes no further.
 */
#include "ui/BackKey.h"

#include "core/global/TutorialProgress.h"
#include "platform/display/Stage.h"
#include "ui/Blockers.h"

using namespace platform;

void closeWithBackKey(const Tracked* owner, Action close) {
    constexpr int beforeTheQuestionWhetherToLeave = 1;
    const auto onKeyDown = [close = std::move(close)](KeyboardEvent& press) {
        // During the tutorial or behind a blocker the press stays untouched for other listeners.
        if (press.key != Key::Back || !TUTORIAL::_completed || GLOBAL::BlockerActive())
            return;
        press.preventDefault();
        press.stopImmediatePropagation();
        close();
    };
    Stage::current().addEventListener(KeyboardEvent::keyDown, owner, onKeyDown,
                                      {.priority = beforeTheQuestionWhetherToLeave});
}
