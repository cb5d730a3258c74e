#pragma once

#include "platform/foundation/Geometry.h"

#include <functional>
#include <optional>
#include <string>

enum class Speaker { Adviser, Enemy };

/// Where the finger stands at the thing that it points at.
enum class Anchor {
    Above, ///< a little over its upper edge
    Top,
    Below,
    Right, ///< a little over its right edge
    Edge,  ///< at its right edge
    Left,
};

/// What the finger points at.
struct Aim {
    /// On the stage; nothing while it does not show. It is asked on every frame, so the finger follows.
    std::function<std::optional<platform::Rect>()> place;
    Anchor anchor = Anchor::Above;
};

/// A ring on the map.
struct TargetZone {
    platform::Point centre;
    double width = 0;
};

/// What one step of the tutorial shows, and what it waits for.
struct Lesson {
    /// The first "#" breaks the line, "^" and "~" enclose red, and the first "@" is a curse. Without a text there is no
    /// pop-up.
    std::string text;
    Speaker speaker = Speaker::Adviser;
    bool blocker = false; ///< the pop-up dims the screen, and all of that counts as the pop-up
    Aim finger;
    std::optional<TargetZone> zone;
    /// Without it, the step ends at a tap on the pop-up or after five seconds.
    std::function<bool()> until;
};
