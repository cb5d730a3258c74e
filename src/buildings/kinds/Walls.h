#pragma once

#include "buildings/BuildingBase.h"

/// One segment of a wall. All that it does lies in its path costs.
class BuildingWallBase : public BuildingBase {
public:
    using BuildingBase::BuildingBase;
};

/// The wall that players build. When one is finished the next is offered at once, in line with the last two.
class Building17 : public BuildingWallBase {
public:
    Building17() : BuildingWallBase(BuildingType::Wall) {}

    std::string Description() const override;
    void FollowMouse() override;
    void Constructed(std::int64_t credits = 0) override;

private:
    Point firstPosition() const override;
    void PlaceB() override;
};

class Building18 : public BuildingWallBase {
public:
    Building18() : BuildingWallBase(BuildingType::SpareWall) {}
};
