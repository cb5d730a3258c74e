#pragma once

#include "platform/scene/MouseComponent.h"

/// Hears every press, move and release on the map, wherever it is; its node must be mouse-enabled. A listener that
/// calls the event's `stopImmediatePropagation` withholds it from the later listeners of this component only.
using GmouseComponent = platform::MouseComponent;
