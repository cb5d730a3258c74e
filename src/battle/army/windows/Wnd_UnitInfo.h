#pragma once

#include "ui/WindowNames.h"
#include "ui/Wnd_Base.h"

class BuildingProducer;
struct Obj_unitData;

struct UnitInfoArguments {
    int unitId = 0;
    platform::Weak<BuildingProducer> building;
};

/// One unit type as a producer offers it: its stats against the best of its group, its strengths, and what one costs.
class Wnd_UnitInfo : public Wnd_Base {
public:
    Wnd_UnitInfo() : Wnd_Base({.windowClassName = "UnitInfoWindow", .silences = WindowNames::ZaobingWindow}) {}

private:
    void excuteBeforeOpen() override;

    void showCosts(const Obj_unitData& unit, const BuildingProducer& producer);
};
