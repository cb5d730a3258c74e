#pragma once

#include "core/NotBuiltYet.h"

#include <string>

/// A row of the table of generals.
struct AdmiralBaseData {
    /// Null if there is none.
    static const AdmiralBaseData* getAdmriaDataById(int /*id*/) {
        notBuiltYet("AdmiralBaseData::getAdmriaDataById");
        return nullptr;
    }

    std::string getName() const { notBuiltYet("AdmiralBaseData::getName"); return {}; }
};
