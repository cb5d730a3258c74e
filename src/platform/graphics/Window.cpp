/*
 * Opens the SDL window and chooses what draws in it, both as late as possible. The constructor
 * starts SDL's video and gives the renderer a factory; when the first drawing calls it, `handle`
 * opens the window and `makeBackend` tries OpenGL, then the CPU. The order of the members matters:
 * video starts before the window and the renderer, and ends after them. Failures are thrown as
 * `std::runtime_error`.
 */
#include "platform/graphics/Window.h"

#include "platform/foundation/Log.h"
#include "platform/foundation/Numbers.h"
#include "platform/graphics/Backend.h"

#include <SDL.h>

#include <stdexcept>

namespace platform {
namespace {

// Call it right after the SDL call that failed, since SDL keeps only its latest error.
[[noreturn]] void fail(const std::string& what) {
    throw std::runtime_error(what + ": " + SDL_GetError());
}

bool hintSays(const char* hint, std::string_view value) {
    // Null when the hint is set neither in the program nor in the environment.
    const char* said = SDL_GetHint(hint);
    return said && said == value;
}

/// Where SDL finds no display it quietly takes a driver that shows nothing.
bool isBlindUnasked() {
    // Video must already be running: before that SDL has no driver to name and returns null, which
    // a `string_view` cannot take.
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    return (driver == "offscreen" || driver == "dummy") && !hintSays(SDL_HINT_VIDEODRIVER, driver);
}

SDL_Window* openWindow(const std::string& title, Size size, Window::Mode mode) {
    if (mode == Window::Mode::Shown && isBlindUnasked())
        throw std::runtime_error("there is no display to open a window on");

    const auto open = [&](Uint32 flags) {
        return SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, wholePartInt(size.width),
                                wholePartInt(size.height), flags);
    };
    const Uint32 visibility = mode == Window::Mode::Shown ? SDL_WINDOW_SHOWN | SDL_WINDOW_RESIZABLE : SDL_WINDOW_HIDDEN;
    // Where a window for OpenGL is refused, a plain one can still be drawn on by the CPU. If both
    // fail, the error is that of the plain one.
    for (const Uint32 flags : {visibility | SDL_WINDOW_OPENGL, visibility})
        if (SDL_Window* window = open(flags))
            return window;
    fail("cannot open a window");
}

/// A driver may give a context and then draw nothing in it.
bool canDraw(Backend& backend) {
    const Image sample(1, 1, 0xffffff);
    Image drawn(1, 1);
    // Tries one pixel on a sheet of its own, so that nothing of the test lands on the screen, and
    // reads it back to compare.
    backend.pushSheet(1, 1);
    backend.clip(sample.rect());
    backend.draw(sample, sample.rect(), {}, {});
    backend.read(drawn);
    backend.popSheet();
    return drawn == sample;
}

std::unique_ptr<Backend> makeBackend(SDL_Window* window, Size size) {
    if (!hintSays(SDL_HINT_RENDER_DRIVER, "software")) {
        // A GPU backend that fails the test ends with this statement, before the software one is
        // made for the same window.
        if (auto backend = makeGpuBackend(window, size); backend && canDraw(*backend))
            return backend;
        warn(std::string("no OpenGL, so drawing will be slow: ") + SDL_GetError());
    }
    if (auto backend = makeSoftwareBackend(window, size))
        return backend;
    fail("cannot draw in the window");
}

} // namespace

// The factory keeps `this`, which stays valid because `Video` cannot be copied or moved and so
// neither can the window.
Window::Window(std::string title, Size size, Mode mode)
    : _title(std::move(title)), _size(size), _mode(mode), _video(mode), _window(nullptr, SDL_DestroyWindow),
      _renderer(size, [this] { return makeBackend(handle(), _size); }) {
    // Put as a negation so that NaN is refused too.
    if (!(size.width >= 1 && size.height >= 1))
        throw std::runtime_error("a window needs a width and a height");
    // Clearing needs the backend, which opens the window, so a shown window that cannot be had
    // throws here and not at the first frame.
    if (mode == Mode::Shown)
        _renderer.clear({});
}

Size Window::room() {
    // SDL counts how often video is started, so ending this one does not stop it for a window that
    // is open.
    const Video video(Mode::Shown);
    SDL_Rect room;
    if (SDL_GetDisplayUsableBounds(0, &room) != 0)
        fail("cannot measure the screen");
    return {double(room.w), double(room.h)};
}

Size Window::sizeOnScreen() {
    int width = 0, height = 0;
    // Opens the window if nothing has done so yet.
    SDL_GetWindowSize(handle(), &width, &height);
    return {double(width), double(height)};
}

SDL_Window* Window::handle() {
    if (!_window)
        _window.reset(openWindow(_title, _size, _mode));
    return _window.get();
}

Window::Video::Video(Mode mode) {
    // Hints for the driver must come before video starts, which is when SDL picks one. The
    // override also beats a driver named in the environment.
    if (mode == Mode::Offscreen)
        SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
    // SDL turns a signal into an event, and nobody reads the events of a window that nobody sees.
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, mode == Mode::Offscreen ? "1" : "0");
    // One window among others: the first click counts, the desktop keeps its effects, and the screen may go to sleep.
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0)
        fail("cannot start video");
}

Window::Video::~Video() {
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    // Otherwise a shown window opened later would still get the offscreen driver.
    SDL_ResetHint(SDL_HINT_VIDEODRIVER);
}

} // namespace platform
