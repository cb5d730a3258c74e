/*
 * Builds, replaces and hands out the sprites on which the game draws, all held in global pointers.
 * The first build and each renewal fill the root by the same routine, so the window and tip
 * managers are never left with a layer that was replaced.
 */
#include "ui/Layers.h"

#include "ui/TextTipManager.h"
#include "ui/WindowManager.h"

using namespace platform;

namespace {

void fillRoot() {
    for (GLOBAL::Layer* layer :
         {&GLOBAL::_layerMap, &GLOBAL::_layerUI, &GLOBAL::_layerWindows, &GLOBAL::_layerBroadCast,
          &GLOBAL::_layerMessages, &GLOBAL::_layerTop, &GLOBAL::_layerTip, &GLOBAL::_layerLoading})
        GLOBAL::ROOT_->addChild(*layer = std::make_shared<Sprite>());
    WindowManager::getInstance().setLayer(GLOBAL::_layerWindows);
    TextTipManager::getInstance().setLayer(GLOBAL::_layerTip);
}

} // namespace

void buildLayersIn(Sprite& game) {
    game.addChild(GLOBAL::ROOT_ = std::make_shared<Sprite>()).setMouseEnabled(false);
    fillRoot();
}

void renewLayers() {
    // Before the first build there is nothing to renew.
    if (!GLOBAL::ROOT_)
        return;
    // The load may have been asked for by a button on one of them, whose handler is still running.
    Clock::soon(Owner::none(), [keptUntilThen = GLOBAL::ROOT_->children()] {});
    GLOBAL::ROOT_->removeChildren();
    fillRoot();
}

void dismiss(DisplayObject* panel) {
    if (!panel || !panel->parent())
        return;
    // Holds the panel along with its siblings, since its own handler may have called this.
    Clock::soon(Owner::none(), [keptUntilThen = panel->parent()->children()] {});
    panel->removeFromParent();
}

Sprite& layerOrLogin(const GLOBAL::Layer& layer) {
    // An empty pointer means that the layers have not been built yet.
    return layer ? *layer : WindowManager::getInstance().windowLayer();
}
