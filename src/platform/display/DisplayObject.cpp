/*
 * Places an object in the tree, passes events and changes upwards, and draws downwards. Drawing
 * combines the parent's pen with the object's own matrix and alpha, then applies the mask, and
 * inside that the filters, around drawContent. The filtered picture is cached, so whatever alters
 * the content must call changed(), which clears the caches of this object and its ancestors. Mask
 * and masked object point at each other, which lets changes in a mask outside the tree reach the
 * right parent.
 */
#include "platform/display/DisplayObject.h"

#include "platform/display/Stage.h"
#include "platform/time/Clock.h"

namespace platform {

DisplayObject::~DisplayObject() {
    endLifetime();
}

Stage* DisplayObject::stage() const {
    const DisplayObject* root = this;
    while (root->_parent)
        root = root->_parent;
    // Null when the topmost ancestor is not a stage, as in a tree that has not been added yet.
    return dynamic_cast<Stage*>(const_cast<DisplayObject*>(root));
}

void DisplayObject::removeFromParent() {
    if (_parent)
        _parent->removeChild(*this);
}

void DisplayObject::setScale(double scale) {
    setScaleX(scale);
    setScaleY(scale);
}

void DisplayObject::setWidth(double width) {
    // The sign of the scale is kept, so a mirrored object stays mirrored: 200 wide at scale -1,
    // set to 100, gets -0.5. An empty object has nothing to scale by and is left alone.
    if (const double natural = bounds().width; natural > 0)
        setScaleX(std::copysign(std::max(width, 0.0) / natural, _scaleX));
}

void DisplayObject::setHeight(double height) {
    if (const double natural = bounds().height; natural > 0)
        setScaleY(std::copysign(std::max(height, 0.0) / natural, _scaleY));
}

bool DisplayObject::isShowing() const {
    return _onStage && _visible && (!_parent || _parent->isShowing());
}

void DisplayObject::setFilters(Filters filters) {
    _filters = std::move(filters);
    changed();
}

void DisplayObject::setMask(std::shared_ptr<DisplayObject> mask) {
    // The old mask may have been given to another object since; its link is cleared only if it
    // still points here.
    if (_mask && _mask->_masked == this)
        _mask->_masked = nullptr;
    _mask = std::move(mask);
    if (_mask)
        _mask->_masked = this;
    // The mask is applied outside the filtered picture, so our own cache stays valid and only the
    // ancestors' must go.
    changedInParent();
}

Matrix DisplayObject::matrix() const {
    return Matrix::placing(_position, _scaleX, _scaleY, toRadians(_rotation));
}

Matrix DisplayObject::worldMatrix() const {
    return _parent ? _parent->worldMatrix() * matrix() : matrix();
}

Point DisplayObject::mousePosition() const {
    return globalToLocal(Stage::current().input().pointer());
}

void DisplayObject::startDrag(std::optional<Rect> limits) {
    Stage::current().input().startDrag(*this, limits);
}

void DisplayObject::stopDrag() {
    Stage::current().input().stopDrag();
}

Snapshot DisplayObject::snapshot(double scale) {
    const Matrix scaling = Matrix::scaling(scale, scale);
    const Rect area = scaling.apply(reach()).roundedOut();
    // Moves the area's corner to pixel 0,0. A reach from -3 to 7 at scale 1.5 spans -4.5 to 10.5,
    // rounded out to -5 to 11: 16 pixels, shifted by 5. The corner is returned too, to put the
    // picture back in place.
    const Matrix toPixels = Matrix::translation(area.topLeft() * -1) * scaling;
    return {rasterise(toPixels, std::max(1, int(area.width)), std::max(1, int(area.height))), area.topLeft()};
}

// Events

EventDispatcher::Path DisplayObject::eventPath() {
    Path path;
    // Runs from this object to the root. The shared pointers keep the stations alive even if a
    // listener removes them from the tree.
    for (DisplayObject* station = this; station; station = station->_parent)
        path.emplace_back(station->weak_from_this().lock(), station); // a root need not be held by a shared pointer
    return path;
}

void DisplayObject::onListenerAdded(std::string_view type) {
    // The clock is listened to only for objects that want frames. The relay ends itself on the
    // first frame that finds no listener left.
    if (type == enterFrame.name)
        Clock::events().addEventListener(Clock::frame, this, &DisplayObject::relayFrame);
}

void DisplayObject::relayFrame() {
    if (hasEventListener(enterFrame))
        dispatchEvent(enterFrame);
    else
        Clock::events().removeEventListener(Clock::frame, this, &DisplayObject::relayFrame);
}

void DisplayObject::setOnStage(bool onStage) {
    if (_onStage == onStage)
        return;
    _onStage = onStage;
    dispatchEvent(onStage ? addedToStage : removedFromStage);
}

DisplayObject* DisplayObject::pick(Point local) {
    return _mouseEnabled && covers(local) ? this : nullptr;
}

bool DisplayObject::isUnmaskedAt(Point local) const {
    return !_mask || _mask->covers(maskMatrix().inverse().apply(local));
}

/// From the mask's coordinates to ours.
Matrix DisplayObject::maskMatrix() const {
    // A mask without a parent is placed as if it were our sibling: with us at x 100 and the mask
    // at 120, it lies at 20 in our coordinates.
    return _mask->_parent ? _mask->matrixTo(*this) : matrix().inverse() * _mask->matrix();
}

// Drawing

void DisplayObject::changed() {
    _filtered.clear();
    changedInParent();
}

void DisplayObject::changedInParent() {
    // Goes all the way up, because any ancestor with filters has this object in its cached
    // picture.
    if (_parent)
        _parent->changed();
    else if (_masked && _masked->_parent)
        _masked->_parent->changed();
}

void DisplayObject::draw(const Pen& parentPen) {
    if (!isDrawn() || _alpha <= 0)
        return;
    Pen pen = parentPen;
    pen.matrix = parentPen.matrix * matrix();
    // Alphas multiply down the tree: 0.5 within 0.5 gives 0.25.
    pen.paint.alpha *= std::min(_alpha, 1.0);
    // A scale of 0 leaves nothing to see, and the mask and filter steps could not work back from
    // such a matrix.
    if (!pen.matrix.isInvertible())
        return;

    // Each level snaps to whole pixels before its children build on it: they stay sharp, and keep their distances
    // while the whole moves.
    if (pen.matrix.isUpright())
        pen.matrix = pen.matrix.onWholePixels();

    if (_mask)
        drawMasked(pen);
    else
        drawFiltered(pen);
}

void DisplayObject::drawMasked(const Pen& pen) {
    Renderer& renderer = Renderer::current();
    const Pen maskPen{.matrix = pen.matrix * maskMatrix(), .isStill = pen.isStill};
    const std::optional<Rect> rectangle = _mask->asRectangle();
    // An upright rectangle needs only clipping. Other masks, turned rectangles included, take the
    // two layers below.
    if (rectangle && maskPen.matrix.isUpright())
        return renderer.clipped(maskPen.matrix.apply(*rectangle), [&] { drawFiltered(pen); });

    const auto drawMask = [&] {
        rectangle ? renderer.fill(*rectangle, maskPen.matrix, 0xffffff) : _mask->drawContent(maskPen);
    };
    renderer.clipped(maskPen.matrix.apply(_mask->paintedBounds()).roundedOut(), [&] {
        // The outer layer carries the paint, so the content inside is drawn with a fresh one;
        // otherwise the alpha would count twice. The mask then goes over the finished content in a
        // layer of its own.
        renderer.layer(pen.paint, [&] {
            drawFiltered({.matrix = pen.matrix, .isStill = pen.isStill});
            renderer.layer({.blend = BlendMode::Mask}, drawMask);
        });
    });
}

void DisplayObject::drawFiltered(const Pen& pen) {
    if (_filters.empty())
        drawContent(pen);
    else
        _filtered.draw(pen, reach(), std::bind_front(&DisplayObject::rasterise, this));
}

ImagePtr DisplayObject::rasterise(const Matrix& toPixels, int width, int height) {
    // Calls drawContent rather than draw, which leaves out our own position, alpha and mask. They
    // are applied when the picture is drawn.
    ImagePtr image =
        Renderer::current().capture(width, height, [&] { drawContent({.matrix = toPixels, .isStill = true}); });
    // The filters are told the scale of the pixels, so that their sizes grow with the picture.
    applyFilters(*image, _filters, std::min(toPixels.a, toPixels.d));
    return image;
}

} // namespace platform
