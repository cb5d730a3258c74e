#pragma once

#include "core/DialogOptions.h"
#include "platform/display/MovieClip.h"

#include <chrono>

/// The box that explains a control while the player presses it. `GLOBAL::ShowToolTips` places it. It takes no input.
class ToolTips : public platform::MovieClip {
public:
    static constexpr std::chrono::milliseconds fadeTime{200};

    ToolTips(const std::string& text, const ToolTipOptions& options);

    /// Fades it in.
    void Fade();
};
