/*
 * Holds what the program was started with as plain fields, filled by `parse` and explained to the
 * player by `usage`.
 */
#pragma once

#include "platform/device/Device.h"
#include "platform/foundation/Geometry.h"

#include <optional>
#include <span>

/// What ./play was asked for.
struct CommandLine {
    // Nothing ties this text to `parse`: an option that is added or renamed must be changed in
    // both.
    static constexpr std::string_view usage = R"(Usage: ./play [OPTION...] [-- NAME=VALUE...]

  --size WxH      the size of the window (as you left it, 1280x720 at first)
  --veteran       play a prepared commander who is far into the game, apart from your own
  --shot FILE     play without a display, as a new player would, and write the screen to FILE as a PNG
  --open WINDOW   with --shot: show that window, box, wait or tip, on the veteran's base
  --outer         start with the outer launcher, which fetches the game from the server as a signed module
  --help          this text

Everything after -- goes to the game as launch parameters.
)";

    /// Throws `std::invalid_argument`, saying what it does not understand.
    static CommandLine parse(std::span<char* const> arguments);

    // Without a value when no size was asked for, which leaves the choice to the caller.
    std::optional<platform::Size> size;
    std::string shot;
    std::string open;
    // Also set by `--open`, not by its own option alone.
    bool veteran = false;
    bool outer = false;
    bool help = false;
    platform::Device::Parameters launchParameters;
};
