#pragma once

#include "core/GLOBAL.h"
#include "ui/WindowManager.h"

/// One of the layers of `GLOBAL`. Until the game has built them, all dialogs share the layer of the login windows.
inline platform::Sprite& layerOrLogin(const GLOBAL::Layer& layer) {
    return layer ? *layer : WindowManager::getInstance().windowLayer();
}
