#pragma once

#include "core/DialogOptions.h"
#include "core/NotBuiltYet.h"

#include <string>

struct AssistantOptions {
    std::string button;
    Action action; ///< without one, the button shows the next pop-up
    Action closeAction;
};

/// The queue of pop-ups.
class POPUPS {
public:
    /// Closes the one that shows, and shows the next.
    static void Next() { notBuiltYet("POPUPS::Next"); }
    /// Queues a message from the assistant.
    static void DisplayZerlbot(const std::string& /*title*/, const std::string& /*text*/,
                               const AssistantOptions& = {}) {
        notBuiltYet("POPUPS::DisplayZerlbot");
    }
};
