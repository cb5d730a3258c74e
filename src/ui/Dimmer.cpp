/*
 * Draws a translucent black rectangle as the topmost child of a given sprite, in one of two
 * strengths, and hands it back to the caller.
 */
#include "ui/Dimmer.h"

#include "core/global/Screen.h"
#include "platform/display/Shape.h"
#include "platform/display/Sprite.h"

using namespace platform;

namespace {

DisplayObject& addVeil(Sprite& parent, const Rect& area, Dim dim) {
    const bool isDark = dim == Dim::Dark;
    Sprite& veil = parent.add<Sprite>();
    veil.setName(isDark ? "popup_bg2" : "popup_bg");
    veil.add<Shape>().drawRect(area, {.fill = Color(0x000000, isDark ? 0.8 : 0.5)});
    return veil;
}

} // namespace

DisplayObject& Dimmer::addTo(Sprite& layer, Dim dim) {
    return addVeil(layer, GLOBAL::_gameSize, dim);
}

DisplayObject& Dimmer::addAllAround(Sprite& container) {
    const auto [width, height] = GLOBAL::_gameSize.size();
    // The container's origin counts as the middle: at 960 × 640 the veil spans -1920 to 1920
    // across and -1280 to 1280 down.
    return addVeil(container, {-2 * width, -2 * height, 4 * width, 4 * height}, Dim::Normal);
}
