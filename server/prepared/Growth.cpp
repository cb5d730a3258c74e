#include "server/prepared/Growth.h"

#include "base/rules/Area.h"
#include "buildings/rules/BuildingRules.h"
#include "platform/foundation/Strings.h"
#include "server/prepared/Commanders.h"
#include "server/prepared/Keeps.h"

#include <numbers>
#include <optional>

using namespace platform;

namespace server {
namespace {

using Rows = std::vector<std::string>;

/// The player's level at which each level of the command centre is reached, and last the one at which growth ends.
constexpr int centreStarts[] = {1, 8, 14, 21, 28, fullStrength + 1};

constexpr char paradeLetter = '=';
constexpr int paradeSquares = 9, postSquares = 3;

/// From the keep outwards. Storages and walls belong to the keep alone.
constexpr BuildingType outworks[] = {
    BuildingType::PrismTower, BuildingType::Mortar,       BuildingType::GoldenGun,   BuildingType::GunTurret,
    BuildingType::Bunker,     BuildingType::PowerPlant,   BuildingType::Airfield,    BuildingType::Barracks,
    BuildingType::WarFactory, BuildingType::MetalFactory, BuildingType::OilPump,     BuildingType::WarRoom,
    BuildingType::Academy,    BuildingType::TechCentre,   BuildingType::MineFactory, BuildingType::WeaponCentre};

/// Where a level lies in the life of its command centre.
struct Age {
    int centre = 1;
    double progress = 0; ///< 0 when the centre is new, 1 when all that it allows is built
};

Age ageAt(int level) {
    level = std::min(level, fullStrength);
    const int* next = std::ranges::upper_bound(centreStarts, level);
    return {static_cast<int>(next - centreStarts), double(level - next[-1]) / (next[0] - 1 - next[-1])};
}

/// Between what the last command centre allowed and what this one does.
int grownTo(int before, int now, double progress) {
    return before + static_cast<int>(std::lround((now - before) * progress));
}

bool isArmed(const BuildingProps& props) {
    return props.type == BuildingKind::Tower || props.type == BuildingKind::Trap;
}

/// By how much of its command centre's time a type is built ahead of the others. What feeds the base is there at once.
/// Another mortar comes before another gun: if all were built in the same moment, a base would be too weak until then
/// and too strong from there on. All else everybody builds in an order of his own.
double leadOf(const BuildingProps& props, int before, Random& taste) {
    constexpr double unevenness = 0.3;
    if (props.type == BuildingKind::Resource || props.id == BuildingType::PowerPlant)
        return 1;
    if (isArmed(props))
        return props.id == BuildingType::Mortar && before > 0 ? 0.5 : 0;
    return taste.between(-unevenness, unevenness);
}

int countAt(const BuildingProps& props, Age age, Random& taste) {
    const auto allowedUnder = [&](int centre) {
        return highestLevelUnder(props, centre) > 0 ? BuildingRules::quantityLimit(props, centre) : 0;
    };
    const int before = allowedUnder(age.centre - 1), now = allowedUnder(age.centre);
    const double progress = std::clamp(age.progress + leadOf(props, before, taste), 0.0, 1.0);
    return grownTo(before, now, age.progress < 1 ? progress : 1);
}

/// No command centre is needed for a better kind of mine, but the mines keep pace with it.
int topLevelUnder(const BuildingProps& props, int centre) {
    const int highest = highestLevelUnder(props, centre);
    return props.id == BuildingType::Mine ? std::min(highest, centre) : highest;
}

/// Some works of a type are ahead of the others. But power comes first, and walls and arms are raised nearly together:
/// a single level of a tower can decide the battle for a small base.
std::vector<int> levelsAt(const BuildingProps& props, Age age, Random& random) {
    constexpr int mostOfAType = 6;
    const double unevenness = isArmed(props) ? 0.125 : 0.3;
    const int before = topLevelUnder(props, age.centre - 1), now = topLevelUnder(props, age.centre);
    if (props.id == BuildingType::PowerPlant)
        return {now};
    std::vector<int> levels(props.type == BuildingKind::Wall ? 1 : mostOfAType);
    for (int& level : levels) {
        const double progress = age.progress < 1 ? age.progress + random.between(-unevenness, unevenness) : 1;
        level = std::max(std::min(grownTo(before, now, progress), now), 1);
    }
    return levels;
}

/// One of the eight ways in which a drawing can be turned and mirrored.
Rows turnedAnyWay(Rows rows, Random& random) {
    if (random.below(2) == 1)
        std::ranges::reverse(rows);
    if (random.below(2) == 1)
        std::ranges::for_each(rows, std::ranges::reverse);
    if (random.below(2) == 0)
        return rows;
    Rows columns(rows.front().size());
    for (const std::string& row : rows) {
        for (std::size_t x = 0; x < row.size(); ++x)
            columns[x] += row[x];
    }
    return columns;
}

/// A part of the ground, as it is seen from the middle.
struct Sector {
    double bearing = 0;
    double spread = std::numbers::pi; ///< to each side of the bearing
    double nearest = 0;               ///< in squares
};

/// Towers cover the front and the rear, and guards these and one flank. The other flank is open, and the works lie
/// there: neither the front nor the way around it is where to land, and only a look at the base tells which side is.
struct Sides {
    Sector front, rear, closedFlank, openFlank;
};

/// The towers lean away from the open flank, or those of a small base would reach it.
Sides facingAnyWay(Random& random) {
    constexpr double quarter = toRadians(90), width = toRadians(20), nearest = 16;
    const double front = random.below(4) * quarter, toOpenFlank = random.below(2) == 0 ? quarter : -quarter;
    const double lean = std::copysign(toRadians(25), -toOpenFlank);
    return {.front = {front + lean, width, nearest},
            .rear = {front + 2 * quarter - lean, width, nearest},
            .closedFlank = {front - toOpenFlank, width, nearest},
            .openFlank = {front + toOpenFlank, toRadians(45)}};
}

/// The ground of a base that is being drawn. The command centre stands in its middle, whichever way the keep is turned:
/// the battle is often won when it falls, and a centre at the open flank would fall at once, one behind the storages
/// last of all.
class BuildingSite {
public:
    BuildingSite(Size area, const Rows& keep, double firstTurn)
        : _width(int(area.width) / (2 * squareSide) * 2), _height(int(area.height) / (2 * squareSide) * 2),
          _rows(_height, std::string(_width, emptySquare)), _turn(firstTurn) {
        const char centre = letterOf(BuildingType::CommandCentre);
        const auto first =
            std::ranges::find_if(keep, [&](const std::string& row) { return row.find(centre) != std::string::npos; });
        const int half = squaresFor(BuildingCatalogue::of(BuildingType::CommandCentre).ground.footprint.width) / 2;
        const std::size_t left = _width / 2 - half - first->find(centre),
                          top = _height / 2 - half - (first - keep.begin());
        for (std::size_t y = 0; y < keep.size(); ++y)
            _rows[top + y].replace(left, keep[y].size(), keep[y]);
    }

