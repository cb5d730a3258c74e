#include "battle/attacks/FightInSight.h"

#include "battle/units/Units.h"
#include "core/global/Screen.h"
#include "display/GMainDisplay.h"
#include "display/MAP.h"
#include "display/MapCamera.h"
#include "platform/scene/SceneNode.h"

#include <cmath>
#include <ranges>
#include <utility>

using namespace platform;

namespace {

constexpr int patience = 4;

Point _view; ///< the ground's position a second ago
int _secondsUnseen = 0;

bool fightsOnTheGround(const std::shared_ptr<Unit>& unit) {
    return unit->_attacker && unit->isAlive() && !Units::isWing(*unit);
}

/// The one nearest to the middle of them all. Null if only aircraft are left, which fly to and fro.
const Unit* heartOfTheArmy() {
    Point sum;
    int count = 0;
    for (const auto& unit : Units::_units | std::views::filter(fightsOnTheGround)) {
        sum = sum + unit->position();
        ++count;
    }
    const Unit* heart = nullptr;
    const auto distance = [&](const Unit& unit) { return (unit.position() - sum * (1.0 / count)).length(); };
    for (const auto& unit : Units::_units | std::views::filter(fightsOnTheGround))
        if (!heart || distance(*unit) < distance(*heart))
            heart = unit.get();
    return heart;
}

/// Not under the panels at its edges.
bool isWellInSight(Point mapPoint) {
    constexpr double share = 0.3; // of the screen, to each side of its middle
    const Rect& screen = GLOBAL::_gameTargetSize;
    const Point aside = GMainDisplay::mapToStage(mapPoint) - screen.center();
    return std::abs(aside.x) < share * screen.width && std::abs(aside.y) < share * screen.height;
}

} // namespace

void ATTACK::keepFightInSight() {
    const Point view = GMainDisplay::GROUND_->position();
    const bool isMoving = std::exchange(_view, view) != view;
    const Unit* heart = heartOfTheArmy();
    _secondsUnseen = isMoving || !heart || isWellInSight(heart->position()) ? 0 : _secondsUnseen + 1;
    if (_secondsUnseen == patience)
        MAP::FocusTo(heart->position(), {.target = Glide::MapPointToCentre});
}
