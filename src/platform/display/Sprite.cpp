/*
 * Keeps an ordered list of children with raw pointers back to their parent, and passes drawing,
 * bounds, name lookup and hit tests down the tree. Drawing goes through the list from the front
 * and picking from the back, so that what is on top is hit first. Points enter a child through the
 * inverse of its matrix, and bounds come back through the matrix itself. Putting a child on or off
 * the stage can run listeners that change the same list, hence the copies, the held owners and the
 * repeated checks of the parent.
 */
#include "platform/display/Sprite.h"

#include <algorithm>
#include <ranges>
#include <stdexcept>

namespace platform {

Sprite::~Sprite() {
    endLifetime();
    // Others may still own a child, and its pointer to this sprite would dangle.
    for (const auto& child : _children)
        child->_parent = nullptr;
}

void Sprite::addChildAt(DisplayObjectPtr child, int index) {
    if (const auto* sprite = dynamic_cast<Sprite*>(child.get()); sprite && sprite->contains(*this))
        throw std::invalid_argument("\"" + child->name() + "\" cannot be put inside itself");
    if (child->_parent == this)
        return setChildIndex(*child, index);

    // Keeps this sprite alive while listeners run, as they may drop its last owner; lock() gives
    // null instead of throwing if no shared_ptr owns it.
    const DisplayObjectPtr self = weak_from_this().lock();
    if (child->_parent) {
        child->removeFromParent();
        return addChildAt(std::move(child),
                          index); // from the top: the listeners of its removal may have moved anything
    }
    _children.insert(_children.begin() + std::clamp(index, 0, numChildren()), child);
    child->_parent = this;
    changed();
    // Comes last, so that listeners find the child already in the list, with its parent set.
    child->setOnStage(_onStage);
}

void Sprite::removeChild(DisplayObject& child) {
    if (child._parent != this)
        return;
    const DisplayObjectPtr leaving = child.shared_from_this();
    const DisplayObjectPtr self = weak_from_this().lock();
    child.setOnStage(false);
    if (child._parent != this) // a listener has moved it already
        return;
    std::erase(_children, leaving);
    child._parent = nullptr;
    changed();
}

void Sprite::removeChildren() {
    const DisplayObjectPtr self = weak_from_this().lock();
    // Goes through a copy, because removeChild shortens the list; a child that a listener has
    // moved meanwhile is skipped there.
    for (const auto& child : std::vector(_children))
        removeChild(*child);
}

int Sprite::getChildIndex(const DisplayObject& child) const {
    const auto found = std::ranges::find(_children, &child, &DisplayObjectPtr::get);
    return found == _children.end() ? -1 : static_cast<int>(found - _children.begin());
}

void Sprite::setChildIndex(DisplayObject& child, int index) {
    if (child._parent != this)
        return;
    const DisplayObjectPtr moving = child.shared_from_this();
    std::erase(_children, moving);
    // The index counts without the moving child: in A, B, C, moving A to 1 gives B, A, C.
    _children.insert(_children.begin() + std::clamp(index, 0, numChildren()), moving);
    changed();
}

bool Sprite::contains(const DisplayObject& object) const {
    return &object == this || (object._parent && contains(*object._parent));
}

DisplayObject* Sprite::getChildByName(std::string_view name) const {
    const auto found = std::ranges::find(_children, name, &DisplayObject::name);
    if (found != _children.end())
        return found->get();
    for (const DisplayObjectPtr& child : _children)
        if (const auto* inner = dynamic_cast<Sprite*>(child.get()); inner && inner->lendsNames())
            if (DisplayObject* lent = inner->getChildByName(name))
                return lent;
    return nullptr;
}

DisplayObject* Sprite::follow(std::string_view path) const {
    const auto dot = path.find('.');
    // Without a dot, npos makes this the whole path; "card2.price" looks up card2 here and price
    // inside it.
    DisplayObject* child = getChildByName(path.substr(0, dot));
    if (dot == path.npos)
        return child;
    const auto* inner = dynamic_cast<Sprite*>(child);
    return inner ? inner->follow(path.substr(dot + 1)) : nullptr;
}

void Sprite::throwMissing(std::string_view path) const {
    const char* fault = follow(path) ? "\" is of another kind in \"" : "\" is missing from \"";
    throw std::out_of_range("\"" + std::string(path) + fault + name() + "\"");
}

void Sprite::setClip(std::optional<Rect> clip) {
    _clip = clip;
    changed();
}

void Sprite::setOnStage(bool onStage) {
    DisplayObject::setOnStage(onStage);
    // The listeners called may move children or this sprite: hence the copy, the check of the
    // parent, and _onStage as it is now instead of the argument.
    for (const auto& child : std::vector(_children))
        if (child->_parent == this)
            child->setOnStage(_onStage);
}

Rect Sprite::bounds() const {
    if (_clip)
        return *_clip;
    Rect all;
    for (const auto& child : _children)
        all = all.united(child->matrix().apply(child->bounds()));
    return all;
}

Rect Sprite::paintedBounds() const {
    Rect all;
    for (const auto& child : _children)
        if (child->isDrawn())
            all = all.united(child->matrix().apply(child->reach()));
    return _clip ? all.intersection(*_clip) : all;
}

void Sprite::drawContent(const Pen& pen) {
    const auto drawChildren = [&] {
        for (const auto& child : _children)
            child->draw(pen);
    };
    if (_clip)
        Renderer::current().clipped(pen.matrix.apply(*_clip), drawChildren);
    else
        drawChildren();
}

bool Sprite::covers(Point local) const {
    return std::ranges::any_of(_children, [&](const auto& child) {
        const auto point = reachInto(*child, local);
        return point && child->covers(*point);
    });
}

std::optional<Rect> Sprite::asRectangle() const {
    if (_clip || _children.size() != 1)
        return std::nullopt;
    const Matrix matrix = _children.front()->matrix();
    const std::optional<Rect> inner = _children.front()->asRectangle();
    return inner && matrix.isUpright() ? std::optional(matrix.apply(*inner)) : std::nullopt;
}

DisplayObject* Sprite::pick(Point local) {
    if (!_mouseChildren)
        return DisplayObject::pick(local);
    for (const auto& child : _children | std::views::reverse) {
        const auto point = reachInto(*child, local);
        DisplayObject* hit = point ? child->pick(*point) : nullptr;
        if (hit && hit->isInteractive())
            return hit;
        // A hit that is not interactive goes to this sprite if its mouse is enabled; otherwise the
        // search goes on to the children below.
        if (hit && _mouseEnabled)
            return this;
    }
    return nullptr;
}

std::optional<Point> Sprite::reachInto(const DisplayObject& child, Point local) const {
    const Matrix matrix = child.matrix();
    // The clip is in this sprite's coordinates, so it is tested before the conversion; a matrix
    // that flattens the child has no inverse.
    if (!child.isDrawn() || !matrix.isInvertible() || (_clip && !_clip->contains(local)))
        return std::nullopt;
    const Point point = matrix.inverse().apply(local);
    return child.isUnmaskedAt(point) ? std::optional(point) : std::nullopt;
}

} // namespace platform
