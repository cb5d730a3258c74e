#pragma once

#include "platform/graphics/ColorMatrix.h"
#include "platform/graphics/Image.h"

#include <variant>
#include <vector>

namespace platform {

/// Each pixel becomes the average of a box of `blurX` × `blurY` around it, `quality` times over.
struct BlurFilter {
    double blurX = 4;
    double blurY = 4;
    int quality = 1;

    bool operator==(const BlurFilter&) const = default;
};

/// Colour that spreads from a picture's edge: outwards behind it, or inwards over it.
struct GlowFilter {
    Color color = 0xff0000;
    double blurX = 6;
    double blurY = 6;
    double strength = 2; ///< multiplies the blurred outline: a high one makes it solid
    int quality = 1;
    bool inner = false;

    bool operator==(const GlowFilter&) const = default;
};

/// Ripples: each pixel is fetched from as far aside as the red of `map` at its place is from the middle value.
/// The map lies on the picture's top left corner. Black and white reach half of the scale.
struct DisplacementFilter {
    std::shared_ptr<const Image> map;
    double scaleX = 0;
    double scaleY = 0;

    bool operator==(const DisplacementFilter&) const = default;
};

using Filter = std::variant<GlowFilter, BlurFilter, ColorMatrix, DisplacementFilter>;
using Filters = std::vector<Filter>;

/// How far the filters reach beyond a picture of scale 1, on each side.
double filterMargin(const Filters& filters);

/// Applies one after the other to a picture that is drawn at `scale` and already has their margin.
void applyFilters(Image& image, const Filters& filters, double scale = 1);

} // namespace platform
