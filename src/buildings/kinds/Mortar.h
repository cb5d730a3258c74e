#pragma once

#include "buildings/kinds/BuildingTower.h"

/// The mortar tower lobs volleys of shells. Once it has been remade it has other art, and also fires at aircraft.
class Building20 : public BuildingTower {
public:
    explicit Building20(BuildingType type = BuildingType::Mortar) : BuildingTower(type) {}

    int changeLevel() const { return _changeLevel; }
    void setChangeLevel(int level);
    /// The window in which it is remade.
    void showChangeWindow();

    std::string getPrefixAssetsName() const override { return _changeLevel > 0 ? "Air_" : ""; }
    void TickAttack() override;

private:
    /// Once begun it is fired to its end, at the place where the unit stood.
    struct Volley {
        platform::Weak<Unit> unit;
        UnitTypes::Group group = UnitTypes::GROUP_OTHER;
        Point place;
        int shellsLeft = 0;
    };

    void readRecord(const BuildingRecord& record) override { _changeLevel = record.changeLevel; }
    bool canTargetAir() const override { return _changeLevel > 0; }
    void Fire(Unit& unit) override;
    void FireB();
    void turnTo(const Unit& unit);

    int _changeLevel = 0;
    int _attackFrameNumber = 0;
    Volley _volley;
};

class Building43 : public Building20 {
public:
    Building43() : Building20(BuildingType::MeritMortar) {}
};
