#pragma once

#include "platform/display/RasterCache.h"
#include "platform/events/EventDispatcher.h"
#include "platform/foundation/Geometry.h"
#include "platform/graphics/Filters.h"

#include <memory>
#include <optional>
#include <string>

namespace platform {

class Sprite;
class Stage;

/// A picture of a display object, and where its upper left corner lies in that object's (scaled) coordinates.
struct Snapshot {
    ImagePtr image;
    Point origin;
};

/// Anything on the glass. Made with `std::make_shared` or `Sprite::add`; its parent keeps it alive.
class DisplayObject : public EventDispatcher, public std::enable_shared_from_this<DisplayObject> {
public:
    static constexpr EventType<> addedToStage{"addedToStage"};
    /// Comes while the object still has its parent.
    static constexpr EventType<> removedFromStage{"removedFromStage"};
    /// Comes once a frame, on the stage or not.
    static constexpr EventType<> enterFrame{"enterFrame"};

    ~DisplayObject() override;

    const std::string& name() const { return _name; }
    void setName(std::string name) { _name = std::move(name); }
    Sprite* parent() const { return _parent; }
    /// Null while the object is not on it.
    Stage* stage() const;
    /// Ends the object, unless someone else holds it or an event is passing through it.
    void removeFromParent();

    // Its place in its parent

    Point position() const { return _position; }
    double x() const { return _position.x; }
    double y() const { return _position.y; }
    double scaleX() const { return _scaleX; }
    double scaleY() const { return _scaleY; }
    /// In degrees, clockwise.
    double rotation() const { return _rotation; }
    void setPosition(Point position) { restyle(_position, position); }
    void setX(double x) { restyle(_position.x, x); }
    void setY(double y) { restyle(_position.y, y); }
    void setScaleX(double scale) { restyle(_scaleX, scale); }
    void setScaleY(double scale) { restyle(_scaleY, scale); }
    void setScale(double scale);
    void setRotation(double degrees) { restyle(_rotation, degrees); }

    /// As measured in the parent. Setting one rescales the object.
    double width() const { return matrix().apply(bounds()).width; }
    double height() const { return matrix().apply(bounds()).height; }
    virtual void setWidth(double width);
    virtual void setHeight(double height);

    // Its look

    double alpha() const { return _alpha; }
    bool visible() const { return _visible; }
    /// On the stage, and neither it nor anything around it is hidden.
    bool isShowing() const;
    const Filters& filters() const { return _filters; }
    void setAlpha(double alpha) { restyle(_alpha, alpha); }
    void setVisible(bool visible) { restyle(_visible, visible); }
    void setFilters(Filters filters);
    /// The object shows, and can be touched, only where the mask is. The mask itself is not drawn; one that has no
    /// parent stands in the coordinates of this object's parent.
    void setMask(std::shared_ptr<DisplayObject> mask);

    // Measuring

    /// What it covers in its own coordinates, hidden and masked children included, shadows and glows not.
    virtual Rect bounds() const = 0;
    Rect boundsIn(const DisplayObject& space) const { return matrixTo(space).apply(bounds()); }
    /// From its own coordinates to its parent's, to the stage's, and to any other object's.
    Matrix matrix() const;
    Matrix worldMatrix() const;
    Matrix matrixTo(const DisplayObject& space) const { return space.worldMatrix().inverse() * worldMatrix(); }
    Point localToGlobal(Point point) const { return worldMatrix().apply(point); }
    Point globalToLocal(Point point) const { return worldMatrix().inverse().apply(point); }

    // Input

    bool mouseEnabled() const { return _mouseEnabled; }
    /// Switched off, the pointer reaches what lies beneath.
    void setMouseEnabled(bool enabled) { _mouseEnabled = enabled; }
    /// Where the pointer is, in its own coordinates.
    Point mousePosition() const;
    /// Follows the pointer until `stopDrag`, its position kept within `limits` of its parent's coordinates.
    void startDrag(std::optional<Rect> limits = std::nullopt);
    void stopDrag();

    /// Draws it into a picture, with its filters but without its own place and alpha.
    Snapshot snapshot(double scale = 1);

protected:
    /// Draws in its own coordinates, which `pen.matrix` takes to the screen.
    virtual void drawContent(const Pen& pen) = 0;
    /// All that `drawContent` may touch.
    virtual Rect paintedBounds() const { return bounds(); }
    virtual bool covers(Point local) const { return bounds().contains(local); }
    /// Whether pointer events name it as their target. Plain pictures leave that to the sprite that holds them.
    virtual bool isInteractive() const { return false; }
    /// The rectangle that it is, if it is nothing else: such a mask costs nothing, and needs no colour.
    virtual std::optional<Rect> asRectangle() const { return std::nullopt; }
    /// To be called whenever `drawContent` would draw something new.
    void changed();

    Path eventPath() override;
    void onListenerAdded(std::string_view type) override;

private:
    friend class Sprite;
    friend class Stage;

    template <class T>
    void restyle(T& property, const T& value) {
        if (property == value)
            return;
        property = value;
        changedInParent();
    }
    void changedInParent();
    void relayFrame();
    virtual void setOnStage(bool onStage);

    /// The target for a pointer at this point of its own coordinates; a picture answers with itself.
    virtual DisplayObject* pick(Point local);
    bool isDrawn() const { return _visible && !_masked; }
    bool isUnmaskedAt(Point local) const;
    Matrix maskMatrix() const;

    void draw(const Pen& parentPen);
    void drawMasked(const Pen& pen);
    void drawFiltered(const Pen& pen);
    Rect reach() const { return paintedBounds().grown(filterMargin(_filters)); }
    ImagePtr rasterise(const Matrix& toPixels, int width, int height);

    std::string _name;
    Sprite* _parent = nullptr;
    bool _onStage = false;

    Point _position;
    double _scaleX = 1;
    double _scaleY = 1;
    double _rotation = 0;

    double _alpha = 1;
    bool _visible = true;
    bool _mouseEnabled = true;
    Filters _filters;
    RasterCache _filtered;
    std::shared_ptr<DisplayObject> _mask;
    Weak<DisplayObject> _masked; ///< the object whose mask this is
};

using DisplayObjectPtr = std::shared_ptr<DisplayObject>;

} // namespace platform
