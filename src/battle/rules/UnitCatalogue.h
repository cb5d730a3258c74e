#pragma once

#include "battle/rules/UnitTypes.h"

#include <array>
#include <span>
#include <string_view>
#include <vector>

/// A number of a unit type that may grow with its research level. Distances are pixels; speeds, turns and the rhythm
/// of fire count in steps, other times in seconds.
enum class UnitStat {
    MaxHealth,
    Damage, ///< of one shot, or what one heal restores
    AttackRange,
    ViewRange,
    MaxSpeed,
    TurningAngle,
    FireRate, ///< steps between the shots of a clip
    ClipSize,
    ReloadTime, ///< steps from the last shot to a full clip
    Storage,
    ProductionTime,
    ProductionCostR1,
    ProductionCostR2,
    // At level n these four tell what it takes to reach level n; level 1 is the unlock.
    UpgradeTime,
    UpgradeCostR1,
    UpgradeCostR2,
    UpgradeAcademyLevel
};

/// One number for all levels, or one for each of the eight.
class UnitLevels {
public:
    static constexpr int topLevel = 8;
    using List = std::array<double, topLevel>;

    constexpr UnitLevels(double always = 0) : _count(always != 0) { _values.fill(always); }
    constexpr UnitLevels(const List& values) : _values(values), _count(topLevel) {}

    /// Levels count from 1; those beyond the ends read the ends.
    constexpr double at(int level) const {
        return _values[level < 1 ? 0 : level > topLevel ? topLevel - 1 : level - 1];
    }
    /// 8 for a list, 1 for one number, and 0 for a stat that the type does not have.
    constexpr int count() const { return _count; }

private:
    List _values{};
    int _count;
};

enum class AirKind {
    Ground,
    Hovering,
    FlyBy ///< comes from far outside the map and never slows down
};

/// How the player comes by a unit type.
enum class Availability {
    Trained,  ///< researched, produced and offered for drills
    Special,  ///< shown in the research list, but neither researched nor produced
    GiftOnly, ///< in no list
    Blocked,  ///< in no list, though an army may hold it
    Support,  ///< the worker and the drone
    Reserved  ///< does not exist
};

enum class UnitTint { None, Red, Blue, Black };

/// All that is fixed about a unit type.
struct UnitKind {
    int id = 0;
    std::string_view fileName; ///< the stem of its pictures' names
    UnitTypes::Group group = UnitTypes::GROUP_AIR;
    Availability availability = Availability::Reserved;
    int prerequisite = 0; ///< the type that must be researched before this one; 0 for none
    int order = 0;        ///< in the lists of its group
    int storage = 0;      ///< the housing that one unit takes

    std::array<double, 4> strengths{1, 1, 1, 1}; ///< factors of its damage, by `TargetKind`
    bool canTargetLand = false;
    bool canTargetAir = false;
    bool heal = false;    ///< restores its own side instead of fighting
    bool suicide = false; ///< dies of its one blow
    int splash = 0;       ///< the radius of the blast at its death
    int projectileid = 0;
    int armorType = 0; ///< 1 to 3

    AirKind air = AirKind::Ground;
    double acceleration = 0;
    double breaks = 0;
    double turningSlowdown = 0; ///< the share of its speed that it gives up in a turn

    int selectIndex = 0; ///< which of the four selection rings fits it
    UnitTint colorFlag = UnitTint::None;

    std::array<UnitLevels, static_cast<int>(UnitStat::UpgradeAcademyLevel) + 1> stats;

    const UnitLevels& operator[](UnitStat stat) const { return stats[static_cast<int>(stat)]; }
    UnitLevels& operator[](UnitStat stat) { return stats[static_cast<int>(stat)]; }
    double strength(TargetKind against) const { return strengths[static_cast<int>(against)]; }
    bool flies() const { return air != AirKind::Ground; }
    /// The highest research level; 0 for a type that cannot be researched.
    int topLevel() const { return (*this)[UnitStat::UpgradeTime].count(); }
};

/// The unit types, as client and server both know them.
class UnitCatalogue {
public:
    /// By id, the reserved ones included.
    static std::span<const UnitKind> all();
    /// Null for a number that no unit can have.
    static const UnitKind* find(int type);
    /// The ids of all units that exist, and of those that only gifts bring.
    static std::vector<int> UnitTypeArray();
    static std::vector<int> UnitIdOnlyForGift();
};
