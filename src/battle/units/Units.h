#pragma once

#include "battle/units/Obj_unitData.h"
#include "battle/units/Unit.h"
#include "core/Records.h"

struct SpawnOptions {
    Side side = Side::Defender;
    std::optional<platform::Point> orderPoint; ///< where it walks at once
    bool fadeIn = false;                       ///< without an order point it also drives in from outside
    Unit::Flag flag = Unit::Flag::Normal;
};

struct StatQuery {
    int level = 0; ///< 0 is the researched one
    Side side = Side::Defender;
    bool bonuses = true;
};

/// The units of one side around a point. Aircraft are found half as far again.
struct AreaQuery {
    platform::Point at;
    double range = 0;
    Side side = Side::Attacker; ///< of those that are wanted
    bool canTargetAir = true;
    bool canTargetLand = true;
    int exceptId = 0;
};

/// The unit types and all units on the map. Each topic's code is in the file that its heading names.
class Units : public UnitTypes {
public:
    using Point = platform::Point;
    using List = std::vector<std::shared_ptr<Unit>>;

    // ---- The types, and their stats with all bonuses (UnitsStats.cpp) ----

    /// Takes names, descriptions and feeds from the language pack.
    static void setupUnitInfo();
    /// Null for a number that no unit can have.
    static const Obj_unitData* dataOf(int type);
    /// The group's types that research and production list, in their order.
    static std::vector<const Obj_unitData*> listed(Group group);
    static std::string PluralName(int type);

    /// 0 for an unknown type.
    static double GetProperty(int type, UnitStat stat, StatQuery query = {});
    static int GetPropertyCount(int type, UnitStat stat);

    /// The best that any type of a group reaches: where the bars of the windows end.
    struct MaxValues {
        double maxSpeed = 0, maxHealth = 0, maxRange = 0, maxDamage = 0, maxDPS = 0;
    };
    static MaxValues GetMaxValues(Group group);
    static bool UseDPS(int type);
    /// Damage per second, or of one shot where `UseDPS` says no.
    static int CalcDPS(int type, int level = 0);
    enum class BonusSource { None, WeaponCenter, MilitaryRank, MarshalSkills, Gems };
    /// That figure without bonuses, or what one source alone adds to it.
    static int CalcDPSByBuf(int type, BonusSource source, int level = 0);
    /// After a bonus or a level has changed: every unit reads its stats again.
    static void processAllUnitsData();

    // ---- The units on the map (Units.cpp) ----

    /// Null for an unknown type.
    static Unit* Spawn(Point at, int type, int id, const SpawnOptions& options = {});
    static void Tick();
    /// Takes the units with this army id off the map at once; 0 names none.
    static void DellectUnit(int id);
    static void deleteUnit(Unit& unit);
    static void Clear();

    /// Aircraft at home do not count.
    static bool HasAttackers(Side side);
    static int AttackerCount(Side side);
    enum class Presence { None, Present, FlyingAway };
    static Presence HasAttackerTypeRetreating(Side side, int type);
    static bool isWing(const Unit& unit) { return unit._unitData.air == AirKind::FlyBy; }

    /// A drill or the defence event.
    static bool isFightAtHome();

    static inline List _units;            ///< all but the worker, oldest first
    static inline bool _activity = false; ///< some unit fights or looks for a way
    static inline int _enemyCount = 0;    ///< of the side that is not the player's, as of the last step
    static inline int _frame = 0;         ///< steps so far

    // ---- The army's records (UnitsArmy.cpp) ----

    /// Makes the defenders of a loaded base.
    static void Data(const std::vector<ArmyRecord>& army);
    /// At home they are written where they stand, elsewhere at their posts.
    static std::vector<ArmyRecord> Export(Side side);
    /// Once a second: on every fourth, reports changes of health in the own base.
    static void healTick();

    static inline bool isStartHeal = false; ///< some health has changed since the last report

    // ---- Bodies and wrecks (UnitsRemains.cpp) ----

    /// What is kept is saved with the base's ground effects.
    enum class Keep { No, Yes };
    static void DeadBody(int type, int x, int y, int angle, Keep keep = Keep::Yes);

    // ---- Selection and orders (UnitsOrders.cpp). An order is true if any unit got it ----

    enum class Selection { One, WholeType };
    static void Select(Unit& tapped, Selection how = Selection::One);
    static void Deselect();
    static bool Order(Point goal);
    static bool Order(BuildingBase& target);
    static bool Order(Unit& target);
    /// Sends the selected soldiers to the door of a bunker. The caller knows whether there is room in it.
    static bool OrderBunker(const BuildingBase& bunker, const Unit::OnArrival& enter);

    /// Of the selected units that the junkyard takes: their number, and what they cost to produce.
    struct ScrapSummary {
        int count = 0;
        std::int64_t r1 = 0, r2 = 0;
    };
    static ScrapSummary UnitsScrapable();
    static bool OrderJunkyard(const BuildingBase& junkyard, const Unit::OnArrival& scrap);

    /// Where a unit that is sent to `goal` is to stand, so that a group does not pile up. The spot stays claimed until
    /// a unit of that id gives it up.
    static Point SpaceMapAdd(Point goal, int id);
    static void SpaceMapRemove(int id);

    /// The latest press on the map met a unit, and so means no building under it.
    static inline bool hasTakenPress = false;

    // The tutorial's hold on the player and the enemy.
    static constexpr int TUTORIAL_STEP_OF_SELECTING = 3;
    struct Circle {
        Point centre;
        double width = 0;
    };
    static inline bool _blockOrders = false, _blockSelect = false, _blockAttackingBuildings = false;
    static inline bool _nurfEnemy = false;            ///< attackers are made weak, and keep near
    static inline std::optional<Circle> _orderCircle; ///< no move is ordered beyond it

    // ---- Searches (UnitsSearch.cpp) ----

    struct Found {
        Unit* u; ///< good until the next step
        double distance;
    };
    /// In no particular order, but always the same.
    static std::vector<Found> FindTargets(const AreaQuery& query);

    /// What the player's attackers go for first.
    enum AIType { AI_TYPE_DEFAULT, AI_TYPE_NEAR_FIRST, AI_TYPE_BLD_FIRST, AI_TYPE_ARMY_FIRST };
    /// The best thing within `range` for the unit to attack or heal, or nobody.
    static Combatant FindNearestTarget(const Unit& unit, double range);
    /// The lowest is attacked first.
    static double CacuAttackPriority(const Unit& unit, const Combatant& target, double distance);
    static AIType CurAIType() { return s_curAIType; }
    static void LoadAIType();
    /// To the next of the three, and stores it.
    static void ChangeAIType();

    static inline bool _disableAI = false; ///< the player's attackers move only when told to

private:
    static void layRemains();
    static void forgetRemains();
    static void listenForTaps();
    static bool orderSelected(const std::function<bool(const Unit&)>& isMeant, const std::function<void(Unit&)>& order);

    static inline List _helpers;          ///< the worker, and drones, which never step
    static inline bool _selected = false; ///< the tap of this frame has selected, so it orders nothing
    static inline std::optional<platform::Duration> _lastOrder;
    static inline AIType s_curAIType = AI_TYPE_NEAR_FIRST;
};
