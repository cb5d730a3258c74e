#include "core/global/Handling.h"

#include "ui/Layers.h"

using namespace platform;

namespace {

bool _movingMode = false;

} // namespace

void GLOBAL::setMovingMode(bool moving) {
    _movingMode = moving;
    if (_layerUI)
        _layerUI->setVisible(!moving);
}

bool GLOBAL::movingMode() {
    return _movingMode;
}
