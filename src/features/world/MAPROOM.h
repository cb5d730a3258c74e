#pragma once

#include "core/NotBuiltYet.h"
#include "features/world/BaseObject.h"

#include <optional>
#include <vector>

/// The way to the world map.
class MAPROOM {
public:
    static void Show() { notBuiltYet("MAPROOM::Show"); }
    static void Setup() { notBuiltYet("MAPROOM::Setup"); }
    /// `_playerInfo` has grown or begun anew.
    static void showPlayers() { notBuiltYet("MAPROOM::showPlayers"); }

    static inline std::vector<BaseObject> _playerInfo;       ///< the list that was asked for last
    static inline std::optional<BaseObject> _viewBaseObject; ///< the base that is viewed or attacked
    static inline int _ownLevel = 0;                         ///< as the player left the own base
    static inline std::int64_t _ownProtection = 0;           ///< the same
};
