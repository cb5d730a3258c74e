/*
 * Puts a single tip on the top layer and takes it away again. Showing one first removes the last
 * without a fade, then places the new one, within the screen if it has a target.
 */
#include "ui/ToolTips.h"

#include "core/global/Screen.h"
#include "platform/display/Stage.h"
#include "platform/time/Tween.h"
#include "ui/Layers.h"
#include "ui/ScaleManager.h"
#include "ui/controls/ToolTips.h"

using namespace platform;

namespace {

// Weak, because the layer owns the tip and may drop it first.
Weak<ToolTips> currentTip;

/// Along one axis: where a tip has to begin to stay on the screen.
double keptInside(double start, double length, double room) {
    if (start + length > room)
        start = room - (length + 10);
    return start <= 0 ? 20 : start;
}

Point placeOnScreen(const ToolTips& tip, const ToolTipOptions& options) {
    const Point pointer = options.followPointer ? Stage::current().mousePosition() : Point();
    const Point wanted = ScaleManager::getInstance().toDesign(options.position + pointer);
    return {keptInside(wanted.x, tip.width(), GLOBAL::_useMaterialSize.width),
            keptInside(wanted.y, tip.height(), GLOBAL::_useMaterialSize.height)};
}

} // namespace

void GLOBAL::ShowToolTips(const DisplayObject* target, const std::string& text, const ToolTipOptions& options) {
    RemoveToolTips(Fade::No);
    if (!_layerTop)
        return;
    ToolTips& tip = _layerTop->add<ToolTips>(text, options);
    tip.setPosition(target ? placeOnScreen(tip, options) : options.position);
    tip.Fade();
    currentTip = &tip;
}

void GLOBAL::RemoveToolTips(Fade fade) {
    // A fading tip is still the current one, so the next `ShowToolTips` can remove it at once.
    ToolTips* tip = currentTip.get();
    if (!tip)
        return;
    if (fade == Fade::No)
        tip->removeFromParent();
    else
        Tween::to(tip, tip, ToolTips::fadeTime).alpha(0).onComplete([tip] { tip->removeFromParent(); });
}
