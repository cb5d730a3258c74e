/*
 * Keeps the record of a battle and answers questions about the battles a player has on file. A
 * record starts in battleBetween, gathers events through note, may be closed by noteWithdrawal,
 * and is copied into a player's file by fileBattle. New battles go to the end of the file, and
 * unansweredAttacks relies on that order.
 */
#include "server/attacks/Battles.h"

#include "battle/rules/Compass.h"

namespace server {
namespace {

constexpr int battlesOnFile = 20;
constexpr int secondsOfOneEvent = 10;

// Copies the values, so the record keeps the name and level of that moment.
Party partyOf(const Player& player) {
    Party party;
    party.set_id(player.id());
    party.set_name(player.name());
    party.set_level(player.level());
    party.set_picture(player.picture());
    return party;
}

/// Each building has a line of its own.
bool isCountedWith(const wire::FightEquip& earlier, const Happening& happening) {
    // Measured from the first event of the line, whose time stays: losses at 14 and 23 share a
    // line, one at 24 starts the next.
    return happening.event != BattleEvent::BuildingLost && earlier.showtype() == static_cast<int>(happening.event) &&
           earlier.type() == happening.type && happening.second < std::int64_t{earlier.time()} + secondsOfOneEvent;
}

} // namespace

BattleEvent sentFrom(int direction) {
    // The direction's number becomes the event's number, so one outside the compass must not get
    // through.
    const bool isDirection = direction >= northInMessages && direction < northInMessages + compassPoints;
    return isDirection ? BattleEvent{direction} : BattleEvent::UnitsSent;
}

Battle battleBetween(const Player& attacker, const Player& defender, std::int64_t began) {
    Battle battle;
    battle.set_began(began);
    *battle.mutable_attacker() = partyOf(attacker);
    *battle.mutable_defender() = partyOf(defender);
    return battle;
}

void note(Party& side, const Happening& happening) {
    for (wire::FightEquip& earlier : *side.mutable_events()) {
        if (isCountedWith(earlier, happening))
            return earlier.set_num(earlier.num() + happening.count);
    }
    wire::FightEquip& event = *side.add_events();
    event.set_showtype(static_cast<int>(happening.event));
    event.set_time(happening.second);
    event.set_type(happening.type);
    event.set_num(happening.count);
    if (happening.level > 0)
        event.set_level(happening.level);
}

// Landings and losses must be noted before: with 16 sent and 7 lost the event is added, with all
// 16 lost it is not.
void noteWithdrawal(Battle& battle) {
    int unitsSent = 0;
    for (const wire::FightEquip& event : battle.attacker().events())
        unitsSent += BattleEvent{event.showtype()} >= BattleEvent::UnitsSent ? event.num() : 0;
    if (unitsSent <= unitsLostBy(battle.attacker()))
        return;

    int lastSecond = 0;
    for (const Party* side : {&battle.attacker(), &battle.defender()}) {
        for (const wire::FightEquip& event : side->events())
            lastSecond = std::max(lastSecond, event.time());
    }
    note(*battle.mutable_attacker(), {.event = BattleEvent::Withdrawal, .second = lastSecond});
}

int unitsLostBy(const Party& side) {
    int count = 0;
    for (const wire::FightEquip& event : side.events())
        count += BattleEvent{event.showtype()} == BattleEvent::UnitsLost ? event.num() : 0;
    return count;
}

Battle& fileBattle(Player& player, const Battle& battle) {
    auto& battles = *player.mutable_war()->mutable_battles();
    // With 20 on file the first is dropped, and the new one takes the last place.
    if (battles.size() >= battlesOnFile)
        battles.DeleteSubrange(0, 1);
    return *battles.Add() = battle;
}

int attacksSuffered(const Player& player, std::int64_t attackerId) {
    const auto isTheirs = [&](const Battle& battle) { return battle.attacker().id() == attackerId; };
    return static_cast<int>(std::ranges::count_if(player.war().battles(), isTheirs));
}

int battlesWith(const Player& player, std::int64_t otherId) {
    const auto isOnThem = [&](const Battle& battle) { return battle.defender().id() == otherId; };
    return attacksSuffered(player, otherId) + static_cast<int>(std::ranges::count_if(player.war().battles(), isOnThem));
}

int unansweredAttacks(const Player& player, std::int64_t attackerId, std::int64_t defenderId) {
    int count = 0;
    for (const Battle& battle : player.war().battles()) {
        const std::int64_t by = battle.attacker().id(), on = battle.defender().id();
        const bool isAnswer = by == defenderId && on == attackerId;
        // The count stops at zero, so answers can't be saved up: attack, answer, answer, attack
        // gives 1, 0, 0, 1, where a plain sum would end at 0.
        if (isAnswer || (by == attackerId && on == defenderId))
            count = std::max(count + (isAnswer ? -1 : 1), 0);
    }
    return count;
}

} // namespace server
