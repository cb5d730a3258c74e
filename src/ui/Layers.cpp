#include "ui/Layers.h"

#include "ui/TextTipManager.h"
#include "ui/WindowManager.h"

using namespace platform;

void buildLayersIn(Sprite& game) {
    game.addChild(GLOBAL::ROOT_ = std::make_shared<Sprite>()).setMouseEnabled(false);
    for (GLOBAL::Layer* layer :
         {&GLOBAL::_layerMap, &GLOBAL::_layerUI, &GLOBAL::_layerWindows, &GLOBAL::_layerBroadCast,
          &GLOBAL::_layerMessages, &GLOBAL::_layerTop, &GLOBAL::_layerTip, &GLOBAL::_layerLoading})
        GLOBAL::ROOT_->addChild(*layer = std::make_shared<Sprite>());
    WindowManager::getInstance().setLayer(GLOBAL::_layerWindows);
    TextTipManager::getInstance().setLayer(GLOBAL::_layerTip);
}

Sprite& layerOrLogin(const GLOBAL::Layer& layer) {
    return layer ? *layer : WindowManager::getInstance().windowLayer();
}
