#pragma once

#include "platform/scene/SceneNode.h"
#include "platform/scene/SceneSprite.h"

/// The picture of a shot or a particle. It stands on the map's projectile layer for as long as it exists.
class EffectSprite {
public:
    explicit EffectSprite(platform::Point place);
    EffectSprite(const EffectSprite&) = delete;
    EffectSprite& operator=(const EffectSprite&) = delete;
    ~EffectSprite() { _node->removeFromParent(); }

    /// Null shows nothing.
    void show(const platform::TexturePtr& texture) { _picture.setTexture(texture); }
    platform::SceneNode* operator->() const { return _node.get(); }

private:
    platform::NodePtr _node = platform::SceneNode::create();
    platform::SceneSprite& _picture = _node->addComponent<platform::SceneSprite>();
};
