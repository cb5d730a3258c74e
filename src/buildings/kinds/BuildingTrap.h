#pragma once

#include "buildings/BuildingBase.h"

/// Lies hidden from everybody but its owner. It goes off once, and is spent until the mine factory arms it again.
class BuildingTrap : public BuildingBase {
public:
    explicit BuildingTrap(BuildingType type);

    void Tick() override;
    void TickAttack() override;

    bool _fired = true;
    int _countdownRebuild = 0; ///< seconds until it is armed again

private:
    void readRecord(const BuildingRecord& record) override;
    void writeRecord(BuildingRecord& record) const override;
    BuildingState artState() const override;
};

class Building24 : public BuildingTrap {
public:
    Building24() : BuildingTrap(BuildingType::Mine) {}
};
