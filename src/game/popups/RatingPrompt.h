#pragma once

/// The prompt to rate the game.
namespace POPUPS {

/// Whether the player may be asked now. It opens nothing.
bool showEvaluateWindow();

} // namespace POPUPS
