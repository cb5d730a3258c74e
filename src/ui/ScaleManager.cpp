/*
 * Works out how the design size maps to the target size, and scales and places display objects by
 * it. The factors are computed from the global sizes on each call, so an object scaled before
 * those sizes change has to be scaled again.
 */
#include "ui/ScaleManager.h"

#include "core/global/Screen.h"
#include "platform/display/Sprite.h"

#include <algorithm>

using namespace platform;

const ScaleManager& ScaleManager::getInstance() {
    static const ScaleManager manager;
    return manager;
}

double ScaleManager::scaleX() const {
    return GLOBAL::_gameTargetSize.width / GLOBAL::_gameSize.width;
}

double ScaleManager::scaleY() const {
    return GLOBAL::_gameTargetSize.height / GLOBAL::_gameSize.height;
}

double ScaleManager::uniformScale() const {
    // A target of 1920 × 960 for a design of 960 × 640 gives 2 and 1.5, hence 1.5.
    return std::min(scaleX(), scaleY());
}

void ScaleManager::engineScale(DisplayObject& root) const {
    root.setScaleX(scaleX());
    root.setScaleY(scaleY());
}

void ScaleManager::keepShape(DisplayObject& object) const {
    const Point stretch = object.parent()->worldMatrix().scale();
    // Dividing by the parent's stretch cancels it: under 2 and 1.5 the object gets 0.75 and 1, and
    // shows at 1.5 both ways.
    object.setScaleX(uniformScale() / stretch.x);
    object.setScaleY(uniformScale() / stretch.y);
}

void ScaleManager::centre(DisplayObject& object, Size size) const {
    keepShape(object);
    // At scale 1.5 a size of 400 × 200 puts the corner 300 left of the centre and 150 above it.
    const Point corner = GLOBAL::_gameTargetSize.center() - Point{size.width, size.height} * (uniformScale() / 2);
    object.setPosition(object.parent()->globalToLocal(corner));
}
