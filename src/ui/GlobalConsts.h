/*
 * Holds glow filters, a grey filter, a configuration name and the length of a day for use by
 * several windows.
 */
#pragma once

#include "platform/graphics/Filters.h"

#include <string>

// All five glows below get their blur, strength and quality here, and differ only in colour.
constexpr platform::GlowFilter innerGlow(platform::Color color) {
    return {.color = color, .blurX = 2, .blurY = 2, .strength = 2, .quality = 3, .inner = true};
}

/// Constants that windows share.
class GlobalConsts {
public:
    static constexpr platform::GlowFilter whiteGF = innerGlow(0xB8C0C0);
    static constexpr platform::GlowFilter greenGF = innerGlow(0x07FF00);
    static constexpr platform::GlowFilter blueGF = innerGlow(0x12BFF8);
    static constexpr platform::GlowFilter violetGF = innerGlow(0xEC28EA);
    static constexpr platform::GlowFilter orangeGF = innerGlow(0xF7B413);
    static inline const platform::ColorMatrix FILTER_COLOR_GREY = platform::ColorMatrix::grey();

    static constexpr std::string_view FRESH_TARGET_CONFIG_NAME = "freshtarget";
    // 24 × 60 × 60. As a 32-bit int, a product with more than 24855 days overflows.
    static constexpr int SecsPerDay = 86400;
};
