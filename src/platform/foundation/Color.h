#pragma once

#include <cstdint>

namespace platform {

/// A colour as 0xRRGGBB, and how opaque it is.
struct Color {
    std::uint32_t rgb = 0;
    double alpha = 1;

    constexpr Color() = default;
    constexpr Color(std::uint32_t rgb, double alpha = 1) : rgb(rgb), alpha(alpha) {}

    /// The channels, from 0 to 1.
    constexpr double red() const { return (rgb >> 16 & 0xff) / 255.0; }
    constexpr double green() const { return (rgb >> 8 & 0xff) / 255.0; }
    constexpr double blue() const { return (rgb & 0xff) / 255.0; }

    bool operator==(const Color&) const = default;
};

} // namespace platform
