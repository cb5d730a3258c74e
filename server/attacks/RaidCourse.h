#pragma once

#include "battle.pb.h"

namespace server {

class Player;

/// The battle of a raid, which nobody has seen, in the two reports that a client would have sent of it.
struct RaidCourse {
    /// The raiders come from any side, and the front moves through the base until so many percent are destroyed.
    static RaidCourse imagine(const Player& raider, const Player& defender, int damage);

    wire::RceBattleModif landing, battle;
};

} // namespace server
