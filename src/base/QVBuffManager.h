#pragma once

#include "core/NotBuiltYet.h"
#include "net/WireList.h"

namespace wire {
class AvailableBuff;
}

/// The production buffs that are running.
class QVBuffManager {
public:
    static QVBuffManager& self() {
        static QVBuffManager instance;
        return instance;
    }

    /// Removes those that have run out.
    void Tick() { notBuiltYet("QVBuffManager::Tick"); }
    /// These join those that run, unless one of their type does.
    void addBuffs(const WireList<wire::AvailableBuff>&) { notBuiltYet("QVBuffManager::addBuffs"); }
    /// These take the place of all that ran.
    void setBuffs(const WireList<wire::AvailableBuff>&) { notBuiltYet("QVBuffManager::setBuffs"); }
};
