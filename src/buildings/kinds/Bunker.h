#pragma once

#include "buildings/kinds/BuildingTower.h"

class Unit;

/// The bunker: a tower without a gun, from which a garrison of soldiers fires.
class Building22 : public BuildingTower {
public:
    Building22() : BuildingTower(BuildingType::Bunker) {}

    /// A soldier who was ordered here has arrived.
    void UnitEnter(Unit& unit);

    const std::vector<TroopRecord>& troops() const { return _troops; }
    int housed() const { return static_cast<int>(_troops.size()); }
    int capacity() const { return _buildingProps.capacity.at(_lvl); }

    std::string Description() const override;

private:
    void readRecord(const BuildingRecord& record) override { _troops = record.troops; }
    void writeRecord(BuildingRecord& record) const override { record.troops = _troops; }
    bool lacksPower() const override { return false; }

    std::vector<TroopRecord> _troops;
};
