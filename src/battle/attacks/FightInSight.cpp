#include "battle/attacks/FightInSight.h"

#include "battle/units/Units.h"
#include "core/global/Screen.h"
#include "display/GMainDisplay.h"
#include "display/MAP.h"
#include "display/MapCamera.h"
#include "platform/scene/SceneNode.h"

#include <utility>

using namespace platform;

namespace {

constexpr int patience = 4;

Point _view; ///< the ground's position a second ago
int _secondsUnseen = 0;

const Unit* troopNearest(Point mapPoint) {
    const Unit* nearest = nullptr;
    const auto distance = [&](const Unit& unit) { return (unit.position() - mapPoint).length(); };
    for (const auto& unit : Units::_units)
        if (unit->_attacker && unit->isAlive() && (!nearest || distance(*unit) < distance(*nearest)))
            nearest = unit.get();
    return nearest;
}

} // namespace

void ATTACK::keepFightInSight() {
    const Point middle = GLOBAL::_gameTargetSize.center();
    const Point view = GMainDisplay::GROUND_->position();
    const bool isMoving = std::exchange(_view, view) != view;
    const Unit* troop = troopNearest(GMainDisplay::stageToMap(middle));
    const bool isSeen = troop && GLOBAL::_gameTargetSize.contains(GMainDisplay::mapToStage(troop->position()));
    _secondsUnseen = isMoving || isSeen || !troop ? 0 : _secondsUnseen + 1;
    if (_secondsUnseen == patience)
        MAP::FocusTo(troop->position(), {.target = Glide::MapPointToCentre});
}
