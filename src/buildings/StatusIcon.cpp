#include "buildings/StatusIcon.h"

#include "display/GAssetManager.h"
#include "platform/scene/SceneNode.h"
#include "platform/scene/SceneSprite.h"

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
