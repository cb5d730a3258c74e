/*
 * Shows a filled message panel over a blocker and lets it grow into place. The blocker joins the
 * layer before the box and so lies beneath it; `close` takes both away.
 */
#include "ui/dialogs/Box.h"

#include "platform/display/Stage.h"
#include "platform/time/Tween.h"
#include "ui/Blockers.h"
#include "ui/Layers.h"
#include "ui/ScaleManager.h"
#include "ui/dialogs/MessageArtwork.h"

using namespace platform;

Box& Box::open(const SpritePtr& artwork, Sprite* layer, Dim dim) {
    if (!layer)
        layer = &layerOrLogin(GLOBAL::_layerTop);
    const auto box = std::make_shared<Box>();
    box->_blocker = GLOBAL::BlockerAdd(layer, dim);
    layer->addChild(box);
    box->springUp(box->addChild(artwork));
    Stage::current().input().endClick();
    return *box;
}

void Box::close() {
    endLifetime();
    removeFromParent();
    Stage::current().input().endClick();
    GLOBAL::BlockerRemove(_blocker);
}

void Box::springUp(Sprite& artwork) {
    constexpr double firstScale = 0.9;
    MessageArtwork message(artwork);
    // The size is read only after this, since centring and the starting offset depend on it.
    message.fitToText();
    const Size size = message.size();
    ScaleManager::getInstance().centre(*this, size);
    artwork.setScale(firstScale);
    // At 0.9, a panel of 400 by 200 starts at 20, 10, which keeps its middle in place while scale
    // and position run to their ends together.
    artwork.setPosition(Point{size.width, size.height} * ((1 - firstScale) / 2));
    Tween::to(this, &artwork, 0.2s).scale(1).x(0).y(0);
}
