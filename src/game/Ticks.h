#pragma once

/// What happens in every frame, and what in every second.
namespace GLOBAL {

void TickFast();
void Tick();

} // namespace GLOBAL
