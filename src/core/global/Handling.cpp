#include "core/global/Handling.h"

#include "ui/hud/MainUIs.h"

using namespace platform;

namespace {

bool _movingMode = false;

} // namespace

void GLOBAL::setMovingMode(bool moving) {
    _movingMode = moving;
    MainUIs::followEvents();
}

bool GLOBAL::movingMode() {
    return _movingMode;
}
