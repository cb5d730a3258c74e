/*
 * Loads a heap of loot, draws it once and carries it off when the player picks it up. PickWorker
 * asks for the trips and frees the ground at once, but the object lives on until DroneCollected
 * sees the last load in and cleans it up.
 */
#include "buildings/kinds/BuildingLoot.h"

#include "base/QUESTS.h"
#include "battle/paths/PathCosts.h"
#include "buildings/BuildingExchanges.h"
#include "core/text/Locales.h"
#include "platform/scene/FrameAnimation.h"

namespace {

constexpr int loadsOfHeap = 10;

} // namespace

void BuildingLoot::readRecord(const BuildingRecord& record) {
    _stored = record.st;
    _buildingDisplay._animTick = record.f;
    _hp = _hpMax;
    _destroyed = false;
}

/// No tick comes by to draw it.
void BuildingLoot::afterSetup() {
    // Render comes first, so that the saved frame is set on the movie it leaves in place.
    Render();
    if (_buildingDisplay._movie)
        _buildingDisplay._movie->gotoFrame(_buildingDisplay._animTick);
}

std::string BuildingLoot::tooltip() const {
    return Locales::Get("bdg_scrap_value", positional(_stored));
}

// The flag is set before anything else, so a second call cannot ask for more trips or tell the
// server twice. The path costs are reset only after the ground is free, or they would still count
// the heap.
void BuildingLoot::PickWorker() {
    if (std::exchange(_picking, true))
        return;
    _trips.DroneBait(Resource::Metal, loadsOfHeap);
    leaveMap();
    GridCost(Ground::Free);
    PATHING::ResetCosts();
    CommunicateWatcher::requestBuildingModify(CommunicateTypeList::BUILDINGMODIFY_COLLECTCARS, this,
                                              {.point = gridPoint()});
    QUESTS::Increment("lootpicked");
}

void BuildingLoot::DroneCollected(Resource resource) {
    BuildingBase::DroneCollected(resource);
    // Without _picking, loads not asked for by PickWorker could clean the heap away.
    if (_picking && _trips.allCollected())
        Clean();
}
