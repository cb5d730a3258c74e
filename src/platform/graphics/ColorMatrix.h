#pragma once

#include "platform/graphics/Image.h"

#include <array>
#include <compare>

namespace platform {

/// Makes each of red, green, blue and alpha anew from all four. A row holds their four factors and then an offset on
/// the scale of 0 to 255. Pixels that are wholly transparent stay so.
///
///     ColorMatrix::brightness(1.3).then(ColorMatrix::contrast(1.3))
struct ColorMatrix {
    std::array<double, 20> values{1, 0, 0, 0, 0, /**/ 0, 1, 0, 0, 0, /**/ 0, 0, 1, 0, 0, /**/ 0, 0, 0, 1, 0};

    /// Each colour becomes 0.3 red + 0.6 green + 0.1 blue.
    static ColorMatrix grey() { return saturation(0); }
    /// For these three, 1 changes nothing. Brightness adds 100 of 255 for each 1 more.
    static ColorMatrix brightness(double amount);
    static ColorMatrix contrast(double amount);
    static ColorMatrix saturation(double amount);
    static ColorMatrix multiplying(double red, double green, double blue, double alpha = 1);

    /// First this one, then `next`.
    ColorMatrix then(const ColorMatrix& next) const;

    void applyTo(Image& image) const;

    auto operator<=>(const ColorMatrix&) const = default;
};

} // namespace platform
