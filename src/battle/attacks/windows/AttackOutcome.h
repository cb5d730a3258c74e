#pragma once

#include "base/rules/Resource.h"
#include "battle/attacks/AttackKind.h"

#include <string>

/// How an attack has ended, as its result window tells it.
struct AttackOutcome {
    /// Of the attack on the base that is on the map.
    static AttackOutcome ofThisAttack(bool isWon);

    bool isWon = false;
    ATTACK::Kind kind = ATTACK::Kind::Player;
    int damage = 0; ///< percent
    MetalAndOil gains;
    std::string headline; ///< only a computer base has one
    std::string verdict;  ///< markup
};
