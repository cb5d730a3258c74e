#pragma once

#include "core/NotBuiltYet.h"

class Unit;

/// The defence event.
class DefenceManager {
public:
    static DefenceManager& getInstance() {
        static DefenceManager instance;
        return instance;
    }

    void addArmyModify(Unit&) { notBuiltYet("DefenceManager::addArmyModify"); }

    bool isStart = false; ///< its battle runs
    bool pauseFight = false; ///< a wave is being counted in
};
