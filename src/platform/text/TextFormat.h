#pragma once

#include "platform/foundation/Color.h"

namespace platform {

/// Both fonts borrow from the system's others what they lack: Chinese, Arabic, symbols.
enum class Font {
    Game,  ///< the embedded font "Normal", always bold
    Device ///< for what players write: lighter, bold only where the markup says so
};

enum class Align { Left, Center, Right };
enum class VerticalAlign { Top, Middle, Bottom };

/// What becomes of a text that is larger than its field.
enum class Overflow {
    Clip,  ///< it is cut at the edge and can be scrolled
    Shrink ///< it is narrowed, then made smaller down to 12 px, and as a last resort ends in "…"
};

/// How a text looks wherever its markup says nothing else.
struct TextFormat {
    Font font = Font::Game;
    double size = 14;
    Color color = 0xf1f4fc;
    Align align = Align::Left;
    VerticalAlign verticalAlign = VerticalAlign::Top;
    bool wordWrap = false;
    Overflow overflow = Overflow::Clip;
    double letterSpacing = 0;
    double leading = 0; ///< added between lines
    bool capitals = false;
    bool underline = false;
    Color shadow{0x000000, 0.6}; ///< one pixel below the letters
    Color outline{0x000000, 0};  ///< around the letters, for text that stands on a picture

    bool operator==(const TextFormat&) const = default;
};

} // namespace platform
