#pragma once

#include "battle/units/Unit.h"
#include "buildings/BuildingBase.h"
#include "support/WithGame.h"

using namespace std::chrono_literals;

/// The running game on a field without buildings or units. Nothing steps by itself: the test does that.
class OnTheField : public WithGame {
protected:
    using Point = platform::Point;

    void SetUp() override;

    /// With its corner at a grid point, and in the costs of the path grid.
    BuildingBase& build(BuildingType type, Point grid, int level = 1);
    /// From one grid point to another, along an axis.
    void buildWall(Point from, Point to);
    Unit& spawn(int type, Point screen, Side side = Side::Defender);

private:
    int _lastId = 1000;
};
