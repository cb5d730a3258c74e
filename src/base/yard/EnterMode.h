#pragma once

#include "core/Mode.h"

/// Every change of base goes through `BASE::LoadBase`, which ends here.
namespace GLOBAL {

/// Builds the atlases and battle tables; later calls do nothing.
void SetupOnce();
/// Enters a mode, ahead of the load of its base. Attacks begin without it.
void Setup(Mode mode = Mode::Build);

} // namespace GLOBAL
