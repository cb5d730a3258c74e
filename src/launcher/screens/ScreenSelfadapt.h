#pragma once

#include "launcher/EnvironmentParameter.h"

struct ScreenSelfadapt {
    /// The size for which the game is laid out on a screen with these sides.
    static platform::Size getAdaptScreen(int longSide, int shortSide) {
        const auto& sizes = EnvironmentParameter::ScreenList;
        const auto own = sizes.find(std::to_string(longSide * 100'000LL + shortSide));
        return own == sizes.end() ? sizes.at("default") : own->second;
    }
};
