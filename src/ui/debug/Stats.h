#pragma once

#include "core/NotBuiltYet.h"
#include "platform/display/Sprite.h"

/// Frame rate, frame time and memory, for developers.
class Stats : public platform::Sprite {
public:
    Stats() { notBuiltYet("Stats::Stats"); }
};
