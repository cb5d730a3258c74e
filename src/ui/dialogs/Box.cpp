#include "ui/dialogs/Box.h"

#include "platform/layout/Layouts.h"
#include "platform/time/Tween.h"
#include "ui/Layers.h"
#include "ui/ScaleManager.h"
#include "ui/dialogs/MessageArtwork.h"

using namespace platform;

Box& Box::open(Sprite* layer, Dim dim) {
    if (!layer)
        layer = &layerOrLogin(GLOBAL::_layerTop);
    const auto box = std::make_shared<Box>();
    box->_artwork = Layouts::make(MessageArtwork::symbol);
    box->addChild(box->_artwork);
    box->_blocker = GLOBAL::BlockerAdd(layer, dim);
    layer->addChild(box);
    box->springUp();
    return *box;
}

void Box::close() {
    endLifetime();
    removeFromParent();
    GLOBAL::BlockerRemove(_blocker);
}

void Box::springUp() {
    constexpr double firstScale = 0.9;
    const Rect area = _artwork->bounds();
    ScaleManager::getInstance().centre(*this, area.size());
    _artwork->setScale(firstScale);
    _artwork->setPosition(area.center() * (1 - firstScale));
    Tween::to(this, _artwork, 0.2s).scale(1).x(0).y(0);
}
