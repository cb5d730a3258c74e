#pragma once

#include <array>
#include <string>

/// Names from the language pack that tables and messages know by number.
namespace GLOBAL {

struct Faction {
    std::string name;
};
inline std::array<Faction, 6> _factions; ///< faction n is entry n - 1
/// Metal, oil, credits, time, exploit: resource n is entry n - 1.
inline std::array<std::string, 5> _resourceNames;
void SetupFactionData();

} // namespace GLOBAL
