#pragma once

#include <string>
#include <vector>

struct WorldMapBase {
    std::string baseid;
    int level = 0;
    bool destroyed = false;
    int factionid = 0;
};

/// The factions' bases on the world map.
class WMBASE {
public:
    /// Only the load of the own base tells of them.
    static void Data(const std::vector<WorldMapBase>& bases);
    /// One of them has come onto the map.
    static void Setup() { _destroyed = false; }

    static inline std::vector<WorldMapBase> _bases; ///< the weakest first
    static inline bool _destroyed = false;          ///< the centre of the one under attack has fallen
};
