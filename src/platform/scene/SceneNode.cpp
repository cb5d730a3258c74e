/*
 * Keeps the tree of nodes and walks it for updating and drawing. A parent owns its children
 * through shared pointers while a child points back plainly, so every change to a list of children
 * must keep the two in step. `update` carries the world matrix and scale downwards and stores the
 * results in each node; `draw` carries a screen matrix and alpha instead and changes nothing.
 */
#include "platform/scene/SceneNode.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

namespace platform {
namespace {

double sortValue(const Json& userData, std::string_view key) {
    const auto found = userData.find(key);
    const double value = found != userData.end() && found->is_number() ? found->get<double>() : 0;
    // Not-a-number compares with nothing, which would break the order that sorting relies on, so
    // it counts as 0.
    return std::isnan(value) ? 0 : value;
}

} // namespace

SceneNode::~SceneNode() {
    // Children that are shared elsewhere live on and must not point to a parent that is gone.
    for (const NodePtr& child : _children)
        child->_parent = nullptr;
}

NodePtr SceneNode::addChild(NodePtr child) {
    if (!child)
        throw std::invalid_argument("a node's child cannot be null");
    // Climbs from here to the root. It comes before any change, so the tree is untouched when this
    // throws.
    for (const SceneNode* node = this; node; node = node->_parent)
        if (node == child.get())
            throw std::invalid_argument("a node cannot be put into itself");

    // Also done for a child that is already here, which thereby moves to the front.
    child->removeFromParent();
    child->_parent = this;
    _children.push_back(child);
    return child;
}

void SceneNode::removeChild(const NodePtr& child) {
    if (child && child->_parent == this)
        child->removeFromParent();
}

void SceneNode::removeFromParent() {
    if (!_parent)
        return;
    std::vector<NodePtr>& siblings = std::exchange(_parent, nullptr)->_children;
    const auto place = std::ranges::find(siblings, this, &NodePtr::get);
    // The parent may hold the last pointer to this node. Moved out, it lets the node die only on
    // return, when the list is in order again.
    const NodePtr keptUntilReturn = std::move(*place);
    siblings.erase(place);
}

void SceneNode::putChildToBack(const NodePtr& child) {
    const auto place = std::ranges::find(_children, child);
    // Moves the others up by one and keeps their order: a, b, c with c put back becomes c, a, b.
    if (place != _children.end())
        std::rotate(_children.begin(), place, place + 1);
}

void SceneNode::swapChildren(const NodePtr& one, const NodePtr& other) {
    const auto first = std::ranges::find(_children, one);
    const auto second = std::ranges::find(_children, other);
    if (first != _children.end() && second != _children.end())
        std::iter_swap(first, second);
}

void SceneNode::sortChildren(std::string_view key) {
    struct Ranked {
        double value;
        NodePtr* child;
    };
    std::vector<Ranked> ranking;
    ranking.reserve(_children.size());
    for (NodePtr& child : _children)
        ranking.push_back({sortValue(child->_userData, key), &child});
    // Children already in order cost no rebuilding of the list.
    if (std::ranges::is_sorted(ranking, {}, &Ranked::value))
        return;

    std::ranges::stable_sort(ranking, {}, &Ranked::value);
    std::vector<NodePtr> sorted;
    sorted.reserve(ranking.size());
    // The ranking points into `_children`, so that list is replaced only after all have been moved
    // out. The values 3, 1, 3 give the second, the first, the third.
    for (const Ranked& ranked : ranking)
        sorted.push_back(std::move(*ranked.child));
    _children = std::move(sorted);
}

void SceneNode::dispose() {
    disposeChildren();
    for (const auto& component : _components)
        if (auto* tracked = dynamic_cast<Tracked*>(component.get()))
            tracked->endLifetime();
    endLifetime();
    // Comes last, since it may drop the last pointer to this node.
    removeFromParent();
}

void SceneNode::disposeChildren() {
    // The list is emptied first, so what a child does while it is disposed of cannot disturb this
    // loop. Without a parent, its own `removeFromParent` does nothing.
    for (const NodePtr& child : std::exchange(_children, {})) {
        child->_parent = nullptr;
        child->dispose();
    }
}

Matrix SceneNode::toWorld() const {
    return _parent ? _parent->toWorld() * toParent() : toParent();
}

void SceneNode::update(Duration elapsed, const Matrix& parentToWorld, Point parentScale) {
    // An inactive node and all below it keep the world position and scale of their last update.
    if (!_active)
        return;
    // Components go first, so that a move they make counts in this very update.
    for (const auto& component : _components)
        component->update(elapsed);

    const Matrix world = parentToWorld * toParent();
    _worldPosition = {world.tx, world.ty};
    // Multiplied axis by axis, without regard to rotation.
    _worldScale = {parentScale.x * _scale.x, parentScale.y * _scale.y};
    for (const NodePtr& child : _children)
        child->update(elapsed, world, _worldScale);
}

void SceneNode::draw(const SceneView& parentView) const {
    if (!_active || !_visible || !(_alpha > 0))
        return;

    // A node lies a whole number of pixels from its parent. Were each rounded on the screen instead, they would take
    // their steps at different moments and tremble against each other while the parent glides.
    const Matrix& outer = parentView.toScreen;
    // Only the outer scale and rotation go in, so the offset from the parent is what gets rounded;
    // the parent's own place on the screen is added after.
    Matrix toScreen = (Matrix{outer.a, outer.b, outer.c, outer.d} * toParent()).onWholePixels();
    toScreen.tx += outer.tx;
    toScreen.ty += outer.ty;

    // Alpha multiplies on the way down, 0.5 within 0.5 giving 0.25. Values above 1 are cut, so a
    // child is never more opaque than its parent.
    const SceneView view{parentView.renderer, toScreen, parentView.alpha * std::min(_alpha, 1.0), parentView.smooth};
    for (const auto& component : _components)
        component->draw(view);
    for (const NodePtr& child : _children)
        child->draw(view);
}

} // namespace platform
