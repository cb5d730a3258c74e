#pragma once

#include "base/yard/Switching.h"
#include "battle/rules/UnitTypes.h"
#include "core/global/Modes.h"
#include "core/global/Player.h"

/// Stands for those who attack the own base in a drill or in the defence event. They have no rank and no gems.
inline const std::string NPC_IN_DENFENCE = "NPCInDefence";

/// The key under which a player's rank and gems are kept. "0" and the empty text mean the own player.
inline const std::string& ownerKey(const std::string& playerId) {
    return playerId.empty() || playerId == BASE::home ? BASE::_loginID : playerId;
}

/// Whose rank and gems count for that side of the base on the map.
inline const std::string& ownerKey(Side side) {
    if (isHome())
        return side == Side::Attacker ? NPC_IN_DENFENCE : BASE::_loginID;
    return side == Side::Attacker ? BASE::_loginID : ownerKey(BASE::_baseID);
}
