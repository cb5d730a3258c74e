#pragma once

#include "platform/graphics/Image.h"

namespace platform {

/// Grey clouds, for ripples and flames. The picture fits itself when laid side by side.
struct Noise {
    enum class Kind {
        Fractal,    ///< soft, around the middle grey
        Turbulence, ///< billows with black creases
    };

    Size cell{32, 32}; ///< about how large the largest clouds are
    int octaves = 2;   ///< each further one is half as large and half as strong
    std::uint32_t seed = 0;
    Kind kind = Kind::Fractal;
    std::vector<Point> offsets; ///< scrolls the octaves, the largest first

    void paint(Image& image) const;
};

} // namespace platform
