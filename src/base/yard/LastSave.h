#pragma once

#include "ui/GameExitPlatform.h"

namespace BASE {

/// What is saved before the program ends.
extern const GameExitPlatform::LastSave lastSave;

} // namespace BASE
