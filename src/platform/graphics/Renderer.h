#pragma once

#include "platform/events/EventDispatcher.h"
#include "platform/graphics/Image.h"
#include "platform/graphics/Paint.h"

#include <functional>
#include <memory>
#include <string>

namespace platform {

class Backend;

/// Draws images and rectangles, in the order of the calls, on the window or off screen. Coordinates are pixels.
/// Neighbouring calls with the same image and blend mode reach the GPU as one.
class Renderer : public EventDispatcher {
public:
    using Drawing = std::function<void()>;
    using BackendFactory = std::function<std::unique_ptr<Backend>()>;

    /// The GPU context was lost and a new one is there. Images find their way into it by themselves.
    static constexpr EventType<> contextRestored{"contextRestored"};

    /// The renderer of the open window; throws if there is none.
    static Renderer& current();

    /// The backend is made when it is first needed.
    Renderer(Size size, BackendFactory makeBackend);
    ~Renderer() override;

    /// Where drawing can show: the present target, cut by the present clip.
    Rect viewport() const { return _clip; }

    /// Sets all of the viewport to `color`.
    void clear(Color color);
    /// Draws the part `source` of the image, its top left corner at (0, 0), through `matrix`.
    void draw(const Image& image, const Rect& source, const Matrix& matrix, const Paint& paint = {});
    void fill(const Rect& area, const Matrix& matrix, Color color, const Paint& paint = {});

    // These three nest in any order. Where nothing of a drawing could show, it is not called.

    /// Lets `drawing` touch only the pixels whose centres lie in `area`.
    void clipped(const Rect& area, const Drawing& drawing);
    /// Lets `drawing` work on a transparent sheet, which is then laid on the present target as one picture.
    void layer(const Paint& paint, const Drawing& drawing);
    /// Lets `drawing` work on a transparent image of its own.
    ImagePtr capture(int width, int height, const Drawing& drawing);

    /// What has been drawn on the window for the coming `present`.
    ImagePtr readScreen();
    void present();

    /// Gives up the GPU context with all that is in it and starts a new one. Only between frames.
    void loseContext();

    /// "opengl", "opengles2" or "software".
    std::string driverName();

private:
    Backend& backend();
    void withClip(const Rect& clip, const Drawing& drawing);
    void onSheet(Size size, const Rect& clip, const Drawing& drawing, const Drawing& finish);

    BackendFactory _makeBackend;
    std::unique_ptr<Backend> _backend;
    Size _targetSize;
    Rect _clip;
};

} // namespace platform
