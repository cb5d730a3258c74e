/*
 * Picks targets by walking the quad map outward from a point in growing square rings.
 * FindNearestTarget keeps the single lowest score, distance plus a preference, and stops early
 * once a find is good enough; FindTargets collects everything wanted within range. Both share
 * walkRings, which hands over each cell with its least possible distance, so that hopeless cells
 * are skipped unread. The player's choice in s_curAIType shifts the preferences and is kept in a
 * stored record.
 */
#include "battle/units/UnitsSearch.h"

#include "battle/paths/GridPoints.h"
#include "battle/paths/PathCosts.h"
#include "battle/units/Units.h"
#include "battle/units/UnitsOrders.h"
#include "buildings/BuildingBase.h"
#include "core/GlobalConsts.h"
#include "core/global/TutorialProgress.h"
#include "platform/storage/StoredRecord.h"

using platform::Point;

namespace {

// ---- The walk through the quad map ----

int ringsFor(double range) {
    // Rounds up twice the range in cells: were a cell 100 wide, a range of 120 would give
    // ceil(2.4) = 3 rings. Range 0 gives none, which leaves the centre cell alone.
    return int(std::ceil(range * 2 / QuadMap::NODE_WIDTH));
}

/// Nothing that is filed in that cell is nearer than this.
double distanceToCell(Point from, int column, int row) {
    // The cell's borders are widened by 1 on both sides. Were a cell 100 wide, cell 2 would span
    // 199 to 301: from 150 the nearest is 199, while 250 lies inside and stays, which makes the
    // distance along that axis 0.
    const auto nearest = [](double coordinate, int cell) {
        return std::clamp(coordinate, cell * QuadMap::NODE_WIDTH - 1, (cell + 1) * QuadMap::NODE_WIDTH + 1);
    };
    return PATHING::QuickDistance(from, {nearest(from.x, column), nearest(from.y, row)});
}

/// Shows `visit` the cell of `centre` and then ring after ring around it, each cell with its least distance, until
/// `isEnough` says so of a ring or there is nothing more to see.
void walkRings(Point centre, double range, const auto& visit, const auto& isEnough) {
    const int column = QuadMap::cellOf(centre.x), row = QuadMap::cellOf(centre.y);
    int examined = 0;
    const auto look = [&](int x, int y) {
        if (const QuadNode* node = PATHING::quadMap.getNode(x, y)) {
            examined += node->nodeCount();
            visit(*node, distanceToCell(centre, x, y));
        }
    };

    look(column, row);
    for (int ring = 1, rings = ringsFor(range); ring <= rings; ++ring) {
        const int left = std::max(column - ring, QuadMap::MAP_LEFT),
                  right = std::min(column + ring, QuadMap::MAP_RIGHT);
        const int bottom = std::max(row - ring, QuadMap::MAP_BOTTOM), top = std::min(row + ring, QuadMap::MAP_TOP);
        // A side that lies beyond the map is left out.
        const bool hasLeft = left == column - ring, hasRight = right == column + ring;
        const bool hasBottom = bottom == row - ring, hasTop = top == row + ring;
        // Each side takes the corner it starts from and leaves its last one to the next side, so a
        // ring wholly on the map shows no cell twice.
        for (int x = left; hasTop && x < right; ++x)
            look(x, top);
        for (int y = top; hasRight && y > bottom; --y)
            look(right, y);
        for (int x = right; hasBottom && x > left; --x)
            look(x, bottom);
        for (int y = bottom; hasLeft && y < top; ++y)
            look(left, y);
        // Asked after a whole ring, so that all its cells compete, and not after the centre cell
        // alone. The count of examined entries spares the empty outer rings once everything filed
        // has been seen.
        if (!(hasLeft || hasRight || hasBottom || hasTop) || examined >= PATHING::quadMap.nodeCount() || isEnough(ring))
            return;
    }
}

// ---- Who is attacked first: a target's score is its distance plus what is said here ----

class Preferences {
public:
    Preferences(const Unit& searcher, Units::AIType aiType) {
        constexpr double beforeAllElse = -100000;
        // All preferences stay 0 here, so distance alone decides, for snipers and bombers too.
        if (aiType == Units::AI_TYPE_NEAR_FIRST)
            return;
        // By default a tower at 300 scores 300 and another building at 100 scores 600, so the
        // tower goes first.
        _otherBuilding = 500;
        _tower = aiType == Units::AI_TYPE_BLD_FIRST ? beforeAllElse : 0;
        _soldier = _otherUnit = aiType == Units::AI_TYPE_ARMY_FIRST ? beforeAllElse : 0;
        if (searcher._type == UnitTypes::UNIT_FOOT_SNIPER) {
            _soldier -= 100;
            _healer = -500;
        } else if (searcher._type == UnitTypes::UNIT_FOOT_BOMBER) {
            _soldier -= 5000;
            _otherUnit -= 10000;
        }
    }

