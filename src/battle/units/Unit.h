#pragma once

#include "battle/units/Combatant.h"
#include "battle/units/Obj_unitData.h"

#include <functional>
#include <memory>
#include <optional>
#include <vector>

namespace platform {
class SceneSprite;
}
class UnitFigure;

/// One soldier, vehicle or aircraft. `Units::Spawn` makes it, and `Units::Tick` has it take one step a frame.
///
/// Places are map pixels and distances grid distances (`PATHING::QuickDistance`). Angles are degrees, clockwise from
/// the right of the screen. Speeds and countdowns count in steps. Each topic's code is in the file that its heading
/// names.
class Unit : public platform::Tracked, public std::enable_shared_from_this<Unit> {
public:
    using Point = platform::Point;
    using OnArrival = std::function<void(Unit&)>;

    enum class Flag { Normal, Jinnang /* a reinforcement on loan: always aggressive */ };
    enum class Behavior { Attack, Move, StandGround, Retreat, Flee, WorkerIdle, WorkerBusy, DroneIdle };

    // ---- Life (Unit.cpp), and the step (UnitStep.cpp) ----

    Unit(int id, const Obj_unitData& data, Point at, Side side);
    ~Unit();

    /// From outside, it starts farther from the middle of the map and drives to where it was made.
    enum class Entry { OnTheSpot, FromOutside };
    void FadeIn(Entry entry);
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
    bool isAlive() const { return _health > 0 && !_dead; }
    /// Whether searches and towers can see it.
    bool isInTheField() const { return _visible && _fadeIn == 0 && isAlive(); }
    bool isFlyingAway() const { return _flyAway; }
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
    enum class Remains { Body, None };
    void Kill(Remains remains = Remains::Body);
    /// As a record has it: nobody is told, and 0 is no death.
    void setHP(int health);
    /// Reads its stats again, and keeps its wounds.
    void updateWeaponAbility();

    // ---- Who and where it is ----

    const int _id; ///< in the army
    const int _type;
    const UnitTypes::Group _group;
    const Obj_unitData& _unitData;
    const bool _attacker;
    const bool _mine;    ///< the player commands it
    const bool _visible; ///< aircraft at home, and the worker abroad, are neither drawn nor stepped
    Flag _flag = Flag::Normal;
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
    void orderAttack(const Combatant& target);

    Behavior _behavior = Behavior::StandGround;
    Combatant _target;
    std::optional<Point> _targetPoint;
    double _targetAngle = 0;
    int _fadeIn = 0;
    int _countdownDisable = 0;
    bool _flyAway = false;
};
