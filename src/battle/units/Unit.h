#pragma once

#include "battle/units/Combatant.h"
#include "battle/units/Obj_unitData.h"
#include "platform/time/Clock.h"

#include <functional>
#include <memory>
#include <optional>
#include <vector>

namespace platform {
class SceneSprite;
}
class UnitFigure;
struct ArmyRecord;
struct PathAnswer;

/// One soldier, vehicle or aircraft. `Units::Spawn` makes it, and `Units::Tick` has it take one step a frame.
///
/// Places are map pixels and distances grid distances (`PATHING::QuickDistance`). Angles are degrees, clockwise from
/// the right of the screen. Speeds and countdowns count in steps. Each topic's code is in the file that its heading
/// names.
class Unit : public platform::Tracked, public std::enable_shared_from_this<Unit> {
public:
    using Point = platform::Point;
    using OnArrival = std::function<void(Unit&)>;

    enum Flag { FLAG_NORMAL, FLAG_JINNANG /* a reinforcement on loan: always aggressive */ };
    enum class Behavior { Attack, Move, StandGround, Retreat, Flee, WorkerIdle, WorkerBusy, DroneIdle };

    // ---- Life (Unit.cpp), and the step (UnitStep.cpp) ----

    Unit(int id, const Obj_unitData& data, Point at, Side side);
    ~Unit();

    /// From outside, it starts farther from the middle of the map and drives to where it was made.
    enum class Entry { OnTheSpot, FromOutside };
    void FadeIn(Entry entry);
    /// From now on searches can find it.
    void enterQuadMap();
    /// True when it is finished, and is to be cleared.
    bool Tick();
    /// Freezes it.
    void Disable(int steps) { _countdownDisable = steps; }
    /// Takes it out of the game without a death. From now on it is gone for all who remember it.
    void Remove();
    /// Takes its picture off the map, and ends what it had going.
    void Clear();

    Side side() const { return _attacker ? Side::Attacker : Side::Defender; }
    Point position() const { return {_x, _y}; }
    /// Where it is seen. A squad heads for one point, and would look like one soldier if each did not stand beside it.
    Point figurePosition() const { return position() + _besideIt; }
    bool isAlive() const { return _health > 0 && !_dead; }
    /// Whether searches and towers can see it.
    bool isInTheField() const { return _visible && _fadeIn == 0 && isAlive(); }
    bool flies() const { return _unitData.flies(); }
    /// A fly-by aircraft has made its attack, and is leaving.
    bool isFlyingAway() const { return _flyAway; }
    /// It attacks, or has somewhere to go.
    bool isActive() const { return _attacker || _hasTarget || pathId; }

    /// Turns it at once.
    void face(double angle) { _angle = _targetAngle = angle; }

    // ---- What it is told (UnitOrders.cpp) ----

    void Select();
    void Deselect();
    /// The callback runs once, when the unit has arrived; if it never does, not at all.
    enum class Occasion { Command, Creation };
    void Order(Point goal, OnArrival onArrival = {}, Occasion occasion = Occasion::Command);
    void Order(BuildingBase& target) { orderAttack(&target); }
    void Order(Unit& target) { orderAttack(&target); }
    /// Whether its picture is at this point of the map.
    bool isHit(Point tap) const;
    /// The player's finger has come down on it there.
    void onMouseClick(Point tap);
    bool IsOrdered() const { return _behavior == Behavior::Move; }

    // ---- What it is about (UnitBehaviors.cpp) ----

    Behavior behavior() const { return _behavior; }
    Unit* targetUnit() const { return _target.unit(); }
    /// For the worker, its job.
    BuildingBase* targetBuilding() const { return _target.building(); }
    /// Where it heads or aims.
    const std::optional<Point>& targetPoint() const { return _targetPoint; }

    /// The stance that it acts by, which is that of the whole base and not its own `_stance`.
    UnitTypes::Stance GetStance() const;
    /// False for an attacker, and if nothing changes.
    bool SetStance(int stance);

