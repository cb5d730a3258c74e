#pragma once

#include "buildings/kinds/BuildingStorage.h"

/// The heart of a base, whose level is the key to all else. It cannot be recycled by any path.
class BuildingTownHall : public BuildingStorage {
public:
    void Recycle() override { RecycleC(); }
    void RecycleB() override { RecycleC(); }
    bool RecycleC() override;

protected:
    using BuildingStorage::BuildingStorage;

private:
    void Destroyed() override;
};

/// The command centre.
class Building14 : public BuildingTownHall {
public:
    Building14() : BuildingTownHall(BuildingType::CommandCentre, {Resource::Metal, Resource::Oil}) {}

    std::string Description() const override;

private:
    std::string recycleWarning() const override;
};

/// The centre of an outpost, which yields no loot.
class Building27 : public BuildingTownHall {
public:
    Building27() : BuildingTownHall(BuildingType::OutpostCentre, {}) {}

private:
    std::string recycleWarning() const override;
};
