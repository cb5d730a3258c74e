#pragma once

#include "platform/foundation/Json.h"
#include "platform/foundation/Lifetime.h"
#include "platform/scene/SceneComponent.h"

#include <memory>
#include <string>
#include <vector>

namespace platform {

class SceneNode;
using NodePtr = std::shared_ptr<SceneNode>;

/// A place in the scene. Its components give it a look; its children move with it and are drawn over it, in order.
///
///     const NodePtr tank = layer->addChild(SceneNode::create("tank"));
///     tank->addComponent<SceneSprite>().setTexture(atlas->texture("tank (1)"));
class SceneNode : public Tracked {
public:
    static NodePtr create(std::string name = {}) { return std::make_shared<SceneNode>(std::move(name)); }

    explicit SceneNode(std::string name = {}) : _name(std::move(name)) {}
    SceneNode(const SceneNode&) = delete;
    SceneNode& operator=(const SceneNode&) = delete;
    ~SceneNode();

    const std::string& name() const { return _name; }
    /// Whatever the node's owner wants to note on it.
    Json& userData() { return _userData; }

    // Place, within the parent.

    double x() const { return _position.x; }
    double y() const { return _position.y; }
    Point position() const { return _position; }
    void setX(double x) { _position.x = x; }
    void setY(double y) { _position.y = y; }
    void setPosition(Point position) { _position = position; }

    /// A negative scale mirrors.
    double scaleX() const { return _scale.x; }
    double scaleY() const { return _scale.y; }
    void setScaleX(double scale) { _scale.x = scale; }
    void setScaleY(double scale) { _scale.y = scale; }
    void setScale(double x, double y) { _scale = {x, y}; }

    /// In radians, clockwise.
    double rotation() const { return _rotation; }
    void setRotation(double radians) { _rotation = radians; }

    /// These two are as of the scene's last update, which also reaches hidden nodes.
    Point worldPosition() const { return _worldPosition; }
    Point worldScale() const { return _worldScale; }
    /// These three are as things stand now.
    Matrix toWorld() const;
    Point localToWorld(Point point) const { return toWorld().apply(point); }
    Point worldToLocal(Point point) const { return toWorld().inverse().apply(point); }

    // Switches. All but `mouseEnabled` also hold for everything below the node.

    double alpha() const { return _alpha; }
    void setAlpha(double alpha) { _alpha = alpha; }
    /// A hidden node is not drawn and gets no input.
    bool visible() const { return _visible; }
    void setVisible(bool visible) { _visible = visible; }
    /// An inactive node is not even updated.
    bool isActive() const { return _active; }
    void setActive(bool active) { _active = active; }
    /// Whether its own mouse component gets input; at first it does not.
    bool mouseEnabled() const { return _mouseEnabled; }
    void setMouseEnabled(bool enabled) { _mouseEnabled = enabled; }
    bool mouseChildren() const { return _mouseChildren; }
    void setMouseChildren(bool enabled) { _mouseChildren = enabled; }

    // Children, from the back to the front. A node that is null or no child of this one is left alone.

    SceneNode* parent() const { return _parent; }
    const std::vector<NodePtr>& children() const { return _children; }
    int numChildren() const { return int(_children.size()); }

    /// Puts it in front, taking it from where it was. Throws for null and for a node that this one is part of.
    NodePtr addChild(NodePtr child);
    void removeChild(const NodePtr& child);
    void removeFromParent();
    void putChildToBack(const NodePtr& child);
    void swapChildren(const NodePtr& one, const NodePtr& other);
    /// By a number in their user data, the smallest at the back; equal ones keep their order, a missing one is 0.
    void sortChildren(std::string_view key);

    /// Takes the node out of the scene and apart, and ends the tweens and listeners of all that was in it.
    void dispose();
    void disposeChildren();

    // Components: at most one of a kind.

    /// Gives the one that the node has, if it has one.
    template <class Kind>
    Kind& addComponent() {
        if (!component<Kind>())
            _components.push_back(std::make_unique<Kind>(*this));
        return *component<Kind>();
    }

    template <class Kind>
    Kind* component() const {
        for (const auto& candidate : _components)
            if (auto* match = dynamic_cast<Kind*>(candidate.get()))
                return match;
        return nullptr;
    }

private:
    friend class Scene;

    Matrix toParent() const { return Matrix::placing(_position, _scale.x, _scale.y, _rotation); }
    void update(Duration elapsed, const Matrix& parentToWorld, Point parentScale);
    void draw(const SceneView& parentView) const;

    Point _position;
    Point _scale{1, 1};
    double _rotation = 0;
    double _alpha = 1;
    bool _visible = true;
    bool _active = true;
    bool _mouseEnabled = false;
    bool _mouseChildren = true;
    Point _worldPosition;
    Point _worldScale{1, 1};

    SceneNode* _parent = nullptr;
    std::vector<NodePtr> _children;
    std::vector<std::unique_ptr<SceneComponent>> _components;

    std::string _name;
    Json _userData;
};

} // namespace platform
