#pragma once

#include <string>

namespace platform {
class DisplayObject;
}

/// Shows markup at a part. The next press takes it away, and so does the end of the part.
void showTipAt(platform::DisplayObject& part, const std::string& text);
