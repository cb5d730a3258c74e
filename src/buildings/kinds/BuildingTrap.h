#pragma once

#include "buildings/BuildingBase.h"

class Unit;

/// Lies hidden from everybody but its owner. It goes off once, and is spent until the mine factory arms it again.
/// Its level is the kind of its charge.
class BuildingTrap : public BuildingBase {
public:
    explicit BuildingTrap(BuildingType type);

    void Tick() override;
    void TickAttack() override;
    void processBuildingPlace(const BuildingRecord& record) override;

    /// Both end the making of its charge.
    void arm();
    void disarm();

    bool _fired = true;
    int _countdownRebuild = 0; ///< seconds until it is armed again

private:
    void readRecord(const BuildingRecord& record) override;
    void writeRecord(BuildingRecord& record) const override;
    BuildingState artState() const override;

    void Explode();
    int damageTo(const Unit& unit) const;

    int _fireTick = 0; ///< steps until it looks for attackers
};

class Building24 : public BuildingTrap {
public:
    Building24() : BuildingTrap(BuildingType::Mine) {}
};
