#pragma once

#include "base/rules/Resource.h"
#include "battle/effects/AttackLogger.h"
#include "platform/foundation/Geometry.h"
#include "core/NotBuiltYet.h"

/// The attack that is under way.
class ATTACK {
public:
    static constexpr int MAX_ATTACK_TIME = 300;

    static void Tick() { notBuiltYet("ATTACK::Tick"); }
    static void End() { notBuiltYet("ATTACK::End"); }
    static void Setup() { notBuiltYet("ATTACK::Setup"); }
    static void Start() { notBuiltYet("ATTACK::Start"); }
    /// What the attacker has taken at a point of the map.
    static void Loot(Resource, std::int64_t /*amount*/, platform::Point) { notBuiltYet("ATTACK::Loot"); }
    static void SaveDeltaLoot() { notBuiltYet("ATTACK::SaveDeltaLoot"); }
    static void CleanLoot() { notBuiltYet("ATTACK::CleanLoot"); }
    /// The send-troops panel is open, and the player has not yet started the fight.
    static bool isBeingPrepared() {
        notBuiltYet("ATTACK::isBeingPrepared");
        return false;
    }
    /// The player is choosing where troops are dropped.
    static bool hasDropZone() {
        notBuiltYet("ATTACK::hasDropZone");
        return false;
    }
    /// What the buffs that were bought for this world-boss fight add to the attackers' damage.
    static double boughtBuffPercent() {
        notBuiltYet("ATTACK::boughtBuffPercent");
        return 0;
    }

    static inline int _countdown = 0;
    static inline int sendArmyCount = 0;   ///< seconds left to send the first troops
    static inline int finalAttackTime = 0; ///< the countdown when the attack began
    static inline int _kills = 0;
    static inline AttackLogger _AttackLogger;
};
