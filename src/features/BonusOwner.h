#pragma once

#include "base/yard/Switching.h"
#include "battle/rules/UnitTypes.h"
#include "core/global/Modes.h"
#include "core/global/Player.h"

/// Stands for those who attack the own base in a drill or in the defence event. They have only what that event gives.
inline const std::string NPC_IN_DENFENCE = "NPCInDefence";

/// Whose rank, gems, generals, techs and components count for that side of the base on the map.
inline const std::string& bonusOwner(Side side) {
    if (isHome())
        return side == Side::Attacker ? NPC_IN_DENFENCE : BASE::_loginID;
    return side == Side::Attacker ? BASE::_loginID : BASE::_baseID;
}
