#pragma once

#include "platform/foundation/Geometry.h"

#include <string>

/// What the game's launcher and the outer launcher both go by.
struct GameSystemData {
    /// Where the language pack, atlases and pictures come from. A launcher sets the operator's address when it starts;
    /// until then it names the installed files.
    static inline std::string assetURL = "assets/";

    /// As the outer launcher measures them, for itself.
    static inline platform::Rect _gameSize;
    static inline platform::Rect _gameTargetSize;
};
