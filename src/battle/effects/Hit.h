#pragma once

#include "battle/effects/Projectiles.h"

/// What a shot does where it lands: its damage, directly or by a splash, its explosion and its sound. It is seen to
/// burst so far beside its impact, as the figure that it was aimed at stands beside its place.
void PerformHit(const Shot& shot, platform::Point impact, platform::Point beside = {});
