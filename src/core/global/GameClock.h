#pragma once

#include "platform/events/EventDispatcher.h"

#include <cstdint>

/// The game clock, which follows the server's in whole seconds.
namespace GLOBAL {

inline constexpr platform::EventType<> TIME_EVENT_SECOND{"TimeEventSecond"};
inline platform::EventDispatcher TimeTick;

inline std::int64_t t = 0; ///< the game clock, in seconds
inline std::int64_t Timestamp() {
    return t;
}
inline std::int64_t shijian = 0; ///< its copy, from which saves take their time
inline std::int64_t serverClientTimeDiff = 0;
inline int _frameNumber = 0; ///< frames since the last depth sort

} // namespace GLOBAL
