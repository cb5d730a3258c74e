#pragma once

#include "platform/graphics/Renderer.h"

#include <memory>
#include <string>

struct SDL_Window;

namespace platform {

/// The program's one window. The game keeps the size that it starts with: in a window that the player has resized,
/// the picture is scaled to fit, and taps arrive in the game's own pixels.
///
/// It is drawn by OpenGL, and by the CPU only where there is none or SDL_RENDER_DRIVER says "software".
class Window {
public:
    enum class Mode {
        Shown,
        Offscreen, ///< needs no display, and starts OpenGL only when something is drawn
    };

    /// Throws a `std::runtime_error` that says why there can be no window.
    Window(std::string title, Size size, Mode mode);

    /// What the desktop leaves free for a window. Throws like the constructor.
    static Size room();

    Renderer& renderer() { return _renderer; }
    Size size() const { return _size; }
    /// As the player has made it.
    Size sizeOnScreen();

private:
    /// SDL's video, for as long as the window needs it.
    struct Video {
        explicit Video(Mode mode);
        Video(const Video&) = delete;
        ~Video();
    };

    SDL_Window* handle();

    std::string _title;
    Size _size;
    Mode _mode;
    Video _video;
    std::unique_ptr<SDL_Window, void (*)(SDL_Window*)> _window;
    Renderer _renderer;
};

} // namespace platform
