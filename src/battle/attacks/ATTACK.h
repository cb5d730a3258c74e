#pragma once

#include "core/NotBuiltYet.h"

/// The attack that is under way.
class ATTACK {
public:
    static constexpr int MAX_ATTACK_TIME = 300;

    static void Tick() { notBuiltYet("ATTACK::Tick"); }
    static void End() { notBuiltYet("ATTACK::End"); }
    static void Setup() { notBuiltYet("ATTACK::Setup"); }
    static void Start() { notBuiltYet("ATTACK::Start"); }
    static void SaveDeltaLoot() { notBuiltYet("ATTACK::SaveDeltaLoot"); }
    static void CleanLoot() { notBuiltYet("ATTACK::CleanLoot"); }

    static inline int _countdown = 0;
    static inline int sendArmyCount = 0;   ///< seconds left to send the first troops
    static inline int finalAttackTime = 0; ///< the countdown when the attack began
};
