#pragma once

// The production queue of one barracks, war factory or airfield. Nothing here charges, or tells the client.

#include "battle/rules/Production.h"
#include "player.pb.h"
#include "server/players/Goods.h"

namespace wire {
class ProduceArmy;
}

namespace server {

/// Those behind the unit in production, as the client shows them.
std::vector<QueuedUnits> waitingAt(const Building& producer);
wire::ProduceArmy describeQueue(const Building& producer);
/// Whether its queue moves: it has one, is sound, and nobody builds on it.
bool isProducing(const Player& player, const Building& producer);
/// What finishing all at once is priced by. Those that wait count with their plain time.
std::int64_t secondsOfQueue(const Player& player, const Building& producer);

/// For a unit that `production::whyNotQueue` admits.
void addToQueue(const Player& player, Building& producer, int type, const Goods& paid);
/// The last that waits of this type, or for 0 the one in production. Gives what was paid; none if there is no such.
std::optional<Goods> takeFromQueue(const Player& player, Building& producer, int type);
/// The unit in production joins the army at the rally point, and the next one begins.
Soldier& finishUnit(Player& player, Building& producer);

} // namespace server
