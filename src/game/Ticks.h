#pragma once

/// What happens in every frame, and what in every second.
namespace GLOBAL {

void TickFast();
void Tick();
inline int _frameNumber = 0; ///< frames since the last depth sort

} // namespace GLOBAL
