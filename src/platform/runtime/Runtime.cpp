/*
 * Ties the window, the stage and the clock together. Clock events only mark a frame as due; `run`
 * draws it after input, network and clock have had their turn. `picture` draws outside that loop,
 * at whatever time the clock shows.
 */
#include "platform/runtime/Runtime.h"

#include "platform/device/Device.h"
#include "platform/foundation/Log.h"
#include "platform/network/Network.h"
#include "platform/runtime/DesktopEvents.h"
#include "platform/storage/Files.h"
#include "platform/time/Budget.h"
#include "platform/time/RealTime.h"

#include <thread>

namespace platform {
namespace {

/// Neither input nor the network waits longer than this for its turn.
constexpr Duration longestNap = 4ms;

} // namespace

Runtime::Runtime(const Options& options)
    : _window(options.title, options.size, options.mode), _stage(std::make_shared<Stage>(options.size)) {
    Device::setScreenSize(options.size);
    Clock::events().addEventListener(Clock::frame, _stage.get(), [this] { _frameIsDue = true; });
    _window.renderer().addEventListener(Renderer::contextRestored, _stage.get(),
                                        [this] { _stage->dispatchEvent(Stage::contextCreated); });
}

Runtime::~Runtime() {
    // The stage is shared and can outlive the window, so it is emptied while the window still
    // exists.
    _stage->removeChildren();
}

int Runtime::run() {
    const RealTime time;

    Budget::measure(Budget::Measure::RealTime);
    DesktopEvents events(*_stage);
    while (!Device::exitCode()) {
        events.deliver();
        Network::poll();
        Clock::jumpTo(time.now());
        // The mark is cleared before the device is asked, so a frame that falls due while inactive
        // is dropped and not made up for later.
        if (std::exchange(_frameIsDue, false) && Device::isActive()) {
            guarded([this] { _stage->drawFrame(); });
            _window.renderer().present();
        }
        // With the next event 10 ms away it sleeps 4 ms; if one is overdue, the negative time
        // means no sleep.
        std::this_thread::sleep_for(std::min(Clock::nextDue() - time.now(), longestNap));
    }
    Network::poll(); // what was said last still goes out
    Files::finishWriting();
    return *Device::exitCode();
}

ImagePtr Runtime::picture() {
    _stage->drawStill();
    ImagePtr picture = _window.renderer().readScreen();
    _window.renderer().present();
    return picture;
}

} // namespace platform
