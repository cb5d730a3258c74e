#pragma once

#include <array>
#include <string>

/// The names and lines of the six computer factions, 0 to 5.
class Factions {
public:
    enum Line { TAUNT, WIN, LOSE };

    static void Setup();
    static std::string GetTextRandom(int faction, Line kind);

    static inline std::array<std::string, 6> _names;
};
