/*
 * Shows, hides and throbs a picture attached to a building's node, and makes that picture only
 * when it is first to be seen, so hiding or pulsing before then does nothing.
 */
#include "buildings/StatusIcon.h"

#include "display/GAssetManager.h"
#include "platform/scene/SceneNode.h"
#include "platform/scene/SceneSprite.h"
#include "platform/time/Clock.h"

#include <cmath>

using namespace platform;

void StatusIcon::show(bool shown) {
    if (shown && !_node) {
        _node = _building.addChild(SceneNode::create(std::string(_texture)));
        _node->addComponent<SceneSprite>().setTexture(GAssetManager::_mainAsset->texture(_node->name()));
        _node->setPosition(_offset);
    }
    if (_node)
        _node->setVisible(shown);
}

bool StatusIcon::isShown() const {
    return _node && _node->visible();
}

void StatusIcon::pulse() {
    // The sine repeats after 2 pi times 300 ms, about 1.9 seconds, and moves alpha between 0.75
    // and 1.25. It is read from the clock, so the frame rate does not change the pace.
    constexpr std::chrono::duration<double, std::milli> timePerRadian{300};
    if (_node)
        _node->setAlpha(1 + 0.25 * std::sin(Clock::now() / timePerRadian));
}