    double of(const Unit& unit) const {
        return (unit._group == UnitTypes::GROUP_FOOT ? _soldier : _otherUnit) + (unit._unitData.heal ? _healer : 0);
    }
    double of(const BuildingBase& building) const {
        return building._class == BuildingKind::Tower ? _tower : _otherBuilding;
    }
    // Must not lie above any result of the matching of(), or FindNearestTarget would skip cells
    // that hold a better target. Adding _healer keeps to that because it is 0 or negative.
    double lowestOfUnits() const { return std::min(_soldier, _otherUnit) + _healer; }
    double lowestOfBuildings() const { return _tower; }

private:
    double _soldier = 0, _otherUnit = 0, _healer = 0, _tower = 0, _otherBuilding = 0;
};

/// The player's choice holds only for the fighters of the player's own attack.
Units::AIType aiTypeOf(const Unit& unit) {
    const bool follows = unit._attacker && !unit._unitData.heal && !unit._unitData.suicide && !Units::isFightAtHome();
    return follows ? Units::CurAIType() : Units::AI_TYPE_DEFAULT;
}

bool canBeTreatedBy(int healerType, const Unit& unit) {
    const auto treated = healerType == UnitTypes::UNIT_FOOT_MEDIC ? UnitTypes::GROUP_FOOT : UnitTypes::GROUP_VEHICLE;
    return unit._group == treated && unit._health < unit._maxHealth;
}

bool isPatientOf(const Unit& healer, const Unit& unit) {
    return unit._attacker == healer._attacker && canBeTreatedBy(healer._type, unit) && &unit != &healer;
}

bool isPreyOf(const Unit& hunter, const Unit& unit) {
    return unit._attacker != hunter._attacker &&
           (unit.flies() ? hunter._unitData.canTargetAir : hunter._unitData.canTargetLand);
}

bool attacksBuildings(const Unit& unit) {
    // The raid that opens the tutorial costs the newcomer no building.
    const bool isSpared = TUTORIAL::isBefore(TutorialStage::turnCatalogueToBarracks);
    return unit._attacker && !unit._unitData.heal && !Units::_blockAttackingBuildings && !isSpared;
}

// The search does not pick walls or traps, nor a building without health or with a
// _countdownDisable other than 0.
bool isWorthAttacking(const BuildingBase& building) {
    return building._hp > 0 && building._countdownDisable == 0 && building._class != BuildingKind::Wall &&
           building._class != BuildingKind::Trap;
}

/// Wherever it is.
bool isWantedBy(const AreaQuery& query, const Unit& unit) {
    if (query.type == UnitTypes::UNIT_FOOT_MEDIC || query.type == UnitTypes::UNIT_FOOT_TECH)
        return unit.side() != query.side && canBeTreatedBy(query.type, unit);
    return unit.side() == query.side && unit._id != query.exceptId &&
           (unit.flies() ? query.canTargetAir : query.canTargetLand);
}

platform::StoredRecord& storedAIType() {
    return platform::StoredRecord::named(GlobalConsts::AIShareFileName);
}

} // namespace

