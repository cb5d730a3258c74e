#pragma once

#include "platform/layout/Brush.h"

#include <optional>

namespace platform {

/// A family of colours that any painter can be asked to use: "green", "red", "gold", "dark" ...
struct Tone {
    std::string_view name;
    Color light;
    Color middle;
    Color dark;

    static const Tone* named(std::string_view name);
    Gradient gradient() const { return {light, middle, dark}; }
};

/// `Active` is a pressed button or a chosen tab.
enum class Mood { Resting, Hovered, Active, Disabled };

/// Paints one kind of surface at any size. All windows are made of these few, which is why they look like one game.
struct Painter {
    std::string_view name;
    void (*paint)(Brush& brush, const Rect& area, const Tone& tone, Mood mood);
    std::string_view usualTone;
    double margin = 0; ///< how far its shadow or glow reaches beyond the area
    double corner = 0; ///< further in than this, nothing changes from left to right; 0 where that depends on the size

    static const Painter* named(std::string_view name);
};

/// The colour of text for a purpose ("value", "label", "gold", "red" ...), or one written as "#rrggbb[aa]".
std::optional<Color> colorNamed(std::string_view name);

} // namespace platform
