#pragma once

#include "platform/foundation/Lifetime.h"

namespace platform {
class DisplayObject;
} // namespace platform

/// The control to which the tutorial's arrow points, while a window shows it.
namespace GLOBAL {

inline platform::Weak<platform::DisplayObject> tutorialArrowTarget;

} // namespace GLOBAL
