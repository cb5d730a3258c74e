#pragma once

#include "platform/graphics/Image.h"

/// The rectangle around all pixels of exactly this colour; empty if there are none.
inline platform::Rect areaOfColor(const platform::Image& image, platform::Pixel pixel) {
    platform::Rect area;
    for (int y = 0; y < image.height(); ++y)
        for (int x = 0; x < image.width(); ++x)
            if (image.pixel(x, y) == pixel)
                area = area.united({double(x), double(y), 1, 1});
    return area;
}
