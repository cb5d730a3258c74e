#pragma once

#include "features/world/rules/WorldBosses.h"
#include "player.pb.h"

namespace server {

/// A world boss's base before anybody has attacked it.
class Stronghold {
public:
    static const Stronghold& of(const BossKind& boss);

    /// Each building whose damage counts has its amended health in its record; walls and mines have none.
    const Player& owner() const { return _owner; }
    std::int64_t totalHealth() const { return _totalHealth; }
    const Building& centre() const;

private:
    explicit Stronghold(const BossKind& boss);

    Player _owner;
    std::int64_t _totalHealth = 0;
};

} // namespace server
