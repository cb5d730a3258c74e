#pragma once

#include "platform/display/Stage.h"

/// Opens the window, with the desktop's sound, clipboard and key store, lets `start` fill the stage, and runs until the
/// player leaves. Returns the exit code.
int playOnDesktop(platform::Size size, const std::function<void(platform::Stage&)>& start);
