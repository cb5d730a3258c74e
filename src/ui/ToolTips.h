#pragma once

#include "core/DialogOptions.h"

#include <string>

/// The one tip that shows at a time.
namespace GLOBAL {

/// Replaces the tip that shows. One that has a target is kept on the screen.
void ShowToolTips(const platform::DisplayObject* target, const std::string& text, const ToolTipOptions& options = {});
void RemoveToolTips(Fade fade = Fade::Yes);

} // namespace GLOBAL
