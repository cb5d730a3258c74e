#pragma once

#include "ui/controls/UnitIcon.h"

#include <chrono>

class View;
struct Obj_unitData;

struct UnitSheetStyle {
    std::chrono::milliseconds barsGrowIn{500};
    bool marksBonuses = true; ///< a value that they have raised is green
    UnitIcon::Portrait portrait = UnitIcon::Portrait::LockedUntilResearched;
};

/// Fills the title and the "unitSheet" of a window: portrait, research, stats against the best of the group, strengths.
void showUnitSheet(View& window, const Obj_unitData& unit, const UnitSheetStyle& style = {});
