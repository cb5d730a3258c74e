#pragma once

// The record of a battle, of which the fight reports, the attack alert and the list of rivals are made.

#include "player.pb.h"

namespace server {

/// `showtype` of an event.
enum class BattleEvent { UnitsLost = 0, BuildingLost = 1, Withdrawal = 2, UnitsSent = 3 };

/// One that begins now.
Battle battleBetween(const Player& attacker, const Player& defender);

struct Happening {
    BattleEvent event = BattleEvent::UnitsLost;
    int second = 0; ///< of the battle
    int type = 0;   ///< of the unit or the building
    int level = 0;  ///< of the building
    int count = 1;
};

/// It is counted with the same thing of a few seconds before, if there is one.
void note(Party& side, const Happening& happening);
/// The last event: the attacker leaves the field.
void noteWithdrawal(Battle& battle);
int unitsLostBy(const Party& side);

/// The oldest battle may have to make room.
Battle& fileBattle(Player& player, const Battle& battle);

/// Of the battles that are still on file.
int attacksSuffered(const Player& player, std::int64_t attackerId);
int battlesWith(const Player& player, std::int64_t otherId);
/// A rival is one who has attacked the player.
inline bool isRival(const Player& player, std::int64_t otherId) {
    return attacksSuffered(player, otherId) > 0;
}

} // namespace server