Combatant Units::FindNearestTarget(const Unit& searcher, double range) {
    const Preferences preferences(searcher, aiTypeOf(searcher));
    const bool heals = searcher._unitData.heal, besieges = attacksBuildings(searcher);
    double bestScore = std::numeric_limits<double>::max();
    Unit* bestUnit = nullptr;
    BuildingBase* bestBuilding = nullptr;

    // Of equal scores the first wins.
    const auto improves = [&](double distance, double preference) {
        // The range limits the distance alone: a preference of -100000 cannot bring in a target
        // that lies beyond it.
        return distance < range && distance + preference < bestScore;
    };
    const auto weigh = [&](Point place, double preference, Unit* unit, BuildingBase* building) {
        const double distance = PATHING::QuickDistance(searcher.position(), place);
        if (improves(distance, preference))
            std::tie(bestScore, bestUnit, bestBuilding) = std::tuple(distance + preference, unit, building);
    };
    const auto visit = [&](const QuadNode& node, double leastDistance) {
        // Even the best conceivable unit of this cell must beat the best score so far: with 250 in
        // hand, a cell at least 300 away and a lowest preference of 0, its units are not looked
        // at.
        if (improves(leastDistance, preferences.lowestOfUnits()))
            for (const auto& filed : node.units)
                if (Unit* unit = filed.get();
                    unit && (heals ? isPatientOf(searcher, *unit) : isPreyOf(searcher, *unit)) && unit->isInTheField())
                    weigh(unit->position(), preferences.of(*unit), unit, nullptr);
        if (besieges && improves(leastDistance, preferences.lowestOfBuildings()))
            for (const auto& filed : node.buildings)
                if (BuildingBase* building = filed.get(); building && isWorthAttacking(*building))
                    weigh(aimPointOf(*building), preferences.of(*building), nullptr, building);
    };

    // A fighter looks one ring beyond its reach before it settles; a healer takes what is near.
    const int reach = ringsFor(searcher._attackRange);
    // With a reach of 2 rings and a range of 5, a fighter's find in ring 1 ends the walk after
    // ring 3, so a tower in ring 5 is not weighed, whatever its preference.
    const bool settlesAtOnce = heals || ringsFor(range) <= reach;
    walkRings(searcher.position(), range, visit,
              [&](int ring) { return (bestUnit || bestBuilding) && (settlesAtOnce || ring > reach); });
    return bestUnit ? Combatant(bestUnit) : Combatant(bestBuilding);
}

double Units::CacuAttackPriority(const Unit& unit, const Combatant& target, double distance) {
    // Scores by the default preferences, whatever the player has chosen. The target must hold a
    // unit or a building, since the second is dereferenced when the first is absent.
    const Preferences preferences(unit, AI_TYPE_DEFAULT);
    return distance + (target.unit() ? preferences.of(*target.unit()) : preferences.of(*target.building()));
}

std::vector<Units::Found> Units::FindTargets(const AreaQuery& query) {
    const Point centre = PATHING::cut(query.at);
    const double onLand = std::trunc(query.range), inTheAir = 1.5 * onLand;
    std::vector<Found> found;
    const auto visit = [&](const QuadNode& node, double leastDistance) {
        if (leastDistance >= (query.canTargetAir ? inTheAir : onLand))
            return;
        for (const auto& filed : node.units) {
            Unit* unit = filed.get();
            if (!unit || !unit->isInTheField() || !isWantedBy(query, *unit))
                continue;
            const double distance = PATHING::QuickDistance(centre, unit->position());
            if (distance < (unit->flies() ? inTheAir : onLand))
                found.push_back({unit, distance});
        }
    };
    // ringsFor counts twice the range, so the land range suffices for aircraft too: with cells 100
    // wide, a range of 100 walks 2 rings, at least 200 along each axis, past the 150 for aircraft.
    walkRings(centre, onLand, visit, [](int) { return false; });
    return found;
}

void Units::LoadAIType() {
    const platform::Json stored = storedAIType().get("aitype");
    // A missing or non-numeric entry becomes AI_TYPE_DEFAULT, 0, which the setter's clamp raises
    // to AI_TYPE_NEAR_FIRST.
    CurAIType(stored.is_number() ? platform::wholePartInt(stored.get<double>()) : AI_TYPE_DEFAULT);
}

void Units::CurAIType(int type) {
    s_curAIType = static_cast<AIType>(std::clamp<int>(type, AI_TYPE_NEAR_FIRST, AI_TYPE_ARMY_FIRST));
}

void Units::ChangeAIType() {
    // Steps from 1 to 2, from 2 to 3 and from 3 back to 1.
    CurAIType(s_curAIType % AI_TYPE_ARMY_FIRST + 1);
    storedAIType().set("aitype", int(s_curAIType));
}
