#pragma once

// What the defences of a base hold, and what a fight does to that.

#include "base/defences/rules/LightPower.h"

namespace wire {
class BuildingData;
}

namespace server {

class Building;
class Player;
class Soldier;

LightPowerData lightPowerDataOf(const Building& tower);
int lightPowerOf(const Building& tower);

/// Such a soldier stays in the army, and so keeps his housing, but a load shows him in the bunker and not on the map.
bool isManning(const Soldier& soldier, int bunkerId);
void leaveBunker(Soldier& soldier, const Building& bunker);

/// For each building that a client reports after a fight, before the units are taken: a mine that went off is spent,
/// and a bunker that fell has thrown out its garrison.
void updateDefence(Player& owner, const wire::BuildingData& report);

} // namespace server
