#pragma once

#include "battle/effects/Projectiles.h"

/// What a shot does where it lands: its damage, directly or by a splash, its explosion and its sound.
void PerformHit(const Shot& shot, platform::Point impact);
