#pragma once

#include "buildings/BuildingBase.h"

// Buildings whose work is done elsewhere: by the mines, the scrapping, the drills, the research and the weapon centre.
// Each of those finds its building in `GLOBAL`.

/// The mine factory.
class Building5 : public BuildingBase {
public:
    Building5() : BuildingBase(BuildingType::MineFactory) {}

    std::string Description() const override;
};

/// The junkyard.
class Building9 : public BuildingBase {
public:
    Building9() : BuildingBase(BuildingType::Junkyard) {}
};

/// The bar from which drills are started.
class Building19 : public BuildingBase {
public:
    Building19() : BuildingBase(BuildingType::DrillBar) {}

    std::string Description() const override;
    void Upgraded(std::int64_t credits = 0) override;
};

/// Draws power while a research runs in it.
class BuildingAcademyBase : public BuildingBase {
public:
    using BuildingBase::BuildingBase;

private:
    bool isWorking() const override { return _upgrading && isSound(); }
};

class Building26 : public BuildingAcademyBase {
public:
    Building26() : BuildingAcademyBase(BuildingType::Academy) {}
};

class Building31 : public BuildingAcademyBase {
public:
    Building31() : BuildingAcademyBase(BuildingType::TechCentre) {}
};

class Building42 : public BuildingAcademyBase {
public:
    Building42() : BuildingAcademyBase(BuildingType::WeaponCentre) {}

    std::string Description() const override;
};
