#pragma once

#include "platform/display/DisplayObject.h"

#include <string_view>
#include <vector>

namespace platform {

/// Holds other display objects and draws them in order, the last on top.
class Sprite : public DisplayObject {
public:
    ~Sprite() override;

    /// Makes a child and puts it on top.
    template <class T, class... Arguments>
    T& add(Arguments&&... arguments) {
        return addChild(std::make_shared<T>(std::forward<Arguments>(arguments)...));
    }
    /// Takes the child from wherever it was, and puts it on top.
    template <class T>
    T& addChild(const std::shared_ptr<T>& child) {
        T& added = *child;
        addChildAt(child, numChildren());
        return added;
    }
    void addChildAt(DisplayObjectPtr child, int index);
    /// Does nothing if it is no child of this sprite.
    void removeChild(DisplayObject& child);
    void removeChildren();

    const std::vector<DisplayObjectPtr>& children() const { return _children; }
    int numChildren() const { return static_cast<int>(_children.size()); }
    /// -1 if it is no child of this sprite.
    int getChildIndex(const DisplayObject& child) const;
    void setChildIndex(DisplayObject& child, int index);
    /// Whether the object is this sprite or lies anywhere inside it.
    bool contains(const DisplayObject& object) const;

    virtual DisplayObject* getChildByName(std::string_view name) const;
    /// The object at a dotted path of names, "card2.price"; null if there is none of that kind.
    template <class T = DisplayObject>
    T* find(std::string_view path) const {
        return dynamic_cast<T*>(follow(path));
    }
    /// The same for what must be there: throws if it is not.
    template <class T = DisplayObject>
    T& get(std::string_view path) const {
        T* found = find<T>(path);
        if (!found)
            throwMissing(path);
        return *found;
    }

    bool mouseChildren() const { return _mouseChildren; }
    /// Switched off, the sprite takes the pointer as one piece.
    void setMouseChildren(bool enabled) { _mouseChildren = enabled; }

    /// Only what lies within this rectangle of its own coordinates shows, counts and can be touched.
    /// It stays upright on the screen; what turns needs a mask.
    void setClip(std::optional<Rect> clip);

    Rect bounds() const override;

protected:
    void drawContent(const Pen& pen) override;
    Rect paintedBounds() const override;
    bool covers(Point local) const override;
    bool isInteractive() const override { return true; }
    std::optional<Rect> asRectangle() const override;
    /// Whether its children are also found by name from its parent.
    virtual bool lendsNames() const { return false; }

private:
    friend class Stage;

    DisplayObject* follow(std::string_view path) const;
    [[noreturn]] void throwMissing(std::string_view path) const;
    void setOnStage(bool onStage) override;
    DisplayObject* pick(Point local) override;
    /// The point in the child's coordinates, unless the child cannot be touched there at all.
    std::optional<Point> reachInto(const DisplayObject& child, Point local) const;

    std::vector<DisplayObjectPtr> _children;
    std::optional<Rect> _clip;
    bool _mouseChildren = true;
};

using SpritePtr = std::shared_ptr<Sprite>;

} // namespace platform
