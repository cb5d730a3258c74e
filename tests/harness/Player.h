#pragma once

#include "platform/runtime/Runtime.h"

#include <gmock/gmock.h>

namespace harness {

using namespace std::chrono_literals;

/// A window without a display, and a player's eyes, fingers and patience in front of it.
///
/// Things are named by a dotted path whose first name may lie at any depth, "exit_bt" or "shop.card2.buy"; of several
/// that show, the topmost is meant. What a player could not do throws, and so fails the test.
class Player {
public:
    explicit Player(platform::Size screen = {960, 640});

    platform::Stage& stage() { return _runtime.stage(); }

    // Eyes

    /// Null if nothing of that name shows.
    platform::DisplayObject* find(std::string_view path);
    template <class T = platform::DisplayObject>
    T& get(std::string_view path) {
        return dynamic_cast<T&>(require(path));
    }
    bool sees(std::string_view path) { return find(path) != nullptr; }
    /// What that field says, or the first in it.
    std::string textOf(std::string_view path);
    /// What all fields that show say.
    std::vector<std::string> texts();
    /// Whether one of them has these words in it.
    bool reads(std::string_view words);
    platform::Point centerOf(std::string_view path);

    platform::ImagePtr picture() { return _runtime.picture(); }
    /// The colour on the screen, as 0xRRGGBB.
    std::uint32_t colorAt(int x, int y) { return picture()->color(x, y).rgb; }
    /// Writes build/pictures/NAME.png, to be looked at.
    void savePicture(const std::string& name);

    // Fingers

    // Where a tap has just opened or closed something, they wait until another is no longer taken for its second half.

    /// Throws if something else lies over its middle.
    void tap(std::string_view path);
    void tapAt(platform::Point position);
    /// Moves at an even speed and lets go at once: a short time is a throw.
    void drag(platform::Point from, platform::Point to, platform::Duration time = 500ms);
    /// Types one character after the other into whatever has the focus.
    void type(std::string_view text);
    void press(platform::Key key);
    platform::Input& input() { return stage().input(); }

    // Patience

    void wait(platform::Duration time) { platform::Clock::advance(time); }
    void waitFrames(int count = 1);
    /// Frame by frame; false if it has not come true within `limit`.
    [[nodiscard]] bool waitUntil(const std::function<bool()>& condition, platform::Duration limit = 60s);
    /// Until it shows.
    void waitFor(std::string_view path, platform::Duration limit = 60s);

private:
    platform::DisplayObject& require(std::string_view path);
    void waitOutDoubleTap(const std::function<platform::Point()>& position);

    platform::Runtime _runtime;
};

/// What it says, and all in it that is not hidden.
std::vector<std::string> textsIn(const platform::DisplayObject& object);

/// The share of pixels, from 0 to 1, in which some channel differs by more than `tolerance` of 255.
double difference(const platform::Image& one, const platform::Image& other, int tolerance = 2);

/// Plays an earlier start of the program: a process of its own on the same storage folder, whose failures count.
/// To be called before the test has made a player or used the network.
void inEarlierRun(const std::function<void()>& run);

} // namespace harness
