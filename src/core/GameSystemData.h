#pragma once

#include "platform/foundation/Geometry.h"

#include <string>
#include <string_view>

/// What the game's launcher and the outer launcher both go by.
struct GameSystemData {
    /// Where the language pack, atlases and pictures come from. A launcher sets the operator's address when it starts;
    /// until then it names the installed files.
    static inline std::string assetURL = "assets/";
    /// The address of a file below `base`. Both may name the folder of assets, which counts once.
    static std::string addressOf(std::string_view path, const std::string& base = assetURL) {
        constexpr std::string_view folder = "assets/";
        if (base.ends_with(folder) && path.starts_with(folder))
            path.remove_prefix(folder.size());
        return base + std::string(path);
    }

    /// As the outer launcher measures them, for itself.
    static inline platform::Rect _gameSize;
    static inline platform::Rect _gameTargetSize;
};
