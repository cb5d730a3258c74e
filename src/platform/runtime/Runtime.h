#pragma once

#include "platform/display/Stage.h"
#include "platform/graphics/Window.h"

namespace platform {

/// The window, the stage in it, and the loop that keeps both alive. A program has one.
///
/// A player's program calls `run`. Tests and pictures turn the `Clock` by hand instead, and ask for `picture`.
class Runtime {
public:
    struct Options {
        std::string title;
        Size size{960, 640};
        Window::Mode mode = Window::Mode::Offscreen;
    };

    /// Throws a `std::runtime_error` that says why there can be no window.
    explicit Runtime(const Options& options);
    ~Runtime();

    Stage& stage() { return *_stage; }
    Size windowSize() { return _window.sizeOnScreen(); }

    /// Follows real time and the player's hands until `Device::exit` is called, and returns its code.
    int run();
    /// What the player would see now.
    ImagePtr picture();

private:
    Window _window;
    std::shared_ptr<Stage> _stage;
    bool _frameIsDue = true;
};

} // namespace platform
