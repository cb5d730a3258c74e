#pragma once

#include "ui/Wnd_Base.h"

class BuildingBase;
struct BuildingAction;

/// A building's pop-up in the form of a window. It is opened with a `Weak<BuildingBase>`, and closes with any action.
class Wnd_BuildingInfoPopUp : public Wnd_Base {
public:
    Wnd_BuildingInfoPopUp() : Wnd_Base({.windowClassName = "buildingInfoWindow"}) {}

private:
    void excuteBeforeOpen() override;
    void carryOut(const BuildingAction& action);

    platform::Weak<BuildingBase> _building;
};
