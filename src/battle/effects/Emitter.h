#pragma once

#include "battle/effects/ParticleProps.h"

/// Makes the same particles again and again.
class Emitter {
public:
    Emitter(const ParticleProps& props, int period) : _props(props), _freq(period > 0 ? period : 1) {}

    /// One step; true when it is finished.
    bool Tick();
    /// It is gone after the next step.
    void Die() { _isDead = true; }
    bool IsDead() const { return _isDead; }

private:
    ParticleProps _props;
    int _freq;
    int _frame = 0;
    bool _isDead = false;
};
