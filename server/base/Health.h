#pragma once

// How much a player's buildings and units can take, with all bonuses. A record has the health of damaged buildings, and
// of wounded units what they lack, since no new bonus changes that.

#include <cstdint>

namespace server {

class Building;
class Player;
class Soldier;

int fullHealth(const Player& owner, const Building& building);
int fullHealth(const Player& owner, const Soldier& unit);

int healthOf(const Player& owner, const Building& building);
int healthOf(const Player& owner, const Soldier& unit);
/// At its full health or above it is whole, and a repair ends.
void setHealth(const Player& owner, Building& building, std::int64_t health);
void setHealth(const Player& owner, Soldier& unit, std::int64_t health);
void makeWhole(Building& building);
bool isInRuins(const Building& building);
/// With half of its health or more.
bool isSound(const Player& owner, const Building& building);

} // namespace server
