#pragma once

// The record of a battle, of which the fight reports, the attack alert and the list of rivals are made.

#include "player.pb.h"

namespace server {

/// `showtype` of an event.
enum class BattleEvent {
    UnitsLost = 0,
    BuildingLost = 1,
    Withdrawal = 2,
    UnitsSent = 3 ///< from the north; the other directions follow clockwise
};
/// The event of units that come from there; the north for what is no direction.
BattleEvent sentFrom(int direction);

Battle battleBetween(const Player& attacker, const Player& defender, std::int64_t began);

struct Happening {
    BattleEvent event = BattleEvent::UnitsLost;
    int second = 0; ///< of the battle
    int type = 0;   ///< of the unit or the building
    int level = 0;  ///< of the building
    int count = 1;
};

/// It is counted with the same thing of a few seconds before, if there is one.
void note(Party& side, const Happening& happening);
/// The last event, if any attacker is left: they leave the field.
void noteWithdrawal(Battle& battle);
int unitsLostBy(const Party& side);

/// The oldest battle may have to make room.
Battle& fileBattle(Player& player, const Battle& battle);

/// Rises with each visit that may have changed the base: its owner's, and that of anybody who has fought there.
inline std::int64_t visitsTo(const Player& owner) {
    return std::int64_t{owner.logins()} + owner.war().attacks_suffered();
}

/// Of the battles that are still on file.
int attacksSuffered(const Player& player, std::int64_t attackerId);
int battlesWith(const Player& player, std::int64_t otherId);
/// A rival is one who has attacked the player.
inline bool isRival(const Player& player, std::int64_t otherId) {
    return attacksSuffered(player, otherId) > 0;
}
/// The attacks of one side on the other that it has not answered yet; one of the two is the player.
int unansweredAttacks(const Player& player, std::int64_t attackerId, std::int64_t defenderId);
/// So often may the player strike back.
inline int vengeanceLeft(const Player& player, std::int64_t otherId) {
    return unansweredAttacks(player, otherId, player.id());
}

} // namespace server
