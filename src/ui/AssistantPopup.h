#pragma once

#include "core/Action.h"

#include <string>

/// An action that is given calls `POPUPS::Next` itself, when it wants the box closed.
struct AssistantOptions {
    std::string button; ///< without a label it reads "Close" and does just that
    Action action;
    Action closeAction;
    bool onTop = false; ///< on the top layer, above message boxes
    bool closeVisible = true;
    bool autoExit = false; ///< the button presses itself after two seconds
    bool embedFont = true; ///< false for what players wrote
};

/// A message from the assistant.
namespace POPUPS {

/// Title and text are markup.
void DisplayZerlbot(const std::string& title, const std::string& text, const AssistantOptions& options = {});

} // namespace POPUPS
