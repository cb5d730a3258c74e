#pragma once

#include "buildings/kinds/BuildingTower.h"

/// The mortar tower. Once it has been remade it has other art, and also fires at aircraft.
class Building20 : public BuildingTower {
public:
    explicit Building20(BuildingType type = BuildingType::Mortar) : BuildingTower(type) {}

    int changeLevel() const { return _changeLevel; }
    void setChangeLevel(int level);

    std::string getPrefixAssetsName() const override { return _changeLevel > 0 ? "Air_" : ""; }

private:
    void readRecord(const BuildingRecord& record) override { _changeLevel = record.changeLevel; }

    int _changeLevel = 0;
};

class Building43 : public Building20 {
public:
    Building43() : Building20(BuildingType::MeritMortar) {}
};
