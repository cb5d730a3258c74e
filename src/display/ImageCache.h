#pragma once

#include <string>

/// Pictures by their relative paths.
class ImageCache {
public:
    static inline std::string prependImagePath; ///< the address from which they count
};
