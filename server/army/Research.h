#pragma once

#include "buildings/rules/BuildingType.h"

#include <map>

struct UnitKind;

namespace server {

class Building;
class Player;
class UnitResearch;

/// 0 while the unit type is locked.
int researchLevel(const Player& player, int unit);
/// By unit type, as the rules of training take them.
std::map<int, int> researchLevels(const Player& player);
/// Made if there is none yet.
UnitResearch& researchOf(Player& player, int unit);

/// The academy for soldiers, the tech centre for all else.
BuildingType researchBuildingFor(const UnitKind& kind);
bool isResearching(const Player& player, const Building& building);

} // namespace server
