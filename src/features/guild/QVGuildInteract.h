#pragma once

#include "core/NotBuiltYet.h"

/// The guild's requests.
class QVGuildInteract {
public:
    enum class Enemy { First, Another };
    /// Asks for an opponent in the guild war, and goes to look at that base.
    static void requestDetectEnemy(Enemy) { notBuiltYet("QVGuildInteract::requestDetectEnemy"); }
};
