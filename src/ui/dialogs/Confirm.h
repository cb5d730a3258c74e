#pragma once

#include "core/DialogOptions.h"

/// A question with two answers. Everyone asks it through `GLOBAL::confirm`.
class Confirm {
public:
    /// Its buttons act as soon as they are pressed, and after the box has closed. Returns the box, which also goes with
    /// its layer.
    static platform::Sprite& Show(const std::string& text, const ConfirmOptions& options);
};
