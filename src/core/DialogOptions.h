#pragma once

#include "core/Action.h"
#include "platform/foundation/Geometry.h"
#include "platform/foundation/Lifetime.h"

#include <string>

namespace platform {
class DisplayObject;
class Sprite;
} // namespace platform

/// What a blocker lays over the screen.
enum class Dim { Normal, Dark, None };

/// One entry of the blocker stack. Whoever added it hands it back to `GLOBAL::BlockerRemove`.
struct Blocker {
    int id = 0; ///< 0 stands for no blocker
    platform::Weak<platform::DisplayObject> picture;
};

enum class ErrorKind {
    Halting = 0,  ///< a fixed text and one button, which saves and leaves
    OrangeBox = 2 ///< the given text and no button: the player has to restart
};

struct MessageOptions {
    std::string button; ///< without a label there is no button
    Action action;
    std::string title;
    std::string leftButton; ///< only closes the box
    Dim dim = Dim::Normal;
    platform::Sprite* layer = nullptr; ///< the top layer if none
    bool embedFont = true;             ///< false for what players wrote
};

struct ConfirmOptions {
    std::string ok; ///< a button without a label is hidden
    std::string cancel;
    Action action;
    Action cancelAction;
    Dim dim = Dim::Normal;
    platform::Sprite* layer = nullptr; ///< the top layer if none
    bool embedFont = true;
};

struct ToolTipOptions {
    /// With a target, in pixels of the screen and counted from the pointer if it is followed; else in design units.
    platform::Point position;
    bool html = false;
    bool fitWidth = false;
    double width = 0;
    bool followPointer = true;
};

enum class Fade { No, Yes };
enum class WaitText { RandomTip, Processing };
