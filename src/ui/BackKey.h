#pragma once

#include "core/Action.h"
#include "platform/foundation/Lifetime.h"

/// For what the player can put away although it has no close button: while `owner` lives, the back key calls `close`.
/// Windows and boxes need none of this; the key presses their close button.
void closeWithBackKey(const platform::Tracked* owner, Action close);
