/*
 * Turns window sizes into text and back, and picks the size to open with. Parsing is strict and
 * throws, while toOpen accepts any stored text, falls back to the usual size and fits the result
 * between fixed bounds.
 */
#include "program/WindowSize.h"

#include "display/GMapSprite.h"
#include "platform/foundation/Numbers.h"

#include <algorithm>
#include <stdexcept>

using namespace platform;

namespace {

/// For which the windows are drawn; in a smaller one they are hard to read.
constexpr Size leastReadable{960, 640};
/// What the map fills; a larger one would stay black around it.
constexpr Size greatestFilled{GMapSprite::mapWidth, GMapSprite::mapHeight};

Size parseOrUsual(const std::string& text) try {
    return WindowSize::parse(text);
} catch (const std::invalid_argument&) {
    return WindowSize::usual;
}

} // namespace

Size WindowSize::parse(const std::string& text) {
    const auto side = [&](std::string_view digits) {
        const auto pixels = parseInteger(digits);
        if (!pixels || *pixels < 240 || *pixels > 8192)
            throw std::invalid_argument("\"" + text + "\" is not a size such as 1280x720, with sides of 240 to 8192");
        return static_cast<double>(*pixels);
    };
    const auto cross = text.find('x');
    // Without the check for a missing cross, npos + 1 would wrap round to 0 and the whole text
    // would be read as the height too, so that 800 would pass as 800x800.
    const Size size{side(text.substr(0, cross)), side(cross == text.npos ? "" : text.substr(cross + 1))};
    if (size.width < size.height)
        throw std::invalid_argument("the game is played in landscape, but " + text + " is taller than it is wide");
    return size;
}

std::string WindowSize::toText(Size size) {
    return platform::toText(size.width) + "x" + platform::toText(size.height);
}

Size WindowSize::toOpen(const std::string& left, Size room) {
    const Size wanted = parseOrUsual(left);
    const double width = std::clamp(std::min(wanted.width, room.width), leastReadable.width, greatestFilled.width);
    // The width caps the height, so a narrow screen does not make the window upright. The lower
    // bounds win over the room: 1280x720 in a room of 800x600 gives 960x640.
    const double height =
        std::clamp(std::min({wanted.height, room.height, width}), leastReadable.height, greatestFilled.height);
    return {width, height};
}