    void WorkerAssign(BuildingBase& job);
    void WorkerCancel(const BuildingBase& job);
    bool isBusy() const { return _behavior == Behavior::WorkerBusy; }

    /// Leaves the fight and goes back into the attack pool. A fly-by attacker only flies off, unless it is forced.
    enum class Force { No, Yes };
    void Retreat(Force force = Force::No);

    // ---- Movement (UnitMovement.cpp, UnitPaths.cpp) ----

    /// Puts it back on the map's ground; true if it had left it.
    bool OutOfBoundaryCheck();

    // ---- Health (UnitHealth.cpp) and strength (UnitStrength.cpp) ----

    void Damage(int amount, const Combatant& source = {});
    void Heal(int amount);
    enum class Body { Stays, Vanishes };
    void Kill(Body body = Body::Stays);
    /// As a record has it: nobody is told, and 0 is no death.
    void setHP(int health);
    /// Reads its stats again, and keeps its wounds.
    void updateWeaponAbility();

    // ---- Who and where it is ----

    int _id; ///< in the army
    const int _type;
    const UnitTypes::Group _group;
    const Obj_unitData& _unitData;
    const bool _attacker;
    const bool _mine;    ///< the player commands it
    const bool _visible; ///< aircraft at home, and the worker abroad, are neither drawn nor stepped
    Flag _flag = FLAG_NORMAL;
    int _stance = UnitTypes::STANCE_NORMAL; ///< only carried from record to record

    double _x = 0, _y = 0;
    double _height = 0; ///< above the ground
    double _angle = 0;
    int _health = 0, _maxHealth = 0;
    int _attackRange = 0;
    bool _selected = false;
    bool _dead = false;
    platform::Weak<platform::SceneSprite> _unitMC; ///< its picture, for the map to cull

    /// A defender's post; for a deployed attacker, its place at home.
    std::optional<Point> _startingPoint;
    double _startingAngle = 0;
    /// Its record in the attack pool: the army's name and the place in it.
    std::string _startingCell;
    int _startingIndex = 0;
    static constexpr std::string_view REINFORCEMENT_CELL = "zengyuan"; ///< of those that have no record

private:
    static constexpr int FADE_IN_FRAMES = 80;
    static constexpr int FADE_IN_SELECTION_FRAMES = 60; ///< with no more left, it searches, fires and shows its ring
    static constexpr double ARRIVAL_DISTANCE = 30;      ///< from a waypoint, or from the goal of a move
    static constexpr double SIGHT_BEYOND_RANGE = 1.4;   ///< for a unit whose range has outgrown its sight

    /// How it gets within reach of a target.
    enum class Way { Straight, StraightInReach, BlockedInReach, ShortCut };

    // Unit.cpp
    void takeTheField(Point at);

    // UnitStep.cpp
    void fadeFurther();
    bool isTimeToSearch() const;
    bool isStranded() const;
    void checkTarget();
    bool considerRetaliation();
    bool isAtEndOfLeash() const;
    void followTarget();
    void draw(bool moved);
    bool canFire() const;
    void soundJet();
    /// It reaches a fifth farther into the air.
    double range() const { return _attackRange * _rangeMultiplier; }

    // UnitOrders.cpp
    void orderAttack(const Combatant& target);
    void approachOrdered(const Combatant& target);

    // UnitBehaviors.cpp
    void ChangeBehavior(Behavior behavior);
    void moveTo(Point goal);
    void finishMove();
    void fallBack();
    void RetreatB();
    void fleeFrom(Unit& enemy);
    void doJob();
    ArmyRecord* poolRecord() const;

    // UnitMovement.cpp
    bool Move();
    double steer(bool wantsToMove);
    bool mustBrake() const;
    void checkMoveUse();

    // UnitCrowd.cpp
    void joinCrowd();
    void keepApart(bool moves);
    Point freePlaceNear(Point wanted) const;

