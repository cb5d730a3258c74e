#pragma once

#include "core/GameSystemData.h"
#include "platform/foundation/Lifetime.h"
#include "platform/graphics/Image.h"

#include <functional>
#include <string>

namespace platform {
class Sprite;
}

/// The pictures of windows, by their relative paths: from memory, the installed files, the stored copies or the image
/// address, whichever has them first. At the address and among the copies, a path's first blank is a "_".
class ImageCache {
public:
    using Callback = std::function<void(const platform::ImagePtr&)>;
    enum class Prepend { No, Yes };
    /// Lower numbers load first.
    static constexpr int mostUrgent = 0, ofWindows = 1, usual = 4;

    /// Calls back when the picture is there: at once if it is in memory, never if it cannot be had or the owner is gone
    /// by then. Without a callback it only loads. All callers share the picture, so none may change it.
    static void GetImageWithCallBack(const std::string& path, platform::Owner, const Callback& callback,
                                     int priority = usual, Prepend = Prepend::Yes);
    /// The same, since every picture is looked for among the stored copies.
    static void GetImageWitCallBack_UseCache(const std::string& path, platform::Owner owner, const Callback& callback,
                                             int priority = usual) {
        GetImageWithCallBack(path, owner, callback, priority);
    }
    /// Adds the picture to the container, as wide as that is.
    static void GetImageWithCallBack(const std::string& path, platform::Sprite& container, int priority = usual);

    /// The image address, which the edition knows.
    static inline std::string (*address)() = [] { return GameSystemData::assetURL; };
    static inline std::string prependImagePath = "assets/"; ///< goes before a path, except in the stored copies
};
