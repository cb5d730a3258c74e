#pragma once

#include "platform/display/Input.h"
#include "platform/display/Sprite.h"
#include "platform/foundation/Color.h"

namespace platform {

/// The root of the display list, as large as the window; one unit is one pixel. The runtime makes it.
class Stage : public Sprite {
public:
    /// The GPU context is new: the old one was lost, and all that it held.
    static constexpr EventType<> contextCreated{"contextCreated"};
    /// The player wishes to leave. The program ends, unless a listener prevents that to leave in its own way.
    static constexpr EventType<> closing{"closing"};

    static Stage& current();

    explicit Stage(Size size);
    ~Stage() override;

    /// What the window's close button does, and a back key that nobody takes.
    void close();

    Size size() const { return _size; }
    Input& input() { return _input; }

    /// What the pointer meets at this point; the stage itself where there is nothing else.
    DisplayObject& targetAt(Point position);

    void setColor(Color color) { _color = color; }
    /// Draws the scene that lies under the glass.
    void setBackdrop(std::function<void(Renderer&)> backdrop) { _backdrop = std::move(backdrop); }

    /// Draws everything, as one frame of many or as a picture that stays.
    void drawFrame() { render({}); }
    void drawStill() { render({.isStill = true}); }

private:
    void render(const Pen& pen);

    Size _size;
    Input _input{*this};
    Color _color = 0x000000;
    std::function<void(Renderer&)> _backdrop;
};

} // namespace platform
