#pragma once

#include "platform/foundation/Geometry.h"
#include "platform/time/Clock.h"

namespace platform {

class Renderer;
class SceneNode;

/// Where and how a node is to appear.
struct SceneView {
    Renderer& renderer;
    Matrix toScreen;
    double alpha = 1;
    bool smooth = false;
};

/// Gives a node a look or a behaviour. `SceneNode::addComponent` makes it, and it lives as long as its node.
class SceneComponent {
public:
    explicit SceneComponent(SceneNode& node) : _node(node) {}
    SceneComponent(const SceneComponent&) = delete;
    SceneComponent& operator=(const SceneComponent&) = delete;
    virtual ~SceneComponent() = default;

    SceneNode& node() const { return _node; }

    /// Neither of the two may add or remove nodes.
    virtual void update(Duration /*elapsed*/) {}
    virtual void draw(const SceneView&) const {}

private:
    SceneNode& _node;
};

} // namespace platform
