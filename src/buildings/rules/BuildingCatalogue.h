#pragma once

#include "buildings/rules/BuildingModifiers.h"
#include "buildings/rules/BuildingType.h"
#include "platform/foundation/Geometry.h"

#include <algorithm>
#include <array>
#include <cstdint>
#include <optional>
#include <span>
#include <string_view>
#include <vector>

/// A value for each level, from 1. Any level may be asked for: one outside the list gets the value of the nearest, and
/// an empty list gives 0.
template <class Value>
class ByLevel {
public:
    ByLevel() = default;
    ByLevel(std::initializer_list<Value> values) : _values(values) {}
    ByLevel(std::vector<Value> values) : _values(std::move(values)) {}

    Value at(int level) const { return _values.empty() ? Value{} : _values[std::clamp(level, 1, levels()) - 1]; }
    int levels() const { return static_cast<int>(_values.size()); }

private:
    std::vector<Value> _values;
};

/// Is met while `count` buildings of the type stand at `level` or higher.
struct BuildingRequirement {
    BuildingType type = BuildingType::CommandCentre;
    int count = 1;
    int level = 1;
};

/// What one step from a level to the next takes.
struct BuildingCost {
    std::int64_t r1 = 0; ///< metal
    std::int64_t r2 = 0; ///< oil
    int time = 0;        ///< seconds
    std::vector<BuildingRequirement> re;
    std::int64_t exploit = 0;
    int r5 = 0; ///< credits for all of it at once; 0 if they follow from the rest
};

struct TowerStats {
    int range = 0;
    int damage = 0;
    int rate = 0; ///< half the battle steps between two shots
    int speed = 0;
    int splash = 0;
};

/// What a building adds to the cost of each path cell in an area, which counts from the building's grid point.
struct PathCost {
    platform::Rect area;
    int cost = 0;
};

/// The ground that a building takes, in grid units from its grid point.
struct BuildingGround {
    platform::Rect footprint;
    std::vector<PathCost> pathCosts;
};

/// One row of the catalogue: all that is fixed about a type of building. `Buildings` has its name and description.
struct BuildingProps {
    BuildingType id = BuildingType::None;
    std::string_view assetname; ///< its art is named after this
    int pictures = 1;           ///< so many levels, from the first, have one of their own
    BuildingKind type = BuildingKind::Special;
    BuildingGroup group = BuildingGroup::None;
    int order = 0;         ///< within the group
    bool block = false;    ///< is offered only while the player has one in store
    bool noworker = false; ///< is built and upgraded without the worker
    BuildingGround ground; ///< empty for the types of which no building is made

    /// Entry n leads from level n to level n + 1; entry 0 is the construction.
    std::vector<BuildingCost> costs;
    /// How many may stand, by the level of the command centre from 0.
    std::vector<int> quantity{0};

    ByLevel<int> hp{10};
    ByLevel<int> repairTime{10}; ///< seconds from no hit points to all
    /// A batch of metal or oil; a power plant's output; the drill bar's refill rate.
    ByLevel<int> produce;
    ByLevel<int> cycleTime; ///< seconds for a batch
    /// Metal or oil; a mine factory's mines; the drill bar's energy; a bunker's troops.
    ByLevel<int> capacity;
    /// Of the command centre: housing on the ground and in the air, and what may be deployed in one attack.
    ByLevel<int> storage, storageAir, deployCap;
    ByLevel<TowerStats> stats;
    bool canTargetLand = true, canTargetAir = true; ///< of a tower
    /// What the player is told of a tower: how good it is against each `TargetKind`, from 0 to 1.
    std::optional<std::array<double, 4>> strengths;
    /// A mine deals `damage`, or `damage_percent` of its victim's full health where that is more.
    ByLevel<int> damage;
    ByLevel<double> damage_percent;
    BuildingModifiers modifiers;

    int topLevel() const { return static_cast<int>(costs.size()); }
    /// The step that leads on from this level; null where there is none.
    const BuildingCost* costFrom(int level) const { return level >= 0 && level < topLevel() ? &costs[level] : nullptr; }
    /// Whether a building of this type can stand on a map.
    bool canStand() const { return !ground.footprint.isEmpty(); }
    bool takesDrawings() const { return modifiers.drawings != BuildingType::None; }
};

/// The 46 types of building. It is the same for every base, on the client and on the server.
class BuildingCatalogue {
public:
    /// In the order of their numbers.
    static std::span<const BuildingProps> rows();
    /// Null for a number that is no type: this is the way for one that came from outside.
    static const BuildingProps* find(BuildingType type);
    /// Throws for a number that is no type.
    static const BuildingProps& of(BuildingType type);
};
