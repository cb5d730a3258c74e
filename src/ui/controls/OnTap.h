#pragma once

#include "core/Action.h"

namespace platform {
class DisplayObject;
}

/// For as long as the button lives.
void onTap(platform::DisplayObject& button, Action action);
