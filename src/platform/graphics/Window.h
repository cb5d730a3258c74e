#pragma once

#include "platform/graphics/Renderer.h"

#include <memory>
#include <string>

struct SDL_Window;

namespace platform {

/// The program's one window. It keeps the size that it starts with.
///
/// It is drawn by OpenGL, and by the CPU only where there is none or SDL_RENDER_DRIVER says "software".
class Window {
public:
    enum class Mode {
        Shown,
        Offscreen, ///< needs no display
    };

    /// Throws a `std::runtime_error` that says why there can be no window.
    Window(const std::string& title, Size size, Mode mode);

    Renderer& renderer() { return _renderer; }
    Size size() const { return _size; }

private:
    /// SDL's video, for as long as the window needs it.
    struct Video {
        explicit Video(Mode mode);
        Video(const Video&) = delete;
        ~Video();
    };

    Size _size;
    Video _video;
    std::unique_ptr<SDL_Window, void (*)(SDL_Window*)> _window;
    Renderer _renderer;
};

} // namespace platform
