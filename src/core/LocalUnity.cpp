/*
 * Keeps the screen size with its scales relative to `AssetsRect`, and converts positions between
 * display objects by way of global coordinates.
 */
#include "core/LocalUnity.h"

#include "platform/display/DisplayObject.h"

using namespace platform;

LocalUnity LocalUnity::instance;

void LocalUnity::setSize(int screenWidth, int screenHeight) {
    width = screenWidth;
    height = screenHeight;
    scaleX = width / AssetsRect.width;
    scaleY = height / AssetsRect.height;
    minScale = std::min(scaleX, scaleY);
}

// Subtracting the mapped corners gives the size in the target's units. For an unscaled target at
// (100, 50) on an 800 by 600 screen, the result is (-100, -50, 800, 600).
Rect LocalUnity::getStageRectToTarget(const DisplayObject& target) const {
    const Point corner = target.globalToLocal({0, 0});
    const Point diagonal = target.globalToLocal({double(width), double(height)}) - corner;
    return {corner.x, corner.y, diagonal.x, diagonal.y};
}

Point LocalUnity::getDisplayToDisplayPosition(const DisplayObject& source, const DisplayObject& target, Point point) {
    return target.globalToLocal(source.localToGlobal(point));
}
