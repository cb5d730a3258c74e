#pragma once

#include <string>

namespace wire {
class RseFightEquipReprot;
}

/// The events of one battle in words, as markup.
struct BattleAccount {
    enum class Reader { Attacker, Defender };

    BattleAccount(const wire::RseFightEquipReprot& events, Reader reader);

    std::string attackerLosses;
    std::string defenderLosses;
    std::string course; ///< a line for each event, in the order of time
};