    // UnitPaths.cpp
    void approach(Point goal) { approach(goal, goal); }
    void approach(Point goal, Point goalOfPath);
    void setCourse(const Combatant& target, Way way, std::vector<Point> waypoints = {});
    void GetWaypoints(const Combatant& target, Point destination, Point start);
    void SetWaypoints(PathAnswer answer, const Combatant& target);
    void takePath(std::vector<Point> path, const Combatant& target);
    void stopLooking();

    // UnitTargets.cpp
    void FindTarget(const Combatant& preferred = {});
    Combatant searchTarget() const;
    void engageBuilding(BuildingBase& building, double reach);
    void engageUnit(Unit& unit, double reach);
    bool keepsWayTo(const Combatant& target, double reach);
    /// Drops the target and looks for another; `dropTarget` does not look.
    void TargetGone(const Combatant& preferred = {});
    void dropTarget();
    bool canHit(const Combatant& target) const;

    // UnitFire.cpp
    void Fire();
    void explodeAtTarget();
    void healTarget();
    void jamTarget();
    void shoot();
    void spendShot();
    void stopFlame();

    // UnitHealth.cpp
    void AdjustHealth(int delta, Body body = Body::Stays);
    void die(Body body);
    void SplashDamage();

    // UnitStrength.cpp
    void readStats(int healthFactor = 1);
    void readStatsOfNewUnit();
    void goEasyOnNewcomer();
    void updateDamagesToType();
    int calcuFinalDamage(const Combatant& target) const;

    // Its figure, which stands beside it
    Point _placeInCrowd; ///< where the figure is to stand, seen from the unit's own place
    Point _besideIt;     ///< where it is by now
    bool _moves = false;

    Behavior _behavior = Behavior::StandGround;
    int _frame = 0;  ///< its own steps; they start by chance, so that a crowd does not act in unison
    int _fadeIn = 0; ///< steps left
    int _countdownDisable = 0;
    int _returnToStartCountdown = 0;
    bool _flyAway = false;   ///< a fly-by aircraft is leaving, and listens to nothing
    bool _offScreen = false; ///< a jet is too far to be heard

    // Its target
    Combatant _target;
    std::optional<Point> _targetPoint;
    double _targetCenterDistance = 0;
    double _rangeMultiplier = 1;
    bool _hasTarget = false;  ///< somewhere to go, or something to shoot
    bool _atTarget = false;   ///< arrived, or within range
    bool _useAI = true;       ///< chooses its own targets
    bool _targetLock = false; ///< the player chose this one, or it is the wall before it; the order ends with it
    Combatant _lastAttacker;
    platform::Weak<Unit> _fleeUnit;
    OnArrival _callbackFunction;

    // Its way there
    double _speed = 0;
    double _targetAngle = 0;
    bool _lineOfSight = false; ///< straight, with no waypoints
    bool _fullPath = false;    ///< the way leads all the way, and is no short cut
    std::vector<Point> _waypoints;
    Point _lastTargetPoint;
    std::optional<int> pathId;     ///< of the path search that it waits for
    int moveUnuseTick = 0;         ///< steps of a move without a goal
    int lookTick = 0;              ///< steps of waiting for a path
    std::optional<Point> _filedAt; ///< where the quad map has it

    // Its stats
    double _maxSpeed = 0, _turningAngle = 0;
    int _viewRange = 0;
    int _damage = 0;
    int _criticalPer = 0;                   ///< per mille
    std::array<double, 4> _damagesToType{}; ///< by `TargetKind`
    int fireRate = 0, clipSize = 0, reloadTime = 0;

    // Its gun
    int _fired = 0; ///< shots of this clip
    int _reloadCountdown = 0;
    int _lastFiredCooldown = 0; ///< a fly-by aircraft holds its course meanwhile
    int _firingImageCountdown = 0;
    bool _firingSound = false;
    platform::Weak<Unit> _splashTargetUnit; ///< has had the bomber's blow, and is spared the blast

    std::unique_ptr<UnitFigure> _figure; ///< null for a unit without a picture
    std::optional<platform::Duration> _clickTime;
};
