#pragma once

#include "core/NotBuiltYet.h"

/// The attack that is under way.
class ATTACK {
public:
    static constexpr int MAX_ATTACK_TIME = 300;

    static void Tick() { notBuiltYet("ATTACK::Tick"); }
    static void End() { notBuiltYet("ATTACK::End"); }

    static inline int _countdown = 0;
    static inline int sendArmyCount = 0; ///< seconds left to send the first troops
};
