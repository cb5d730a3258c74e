#pragma once

#include "platform/foundation/Lifetime.h"
#include "platform/graphics/Image.h"

#include <functional>
#include <string>

/// Pictures by their relative paths.
class ImageCache {
public:
    using Callback = std::function<void(const platform::ImagePtr&)>;
    static constexpr int mostUrgent = 0;

    /// Calls back when the picture is there, unless the owner is gone by then. Without a callback it only loads.
    static void GetImageWithCallBack(const std::string& path, platform::Owner, const Callback& callback, int priority);

    static inline std::string prependImagePath; ///< the address from which they count
};
