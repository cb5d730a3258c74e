#pragma once

#include "buildings/kinds/BuildingTower.h"
#include "platform/time/Clock.h"

#include <memory>
#include <vector>

/// The prism tower fires a beam at ground units. It runs on light power, which drains by the minute. Towers within
/// reach of each other link up: one shoots, and the others feed it a share of their damage.
class Building46 : public BuildingTower {
public:
    Building46() : BuildingTower(BuildingType::PrismTower) {}
    ~Building46() override;

    int lightPowerNum() const { return _lightPowerNum; }
    void setLightPowerNum(int power);
    void removePowerLine();
    /// From now on it shoots for itself.
    void cancelAddPowerState() { _fedTower = {}; }
    /// Both are 0 at a level that the table lacks.
    int lightPowerLimit() const;
    int lightPowerPerMinute() const;

    void Tick() override;
    void Update(Force force = Force::No) override;
    void processBuildingPlace(const BuildingRecord& record) override;
    void LightTowerToLightTower() override;

private:
    void readRecord(const BuildingRecord& record) override { _lightPowerNum = record.lightPower; }
    bool lacksPower() const override { return _lightPowerNum <= 0; }
    void Fire(Unit& unit) override;
    void onTargetLost() override { _canCancelLightTowerState = true; }
    void endPreview() override;

    bool isLit() const { return _hp > 0 && _lightPowerNum > 0; }
    /// Links all that can feed it, and gives the damage that they add to one shot.
    double startFindTowerPower(platform::Duration lineTime);
    void prisimTowerAddTower(Building46& shooter, platform::Duration lineTime);
    /// Lets go of its feeders.
    void cancelLightTowerState();

    Point muzzle() const;
    bool isInReachOf(const Building46& other) const;
    std::vector<Building46*> otherPrismTowers() const;
    void createPowerLine(Point to);

    int _lightPowerNum = 0;
    int _secondsLit = 0;
    platform::Weak<Building46> _fedTower; ///< while it feeds one, it does not fire
    bool _canCancelLightTowerState = false;
    bool _hasFallen = false; ///< once at least
    std::shared_ptr<platform::SceneNode> _powerLine;
    platform::Timer _lineTimer;
};

namespace GLOBAL {

inline double chargePowerDistance = 0, lightTowerAddDamagePer = 0;

} // namespace GLOBAL
