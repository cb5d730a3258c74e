#pragma once

#include "core/NotBuiltYet.h"

#include <array>
#include <string>

namespace wire {
class WeaponBookInuse;
}

/// The weapon books that a base's owner has posted.
class BookSystem {
public:
    static std::array<int, 4> getAbilityAdd(const std::string& /*userId*/) {
        notBuiltYet("BookSystem::getAbilityAdd");
        return {};
    }
    static void processEmblemInUse(const wire::WeaponBookInuse&, const std::string& /*baseId*/) {
        notBuiltYet("BookSystem::processEmblemInUse");
    }
};
