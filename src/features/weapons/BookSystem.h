#pragma once

#include "core/NotBuiltYet.h"

#include <string>

namespace wire {
class WeaponBookInuse;
}

/// The weapon books that a base's owner has posted.
class BookSystem {
public:
    static void processEmblemInUse(const wire::WeaponBookInuse&, const std::string& /*baseId*/) {
        notBuiltYet("BookSystem::processEmblemInUse");
    }
};
