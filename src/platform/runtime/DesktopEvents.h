#pragma once

#include "platform/display/Stage.h"

#include <SDL_events.h>

namespace platform {

/// Hands what SDL reports to the stage and the device.
///
/// A press with the control key held puts down a second finger, which mirrors the mouse about a point just beside
/// the press: dragging away spreads the two, dragging towards it pinches.
class DesktopEvents {
public:
    explicit DesktopEvents(Stage& stage) : _stage(stage), _input(stage.input()) {}

    /// All that has happened since the last call.
    void deliver();

private:
    void followFocus();
    void handle(const SDL_Event& event);
    void onWindow(const SDL_WindowEvent& event);
    void onMouseButton(const SDL_MouseButtonEvent& event);
    void onMouseMove(Point position);
    void onFinger(const SDL_TouchFingerEvent& event);
    void onKeyDown(const SDL_KeyboardEvent& event);
    Point mirrored(Point position) const { return *_mirror * 2 - position; }

    Stage& _stage;
    Input& _input;
    std::optional<Point> _mirror;
    std::vector<std::optional<SDL_FingerID>> _fingers; ///< a finger's number is its place here
};

} // namespace platform
