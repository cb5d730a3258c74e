/*
 * Stores the flag before telling of the change, since listeners ask movingMode() for the new
 * value.
 */
#include "core/global/Handling.h"

#include "core/ViewControl.h"

using namespace platform;

namespace {

bool _movingMode = false;

} // namespace

void GLOBAL::setMovingMode(bool moving) {
    _movingMode = moving;
    ViewControl::tell(ViewControl::SCENECHANGE);
}

bool GLOBAL::movingMode() {
    return _movingMode;
}
