#pragma once

#include "platform/foundation/Geometry.h"

#include <string>

/// How large the game's window is, in pixels and as a text such as "1280x720".
namespace WindowSize {

inline constexpr platform::Size usual{1280, 720};

/// Throws `std::invalid_argument`, saying why the game cannot be played in it.
platform::Size parse(const std::string& text);
std::string toText(platform::Size size);

/// The size that the player left, as far as the screen has room for it; the usual one if `left` says none.
platform::Size toOpen(const std::string& left, platform::Size room);

} // namespace WindowSize
