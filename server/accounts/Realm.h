#pragma once

#include <string>
#include <vector>

namespace server {

/// What players choose from as a "server". All share the one game port; an account has a player of its own on each.
struct Realm {
    /// Only maintenance keeps players out.
    enum class State { Smooth = 1, Busy, Full, Maintenance };

    int id = 0;
    std::string name; ///< without commas and colons
    State state = State::Smooth;
    bool isRecommended = false; ///< where newcomers are sent
};

inline const std::vector<Realm> usualRealms{
    {0, "Iron Ridge", Realm::State::Full},
    {1, "Cinder Hills", Realm::State::Busy},
    {2, "Salt Flats", Realm::State::Smooth},
    {3, "Amber Coast", Realm::State::Smooth, true},
};

} // namespace server
