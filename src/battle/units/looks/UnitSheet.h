#pragma once

#include "battle/units/UnitIcon.h"

#include <chrono>
#include <functional>

class View;
struct Obj_unitData;
struct UnitKind;

struct UnitSheetStyle {
    std::chrono::milliseconds barsGrowIn{500};
    bool marksBonuses = true; ///< a value that they have raised is green
    UnitIcon::Portrait portrait = UnitIcon::Portrait::LockedUntilResearched;
};

/// Fills the title and the "unitSheet" of a window: portrait, research, stats against the best of the group, strengths.
void showUnitSheet(View& window, const Obj_unitData& unit, const UnitSheetStyle& style = {});
/// Only the four rows of stats and the strengths.
void showUnitStats(View& window, const Obj_unitData& unit, const UnitSheetStyle& style = {});
/// Makes a tap on a strength say it in words.
void offerStrengthTips(View& window, const std::function<const UnitKind&()>& shownUnit);
