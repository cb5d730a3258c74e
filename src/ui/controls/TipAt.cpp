#include "ui/controls/TipAt.h"

#include "core/GLOBAL.h"
#include "platform/display/InputEvents.h"
#include "platform/display/Stage.h"

using namespace platform;

void showTipAt(DisplayObject& part, const std::string& text) {
    static constexpr auto removeTip = +[] { GLOBAL::RemoveToolTips(Fade::No); };
    GLOBAL::ShowToolTips(&part, text, {.html = true, .fitWidth = true});
    part.addEventListener(DisplayObject::removedFromStage, removeTip);
    Stage::current().removeEventListeners(&part);
    Stage::current().addEventListener(MouseEvent::mouseDown, &part, [] { removeTip(); });
}