    /// In the sector if there is room, or else anywhere. Gives its place on the grid, which is empty if the site is
    /// full.
    Rect add(char letter, int across, int down, const Sector& sector) {
        std::optional<Plot> plot = findPlot(across, down, sector);
        if (!plot)
            plot = findPlot(across, down, {});
        return plot ? fill(*plot, letter) : Rect{};
    }

    void add(const BuildingProps& props, const Sector& sector) {
        const Rect& footprint = props.ground.footprint;
        add(letterOf(props.id), squaresFor(footprint.width), squaresFor(footprint.height), sector);
    }

    std::string drawing() const { return join(_rows, "\n"); }

private:
    struct Plot {
        int x, y, across, down;
    };

    /// As near the middle as there is room, in the next of the directions that sweep the sector without ever being the
    /// same.
    std::optional<Plot> findPlot(int across, int down, const Sector& sector) {
        constexpr int directionsTried = 60;
        for (int tried = 0; tried < directionsTried; ++tried) {
            _turn = std::fmod(_turn + std::numbers::phi, 1);
            const double bearing = sector.bearing + (2 * _turn - 1) * sector.spread;
            const Point step{std::cos(bearing), std::sin(bearing) * _height / _width};
            const Point middle{(_width - across) / 2.0, (_height - down) / 2.0};
            for (Point corner = middle + step * sector.nearest;; corner = corner + step) {
                const Plot plot{int(std::lround(corner.x)), int(std::lround(corner.y)), across, down};
                if (!isInside(plot))
                    break;
                if (isFreeWithLane(plot))
                    return plot;
            }
        }
        return std::nullopt;
    }

