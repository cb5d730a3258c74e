#pragma once

#include "battle/attacks/AttackKind.h"

/// As if the player had set out for such a fight, and its base had come.
inline void meet(ATTACK::Kind kind) {
    const std::string baseId = kind == ATTACK::Kind::WorldBoss ? "200" : kind == ATTACK::Kind::GemTrial ? "5000" : "9";
    if (ATTACK::setOut(kind, baseId))
        ATTACK::arrive(baseId);
}
