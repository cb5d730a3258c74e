#pragma once

#include "buildings/kinds/BuildingTower.h"

/// The prism tower. It runs on light power, which drains by the minute, and links up with others of its type.
class Building46 : public BuildingTower {
public:
    Building46() : BuildingTower(BuildingType::PrismTower) {}
    ~Building46() override;

    int lightPowerNum() const { return _lightPowerNum; }
    void setLightPowerNum(int power);
    void removePowerLine();

    void Tick() override;
    void processBuildingPlace(const BuildingRecord& record) override;
    void LightTowerToLightTower() override;

private:
    void readRecord(const BuildingRecord& record) override { _lightPowerNum = record.lightPower; }
    bool lacksPower() const override { return _lightPowerNum <= 0; }
    void endPreview() override;

    Point muzzle() const;
    std::vector<Building46*> otherPrismTowers() const;
    void createPowerLine(Point to);

    int _lightPowerNum = 0;
    int _secondsLit = 0;
    std::shared_ptr<platform::SceneNode> _powerLine;
};
