/*
 * Turns a base drawn in letters into buildings, and lists what breaks the building rules in a
 * finished one. `layOut` scans the drawing in reading order; at a letter, `SquaredPaper::take`
 * checks the squares of that building and rubs them out, so the scan does not meet it again, and
 * `plannedLevel` chooses its level. `faultsOfBase` needs no drawing and returns its findings as
 * text, where the drawing code throws. Both lean on `highestLevelUnder`.
 */
#include "server/prepared/BasePlan.h"

#include "buildings/rules/BuildingRules.h"
#include "platform/foundation/Strings.h"
#include "server/base/Buildings.h"
#include "server/base/Ground.h"

using namespace platform;

namespace server {
namespace {

// Case matters: 'M' is a metal factory, 'm' a metal storage. A type stands here once, so
// `letterOf` can search the table backwards, and `emptySquare` must not become a letter.
const std::map<char, BuildingType> typesByLetter{
    {'C', BuildingType::CommandCentre}, {'M', BuildingType::MetalFactory}, {'O', BuildingType::OilPump},
    {'m', BuildingType::MetalStorage},  {'o', BuildingType::OilStorage},   {'P', BuildingType::PowerPlant},
    {'W', BuildingType::WarRoom},       {'B', BuildingType::Barracks},     {'F', BuildingType::WarFactory},
    {'R', BuildingType::Airfield},      {'A', BuildingType::Academy},      {'T', BuildingType::TechCentre},
    {'X', BuildingType::WeaponCentre},  {'J', BuildingType::Junkyard},     {'D', BuildingType::DrillBar},
    {'N', BuildingType::MineFactory},   {'g', BuildingType::GunTurret},    {'r', BuildingType::Mortar},
    {'G', BuildingType::GoldenGun},     {'p', BuildingType::PrismTower},   {'b', BuildingType::Bunker},
    {'#', BuildingType::Wall},          {'*', BuildingType::Mine},
};

/// The squares of a drawing, from which the buildings are taken one by one.
class SquaredPaper {
public:
    explicit SquaredPaper(std::string_view drawing) : _rows(rowsOf(drawing)) {}

    int height() const { return static_cast<int>(_rows.size()); }
    // The first row sets the width, and with it the middle of the map; later rows may be shorter.
    int width() const { return _rows.empty() ? 0 : static_cast<int>(_rows.front().size()); }
    char at(int column, int row) const {
        // Squares past the right or lower edge read as empty, so a building that sticks out fails
        // the comparison in `take`. Columns and rows must not be negative.
        return row < height() && column < std::ssize(_rows[row]) ? _rows[row][column] : emptySquare;
    }

    /// Rubs out the building whose first square this is, and gives its place: in the middle of its squares.
    Point take(int column, int row, const Rect& footprint) {
        const char letter = at(column, row);
        const int across = squaresFor(footprint.width), down = squaresFor(footprint.height);
        // Takes exactly one footprint from its first square, so buildings with the same letter may
        // touch.
        for (int y = row; y < row + down; ++y) {
            for (int x = column; x < column + across; ++x) {
                if (at(x, y) != letter)
                    throw faultAt(column, row);
                _rows[y][x] = emptySquare;
            }
        }
        // On paper of 54 by 44 squares, a footprint of 20 by 20 in column 27, row 22 gets (0.5 *
        // 20 - 10) = 0 both ways. A side of 90 takes five squares, or 100 units, and is left with
        // 5 free at either end.
        return {(column - width() / 2 + across / 2.0) * squareSide - footprint.width / 2,
                (row - height() / 2 + down / 2.0) * squareSide - footprint.height / 2};
    }

