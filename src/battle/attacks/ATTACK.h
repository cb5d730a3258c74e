#pragma once

#include "base/rules/Resource.h"
#include "battle/effects/AttackLogger.h"
#include "core/Records.h"
#include "platform/foundation/Geometry.h"
#include "platform/foundation/Lifetime.h"

#include <memory>
#include <string>
#include <vector>

namespace wire {
class AdmiralInuse;
}

class DROPZONE;
class Popup_attackend;
class Unit;
struct Obj_unitData;

/// The attack on the base that is on the map. The player drops troops, starts the battle, drops the next wave when
/// the first has fallen, and reads the result. Each topic's code is in the file that its heading names.
class ATTACK {
public:
    using Point = platform::Point;
    /// The seconds of a battle, and those in which it must be begun.
    static constexpr int MAX_ATTACK_TIME = 300;

    // ---- From the load to the result (ATTACK.cpp) ----

    enum class Kind { Player, GuildWar, Arena, Faction, Campaign, NpcGroup, WorldBoss, GemTrial };
    /// What the fight for this base is, or would be.
    static Kind kind();

    /// With every load: nothing of the last attack is left.
    static void Setup();
    /// The server has allowed the attack.
    static void Start();
    /// One second of the battle.
    static void Tick();
    /// Whether the server is told the result; not if it has ended the attack itself.
    enum class Report { No, Yes };
    /// Calls the troops back and opens the result window. Later calls do nothing.
    static void End(Report report = Report::Yes);

    /// From the attack button until `End`.
    static bool isRunning();
    /// The send-troops panel is open, and the player has not yet started the wave: nobody fights.
    static bool isBeingPrepared();
    /// Whether the attack counts as won.
    static bool BaseFlattened();
    /// What the buffs that were bought for this world-boss fight add to the attackers' damage.
    static double boughtBuffPercent();

    static inline int _countdown = 0;
    static inline int sendArmyCount = 0;   ///< seconds left to send the first troops
    static inline int finalAttackTime = 0; ///< the countdown when the attack was allowed
    static inline int _kills = 0;
    static inline platform::Weak<Popup_attackend> attackEndPopup;
    static inline std::shared_ptr<const wire::AdmiralInuse> generalData; ///< the generals after the battle

    // ---- Loot and log (AttackLoot.cpp) ----

    /// What the attacker has taken at a point of the map, after tax.
    static void Loot(Resource resource, std::int64_t amount, Point place);
    static void SaveDeltaLoot();
    static void CleanLoot() { _savedDeltaLoot = {}; }
    /// `{"events": [{"event": text, "time": seconds}], "loot": {"r1": 0, "r2": 0}}`; a summary ends a finished one.
    static std::string LogRead();

    static inline MetalAndOil _loot;           ///< all that was taken, whether or not the stores hold it
    static inline MetalAndOil _savedDeltaLoot; ///< credited before a save that is not yet answered
    static inline AttackLogger _AttackLogger;

    // ---- From the army onto the map (AttackDeployment.cpp) ----

    /// How many of each type have not been deployed.
    static ByUnitType& tally();
    /// Neither deployed nor in the bucket.
    static int UnitsLeft(int type);
    /// A gem trial is fought on the ground.
    static bool admits(const Obj_unitData& unit);
    /// Whether anybody is left who may join, and for whom there is housing.
    static bool CanAddUnits();
    /// Sets one unit aside for the next `Spawn`. The player is told if there is no housing for it.
    static void BucketAdd(int type);
    /// Deploys all that is in the bucket, within half the radius of the point.
    static void Spawn(Point dropPoint, double radius = 0);
    /// Shows the drop marker for as long as units wait in the bucket.
    static void BucketUpdate();
    static bool hasDropZone();
    /// Reports the units that were deployed since it last did.
    static void sendDropArmy();

    static inline int _attackCapacity = 0; ///< housing deployed so far; none is ever given back
    static inline std::vector<std::shared_ptr<Unit>> dropUnits;
    static inline Point lastFangbingPos; ///< the latest drop point

private:
    static bool isDecided();
    static void EndShortly();
    static bool judge();
    static void resetDeployment();

    static inline int _endCountdown = -1; ///< seconds until a decided battle ends
    static inline bool _sentOver = false, _ended = false, _isWinCounted = false;
    static inline std::int64_t _attackStart = 0;
    static inline MetalAndOil _deltaLoot; ///< credited since the last save

    static inline ByUnitType _flingerBucket;
    static inline int _flingerCapacity = 0; ///< housing of what is in the bucket
    static inline platform::Weak<DROPZONE> _dropZone;
};
