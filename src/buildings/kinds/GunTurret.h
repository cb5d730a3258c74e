#pragma once

#include "buildings/kinds/BuildingTower.h"

/// The gun turret: a quick stream of bullets at whatever walks, drives or flies.
class Building21 : public BuildingTower {
public:
    explicit Building21(BuildingType type = BuildingType::GunTurret) : BuildingTower(type) {}

private:
    void Fire(Unit& unit) override;
};

class Building41 : public Building21 {
public:
    Building41() : Building21(BuildingType::SecondGunTurret) {}
};

class Building44 : public Building21 {
public:
    Building44() : Building21(BuildingType::MeritGunTurret) {}
};

/// The golden gun: the same shot, at aircraft alone.
class Building45 : public Building21 {
public:
    Building45() : Building21(BuildingType::GoldenGun) {}
};