    bool isInside(Plot plot) const {
        return plot.x > 0 && plot.y > 0 && plot.x + plot.across < _width && plot.y + plot.down < _height;
    }

    bool isFreeWithLane(Plot plot) const {
        for (int y = plot.y - 1; y <= plot.y + plot.down; ++y) {
            if (std::string_view(_rows[y]).substr(plot.x - 1, plot.across + 2).find_first_not_of(emptySquare) !=
                std::string_view::npos)
                return false;
        }
        return true;
    }

    Rect fill(Plot plot, char letter) {
        for (int y = plot.y; y < plot.y + plot.down; ++y)
            _rows[y].replace(plot.x, plot.across, plot.across, letter);
        return {double((plot.x - _width / 2) * squareSide), double((plot.y - _height / 2) * squareSide),
                double(plot.across * squareSide), double(plot.down * squareSide)};
    }

    const int _width, _height;
    Rows _rows;
    double _turn; ///< from one edge of a sector to the other, from 0 to 1
};

} // namespace

GrownBase growBase(int level, int armament, Random& random) {
    const Age age = ageAt(level);
    Random taste = random; // a stream of its own: what is built first moves no tower
    const auto ageOf = [&](const BuildingProps& props) { return isArmed(props) ? ageAt(armament) : age; };
    GrownBase base{.centreLevel = age.centre, .expansions = age.centre - 1};
    const std::vector<std::string_view> keeps = keepsFor(age.centre);
    const Rows keep = turnedAnyWay(rowsOf(keeps[random.below(static_cast<int>(keeps.size()))]), random);

    const Sides sides = facingAnyWay(random);
    const Sector towerSides[] = {sides.front, sides.front, sides.rear, sides.front, sides.rear};

    BuildingSite site(buildableArea(base.expansions), keep, random.between(0, 1));
    int towers = 0, mines = 0;
    for (const BuildingType type : outworks) {
        if (type == BuildingType::PowerPlant) {
            for (const Sector& side : {sides.rear, sides.closedFlank, sides.front})
                base.paradeGrounds.push_back(site.add(paradeLetter, paradeSquares, paradeSquares, side));
        }
        const BuildingProps& props = BuildingCatalogue::of(type);
        const int count = countAt(props, ageOf(props), taste);
        for (int left = count; left > 0; --left)
            site.add(props, isArmed(props) ? towerSides[towers++ % std::size(towerSides)] : sides.openFlank);
        if (type == BuildingType::MineFactory && count > 0)
            mines = props.capacity.at(1);
    }
    for (; mines > 0; --mines)
        site.add(BuildingCatalogue::of(BuildingType::Mine), sides.rear);
    // Whoever lands where there are no towers is to meet somebody there, but for his very first fights.
    constexpr int firstWithPost = 4;
    if (armament >= firstWithPost) {
        if (const Rect post = site.add(paradeLetter, postSquares, postSquares, sides.openFlank); post.width > 0)
            base.paradeGrounds.push_back(post);
    }
    base.drawing = site.drawing();
    std::ranges::replace(base.drawing, paradeLetter, emptySquare);

    for (const BuildingProps& props : BuildingCatalogue::rows()) {
        if (props.canStand())
            base.levels[props.id] = levelsAt(props, ageOf(props), random);
    }
    return base;
}

} // namespace server
