#pragma once

#include "core/DialogOptions.h"

/// A question with two answers. Everyone asks it through `GLOBAL::confirm`.
class Confirm {
public:
    /// Its buttons act as soon as they are pressed, and after the box has closed.
    static void Show(const std::string& text, const ConfirmOptions& options);
};
