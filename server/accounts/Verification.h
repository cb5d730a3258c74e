#pragma once

#include "battle/rules/UnitTypes.h"

#include <array>

namespace server {

constexpr int attacksBetweenQuestions = 40;
constexpr int minutesToAnswer = 2;

/// Question n asks for the n-th of these, in the words of the text "verifyquestion_id" + n. No two look alike.
constexpr std::array<int, 8> questionUnits{
    UnitTypes::UNIT_FOOT_MEDIC,    UnitTypes::UNIT_FOOT_FLAME,     UnitTypes::UNIT_FOOT_MECH,
    UnitTypes::UNIT_VEHICLE_TANK1, UnitTypes::UNIT_VEHICLE_JAMMER, UnitTypes::UNIT_AIR_CHOPPER1,
    UnitTypes::UNIT_AIR_PLANE2,    UnitTypes::UNIT_AIR_ZEPPOR,
};

} // namespace server
