#pragma once

#include "platform/graphics/Filters.h"

#include <string_view>

constexpr platform::GlowFilter outerGlow(platform::Color color) {
    return {.color = color, .blurX = 2, .blurY = 2, .strength = 2, .quality = 3};
}

constexpr platform::GlowFilter innerGlow(platform::Color color) {
    platform::GlowFilter glow = outerGlow(color);
    glow.inner = true;
    return glow;
}

/// Colours, glows, thresholds and names that many windows share.
struct GlobalConsts {
    /// The qualities 1 to 5.
    static constexpr platform::GlowFilter whiteGF = innerGlow(0xb8c0c0);
    static constexpr platform::GlowFilter greenGF = innerGlow(0x07ff00);
    static constexpr platform::GlowFilter blueGF = innerGlow(0x12bff8);
    static constexpr platform::GlowFilter violetGF = innerGlow(0xec28ea);
    static constexpr platform::GlowFilter orangeGF = innerGlow(0xf7b413);

    static constexpr platform::GlowFilter redGF = innerGlow(0xff0000);         ///< needs attention
    static constexpr platform::GlowFilter redGF_Outer = outerGlow(0xff0000);   ///< a value falls
    static constexpr platform::GlowFilter greenGF_Outer = outerGlow(0x07ff00); ///< a value rises

    /// For what is disabled or locked.
    static inline const platform::ColorMatrix FILTER_COLOR_GREY = platform::ColorMatrix::grey();

    static constexpr platform::Color COLOR_RED = 0xff0000;   ///< an unmet condition, a warning
    static constexpr platform::Color COLOR_GRAY = 0x888888;  ///< the hint in an empty input field
    static constexpr platform::Color COLOR_WHITE = 0xffffff; ///< a met condition, typed input

    static constexpr int VIP_CLUB_LIMIT = 20000;     ///< credits paid in total
    static constexpr int SEE_VIP_ICON_LIMIT = 10000; ///< credits paid in total
    static constexpr int EVALUATE_LEVEL_LIMIT = 15;  ///< the base level from which a rating is asked for
    static constexpr int ERROR_OVERDUE = 1;          ///< the activity has ended
    static constexpr int SecsPerDay = 24 * 3600;

    static constexpr std::string_view EFFECTS_PATH = "assets/effects/effects";
    static constexpr std::string_view EFFECTS_NAME = "effects";
    static constexpr std::string_view FRESH_TARGET_CONFIG_NAME = "freshtarget";
    static constexpr std::string_view SWITCH_XMLNAME = "switchConfig.xml";
    static constexpr std::string_view AIShareFileName = "tavelkaitype"; ///< the stored record of the targeting type
};
