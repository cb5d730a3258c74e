#pragma once

#include "platform/text/TextFormat.h"

#include <optional>
#include <string>
#include <string_view>

namespace platform {
class TextField;
}

struct FontNames {
    static constexpr platform::Font NORMAL = platform::Font::Game;
    static constexpr platform::Font NUMBERIC = platform::Font::Game;
};

/// Puts texts into fields. Without a field, nothing happens.
class EmbedFontUtil {
public:
    struct Style {
        platform::Font font = platform::Font::Device;
        std::optional<double> size; ///< counts only with the game's font
        bool mouseEnabled = false;
    };
    /// Counting runs a number up or down to the new one within a second.
    enum class Count { No, FromShown, FromZero };

    static void setText(platform::TextField* field, std::string_view text) { setText(field, text, {}); }
    /// A count that still runs in the field ends here.
    static void setText(platform::TextField* field, std::string_view text, const Style& style, Count count = Count::No);
    static void setHtmlText(platform::TextField* field, std::string_view html) { setHtmlText(field, html, {}); }
    static void setHtmlText(platform::TextField* field, std::string_view html, const Style& style);

    /// Wraps markup in a font tag. An empty colour and a size of 0 are left out.
    static std::string createHtmlText(std::string_view html, std::string_view color = {}, int size = 0);
};
