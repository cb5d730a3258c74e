#pragma once

#include "platform/foundation/Lifetime.h"

#include <cstdint>

struct BaseRecord;

/// Building a base from its record, and catching up with the server's time.
namespace BASE {

void Build(const BaseRecord& record);
/// Simulates the seconds from `_lastProcessed` to `_currentTime`, some in each frame, then hands the base over.
void Process();
/// The server's time now, in seconds.
double GetCST();

/// Seconds in which the machine sleeps or the program hangs are missed. Whether the base on the map has missed more than
/// a few, in one long sleep or in many short hitches.
bool hasFallenBehind();
/// The own base is loaded again. Elsewhere the clocks go on by as much as was missed, also that of an attack.
void rejoinWorld();

inline std::int64_t _currentTime = 0;   ///< the server's, at the load
inline double _curTimeGuy = 0;          ///< the server's, when the program started
inline std::int64_t _lastProcessed = 0; ///< the next second to simulate, or to live through
inline std::int64_t _catchupTime = 0;   ///< seconds that were to be simulated

inline platform::Tracked _catchUpPass; ///< ends with the pass, or with its base
inline bool _leftUnsaved = false;      ///< the player hears of it once the next base stands

} // namespace BASE
