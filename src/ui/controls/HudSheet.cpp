/*
 * Lays a symbol out at the size of the screen in unscaled units, and centres it each time it joins
 * the stage.
 */
#include "ui/controls/HudSheet.h"

#include "core/global/Screen.h"
#include "platform/layout/Layouts.h"
#include "ui/ScaleManager.h"

using namespace platform;

Size HudSheet::screen() {
    // At scale 2, a target of 1920 × 1280 gives 960 × 640.
    const double scale = ScaleManager::getInstance().uniformScale();
    return {GLOBAL::_gameTargetSize.width / scale, GLOBAL::_gameTargetSize.height / scale};
}

HudSheet::HudSheet(std::string_view symbol) {
    setName(std::string(symbol));
    Layouts::fill(*this, symbol, screen());
    addEventListener(addedToStage, this, [this] { ScaleManager::getInstance().centre(*this, screen()); });
}
