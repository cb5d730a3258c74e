#pragma once

#include "core/NotBuiltYet.h"
#include "platform/foundation/Lifetime.h"

namespace platform {
class Sprite;
}
class BuildingBase;

/// The pop-up of the selected building.
class BuildingInfo {
public:
    static void Tick() { notBuiltYet("BuildingInfo::Tick"); }
    static void Show(BuildingBase&) { notBuiltYet("BuildingInfo::Show"); }
    static void Hide() { notBuiltYet("BuildingInfo::Hide"); }

    static inline platform::Weak<platform::Sprite> _mc; ///< its panel, while it is open
};
