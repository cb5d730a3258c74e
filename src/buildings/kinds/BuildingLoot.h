#pragma once

#include "buildings/BuildingBase.h"

/// Something of value that lies on the base until the player picks it up. It is in none of the base's lists.
class BuildingLoot : public BuildingBase {
public:
    using BuildingBase::BuildingBase;

    int value() const { return _stored; }
    std::string tooltip() const;

    /// Takes it off the map and tells the server; a second call does nothing.
    void PickWorker();
    void DroneCollected(Resource resource) override;

private:
    void readRecord(const BuildingRecord& record) override;
    void afterSetup() override;

    int _stored = 0;
    bool _picking = false;
};

/// The scrap heap.
class Building40 : public BuildingLoot {
public:
    Building40() : BuildingLoot(BuildingType::ScrapHeap) {}
};
