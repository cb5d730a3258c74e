#pragma once

#include <functional>

/// What has become of the line to the server. Everybody asks; `game/session/SessionExchanges.cpp` writes, and so does
/// the program when its own server has broken down.
namespace CommunicateWatcher {

inline bool _isverifypass = true; ///< false for the rest of the run once no login may follow, as after a ban
inline bool isGivenUp = false;    ///< an error box has told the player that the line is gone
/// Whether the program's own server has broken down. The program then tells the player itself, in place of the box.
inline std::function<bool()> hasServerEnded = [] { return false; };
/// Nothing brings it back.
inline bool hasGivenUp() {
    return isGivenUp || !_isverifypass;
}

} // namespace CommunicateWatcher
