#pragma once

#include "core/Mode.h"

/// What the game is about at the moment; only `base/yard/` changes the mode.
namespace GLOBAL {

inline Mode _mode = Mode::None;
inline bool _catchup = false; ///< a loaded base is catching up with the server's time
inline bool _render = false;  ///< the map is simulated and drawn

} // namespace GLOBAL

/// Whether the map holds the player's own base.
inline bool isHome() {
    return GLOBAL::_mode == Mode::Build;
}
