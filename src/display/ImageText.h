#pragma once

#include "platform/graphics/Filters.h"

#include <string_view>

/// Texts for the map, which can show nothing but pictures.
class ImageText {
public:
    struct Style {
        double size = 13;
        double letterSpacing = 0;
        platform::Filters filters{
            platform::GlowFilter{.color = 0x000000, .blurX = 2, .blurY = 2, .strength = 5, .quality = 2}};
    };

    /// The markup in white letters, on a transparent picture that is five pixels wider and taller than they are.
    static platform::ImagePtr Get(std::string_view html, const Style& style);
};
