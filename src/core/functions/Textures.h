#pragma once

#include "platform/scene/SceneNode.h"
#include "platform/scene/SceneSprite.h"

namespace GlobalFunction {

/// Does nothing without a node, a texture, or a sprite on the node.
inline void setTexture(const platform::SceneNode* node, const platform::TexturePtr& texture) {
    if (auto* sprite = node && texture ? node->component<platform::SceneSprite>() : nullptr)
        sprite->setTexture(texture);
}

} // namespace GlobalFunction
