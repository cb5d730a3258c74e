#pragma once

#include "core/Action.h"

#include <string>

/// An action that is given calls `POPUPS::Next` itself.
struct ShareOptions {
    std::string button; ///< where the edition cannot share; without a label it reads "Close" and does just that
    Action action;
    Action shareAction; ///< where it can
    bool onTop = false;
};

/// Good news, with a button to tell others.
namespace POPUPS {

/// The title is markup, the text is not.
void DisplayShareWindow(const std::string& title, const std::string& text, const ShareOptions& options = {});

} // namespace POPUPS
