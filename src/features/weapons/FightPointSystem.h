#pragma once

#include "core/NotBuiltYet.h"

#include <cstdint>
#include <string>

/// The fight points of each player.
class FightPointSystem {
public:
    enum class Effect { None, Show };

    static void processUserData(const std::string& /*userId*/, std::uint32_t /*points*/, Effect = Effect::None) {
        notBuiltYet("FightPointSystem::processUserData");
    }
    static std::uint32_t getMyFightPoint() { notBuiltYet("FightPointSystem::getMyFightPoint"); return 0; }
};
