#pragma once

#include "core/NotBuiltYet.h"

/// The production buffs that are running.
class QVBuffManager {
public:
    static QVBuffManager& self() {
        static QVBuffManager instance;
        return instance;
    }

    /// Removes those that have run out.
    void Tick() { notBuiltYet("QVBuffManager::Tick"); }
};
