#include "features/festivals/windows/LampPanel.h"

#include "ui/Blockers.h"
#include "ui/Dimmer.h"

using namespace platform;

// A blocker's own dim is made for a layer, and would begin at the window's corner.
LampPanel::LampPanel(std::string_view symbol, Sprite& window)
    : View(symbol), _dimmer(&Dimmer::addAllAround(window)), _blocker(GLOBAL::BlockerAdd(&window, Dim::None)) {
    _material->setName("panel");
    window.addChild(_material);
    onClick("closeBtn", &LampPanel::close);
}

void LampPanel::close() {
    endLifetime();
    _material->removeFromParent();
    if (_dimmer)
        _dimmer->removeFromParent();
    GLOBAL::BlockerRemove(_blocker);
}
