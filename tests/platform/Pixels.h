#pragma once

#include "platform/graphics/Image.h"

constexpr platform::Pixel black = 0xff000000, red = 0xffff0000, green = 0xff00ff00, blue = 0xff0000ff;

/// The rectangle around all pixels of exactly this colour; empty if there are none.
inline platform::Rect areaOfColor(const platform::Image& image, platform::Pixel pixel) {
    platform::Rect area;
    for (int y = 0; y < image.height(); ++y)
        for (int x = 0; x < image.width(); ++x)
            if (image.pixel(x, y) == pixel)
                area = area.united({double(x), double(y), 1, 1});
    return area;
}
