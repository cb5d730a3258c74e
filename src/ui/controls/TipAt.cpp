/*
 * Hands the text to the shared tooltip and ties its removal to two events: the part leaving the
 * stage, and a press anywhere on it.
 */
#include "ui/controls/TipAt.h"

#include "platform/display/InputEvents.h"
#include "platform/display/Stage.h"
#include "ui/ToolTips.h"

using namespace platform;

void showTipAt(DisplayObject& part, const std::string& text, TipPlace place) {
    static constexpr auto removeTip = +[] { GLOBAL::RemoveToolTips(Fade::No); };
    const bool followsPointer = place == TipPlace::AtPointer;
    const Point position = followsPointer ? Point() : part.localToGlobal({});
    GLOBAL::ShowToolTips(&part, text,
                         {.position = position, .html = true, .fitWidth = true, .followPointer = followsPointer});
    part.addEventListener(DisplayObject::removedFromStage, removeTip);
    // Drops the press listener of an earlier call, along with any other the part owns on the
    // stage, so that they do not pile up.
    Stage::current().removeEventListeners(&part);
    Stage::current().addEventListener(MouseEvent::mouseDown, &part, [] { removeTip(); });
}
