#pragma once

#include "core/DialogOptions.h"

/// A message with at most one action. Everyone shows it through `GLOBAL::Message`.
class MESSAGE {
public:
    /// Closing it, in whatever way, also moves the pop-up queue on.
    static void Show(const std::string& text, const MessageOptions& options = {});
};
