#pragma once

#include "buildings/BuildingBase.h"

/// Holds nothing itself, but stands for the base's stock: when it falls, the attacker takes a share of that.
class BuildingStorage : public BuildingBase {
protected:
    BuildingStorage(BuildingType type, std::vector<Resource> guarded) : BuildingBase(type), _guarded(guarded) {}

    void Destroyed() override;

    const std::vector<Resource> _guarded;
};

/// Raises the cap of one resource by its capacity.
class BuildingDepot : public BuildingStorage {
public:
    BuildingDepot(BuildingType type, Resource resource) : BuildingStorage(type, {resource}) {}

    Resource resource() const { return _guarded.front(); }

    std::string Description() const override;
    int PercentFullPixels(int scale = 100) const override;
};

class Building3 : public BuildingDepot {
public:
    Building3() : BuildingDepot(BuildingType::MetalStorage, Resource::Metal) {}
};

class Building4 : public BuildingDepot {
public:
    Building4() : BuildingDepot(BuildingType::OilStorage, Resource::Oil) {}
};
