#pragma once

#include "core/Mode.h"

/// What the game is about at the moment. Every change of base goes through `BASE::LoadBase`, which ends here.
namespace GLOBAL {

/// Builds the atlases and battle tables; later calls do nothing.
void SetupOnce();
/// Enters a mode, ahead of the load of its base. Attacks begin without it.
void Setup(Mode mode = Mode::Build);

inline Mode _mode = Mode::None;
inline bool _catchup = false; ///< a loaded base is catching up with the server's time
inline bool _render = false;  ///< the map is simulated and drawn

} // namespace GLOBAL