    static std::invalid_argument faultAt(int column, int row) {
        return std::invalid_argument("a base plan has no whole building in column " + std::to_string(column + 1) +
                                     " of row " + std::to_string(row + 1));
    }

private:
    std::vector<std::string> _rows;
};

/// Of the building that comes after `before` others of its type.
int plannedLevel(const BasePlan& plan, const BuildingProps& props, int before) {
    // The plan's centre level wins even if `levels` has an entry for the centre.
    if (props.id == BuildingType::CommandCentre)
        return plan.centreLevel;
    // With levels {3, 5} the third building gets 3 again. A list that is present must not be
    // empty, since its size is the divisor.
    if (const auto own = plan.levels.find(props.id); own != plan.levels.end())
        return own->second[before % own->second.size()];
    // If 7 is the highest and the lag is 2, it gets 5; a large lag stops at 1.
    return std::max(highestLevelUnder(props, plan.centreLevel) - plan.lag, 1);
}

} // namespace

void layOut(Player& player, const BasePlan& plan) {
    // The old buildings go before the drawing is read, so if it throws, the base holds just those
    // placed up to the fault.
    player.mutable_base()->clear_buildings();
    player.mutable_base()->clear_last_building_id();

    SquaredPaper paper(plan.drawing);
    std::map<BuildingType, int> counts;
    for (int row = 0; row < paper.height(); ++row) {
        for (int column = 0; column < paper.width(); ++column) {
            if (paper.at(column, row) == emptySquare)
                continue;
            const auto lettered = typesByLetter.find(paper.at(column, row));
            if (lettered == typesByLetter.end())
                throw SquaredPaper::faultAt(column, row);
            const BuildingProps& props = BuildingCatalogue::of(lettered->second);
            const Point place = paper.take(column, row, props.ground.footprint);
            // The count goes up after it is read, so the first building of a type has 0 before it.
            addBuilding(player, props.id, place, plannedLevel(plan, props, counts[props.id]++));
        }
    }
    score(player);
}

std::vector<std::string> faultsOfBase(const Player& player) {
    const std::vector<StandingBuilding> yard = yardOf(player);
    const int centreLevel = commandCentreLevel(yard);
    std::vector<std::string> faults;
    for (const Building& building : player.base().buildings()) {
        const BuildingProps& props = propsOf(building);
        const std::string name = std::string(props.assetname) + " " + std::to_string(building.id());
        // Compares addresses, so `building` must be a reference into the player's own list; a copy
        // would not be recognised.
        const Ground ground(player, [&](const Building& other) { return &other == &building; });
        if (!ground.hasRoomFor(props.id, placeOf(building)))
            faults.push_back(name + " has no room");
        if (building.level() > highestLevelUnder(props, centreLevel))
            faults.push_back(name + " is too high for the command centre");
        // The whole type is counted, so three buildings where two are allowed give three lines,
        // not one.
        if (countIn(yard, props.id) > BuildingRules::quantityLimit(props, centreLevel, extraLimit(player, props.id)))
            faults.push_back(name + " is one of too many");
    }
    return faults;
}

std::vector<std::string> rowsOf(std::string_view drawing) {
    std::vector<std::string> rows;
    for (const std::string& line : split(drawing, "\n")) {
        // Blank lines and indentation drop out, so a plan can be indented in the code. For the
        // same reason, empty squares at the left edge must be drawn as dots, not spaces.
        if (!trim(line).empty())
            rows.emplace_back(trim(line));
    }
    return rows;
}

char letterOf(BuildingType type) {
    const auto lettered = std::ranges::find(typesByLetter, type, [](const auto& row) { return row.second; });
    if (lettered == typesByLetter.end())
        throw std::invalid_argument("building type " + std::to_string(numberOf(type)) + " has no letter");
    return lettered->first;
}

int squaresFor(double length) {
    // Rounds up: 100 takes five squares, 101 takes six.
    return static_cast<int>(std::ceil(length / squareSide));
}

int highestLevelUnder(const BuildingProps& props, int centreLevel) {
    const auto needsHigherCentre = [&](const BuildingRequirement& need) {
        return need.type == BuildingType::CommandCentre && need.level > centreLevel;
    };
    // `costs[level]` is the price of the step from `level` to the next. If `costs[3]` asks for a
    // centre of level 5 and this one has 4, the answer is 3. Zero means that not even the first
    // level is allowed.
    int level = 0;
    while (level < props.topLevel() && std::ranges::none_of(props.costs[level].re, needsHigherCentre))
        ++level;
    return level;
}

} // namespace server
