#pragma once

#include "features/world/BaseObject.h"

#include <cstdint>
#include <optional>

/// The map room, where the player chooses whom to fight, and what the attack needs to know of that choice.
class MAPROOM {
public:
    /// Opens the map room, or tells the player what keeps it shut.
    static void Show();
    /// Keeps which of its lists the player saw last.
    static void setLastView(int view);
    /// Leaves the own base to look at this one.
    static void scout(const BaseObject& base);

    static inline std::optional<BaseObject> _viewBaseObject; ///< the base that is viewed or attacked
    static inline std::int64_t _originalBaseProtected = 0;   ///< until then the own base was, as the player left it
};

namespace GLOBAL {

void ShowMap();

} // namespace GLOBAL
