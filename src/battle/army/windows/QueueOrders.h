#pragma once

#include "base/rules/Resource.h"
#include "battle/rules/Production.h"

class BuildingProducer;
struct Obj_unitData;

// What the base on the map says about training another unit.

/// With the research level and the production tech.
MetalAndOil priceOfUnit(int unitType);
/// On the map and in bunkers.
int ownedUnits(int unitType);
/// At this producer alone, with the one in production.
int queuedUnits(const BuildingProducer& producer, int unitType);

struct HousingFigures {
    int used = 0;
    int queued = 0;
    int capacity = 0;
};
/// Of the kind that this producer fills: barracks and war factory share theirs.
HousingFigures housingFor(const BuildingProducer& producer);

production::Refusal whyNotQueue(const BuildingProducer& producer, const Obj_unitData& unit);
/// With a button that leads to the remedy, where there is one.
void explainRefusal(production::Refusal refusal, const Obj_unitData& unit);
