#include "battle/attacks/FightInSight.h"

#include "battle/units/Units.h"
#include "core/global/Screen.h"
#include "display/GMainDisplay.h"
#include "display/MAP.h"
#include "display/MapCamera.h"

#include <algorithm>
#include <ranges>
#include <utility>
#include <vector>

using namespace platform;

namespace {

constexpr int patience = 4;

Point _view; ///< what was in the middle of the screen a second ago
int _secondsUnseen = 0;

/// Of either side. Aircraft fly to and fro, and defenders who have met nobody are at their posts, or still coming.
bool isInTheFight(const std::shared_ptr<Unit>& unit) {
    return unit->isInTheField() && (unit->_attacker || unit->isEngaged()) && !Units::isWing(*unit);
}

/// Ahead of him, where his fire goes.
Point focusOf(const Unit& unit) {
    constexpr double farthest = 75; // or he would be off the screen himself
    const Point way = unit.targetPoint().value_or(unit.position()) - unit.position();
    return unit.position() + way * std::min(1.0, farthest / std::max(way.length(), 1.0));
}

struct Fighter {
    Point focus;
    int housing = 0;
};

std::vector<Fighter> everybodyInTheFight() {
    std::vector<Fighter> fighters;
    for (const auto& unit : Units::_units | std::views::filter(isInTheFight))
        fighters.push_back({focusOf(*unit), unit->_unitData.storage});
    return fighters;
}

/// Of those whose fight the player sees well, away from the panels at the edges, if he looks at this point.
int housingInViewOf(Point middle, const std::vector<Fighter>& fighters) {
    constexpr double share = 0.5; // of the screen
    const Size screen = GLOBAL::_gameTargetSize.size();
    const double width = screen.width * share / GLOBAL::zoomNum, height = screen.height * share / GLOBAL::zoomNum;
    const Rect seen{middle.x - width / 2, middle.y - height / 2, width, height};
    int housing = 0;
    for (const Fighter& fighter : fighters)
        housing += seen.contains(fighter.focus) ? fighter.housing : 0;
    return housing;
}

} // namespace

void keepFightInSight() {
    constexpr double enough = 0.75; // of what could be seen: the view does not go to and fro between two equal crowds
    const Point view = GMainDisplay::stageToMap(GLOBAL::_gameTargetSize.center());
    const bool isMoving = std::exchange(_view, view) != view;
    const std::vector<Fighter> fighters = everybodyInTheFight();
    Point heart;
    int most = 0;
    for (const Fighter& fighter : fighters) {
        if (const int housing = housingInViewOf(fighter.focus, fighters); housing > most) {
            most = housing;
            heart = fighter.focus;
        }
    }
    _secondsUnseen = isMoving || housingInViewOf(view, fighters) >= enough * most ? 0 : _secondsUnseen + 1;
    if (_secondsUnseen < patience)
        return;
    _secondsUnseen = 0;
    MAP::FocusTo(heart, {.target = Glide::MapPointToCentre});
}
