#pragma once

#include "battle/units/Obj_unitData.h"
#include "battle/units/UnitIcon.h"

namespace platform {
class DisplayObject;
class Holder;
class Sprite;
} // namespace platform

// What the windows about units have in common.

void showPortrait(platform::Holder& frame, int unitType,
                  UnitIcon::Portrait portrait = UnitIcon::Portrait::LockedUntilResearched);
/// Into a "researchStars".
void showResearchStars(platform::Sprite& stars, const UnitKind& kind);
/// Into the four gauges of a "unitStrengths".
void showStrengths(platform::Sprite& window, const UnitKind& kind);
std::string strengthGaugeName(int target);
/// One of the two fills of a "doubleBar". It is empty if the whole is nothing.
void fillBar(platform::DisplayObject& fill, double part, double whole);
/// With two decimals at most.
std::string statText(double value);
/// "15 Credits"
std::string creditsText(std::int64_t price);

/// The academy for soldiers, the tech centre for the rest.
std::string researchBuildingName(UnitTypes::Group group);
/// 0 while the base has none.
int researchBuildingLevel(UnitTypes::Group group);
/// What keeps the type from being unlocked, in words; empty if nothing does, or if it is unlocked.
std::string whyStillLocked(const UnitKind& kind);
