#pragma once

#include "platform/display/Stage.h"

#include <optional>

/// Opens the window, with the desktop's sound, clipboard and key store, lets `start` fill the stage, and runs until the
/// player leaves. Returns the exit code. Without a size the window is as large as the player left it.
int playOnDesktop(std::optional<platform::Size> size, const std::function<void(platform::Stage&)>& start);
