#pragma once

#include "ui/WindowNames.h"
#include "ui/Wnd_Base.h"

/// The figures of a unit type, over the drill window. It is opened with the type's number.
class Wnd_UnitDetail_Yanxi : public Wnd_Base {
public:
    Wnd_UnitDetail_Yanxi()
        : Wnd_Base({.windowClassName = "DetailInfo_YANXIWINDOW", .silences = WindowNames::YanxiWindow}) {}

private:
    void excuteBeforeOpen() override;
};
