#pragma once

#include "platform/display/Sprite.h"
#include "platform/time/Clock.h"

namespace platform {
class Bitmap;
class TextField;
struct MouseEvent;
} // namespace platform

/// Frame rate, frame time and memory, for developers. A tap on its upper half raises the frame rate, on its lower half
/// lowers it. It runs while it is on the stage, where it is to be the last thing drawn.
class Stats : public platform::Sprite {
public:
    Stats();

protected:
    void drawContent(const platform::Pen& pen) override;

private:
    /// Work is measured in real time, since the program's clock stands still within a frame.
    using RealClock = std::chrono::steady_clock;

    void start();
    void stop();
    void beginFrame();
    void endScript();
    void takeSample();
    void plot();
    void showLines();
    void onTap(platform::MouseEvent& tap);

    platform::TextField* _text = nullptr;
    platform::Bitmap* _graph = nullptr;
    platform::Weak<platform::DisplayObject> _sceneProbe;

    platform::Duration _lastSample{}, _lastFrame{};
    RealClock::time_point _frameBegan, _scriptEnded;
    // Since the last sample
    int _frames = 0;
    RealClock::duration _scriptSum{}, _engineSum{};
    // As shown; times in milliseconds
    int _fps = 0, _frameTime = 0, _scriptTime = 0, _engineTime = 0, _renderTime = 0;
    double _memory = 0, _memoryMax = 0;
};
