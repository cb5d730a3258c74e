#pragma once

#include <string>

namespace platform {
class DisplayObject;
}

enum class TipPlace { AtPointer, AtPart };

/// Shows markup at a part. The next press takes it away, and so does the end of the part.
void showTipAt(platform::DisplayObject& part, const std::string& text, TipPlace place = TipPlace::AtPointer);
