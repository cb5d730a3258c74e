#pragma once

#include "core/NotBuiltYet.h"

#include <string>

/// The table of the bag's levels.
class BagExpansionData {
public:
    static void setConfigData(const std::string& /*table*/) { notBuiltYet("BagExpansionData::setConfigData"); }
};
