#pragma once

#include "core/NotBuiltYet.h"

#include <string>
#include <vector>

struct WorldMapBase {
    std::string baseid;
    int level = 0;
    bool destroyed = false;
    int factionid = 0;
};

/// The computer bases on the world map.
class WMBASE {
public:
    static void Data(const std::vector<WorldMapBase>&) { notBuiltYet("WMBASE::Data"); }
    /// One of them has come onto the map.
    static void Setup() { notBuiltYet("WMBASE::Setup"); }

    static inline bool _destroyed = false; ///< the command centre of the one under attack has fallen
};
